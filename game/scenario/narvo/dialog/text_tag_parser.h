// Splits a line into its words and the tags in braces between them.
#pragma once
#include <string>
#include <vector>

namespace game::Narvo {

// clang-format off
enum class TokenType {
    Invalid, Words, BoldStart, BoldEnd, ItalicStart, ItalicEnd, ColorStart, ColorEnd, SizeStart, SizeEnd, Wait, WaitForInputNoClear,
    WaitForInputAndClear, WaitOnPunctuationStart, WaitOnPunctuationEnd, Clear, SpeedStart, SpeedEnd, Exit, Message, VerticalPunch,
    HorizontalPunch, Punch, Flash, Audio, AudioLoop, AudioPause, AudioStop, WaitForVoiceOver
};
// clang-format on

struct TextTagToken {
    TokenType type = TokenType::Invalid;
    std::vector<std::string> paramList;
    bool operator==(const TextTagToken&) const = default;
};

struct TextTagParser {
    // Braces that hold no tag are dropped. Words that follow a clearing tag lose their leading white space.
    static std::vector<TextTagToken> Tokenize(std::string_view text);
    static std::string GetTagHelp();
};

} // namespace game::Narvo
