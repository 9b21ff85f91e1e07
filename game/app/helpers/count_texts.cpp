/*
 * Formats counts for display and makes random letters and identifiers. The red text builds on the
 * grouped count, and the random parts draw from RandomInt, whose upper bound is left out.
 */
#include "game/app/helpers/count_texts.h"
#include "engine/core/random.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/data/resources/languages.h"

namespace game {
using namespace engine;

std::string CountTexts::GetThousandCommaText(long count) { return GroupDigits(count, Languages::CurrentTag()); }

std::string CountTexts::GetThousandCommaText(std::string_view count) {
    std::optional<double> number = ToNumber(count);
    // A text that is no number comes back unchanged.
    return number ? Format("{0:#,##0.###}", *number) : std::string(count);
}

std::string CountTexts::GetTextOfRedColor(long count) { return "<color=#DF4949>" + GetThousandCommaText(count) + "</color>"; }

std::string CountTexts::GetRandomString(int length) {
    std::string text;
    while (int(text.size()) < length) text += char(RandomInt('A', 'Z'));
    return text;
}

std::string CountTexts::GetGuid() {
    auto part = [] { return RandomInt(0, 0x10000); };
    // Follows the version 4 UUID layout: a fixed 4 leads the third block, and 0x8000 | part() >> 2
    // shifts first, so the fourth block starts with 8, 9, a or b.
    return Format("{0:x4}{1:x4}-{2:x4}-4{3:x3}-{4:x4}-{5:x4}{6:x4}{7:x4}", part(), part(), part(), part() >> 4, 0x8000 | part() >> 2,
                  part(), part(), part());
}

} // namespace game
