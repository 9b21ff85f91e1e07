/*
 * Turns one line of story text into a flat list of tokens in reading order, for the writer to
 * carry out one after another. Tokenize goes from brace to brace, hands the text in between to
 * AddWords and the inside of each pair to ReadTag, and drops a pair that ReadTag does not know. A
 * new tag needs a row in Tags as well as its TokenType. Nothing is kept between calls.
 */
#include "game/scenario/narvo/dialog/text_tag_parser.h"
#include "engine/text/utf.h"

namespace game::Narvo {
using namespace engine;

namespace {

struct Tag {
    std::string_view name;
    // With isPrefix the tag may go on after its name, so vpunch matches alone and as
    // vpunch=10,0.5. Without it the whole inside of the braces has to equal the name.
    bool isPrefix;
    TokenType type;
};

using enum TokenType;

} // namespace

constexpr Tag Tags[] = {
    {"b", false, BoldStart},
    {"/b", false, BoldEnd},
    {"i", false, ItalicStart},
    {"/i", false, ItalicEnd},
    {"color=", true, ColorStart},
    {"/color", false, ColorEnd},
    {"size=", true, SizeStart},
    {"/size", false, SizeEnd},
    {"wi", false, WaitForInputNoClear},
    {"wc", false, WaitForInputAndClear},
    {"wvo", false, WaitForVoiceOver},
    {"wp=", true, WaitOnPunctuationStart},
    {"wp", false, WaitOnPunctuationStart},
    {"/wp", false, WaitOnPunctuationEnd},
    {"w=", true, Wait},
    {"w", false, Wait},
    {"c", false, Clear},
    {"s=", true, SpeedStart},
    {"s", false, SpeedStart},
    {"/s", false, SpeedEnd},
    {"x", false, Exit},
    {"m=", true, Message},
    {"vpunch", true, VerticalPunch},
    {"hpunch", true, HorizontalPunch},
    {"punch", true, Punch},
    {"flash", true, Flash},
    {"audio=", true, Audio},
    {"audioloop=", true, AudioLoop},
    {"audiopause=", true, AudioPause},
    {"audiostop=", true, AudioStop},
};

static TextTagToken ReadTag(std::string_view inner) {
    TextTagToken token;
    for (const Tag& tag : Tags)
        if (token.type == Invalid && (tag.isPrefix ? inner.starts_with(tag.name) : inner == tag.name)) token.type = tag.type;
    // Whatever follows the first equals sign is split at commas and trimmed, so "punch=10, 0.5"
    // gives 10 and 0.5. A tag without the sign has an empty list.
    if (size_t equals = inner.find('='); equals != inner.npos)
        for (const std::string& part : Split(inner.substr(equals + 1), ",")) token.paramList.emplace_back(Trimmed(part));
    return token;
}

static void AddWords(std::vector<TextTagToken>& tokens, std::string_view words) {
    // Two tags side by side have no words between them and get no token there. White space alone
    // after a clearing tag does leave a Words token, with an empty string.
    if (words.empty()) return;
    if (!tokens.empty() && (tokens.back().type == Clear || tokens.back().type == WaitForInputAndClear))
        words.remove_prefix(std::min(words.find_first_not_of(" \t\r\n"), words.size()));
    tokens.push_back({Words, {std::string(words)}});
}

std::vector<TextTagToken> TextTagParser::Tokenize(std::string_view text) {
    std::vector<TextTagToken> tokens;
    size_t wordsBegin = 0;
    for (size_t open = text.find('{'); open != text.npos; open = text.find('{', open + 1)) {
        size_t close = text.find_first_of("}\n", open);
        // A brace that is never closed ends the search, and the rest of the line becomes words,
        // brace included.
        if (close == text.npos) break;
        if (text[close] == '\n') continue; // A tag stands on one line.
        AddWords(tokens, text.substr(wordsBegin, open - wordsBegin));
        if (TextTagToken tag = ReadTag(text.substr(open + 1, close - open - 1)); tag.type != Invalid) tokens.push_back(std::move(tag));
        // Only a closed pair moves wordsBegin, so a brace cut off by a line break stays in the
        // words.
        wordsBegin = close + 1;
        open = close;
    }
    AddWords(tokens, text.substr(wordsBegin));
    return tokens;
}

std::string TextTagParser::GetTagHelp() {
    return "{b}, {i}, {color=red}, {size=30} begin a span; {/b}, {/i}, {/color}, {/size} end it\n"
           "{s=60} sets the writing speed and {wp=0.5} the pause after punctuation; {/s} and {/wp} restore them\n"
           "{w}, {w=0.5} wait so many seconds; {wi} waits for a tap; {wc} waits for a tap and clears; {wvo} waits for the voice\n"
           "{c} clears; {x} ends the line; {m=Name} broadcasts a message\n"
           "{vpunch=10,0.5}, {hpunch=10,0.5}, {punch=10,0.5} shake (intensity, seconds); {flash=0.2} flashes the screen\n"
           "{audio=Name}, {audioloop=Name}, {audiopause=Name}, {audiostop=Name} control the audio source of an object\n"
           "{$name} is replaced by a variable";
}

} // namespace game::Narvo
