// Counts and names in texts.
#pragma once
#include <string>
#include <string_view>

namespace game {

struct CountTexts {
    // Groups the digits as the player's language does.
    static std::string GetThousandCommaText(long count);
    // Groups the digits of a number given as a text, with three decimals at most.
    static std::string GetThousandCommaText(std::string_view count);
    // Returns the grouped count in the markup of the shortage colour.
    static std::string GetTextOfRedColor(long count);
    // Returns random letters from A to Y.
    static std::string GetRandomString(int length = 10);
    static std::string GetGuid();
};

} // namespace game
