// The game's tables and string tables: read from text, checked, and written in the binary form.
#pragma once
#include "tools/content/text_table.h"

namespace content {

class Tables {
  public:
    explicit Tables(ContentBuilder& builder);
    // Adds rows that the compiler generates to the table of the same name. Call it before Check.
    void AddRows(const TextTable& rows);
    // Adds texts, with STR_KEY and a column for each language, to the string tables that the source's name stands for.
    void AddStrings(const TextTable& source);
    // Reports every repeated key and every reference to something that does not exist.
    void Check();
    // Writes the tables and the list from which the game downloads them.
    void Write();
    // Returns the table, or null.
    const TextTable* Find(const std::string& name) const;
    // Returns whether the table exists and has a row with this value in its first column.
    bool HasRow(const std::string& name, const std::string& id) const;
    // Returns whether the main string table has the key.
    bool HasText(const std::string& key) const;

  private:
    void ReadDataTables();
    void AddLanguageTables(const TextTable& source, const std::string& name, const std::vector<std::string>& languages);
    void CheckKeys(const TextTable& table);
    void CheckReference(const TextTable& table, const std::string& column, const std::string& target);
    const std::set<std::string>& ValuesOf(const std::string& target, const TextTable& referrer);

    // Maps a key, in lower case, to the file and line where it first stands.
    using KeyLocations = std::map<std::string, std::string>;
    void ClaimKey(KeyLocations& claimed, const std::string& key, const TextTable::Row& row);

    ContentBuilder& builder;
    std::vector<std::string> offeredLanguages;
    std::map<std::string, TextTable> tables;
    // Maps the name that the tables of all languages share to their keys.
    std::map<std::string, KeyLocations> stringKeys;
    // Maps "Table.Column" to that column's values.
    std::map<std::string, std::set<std::string>> targetValues;
};

} // namespace content
