#include "game/ui/widgets/input_filters.h"
#include "engine/text/utf.h"
#include "engine/ui/input_field.h"
#include "game/data/resources/strings.h"
#include "game/ui/feedback/notifications.h"
#include <algorithm>

namespace game {

DESCRIBE(PreventUnsupportLanguageScript, Component);
DESCRIBE(PreventUnsupportLanguageEmojiScript, Component, FIELD(InputText, "."), FIELD(AllowWhiteSpace), FIELD(AllowDot),
         FIELD(UseOnlyNickName), FIELD(MaxChar));

static constexpr struct {
    char16_t from, to;
} Scripts[] = {
    {0x0000, 0x017F}, // Latin, with its usual accents
    {0x0400, 0x04FF}, // Cyrillic
    {0x0E00, 0x0E7F}, // Thai
    {0x1100, 0x11FF}, // Hangul, in parts
    {0x1E00, 0x1EFF}, // Latin, with those of Vietnamese
    {0x3040, 0x30FF}, // Hiragana and Katakana
    {0x3100, 0x312F}, // Bopomofo
    {0x3131, 0x319E}, // Hangul, in single letters
    {0x4E00, 0x9FFF}, // Chinese characters
    {0xAC00, 0xD7AF}, // Hangul
};

static constexpr std::u16string_view MiddleDots = u"\u318D\u119E\u11A2\u2022\u00B7\uFE55\u2025"; // Korean keyboards write them

static char16_t Refuse(const char* why) {
    if (!Notifications::IsShow()) Notifications::Show(GetString(why));
    return 0;
}

template <class F> static char16_t Judge(char16_t added, F isFine) {
    if (MiddleDots.find(added) != MiddleDots.npos) return added;
    if (std::ranges::none_of(Scripts, [added](auto& script) { return added >= script.from && added <= script.to; }))
        return Refuse("Common_Launcher_Language_Filter");
    return isFine(added) ? added : Refuse("Common_Profile_Info_SpecialCharacter");
}

char16_t PreventUnsupportLanguageScript::OnValidateInput(const std::u16string&, int, char16_t added) {
    return Judge(added, [](char16_t unit) { return unit < 0x80 || !IsSymbol(unit); });
}

void PreventUnsupportLanguageEmojiScript::OnWake() {
    if (UseOnlyNickName) InputText->limit = MAX_CHAR;
    else if (MaxChar > 0) InputText->limit = MaxChar;
    InputText->SetFilter(this, &PreventUnsupportLanguageEmojiScript::OnValidateInput);
}

const Value<std::string>& PreventUnsupportLanguageEmojiScript::InputString() const { return InputText->Typed; }

char16_t PreventUnsupportLanguageEmojiScript::OnValidateInput(const std::u16string&, int, char16_t added) {
    return Judge(added, [this](char16_t unit) {
        if (IsSpace(unit)) return AllowWhiteSpace;
        return !IsSymbol(unit) || (AllowDot && unit == u'.');
    });
}

} // namespace game
