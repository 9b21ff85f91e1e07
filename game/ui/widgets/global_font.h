// Which typeface texts have in each language. Where none is named here, every text keeps its own: the engine finds the
// characters of all languages by itself.
#pragma once
#include "engine/core/value.h"
#include "game/app/core/singleton_for_game_object.h"
#include <string>

namespace game::Corvane::GlobalFont {
using namespace engine;

struct GlobalFontInfo {
    RECORD(GlobalFontInfo)
    std::string language, font;
};

// It exists only if a layout has one.
class GlobalFontManager : public Utilities::SingletonForGameObject<GlobalFontManager> {
    COMPONENT(GlobalFontManager)
  public:
    // Takes a language code such as "KR".
    static void SetCurrentLanguage(std::string_view language);

    const std::string& CurrentLanguage() const { return currentLanguage.empty() ? defaultLanguage : currentLanguage; }

    // Returns an empty name if every text is to keep its own font.
    const std::string& CurrentFont() const;

  private:
    std::string currentLanguage, defaultLanguage = "EN", fallbackFont;
    std::vector<GlobalFontInfo> globalFontInfo;
};

// Gives its label the current language's font whenever the object is shown.
class GlobalFont : public Component {
    COMPONENT(GlobalFont)
  public:
    // Returns false if the object has no label.
    virtual bool SetFontInLabel(const std::string& font) = 0;

  private:
    void OnEnable() override { FollowLanguage(); }

    // The font manager may wake after the label.
    void OnStart() override { FollowLanguage(); }

    void FollowLanguage();
    // The label has the font of this language.
    std::string language;
};

class GlobalFontForPlainText : public GlobalFont {
    COMPONENT(GlobalFontForPlainText)
  public:
    bool SetFontInLabel(const std::string& font) override;
};

} // namespace game::Corvane::GlobalFont
