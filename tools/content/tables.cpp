/*
 * Gathers data tables and localized texts from the source folders, checks them against each other
 * and packs them into binary files. The constructor reads everything into one map by table name,
 * and AddRows and AddStrings can add more before Check and then Write run. A string table ends up
 * there as one table for each language, while its keys are kept apart in stringKeys, which serves
 * both the search for repeated keys and the references to texts. Column values are collected at
 * the first reference to them and then kept, so a second Check would miss rows added in between.
 */
#include "tools/content/tables.h"
#include "engine/data/hash.h"
#include "engine/data/json.h"
#include "tools/content/localized_text.h"
#include <algorithm>
#include <sstream>

namespace content {

using engine::Json;

// Main is a prefix of Launcher, so a test by prefix can single out the launcher's tables, as in
// Write, but not the main ones.
constexpr const char *Launcher = "MTF_String_String_Launcher", *Main = "MTF_String_String";

// Parts are not trimmed. An empty text gives no parts, and "a,,b" gives three, with an empty one
// in the middle.
static std::vector<std::string> SplitAtCommas(const std::string& text) {
    std::vector<std::string> parts;
    std::istringstream in(text);
    for (std::string part; std::getline(in, part, ',');) parts.push_back(part);
    return parts;
}

static bool IsNullReference(const std::string& value) { return value.empty() || value == "0" || value == "-1"; }

// Returns a table with the text in one language, behind all the columns that are no language.
static TextTable SelectLanguage(const TextTable& source, const std::string& language) {
    // Cells are matched to columns by index. The same filter runs over the column names and over
    // each row, which keeps the two aligned.
    auto withoutLanguages = [&](const std::vector<std::string>& cells) {
        std::vector<std::string> kept;
        for (size_t i = 0; i < cells.size(); ++i)
            if (!IsLanguage(source.columns[i])) kept.push_back(cells[i]);
        return kept;
    };
    // The key and the references stay empty, so Check passes over the language tables. AddStrings
    // has claimed their keys already.
    TextTable table{.file = source.file, .headerLine = source.headerLine, .columns = withoutLanguages(source.columns)};
    table.columns.push_back(language);
    for (const TextTable::Row& row : source.rows) {
        table.rows.push_back({row.file, row.line, withoutLanguages(row.cells)});
        table.rows.back().cells.push_back(TextIn(ReadLocalizedText(source, row), language));
    }
    return table;
}

Tables::Tables(ContentBuilder& builder) : builder(builder) {
    ReadDataTables();

    Path config = builder.source / "config.json";
    std::string error, text = ReadFile(config);
    std::string languages = Json::Parse(text, &error)["server_list"][0]["applied_language"].Text();
    if (languages.empty()) throw ContentError{config, 1, "expected a server with its applied_language " + error};
    builder.Write("cdn/config.json", text);
    builder.Write("builtin/Data_Table/config.txt", text);
    // AddStrings reads this list, so it must be filled before the first string table is read.
    offeredLanguages = SplitAtCommas(languages);

    for (const Path& file : builder.Files("strings", ".txt"))
        builder.Try([&] {
            TextTable strings = ReadTable(file);
            // The folder gives the table its name, so all files in one folder share a table and
            // its keys.
            strings.name = file.parent_path().filename();
            AddStrings(strings);
        });
}

void Tables::ReadDataTables() {
    for (const Path& file : builder.Files("tables", ".txt")) {
        // For tables/Shop.txt this is Shop.txt, a table of its own. For tables/Shop/a.txt it is
        // Shop, whose rows come in through Shop.txt, so the file is only reported if that one does
        // not exist.
        Path top = *file.lexically_relative(builder.source / "tables").begin();
        if (top == file.filename()) builder.Try([&] { tables[file.stem()] = ReadTableWithFolder(file); });
        else if (!exists(builder.source / "tables" / (top.string() + ".txt")))
            builder.ReportError({file, 1, "expected tables/" + top.string() + ".txt, which declares the columns"});
    }
}

void Tables::AddStrings(const TextTable& source) {
    const std::string& name = source.name;
    // The launcher's texts are repeated in the main table, so the two share their keys.
    KeyLocations& keys = stringKeys[name == Launcher ? Main : name];
    for (const TextTable::Row& row : source.rows) {
        const std::string& key = source.Text(row, "STR_KEY");
        if (!key.empty()) ClaimKey(keys, key, row);
        if (key.starts_with("Common_") && Path(row.file).filename() != "common.txt")
            builder.ReportError({row.file, row.line, "expected shared keys in common.txt, found " + key});
        LocalizedText text = ReadLocalizedText(source, row);
        // This keeps the texts that are there and adds an empty one for each offered language
        // without a column, so that CheckTranslations finds an entry for it.
        for (const std::string& language : offeredLanguages) text.try_emplace(language);
        CheckTranslations(builder, text, key.empty() ? builder.Locate(row.file, row.line) : key, row.file, row.line);
    }
    // The launcher speaks before it knows which languages are on offer.
    if (name == Launcher) AddLanguageTables(source, Launcher, AllLanguages());
    // The launcher's rows are therefore stored twice, under its own name and among the main texts.
    AddLanguageTables(source, name == Launcher ? Main : name, offeredLanguages);
}

void Tables::AddLanguageTables(const TextTable& source, const std::string& name, const std::vector<std::string>& languages) {
    for (const std::string& language : languages) {
        TextTable part = SelectLanguage(source, language);
        part.name = name + "_" + language;
        AddRows(part);
    }
}

void Tables::AddRows(const TextTable& rows) {
    // The first source of a name sets the columns, key and defaults. Later ones may leave out
    // columns, except those of the key, but cannot bring new ones.
    auto [table, isNew] = tables.try_emplace(rows.name, rows);
    if (!isNew) table->second.Append(rows);
}

const TextTable* Tables::Find(const std::string& name) const {
    auto found = tables.find(name);
    return found == tables.end() ? nullptr : &found->second;
}

bool Tables::HasRow(const std::string& name, const std::string& id) const {
    const TextTable* table = Find(name);
    return table && std::ranges::any_of(table->rows, [&](const TextTable::Row& row) { return row.cells.front() == id; });
}

bool Tables::HasText(const std::string& key) const {
    auto found = stringKeys.find(Main);
    return found != stringKeys.end() && found->second.contains(engine::ToLower(key));
}

void Tables::Check() {
    for (const auto& [name, table] : tables) {
        CheckKeys(table);
        for (const auto& [column, target] : table.references) builder.Try([&] { CheckReference(table, column, target); });
    }
}

void Tables::ClaimKey(KeyLocations& claimed, const std::string& key, const TextTable::Row& row) {
    // The first place stays in the map, so a third use of a key is also reported against the
    // first. Keys that differ only in case clash.
    auto [first, isNew] = claimed.try_emplace(engine::ToLower(key), builder.Locate(row.file, row.line));
    if (!isNew) builder.ReportError({row.file, row.line, "expected each key once, found " + key + " here and at " + first->second});
}

void Tables::CheckKeys(const TextTable& table) {
    if (table.key.empty()) return;
    KeyLocations claimed;
    for (const TextTable::Row& row : table.rows) {
        std::string key;
        // A key of several columns is joined into one text, such as "1, 7", which also appears in
        // the error.
        for (const std::string& column : table.key) key += (key.empty() ? "" : ", ") + table.Text(row, column);
        ClaimKey(claimed, key, row);
    }
}

void Tables::CheckReference(const TextTable& table, const std::string& column, const std::string& target) {
    // Null stands for the string tables, whose keys are looked up by HasText instead of in a
    // column.
    const std::set<std::string>* values = target == "strings" ? nullptr : &ValuesOf(target, table);
    int index = table.Need(column);
    for (const TextTable::Row& row : table.rows)
        for (const std::string& value : SplitAtCommas(row.cells[index])) {
            // A cell may list several values. In "3,0,5" only 3 and 5 are looked up, and an empty
            // cell passes.
            if (IsNullReference(value) || (values ? values->contains(engine::ToLower(value)) : HasText(value))) continue;
            builder.ReportError({row.file, row.line, "expected " + column + " to lead to " + target + ", where there is no " + value});
        }
}

const std::set<std::string>& Tables::ValuesOf(const std::string& target, const TextTable& referrer) {
    if (auto known = targetValues.find(target); known != targetValues.end()) return known->second;
    // "ResourceData.ID" names the table ResourceData and its column ID. Without a dot, the whole
    // text is tried as a table name and the next check throws.
    size_t dot = target.find('.');
    const TextTable* table = Find(target.substr(0, dot));
    if (dot == target.npos || !table) throw ContentError{referrer.file, 1, "expected Table.Column or strings after ->, found " + target};
    int column = table->Need(target.substr(dot + 1));
    // The entry is made only after all checks have passed. Otherwise a wrong target would leave an
    // empty set behind, which the next call would take for known values.
    std::set<std::string>& values = targetValues[target];
    for (const TextTable::Row& row : table->rows) values.insert(engine::ToLower(row.cells[column]));
    return values;
}

void Tables::Write() {
    Json list = Json::List();
    for (const auto& [name, table] : tables) {
        std::string bytes = Pack(table), file = engine::ToLower(name);
        if (name.starts_with(Launcher)) { // The launcher runs before any download.
            builder.Write("builtin/Data_Table/" + file + ".bytes", bytes);
            continue;
        }
        builder.Write("cdn/gd/" + file + ".bytes", bytes);
        // Checksum and size are taken from the very bytes that were written. Launcher tables never
        // get here, so the list leaves them out.
        list.Add(Json::Object({{"CRC", std::stol(engine::Crc32(bytes))}, {"Filename", file}, {"Size", long(bytes.size())}}));
    }
    builder.Write("cdn/gd/table_list.cn", list.Print());
}

} // namespace content
