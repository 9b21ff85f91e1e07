// One text in every language that it is written in.
#pragma once
#include "tools/content/text_table.h"

namespace content {

// The text by language code, such as "KR". A language that is not translated yet has an empty text.
using LocalizedText = std::map<std::string, std::string>;

// Every language that a device may ask for.
const std::vector<std::string>& AllLanguages();
bool IsLanguage(const std::string& code);

// Returns the cells of a row that stand in language columns.
LocalizedText ReadLocalizedText(const TextTable& table, const TextTable::Row& row);
// Returns the text in a language, or the English one if there is no translation.
const std::string& TextIn(const LocalizedText& text, const std::string& language);
// Reports a translation whose {n} arguments differ from the English ones, and lists the empty translations under the name.
void CheckTranslations(ContentBuilder& builder, const LocalizedText& text, const std::string& name, const Path& file, int line);

} // namespace content
