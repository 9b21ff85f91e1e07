// The player's texts, by their keys. What is no key is its own text.
#pragma once
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace game {

class StringValue;

struct StringData { // a text to be made later, or in the midst of another
    std::string FormatStringKey;
    std::vector<StringValue> ValueStringKeys;
};

// What stands in a text's placeholders. Texts are keys as well; whole numbers get the separators of the language.
class StringValue : public std::variant<std::string, int, long, float, double, StringData> {
  public:
    using variant::variant;

    StringValue(std::string_view key) : variant(std::string(key)) {}
};

std::string GetString(std::string_view key);
std::string GetStringFormat(std::string_view key, std::vector<StringValue> values);

template <class... A> std::string GetStringFormat(std::string_view key, const A&... values) {
    return GetStringFormat(key, std::vector<StringValue>{StringValue(values)...});
}

} // namespace game
