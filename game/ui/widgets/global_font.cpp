/*
 * The manager maps the current language to a font name, and each label component pulls that name
 * when it is enabled or started. A change of language is not pushed to labels that are already
 * shown.
 */
#include "game/ui/widgets/global_font.h"
#include "engine/ui/text.h"

namespace game::Corvane::GlobalFont {

FIELDS(GlobalFontInfo, language, font);
DESCRIBE(GlobalFontManager, Component, FIELD(currentLanguage), FIELD(defaultLanguage), FIELD(fallbackFont), FIELD(globalFontInfo));
DESCRIBE(GlobalFont, Component, FIELD(language));
DESCRIBE(GlobalFontForPlainText, GlobalFont);

void GlobalFontManager::SetCurrentLanguage(std::string_view language) {
    if (Ref<GlobalFontManager> fonts = Instance()) fonts->currentLanguage = language;
}

// The first entry for the language wins; without one the fallback applies, which may be empty.
const std::string& GlobalFontManager::CurrentFont() const {
    for (const GlobalFontInfo& info : globalFontInfo)
        if (info.language == CurrentLanguage()) return info.font;
    return fallbackFont;
}

void GlobalFont::FollowLanguage() {
    Ref<GlobalFontManager> fonts = GlobalFontManager::Instance();
    // The language is recorded only on success, so an object without a label tries again at its
    // next enable.
    if (fonts && language != fonts->CurrentLanguage() && SetFontInLabel(fonts->CurrentFont())) language = fonts->CurrentLanguage();
}

bool GlobalFontForPlainText::SetFontInLabel(const std::string& font) {
    Ref<Text> label = GetObject().Get<Text>();
    if (label && !font.empty()) label->SetFont(font);
    return bool(label);
}

} // namespace game::Corvane::GlobalFont
