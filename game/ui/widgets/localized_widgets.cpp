// Components that show a picture or a text in the player's language. Only layouts name them.
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include <algorithm>

namespace game {
using namespace engine;

// Shows the language's version of a picture that contains words, or else the English one.
class ChangeToImageByCountry : public Component {
    COMPONENT(ChangeToImageByCountry)
  private:
    void OnWake() override;
    // The name "Title" stands for "Title_KR", "Title_EN" and so on.
    std::string DefaultSpriteName, PackerPath;
};

DESCRIBE(ChangeToImageByCountry, Component, FIELD(DefaultSpriteName), FIELD(PackerPath));

void ChangeToImageByCountry::OnWake() {
    constexpr std::string_view drawn[] = {"JP", "KR", "CN", "EN", "DE", "RU"};
    std::string language = CSharedParameter::GetCurrentLanguage();
    if (std::ranges::find(drawn, language) == std::end(drawn)) language = "EN";
    std::string sprite = Format("{0}_{1}", DefaultSpriteName, language);
    GetObject().Get<Image>()->SetSprite(SheetSprite(PackerPath, sprite));
}

// Writes the text of a string key once.
class StringConvert : public Component {
    COMPONENT(StringConvert)
  private:
    void OnStart() override;
    std::string stringKey;
};

DESCRIBE(StringConvert, Component, FIELD(stringKey));

void StringConvert::OnStart() { GetObject().Get<Text>()->SetText(GetString(stringKey)); }

} // namespace game
