// The tables and the texts: from what people write to what the game reads, with everything that leads from one to another.
#pragma once
#include "tools/content/text_table.h"

namespace content {

class Tables {
  public:
    explicit Tables(ContentBuilder& builder);
    // Appends rows to the table of their name. Throws ContentError if the columns differ.
    void AddRows(const TextTable& rows);
    // Appends texts, with a column for each language, to the string tables of their name.
    void AddStrings(const TextTable& texts);
    void Check(); // every id and key leads somewhere
    void Write(); // and the list of them
    const TextTable* Find(const std::string& name) const;
    bool HasText(const std::string& key) const;

  private:
    void AddTexts(const TextTable& from, const std::string& name, const std::string& languages);
    const std::set<std::string>& Values(const TextTable& from, const std::string& goal);

    ContentBuilder& builder;
    std::string appliedLanguages;
    std::map<std::string, TextTable> tables; // by name
    std::map<std::string, std::set<std::string>> keys; // of the texts, by the name that their tables share
    std::map<std::string, std::set<std::string>> values; // of the columns that others lead to
};

} // namespace content
