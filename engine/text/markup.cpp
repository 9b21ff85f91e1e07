/*
 * Turns text with tags such as "<b>" or "<size=20>" into UTF-16 text without the tags, plus a list
 * of spans that carry the style. The reader keeps the open styles as depths and stacks, and each
 * accepted tag starts a span with the style then in force. Anything that is no valid tag stays in
 * the text as written. Text from Literal passes through tag reading untouched, and both ReadMarkup
 * and ReadPlain restore its characters at the end.
 */
#include "engine/text/markup.h"
#include "engine/data/words.h"
#include "engine/text/utf.h"
#include <algorithm>
#include <charconv>
#include <utility>

namespace engine {

// Tags, markers and escapes are made of these characters. In what a player wrote, they are replaced by code points that no real text
// contains: by U+FDD0 for the first character, and so on.
constexpr std::u16string_view TagCharacters = u"<{}\\";
constexpr char16_t FirstStandIn = u'\uFDD0';
constexpr float MaxSize = 1000;
// Counts UTF-16 units with the opening bracket, so a stray "<" costs only a short search.
constexpr size_t LongestTag = 200;

constexpr std::pair<const char*, unsigned> ColorNames[] = {
    {"aqua", 0x00FFFF},    {"black", 0x000000}, {"blue", 0x0000FF},  {"brown", 0xA52A2A},     {"cyan", 0x00FFFF},   {"darkblue", 0x0000A0},
    {"fuchsia", 0xFF00FF}, {"green", 0x008000}, {"grey", 0x808080},  {"lightblue", 0xADD8E6}, {"lime", 0x00FF00},   {"magenta", 0xFF00FF},
    {"maroon", 0x800000},  {"navy", 0x000080},  {"olive", 0x808000}, {"orange", 0xFFA500},    {"purple", 0x800080}, {"red", 0xFF0000},
    {"silver", 0xC0C0C0},  {"teal", 0x008080},  {"white", 0xFFFFFF}, {"yellow", 0xFFFF00}};

// Names are compared exactly, so the text must already be in lower case.
static bool ReadColor(const std::string& text, Color& color) {
    for (auto& [name, value] : ColorNames)
        if (text == name) {
            color = value;
            return true;
        }
    return text.starts_with('#') && Parse(text, color);
}

namespace {
class MarkupReader {
  public:
    // The braces make a list with this one size; parentheses would take it as a count.
    MarkupReader(std::string_view text, float size) : sizes{size} {
        std::u16string source = ToUtf16(text);
        result.text.reserve(source.size());
        BeginSpan();
        for (size_t at = 0; at < source.size();) {
            // At any other character the view is empty, so no ">" is found and the character is
            // copied.
            std::u16string_view tag = std::u16string_view(source).substr(at, source[at] == u'<' ? LongestTag : 0);
            size_t end = tag.find(u'>');
            bool isTag = end != tag.npos && ReadTag(ToUtf8(tag.substr(1, end - 1)));
            // Only the "<" is copied, and reading resumes right after it: "<<b>x" gives "<" and
            // then a bold "x".
            if (!isTag) result.text += source[at];
            at += isTag ? end + 1 : 1;
        }
    }

    MarkedText result;

  private:
    // Returns false, and changes nothing, if this is no valid tag.
    bool ReadTag(std::string_view tag) {
        size_t equals = tag.find('=');
        std::string name = ToLower(tag.substr(0, equals));
        // Only the name is put in lower case, as links and picture paths keep their case.
        bool isApplied = equals == tag.npos ? ApplyTag(name) : ApplyTagWithValue(name, Unquoted(tag.substr(equals + 1)));
        if (isApplied) BeginSpan();
        return isApplied;
    }

    static std::string_view Unquoted(std::string_view value) {
        bool isQuoted = value.size() >= 2 && value.front() == value.back() && (value.front() == '"' || value.front() == '\'');
        return isQuoted ? value.substr(1, value.size() - 2) : value;
    }

