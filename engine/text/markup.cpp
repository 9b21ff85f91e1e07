#include "engine/text/markup.h"
#include "engine/data/words.h"
#include "engine/text/utf.h"
#include <algorithm>
#include <charconv>
#include <utility>

namespace engine {

// Tags, markers and escapes are made of these characters. In what a player wrote, code points that no real text has stand for them:
// U+FDD0 for the first, and so on.
constexpr std::u16string_view TagCharacters = u"<{}\\";
constexpr char16_t FirstStandIn = u'\uFDD0';
constexpr float MostSize = 1000;
constexpr size_t LongestTag = 200;

constexpr std::pair<const char*, unsigned> ColorNames[] = {
    {"aqua", 0x00FFFF},    {"black", 0x000000}, {"blue", 0x0000FF},  {"brown", 0xA52A2A},     {"cyan", 0x00FFFF},   {"darkblue", 0x0000A0},
    {"fuchsia", 0xFF00FF}, {"green", 0x008000}, {"grey", 0x808080},  {"lightblue", 0xADD8E6}, {"lime", 0x00FF00},   {"magenta", 0xFF00FF},
    {"maroon", 0x800000},  {"navy", 0x000080},  {"olive", 0x808000}, {"orange", 0xFFA500},    {"purple", 0x800080}, {"red", 0xFF0000},
    {"silver", 0xC0C0C0},  {"teal", 0x008080},  {"white", 0xFFFFFF}, {"yellow", 0xFFFF00}};

static bool ReadColor(const std::string& text, Color& color) {
    for (auto& [name, value] : ColorNames)
        if (text == name) {
            color = value;
            return true;
        }
    return text.starts_with('#') && Parse(text, color);
}

namespace {
class Reader {
  public:
    Reader(std::string_view text, float size) : sizes{size} {
        std::u16string from = ToUtf16(text);
        made.text.reserve(from.size());
        Begin();
        for (size_t at = 0; at < from.size();) {
            std::u16string_view tag = std::u16string_view(from).substr(at, from[at] == u'<' ? LongestTag : 0);
            size_t end = tag.find(u'>');
            if (end != tag.npos && Take(ToUtf8(tag.substr(1, end - 1)))) at += end + 1;
            else made.text += from[at++];
        }
    }

    MarkedText made;

  private:
    bool Take(std::string_view tag) {
        size_t equals = tag.find('=');
        std::string_view value = equals == tag.npos ? "" : tag.substr(equals + 1);
        if (value.size() >= 2 && value.front() == value.back() && (value.front() == '"' || value.front() == '\''))
            value = value.substr(1, value.size() - 2);
        if (!Apply(ToLower(tag.substr(0, equals)), value, equals != tag.npos)) return false;
        Begin();
        return true;
    }

    bool Apply(const std::string& name, std::string_view value, bool hasValue) {
        if (name == "color" && hasValue) {
            Color color;
            if (!ReadColor(ToLower(value), color)) return false;
            colors.push_back(color);
            return true;
        }
        if (name == "link" && hasValue) {
            link = value;
            return true;
        }
        if (name == "picture" && hasValue) {
            Sprite picture;
            if (!Parse(value, picture) || !picture) return false;
            Begin();
            made.spans.back().picture = picture;
            made.text += u'\uFFFC';
            return true;
        }
        if (name == "size" && hasValue) {
            float size = 0;
            auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), size);
            if (error != std::errc() || end != value.data() + value.size() || !(size > 0 && size <= MostSize)) return false;
            sizes.push_back(size);
            return true;
        }
        if (hasValue) return false;
        if (name == "b") return ++bold;
        if (name == "i") return ++slanted;
        if (name == "/b") return bold > 0 && bold--;
        if (name == "/i") return slanted > 0 && slanted--;
        if (name == "/link" && !link.empty()) {
            link.clear();
            return true;
        }
        if (name == "/color" && !colors.empty()) {
            colors.pop_back();
            return true;
        }
        if (name == "/size" && sizes.size() > 1) {
            sizes.pop_back();
            return true;
        }
        return false;
    }

    void Begin() {
        int at = int(made.text.size());
        if (made.spans.empty() || made.spans.back().begin < at) made.spans.emplace_back();
        made.spans.back() = {at, sizes.back(), bold > 0, slanted > 0, !colors.empty(), colors.empty() ? Color() : colors.back(), link, {}};
    }

    std::vector<float> sizes;
    std::vector<Color> colors;
    std::string link;
    int bold = 0, slanted = 0;
};
} // namespace

static MarkedText Finish(MarkedText text) {
    for (char16_t& unit : text.text)
        if (size_t(unit - FirstStandIn) < TagCharacters.size()) unit = TagCharacters[unit - FirstStandIn];
    return text;
}

MarkedText ReadMarkup(std::string_view text, float size) {
    if (text.find('<') == text.npos) return ReadPlain(text, size);
    return Finish(std::move(Reader(text, size).made));
}

MarkedText ReadPlain(std::string_view text, float size) { return Finish({ToUtf16(text), {{.size = size}}}); }

std::string Literal(std::string_view playerText) {
    std::u16string safe = ToUtf16(playerText);
    for (char16_t& unit : safe)
        if (size_t index = TagCharacters.find(unit); index != TagCharacters.npos) unit = char16_t(FirstStandIn + index);
    return ToUtf8(safe);
}

} // namespace engine
