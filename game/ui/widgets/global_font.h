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

class GlobalFontManager : public Utilities::SingletonForGameObject<GlobalFontManager> { // there is none unless a layout has one
    COMPONENT(GlobalFontManager)
  public:
    static void SetCurrentLanguage(std::string_view language); // as in the options: "KR"

    const std::string& CurrentLanguage() const { return currentLanguage.empty() ? defaultLanguage : currentLanguage; }

    const std::string& CurrentFont() const; // "": each text's own

  private:
    std::string currentLanguage, defaultLanguage = "EN", fallbackFont;
    std::vector<GlobalFontInfo> globalFontInfo;
};

class GlobalFont : public Component { // follows the language whenever it is shown
    COMPONENT(GlobalFont)
  public:
    virtual bool SetFontInLabel(const std::string& font) = 0; // false: there is no label

  private:
    void OnEnable() override;
    std::string language; // that its label's font is of
};

class GlobalFontForPlainText : public GlobalFont {
    COMPONENT(GlobalFontForPlainText)
  public:
    bool SetFontInLabel(const std::string& font) override;
};

} // namespace game::Corvane::GlobalFont
