// Small things that only layouts name.
#include "engine/input/pointer.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/core/director.h"
#include "game/app/core/ids.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/navigation/shared_parameter.h"
#include "game/data/resources/resource_data.h"
#include "game/player/state/player.h"
#include <algorithm>

namespace game {

class ActiveObjectByButtonPress : public Component { // shows one object while another is pressed
    COMPONENT(ActiveObjectByButtonPress)
  private:
    void OnWake() override;
    void OnDisable() override;
    Ref<Object> shown;
};

class CoppaButtonUIControl : public Component { // there for adults only
    COMPONENT(CoppaButtonUIControl)
  private:
    void OnWake() override;
};

class ToggleScrollGradationImage : public Component { // shades the end of a list that is longer than its frame
    COMPONENT(ToggleScrollGradationImage)
  private:
    void OnFrame() override;
    Ref<ScrollView> scroll;
    Ref<Image> gradation;
};

class AutoReSize : public Component { // grows on screens that are taller than the usual one, to reach their ends
    COMPONENT(AutoReSize)
  private:
    void OnWake() override;
    void OnEnable() override;
    Vec3 _oldScale;
};

class NickNameTextControl : public Component { // writes the player's name into its text
    COMPONENT(NickNameTextControl)
  private:
    void OnWake() override;
};

class ChangeToImageByCountry : public Component { // a picture with words in it, in the player's language
    COMPONENT(ChangeToImageByCountry)
  private:
    void OnWake() override;
    std::string DefaultSpriteName, PackerPath; // "Title" stands for "Title_KR" and so on
};

class ToMainstreamButton : public Component { // its button leads to the story map
    COMPONENT(ToMainstreamButton)
  private:
    void OnWake() override;
};

DESCRIBE(ActiveObjectByButtonPress, Component, FIELD(shown));
DESCRIBE(CoppaButtonUIControl, Component);
DESCRIBE(ToggleScrollGradationImage, Component, FIELD(scroll), FIELD(gradation));
DESCRIBE(AutoReSize, Component);
DESCRIBE(ToMainstreamButton, Component);
DESCRIBE(NickNameTextControl, Component);
DESCRIBE(ChangeToImageByCountry, Component, FIELD(DefaultSpriteName), FIELD(PackerPath));

void ActiveObjectByButtonPress::OnWake() {
    shown->SetActive(false);
    Ref<PointerEvents> pointer = GetObject().GetOrAdd<PointerEvents>();
    pointer->Down.Bind(this, [this] { shown->SetActive(true); });
    pointer->Up.Bind(this, [this] { shown->SetActive(false); });
    pointer->Left.Bind(this, [this] { shown->SetActive(false); });
}
void ActiveObjectByButtonPress::OnDisable() { shown->SetActive(false); }

void CoppaButtonUIControl::OnWake() { SetActive(CPlayer::GetCoppaState() == COPPA_STATUS::ADULT); }

void ToggleScrollGradationImage::OnFrame() { gradation->SetEnabled(scroll->content->GetSize().y > scroll->GetObject().GetSize().y); }

void AutoReSize::OnWake() { _oldScale = GetObject().GetPlacement().scale; }
void AutoReSize::OnEnable() {
    constexpr float usual = 1080.f / 1920;
    Rect screen = Screen::Space();
    float taller = std::max(1.f, usual * screen.height / screen.width);
    GetObject().SetScale({_oldScale.x * taller, _oldScale.y * taller, 1});
}

void NickNameTextControl::OnWake() {
    const std::string& name = CPlayer::Instance().NickName;
    GetObject().Get<Text>()->SetPlayerText(name);
}

void ChangeToImageByCountry::OnWake() {
    constexpr std::string_view drawn[] = {"JP", "KR", "CN", "EN", "DE", "RU"};
    std::string language = CSharedParameter::GetCurrentLanguage();
    if (std::ranges::find(drawn, language) == std::end(drawn)) language = "EN";
    std::string sprite = Format("{0}_{1}", DefaultSpriteName, language);
    GetObject().Get<Image>()->SetSprite(ResourceLookups::GetSprite(CResourceData::CreateWithUIPacker(PackerPath, sprite, false)));
}

void ToMainstreamButton::OnWake() {
    GetObject().Get<Button>()->Bind(this, [] { CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE); });
}

} // namespace game
