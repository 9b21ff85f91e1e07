#include "tools/content/tables.h"

#include <algorithm>
#include <sstream>

#include "engine/data/hash.h"
#include "engine/data/json.h"

namespace content {

using engine::Json;

namespace {

// Every language that a device may ask for: the launcher speaks before it knows which ones are on offer.
constexpr const char* AllLanguages = "KR,EN,JP,CN,TW,TH,ID,TR,FR,DE,IT,SP,BR-PT,RU";
constexpr const char *Launcher = "MTF_String_String_Launcher", *Main = "MTF_String_String";

std::vector<std::string> Split(const std::string& text) {
    std::vector<std::string> parts;
    std::istringstream in(text);
    for (std::string part; std::getline(in, part, ',');) parts.push_back(part);
    return parts;
}

bool IsLanguage(const std::string& column) {
    std::vector<std::string> all = Split(AllLanguages);
    return std::find(all.begin(), all.end(), column) != all.end();
}

bool LeadsNowhere(const std::string& cell) { return cell.empty() || cell == "0" || cell == "-1"; } // and is meant to

} // namespace

Tables::Tables(ContentBuilder& builder) : builder(builder) {
    for (const Path& file : builder.Files("tables", ".txt")) builder.Try([&] { tables[file.stem()] = ReadTable(file); });

    Path config = builder.Source / "config.json";
    std::string error, text = ReadFile(config);
    appliedLanguages = Json::Parse(text, &error)["server_list"][0]["applied_language"].Text();
    if (appliedLanguages.empty()) throw ContentError{config, 1, "expected a server with its applied_language " + error};
    builder.Write("cdn/config.json", text);

    for (const Path& file : builder.Files("strings", ".txt"))
        builder.Try([&] {
            std::string name = file.parent_path().filename();
            TextTable texts = ReadTable(file);
            AddTexts(texts, name, name == Launcher ? AllLanguages : appliedLanguages);
            if (name == Launcher) AddTexts(texts, Main, appliedLanguages); // what the launcher says is said again later
        });
}

void Tables::AddRows(const TextTable& rows) {
    auto [found, isNew] = tables.try_emplace(rows.name, rows);
    if (isNew) return;
    TextTable& table = found->second;
    if (table.columns != rows.columns)
        throw ContentError{rows.file, 1, "expected the same columns as in " + table.file.filename().string()};
    table.rows.insert(table.rows.end(), rows.rows.begin(), rows.rows.end());
}

void Tables::AddStrings(const TextTable& texts) { AddTexts(texts, texts.name, appliedLanguages); }

const TextTable* Tables::Find(const std::string& name) const {
    auto found = tables.find(name);
    return found == tables.end() ? nullptr : &found->second;
}

bool Tables::HasText(const std::string& key) const {
    auto found = keys.find(Main);
    return found != keys.end() && found->second.count(Lower(key));
}

// strings/<name>/*.txt have a column for each language and make a table for each. Any other column goes into all of them.
void Tables::AddTexts(const TextTable& from, const std::string& name, const std::string& languages) {
    int key = from.Need("STR_KEY"), english = from.Need("EN");
    for (const TextTable::Row& row : from.rows)
        if (!row.cells[key].empty() && !keys[name].insert(Lower(row.cells[key])).second)
            builder.ReportError({from.file, row.line, "expected each key once, found " + row.cells[key] + " again"});

    for (const std::string& language : Split(languages)) {
        std::vector<int> taken;
        for (int column = 0; column < int(from.columns.size()); ++column)
            if (!IsLanguage(from.columns[column])) taken.push_back(column);
        std::vector<std::string> columns;
        for (int column : taken) columns.push_back(from.columns[column]);
        columns.push_back(language);
        taken.push_back(std::max(from.Find(language), 0));

        TextTable& table = tables[name + "_" + language];
        if (table.columns.empty()) table = {.name = name + "_" + language, .file = from.file, .columns = columns};
        if (table.columns != columns) throw ContentError{from.file, 1, "expected the same columns as in " + table.file.filename().string()};
        for (const TextTable::Row& row : from.rows) {
            std::vector<std::string> cells;
            for (int column : taken) cells.push_back(row.cells[column]);
            if (from.Find(language) < 0 || cells.back().empty()) cells.back() = row.cells[english];
            table.rows.push_back({row.line, std::move(cells)});
        }
    }
}

const std::set<std::string>& Tables::Values(const TextTable& from, const std::string& goal) {
    auto [found, isNew] = values.try_emplace(goal);
    if (!isNew) return found->second;
    if (goal == "strings") return found->second = keys[Main];
    size_t dot = goal.find('.');
    const TextTable* table = Find(goal.substr(0, dot));
    if (dot == goal.npos || !table) throw ContentError{from.file, 1, "expected Table.Column or strings after ->, found " + goal};
    int column = table->Need(goal.substr(dot + 1));
    for (const TextTable::Row& row : table->rows) found->second.insert(Lower(row.cells[column]));
    return found->second;
}

void Tables::Check() {
    for (const auto& [name, table] : tables)
        for (const auto& [column, goal] : table.leads)
            builder.Try([&] {
                const std::set<std::string>& values = Values(table, goal);
                int at = table.Need(column);
                for (const TextTable::Row& row : table.rows)
                    for (const std::string& cell : Split(row.cells[at]))
                        if (!LeadsNowhere(cell) && !values.count(Lower(cell)))
                            builder.ReportError(
                                {table.file, row.line, "expected " + column + " to lead to " + goal + ", where there is no " + cell});
            });
}

void Tables::Write() {
    Json list = Json::List();
    for (const auto& [name, table] : tables) {
        std::string bytes = Pack(table), file = Lower(name);
        if (name.starts_with(Launcher)) { // there before any download
            builder.Write("builtin/Data_Table/" + file + ".bytes", bytes);
            continue;
        }
        builder.Write("cdn/gd/" + file + ".bytes", bytes);
        list.Add(Json::Object({{"CRC", std::stol(engine::Crc32(bytes))}, {"Filename", file}, {"Size", long(bytes.size())}}));
    }
    builder.Write("cdn/gd/table_list.cn", list.Print());
}

} // namespace content
