// The player's texts, by their keys. What is no key is its own text.
#pragma once
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace game {

class StringValue;

// Describes a text that is made later, or as a part of another.
struct StringData {
    std::string FormatStringKey;
    std::vector<StringValue> ValueStringKeys;
    // Looks the keys up among the stories' texts.
    bool IsScenario = false;
};

// What stands in a text's placeholders. Texts are keys as well; whole numbers get the separators of the language.
class StringValue : public std::variant<std::string, int, long, float, double, StringData> {
  public:
    using variant::variant;

    StringValue(std::string_view key) : variant(std::string(key)) {}
};

// Returns the text of a key. What is no key is returned as it is.
std::string GetString(std::string_view key);
// Returns the text of a key with its placeholders filled.
std::string GetStringFormat(std::string_view key, std::vector<StringValue> values);

template <class... A> std::string GetStringFormat(std::string_view key, const A&... values) {
    return GetStringFormat(key, std::vector<StringValue>{StringValue(values)...});
}

} // namespace game