    bool ApplyTagWithValue(const std::string& name, std::string_view value) {
        if (name == "color") return BeginColor(value);
        if (name == "size") return BeginSize(value);
        if (name == "picture") return AddPicture(value);
        if (name != "link") return false;
        link = value;
        return true;
    }

    bool ApplyTag(const std::string& name) {
        // Depths let tags nest: in "<b><b>x</b>y</b>", y is still bold. A closing tag with nothing
        // to close is refused and so stays visible.
        if (name == "b") ++boldDepth;
        else if (name == "i") ++slantedDepth;
        else if (name == "/b" && boldDepth > 0) --boldDepth;
        else if (name == "/i" && slantedDepth > 0) --slantedDepth;
        else if (name == "/link" && !link.empty()) link.clear();
        else if (name == "/color" && !colors.empty()) colors.pop_back();
        else if (name == "/size" && sizes.size() > 1) sizes.pop_back();
        else return false;
        return true;
    }

    bool BeginColor(std::string_view value) {
        Color color;
        if (!ReadColor(ToLower(value), color)) return false;
        colors.push_back(color);
        return true;
    }

    bool BeginSize(std::string_view value) {
        float size = 0;
        const char* end = value.data() + value.size();
        auto [parsedEnd, error] = std::from_chars(value.data(), end, size);
        bool isNumber = error == std::errc() && parsedEnd == end;
        // Written as a negated range so that NaN, which std::from_chars accepts, is refused too.
        if (!isNumber || !(size > 0 && size <= MaxSize)) return false;
        sizes.push_back(size);
        return true;
    }

    // A picture is a span of its own with one character.
    bool AddPicture(std::string_view path) {
        constexpr char16_t ObjectReplacement = u'\uFFFC';
        Sprite picture;
        if (!Parse(path, picture) || !picture) return false;
        // Separates the picture from the text before it. ReadTag then begins another span, so the
        // text after it does not join the picture.
        BeginSpan();
        result.spans.back().picture = picture;
        result.text += ObjectReplacement;
        return true;
    }

    // Begins a span with the current style. It replaces the last span if that has no characters.
    void BeginSpan() {
        // For "<b><i>x" the spans of both tags begin at 0, so only the last one remains, with both
        // styles.
        int begin = int(result.text.size());
        if (result.spans.empty() || result.spans.back().begin < begin) result.spans.emplace_back();
        Color color = colors.empty() ? Color() : colors.back();
        result.spans.back() = {begin, sizes.back(), boldDepth > 0, slantedDepth > 0, !colors.empty(), color, link, {}};
    }

    // The last size and colour hold. The first size is that of the whole text.
    std::vector<float> sizes;
    std::vector<Color> colors;
    std::string link;
    int boldDepth = 0, slantedDepth = 0;
};
} // namespace

// Puts the tag characters back in what a player wrote.
static MarkedText WithoutStandIns(MarkedText text) {
    for (char16_t& unit : text.text)
        if (size_t(unit - FirstStandIn) < TagCharacters.size()) unit = TagCharacters[unit - FirstStandIn];
    return text;
}

MarkedText ReadMarkup(std::string_view text, float size) {
    if (text.find('<') == text.npos) return ReadPlain(text, size);
    return WithoutStandIns(std::move(MarkupReader(text, size).result));
}

MarkedText ReadPlain(std::string_view text, float size) { return WithoutStandIns({ToUtf16(text), {{.size = size}}}); }

// Swaps one unit for one, so "<b>" becomes U+FDD0 followed by "b>". The result must go through
// ReadMarkup or ReadPlain before it is shown.
std::string Literal(std::string_view playerText) {
    std::u16string safe = ToUtf16(playerText);
    for (char16_t& unit : safe)
        if (size_t index = TagCharacters.find(unit); index != TagCharacters.npos) unit = char16_t(FirstStandIn + index);
    return ToUtf8(safe);
}

} // namespace engine
