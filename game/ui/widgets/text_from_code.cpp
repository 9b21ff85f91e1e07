/*
 * Looks up strings by key and writes them to labels. The component remembers its key in Code and
 * fills its label whenever it is enabled or given a new key. The static helpers keep no state and
 * work on the label they are given, without trimming.
 */
#include "game/ui/widgets/text_from_code.h"
#include "engine/text/utf.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/resources/strings.h"

namespace game {

DESCRIBE(TextFromCode, Component, FIELD(Code), FIELD(TargetTextField, ".", Optional), FIELD(trim));

void TextFromCode::OnEnable() {
    // Without a key, the label keeps the text it has.
    if (!Code.empty()) UpdateText();
}

void TextFromCode::SetCode(std::string key) {
    Code = std::move(key);
    UpdateText();
}

void TextFromCode::UpdateText() { Show(GetString(Code)); }

// The language is not remembered, so the next UpdateText, such as on enabling, shows the usual
// text again.
void TextFromCode::UpdateTextLang(STRING_LANG language) { Show(CResourceManager::GetStringByLang(Code, language)); }

void TextFromCode::Show(std::string_view text) {
    if (TargetTextField) TargetTextField->SetText(trim ? Trimmed(text) : text);
}

std::string TextFromCode::GetTextFromCode(std::string_view key) { return GetString(key); }

void TextFromCode::SetText(Ref<Text> text, std::string_view key) {
    if (text) text->SetText(GetString(key));
}

void TextFromCode::SetThousondCommaText(Ref<Text> text, long number, std::string_view prefix, std::string_view suffix) {
    SetText(text, std::string(prefix) + CountTexts::GetThousandCommaText(number) + std::string(suffix));
}

} // namespace game
