/*
 * On start in one of five languages, replaces the object's rich text by a plain one and gives it
 * the global font; an object without a rich text only gets the font. A later enable sets just the
 * font, and only if the language has changed.
 */
#include "game/ui/widgets/change_to_font_by_country.h"
#include "engine/ui/text.h"
#include "game/data/resources/languages.h"
#include "game/ui/widgets/global_font.h"
#include <algorithm>

namespace game {

using Corvane::GlobalFont::GlobalFontManager;

DESCRIBE(ChangeToFontByCountry, Component);

static bool NeedsPlainText(std::string_view language) {
    constexpr std::string_view all[] = {"JP", "CN", "TW", "DE", "RU"};
    return std::ranges::find(all, language) != std::end(all);
}

void ChangeToFontByCountry::OnStart() {
    _language = Languages::CurrentCode();
    if (!NeedsPlainText(_language)) return;
    if (Ref<RichText> rich = GetObject().Get<RichText>()) RunWhileAlive(MakePlain(rich));
    else SetFont();
}

void ChangeToFontByCountry::OnEnable() {
    std::string now = Languages::CurrentCode();
    // An empty _language means that OnStart has not run yet, so the work is left to it.
    if (_language.empty() || now == _language || !NeedsPlainText(now)) return;
    _language = now;
    SetFont();
}

Async<> ChangeToFontByCountry::MakePlain(Ref<RichText> rich) {
    constexpr float smaller = 0.85f;
    co_await NextFrame();
    Ref<Text> old = rich;
    GetObject().Add<Text>([&old](Text& plain) {
        plain.text = old->text;
        plain.key = old->key;
        plain.font = old->font;
        // A size of 40 becomes 34.
        plain.fontSize = old->fontSize * smaller;
        plain.leastFontSize = old->leastFontSize;
        plain.align = old->align;
        plain.overflow = old->overflow;
        plain.wrap = old->overflow != Overflow::Show;
        plain.SetColor(old->GetColor());
    });
    // RichText is itself a Text, so the old one must go before SetFont looks for the object's
    // Text.
    old->Detach();
    SetFont();
}

void ChangeToFontByCountry::SetFont() {
    Ref<GlobalFontManager> fonts = GlobalFontManager::Instance();
    Ref<Text> text = GetObject().Get<Text>();
    if (fonts && text && !fonts->CurrentFont().empty()) text->SetFont(fonts->CurrentFont());
}

} // namespace game
