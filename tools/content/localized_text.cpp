/*
 * Picks the language columns out of a table row, looks texts up with English as the fallback, and
 * compares translations with the English text. ReadLocalizedText asks for the EN column because
 * the other functions fetch that entry with at, which throws if it is missing.
 */
#include "tools/content/localized_text.h"
#include <algorithm>

namespace content {

// Returns the distinct format arguments of a text in order, such as "{0} {1}" for "{1:N0} of {0}".
static std::string FormatArguments(const std::string& text) {
    // A set drops repeats and sorts, so a translation may reorder its arguments: "{1}: {0}"
    // matches "{0} of {1}".
    std::set<std::string> numbers;
    for (size_t open = text.find('{'); open != text.npos; open = text.find('{', open + 1)) {
        // A text that ends in digits gives npos, which min turns into the text's size. A brace
        // without a digit after it is skipped.
        size_t end = std::min(text.find_first_not_of("0123456789", open + 1), text.size());
        if (end > open + 1) numbers.insert(text.substr(open + 1, end - open - 1));
    }
    std::string list;
    for (const std::string& number : numbers) list += (list.empty() ? "{" : " {") + number + "}";
    return list.empty() ? "none" : list;
}

const std::vector<std::string>& AllLanguages() {
    static const std::vector<std::string> all = SplitWords("KR EN JP CN TW TH ID TR FR DE IT SP BR-PT RU");
    return all;
}

bool IsLanguage(const std::string& code) { return std::ranges::count(AllLanguages(), code) > 0; }

LocalizedText ReadLocalizedText(const TextTable& table, const TextTable::Row& row) {
    table.Need("EN");
    LocalizedText text;
    // Empty cells are kept, so that CheckTranslations can list them.
    for (size_t i = 0; i < table.columns.size(); ++i)
        if (IsLanguage(table.columns[i])) text[table.columns[i]] = row.cells[i];
    return text;
}

// The result refers into the given text, which must outlive it.
const std::string& TextIn(const LocalizedText& text, const std::string& language) {
    auto found = text.find(language);
    return found == text.end() || found->second.empty() ? text.at("EN") : found->second;
}

void CheckTranslations(ContentBuilder& builder, const LocalizedText& text, const std::string& name, const Path& file, int line) {
    // This also holds for a text without entries, which therefore never reaches the lookup of EN.
    bool isBlankOnPurpose = std::ranges::all_of(text, [](const auto& entry) { return entry.second.empty(); });
    if (isBlankOnPurpose) return;
    std::string expected = FormatArguments(text.at("EN"));
    for (const auto& [language, translation] : text) {
        std::string found = FormatArguments(translation);
        if (translation.empty()) builder.ReportUntranslated(name + " (" + language + ")");
        else if (found != expected)
            builder.ReportError({file, line, "expected the arguments of EN in " + language + ": " + expected + ", found " + found});
    }
}

} // namespace content
