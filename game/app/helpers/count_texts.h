// Counts and names in texts.
#pragma once
#include <string>
#include <string_view>

namespace game {

struct CountTexts {
    static std::string GetThousandCommaText(long count); // with the separators of the player's language
    static std::string GetThousandCommaText(std::string_view count); // a number as a text, with three decimals at most
    static std::string GetTextOfRedColor(long count); // the same as markup: there is not enough of it
    static std::string GetRandomString(int length = 10); // of the letters A to Y
    static std::string GetGuid();
};

} // namespace game
