/*
 * Finds the English texts that match a pattern and looks up their translations by key. The search
 * through all texts runs once for each pattern; after that the kept list is returned.
 */
#include "host/tour/translator.h"
#include "host/tour/script.h"
#include <regex>

namespace host {

// What the game fills in, such as {0}, may be anything.
static std::string AsPattern(const std::string& text) {
    static const std::regex placeholder(R"(\{[^}]*\})");
    // "Hello {0}!" becomes "Hello *!".
    return std::regex_replace(text, placeholder, "*");
}

const std::vector<std::string>& Translator::TranslationsOf(const std::string& pattern) {
    auto [entry, isNew] = known.try_emplace(pattern);
    if (!isNew) return entry->second;
    for (const auto& [key, text] : english.All())
        if (Matches(text, pattern)) entry->second.push_back(AsPattern(translated.Find(key)));
    return entry->second;
}

} // namespace host
