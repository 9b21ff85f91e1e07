// Small things that only layouts name.
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/core/director.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/common/types/ids.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/sdk/session/channels.h"
#include "game/ui/widgets/rect_transform_extensions.h"
#include <algorithm>

namespace game {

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

class ChangeToImageByCountry : public Component { // a picture with words in it, in the player's language
    COMPONENT(ChangeToImageByCountry)
  private:
    void OnWake() override;
    std::string DefaultSpriteName, PackerPath; // "Title" stands for "Title_KR" and so on
};

class StringConvert : public Component { // writes a text by its key, once
    COMPONENT(StringConvert)
  private:
    void OnStart() override;
    std::string stringKey;
};

class ChangeScrollViewHeightByScroll : public Component { // its list gives way below, the farther it has been scrolled
    COMPONENT(ChangeScrollViewHeightByScroll)
  private:
    void OnStart() override;
    void OnScroll();
    float changeValue = 190; // at the end of the list
    float origin = 0; // its lower edge
    Ref<ScrollView> scroll;
};

class SizeFit3DMaskScript : public Component { // as large as another object
    COMPONENT(SizeFit3DMaskScript)
  private:
    void OnStart() override;
    Ref<Object> target;
};

class TopArea3DMaskScript : public Component { // stands on the middle of another object
    COMPONENT(TopArea3DMaskScript)
  private:
    void OnEnable() override;
    Ref<Object> ViewportObject;
};

class NestedScrollView : public ScrollView { // every list leaves drags across its direction to those around it
    COMPONENT(NestedScrollView)
};

class FaceBookCreateGameObject : public Component { // lets the sign-in channel make what it needs
    COMPONENT(FaceBookCreateGameObject)
  private:
    void OnStart() override { CorvaneS::Facebook::CreateGameObject(); }
};

class ToMainstreamButton : public Component { // its button leads to the story map
    COMPONENT(ToMainstreamButton)
  private:
    void OnWake() override;
};

DESCRIBE(ToggleScrollGradationImage, Component, FIELD(scroll), FIELD(gradation));
DESCRIBE(AutoReSize, Component);
DESCRIBE(ToMainstreamButton, Component);
DESCRIBE(StringConvert, Component, FIELD(stringKey));
DESCRIBE(ChangeScrollViewHeightByScroll, Component, FIELD(changeValue), FIELD(scroll, "."));
DESCRIBE(SizeFit3DMaskScript, Component, FIELD(target));
DESCRIBE(TopArea3DMaskScript, Component, FIELD(ViewportObject));
DESCRIBE(NestedScrollView, ScrollView);
DESCRIBE(FaceBookCreateGameObject, Component);
DESCRIBE(ChangeToImageByCountry, Component, FIELD(DefaultSpriteName), FIELD(PackerPath));

void ToggleScrollGradationImage::OnFrame() { gradation->SetEnabled(scroll->content->GetSize().y > scroll->GetObject().GetSize().y); }

void AutoReSize::OnWake() { _oldScale = GetObject().GetPlacement().scale; }

void AutoReSize::OnEnable() {
    constexpr float usual = 1080.f / 1920;
    Rect screen = Screen::Space();
    float taller = std::max(1.f, usual * screen.height / screen.width);
    GetObject().SetScale({_oldScale.x * taller, _oldScale.y * taller, 1});
}

void ChangeToImageByCountry::OnWake() {
    constexpr std::string_view drawn[] = {"JP", "KR", "CN", "EN", "DE", "RU"};
    std::string language = CSharedParameter::GetCurrentLanguage();
    if (std::ranges::find(drawn, language) == std::end(drawn)) language = "EN";
    std::string sprite = Format("{0}_{1}", DefaultSpriteName, language);
    GetObject().Get<Image>()->SetSprite(SheetSprite(PackerPath, sprite));
}

void StringConvert::OnStart() { GetObject().Get<Text>()->SetText(GetString(stringKey)); }

void ChangeScrollViewHeightByScroll::OnStart() {
    const Placement& place = GetObject().GetPlacement();
    origin = place.position.y - place.size.y * place.pivot.y;
    scroll->Scrolled.Bind(this, &ChangeScrollViewHeightByScroll::OnScroll);
}

void ChangeScrollViewHeightByScroll::OnScroll() {
    float part = scroll->y ? scroll->GetPart().y : scroll->GetPart().x;
    RectTransformExtensions::SetBottom(&GetObject(), origin + changeValue * part);
}

void SizeFit3DMaskScript::OnStart() {
    if (target) GetObject().SetSize(target->GetPlacement().size);
}

void TopArea3DMaskScript::OnEnable() {
    Placement place = GetObject().GetPlacement();
    place.position.y = ViewportObject->GetPlacement().position.y + place.scale.y / 2;
    GetObject().Place(place);
}

void ToMainstreamButton::OnWake() {
    GetObject().Get<Button>()->Bind(this, [] { CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE); });
}

} // namespace game
