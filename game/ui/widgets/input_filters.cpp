/*
 * Both filters judge one UTF-16 unit at a time and share Validate, which wants a unit to lie in a
 * usable script and to be allowed by the field's own rule. They differ only in that rule: the
 * first lets all of ASCII through, the second refuses symbols and makes spaces and the full stop
 * optional. The second also sets the field's length limit when it wakes.
 */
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

namespace {

// Both ends belong to the range.
struct UnicodeRange {
    char16_t first, last;

    constexpr bool Contains(char16_t unit) const { return unit >= first && unit <= last; }
};

} // namespace

constexpr UnicodeRange BasicLatin{0x0000, 0x007F};
constexpr UnicodeRange CJKUnifiedIdeographs{0x4E00, 0x9FFF};
constexpr UnicodeRange Cyrillic{0x0400, 0x04FF};
constexpr UnicodeRange HangulSyllables{0xAC00, 0xD7AF};
constexpr UnicodeRange Hiragana{0x3040, 0x309F};
constexpr UnicodeRange Katakana{0x30A0, 0x30FF};
constexpr UnicodeRange LatinExtendedAdditional{0x1E00, 0x1EFF};
constexpr UnicodeRange LatinExtended_A{0x0100, 0x017F};
constexpr UnicodeRange Latin_1_Supplement{0x0080, 0x00FF};
constexpr UnicodeRange Thai{0x0E00, 0x0E7F};
constexpr UnicodeRange Thai_Juum{0x3100, 0x312F}; // Bopomofo.
constexpr UnicodeRange HangulJamo{0x1100, 0x11FF};
constexpr UnicodeRange HangulCompatibilityJamo{0x3131, 0x319E};

// The scripts that the game's fonts cover.
constexpr UnicodeRange UsableUnicodeList[] = {BasicLatin,
                                              CJKUnifiedIdeographs,
                                              Cyrillic,
                                              HangulSyllables,
                                              Hiragana,
                                              Katakana,
                                              LatinExtendedAdditional,
                                              LatinExtended_A,
                                              Latin_1_Supplement,
                                              Thai,
                                              Thai_Juum,
                                              HangulJamo,
                                              HangulCompatibilityJamo};

// Korean keyboards type these dots while they compose a vowel.
constexpr std::u16string_view MiddleDot = u"\u318D\u119E\u11A2\u2022\u00B7\uFE55\u2025";

static bool IsMiddleDot(char16_t unit) { return MiddleDot.find(unit) != MiddleDot.npos; }

// An emoji such as U+1F600 is coded as the surrogates D83D and DE00, which lie in no range, so it
// is refused.
static bool IsInUsableScript(char16_t unit) {
    return std::ranges::any_of(UsableUnicodeList, [unit](UnicodeRange range) { return range.Contains(unit); });
}

// Shows a banner, unless there is one already. A pasted text may hold many refused characters.
static void AlertPopup(const char* key) {
    if (!Notifications::HasMessages()) Notifications::Show(GetString(key));
}

// Returns the unit if it may be typed. Otherwise it tells the player why not, and returns 0.
static char16_t Validate(char16_t unit, bool isAllowedByField) {
    // This comes before both other tests: U+2022, U+2025 and U+FE55 lie in no usable range, and a
    // field that refuses symbols must still let a vowel be composed.
    if (IsMiddleDot(unit)) return unit;
    bool isUsable = IsInUsableScript(unit);
    if (isUsable && isAllowedByField) return unit;
    // A space in a field without AllowWhiteSpace is in a usable script and gets the first message;
    // a surrogate gets the second.
    AlertPopup(isUsable ? "Common_Profile_Info_SpecialCharacter" : "Common_Launcher_Language_Filter");
    return 0;
}

char16_t PreventUnsupportLanguageScript::OnValidateInput(const std::u16string&, int, char16_t added) {
    // ASCII passes without the symbol test, which therefore matters only for units from U+0080 on.
    return Validate(added, BasicLatin.Contains(added) || !IsSymbol(added));
}

void PreventUnsupportLanguageEmojiScript::OnWake() {
    // The nickname limit takes precedence: with UseOnlyNickName set, a MaxChar of 12 still gives
    // 8.
    if (UseOnlyNickName) InputText->limit = MAX_CHAR;
    else if (MaxChar > 0) InputText->limit = MaxChar;
    InputText->SetFilter(this, &Self::OnValidateInput);
}

const Value<std::string>& PreventUnsupportLanguageEmojiScript::InputString() const { return InputText->typed; }

char16_t PreventUnsupportLanguageEmojiScript::OnValidateInput(const std::u16string&, int, char16_t added) {
    // Allowing spaces does not skip the script test, so the wide space U+3000, which is in no
    // range, stays refused.
    if (IsSpace(added)) return Validate(added, AllowWhiteSpace);
    return Validate(added, !IsSymbol(added) || (AllowDot && added == u'.'));
}

} // namespace game
