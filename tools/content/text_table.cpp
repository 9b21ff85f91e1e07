/*
 * Turns the written form of a table into rows of cells, and rows of cells into bytes. ReadTable
 * takes declarations up to the first line that is none, which must hold the column names, and
 * reads each later line as a row. ReadTableWithFolder then brings in the part files through
 * Append, which rearranges their cells. Either way a row has exactly one cell for each column, and
 * Text and Pack rely on that.
 */
#include "tools/content/text_table.h"
#include "engine/text/utf.h"
#include <algorithm>
#include <iterator>
#include <sstream>

namespace content {

constexpr std::string_view KeyPrefix = "key:";

// Reads a line above the column names. It returns false if the line is no declaration.
static bool ReadDeclaration(TextTable& table, const std::string& line) {
    // The order of these tests matters: a line with an arrow is a reference even if it also has an
    // equals sign. A line of column names can contain neither.
    if (line.starts_with(KeyPrefix)) {
        table.key = SplitWords(line.substr(KeyPrefix.size()));
        return true;
    }
    if (size_t arrow = line.find("->"); arrow != line.npos) {
        table.references[std::string(engine::Trimmed(line.substr(0, arrow)))] = engine::Trimmed(line.substr(arrow + 2));
        return true;
    }
    size_t equals = line.find('=');
    if (equals == line.npos) return false;
    table.defaults[std::string(engine::Trimmed(line.substr(0, equals)))] = engine::Trimmed(line.substr(equals + 1));
    return true;
}

static void ReadHeader(TextTable& table, const std::string& line, int number) {
    // Need reports its errors at this line, so it is set before the checks below.
    table.headerLine = number;
    for (const std::string& name : SplitCells(line)) {
        if (name.empty()) throw ContentError{table.file, number, "expected a name for each column"};
        if (table.Find(name) >= 0) throw ContentError{table.file, number, "expected each column once, found " + name + " again"};
        table.columns.push_back(name);
    }
    // SplitCells returns at least one cell and empty names have been refused, so there is a first
    // column.
    if (table.key.empty()) table.key = {table.columns.front()};
    // The word none is no column, so it has to go before the key's columns are looked up.
    if (table.key.front() == "none") table.key.clear();

    // Declarations stand above the column names, so this is the first moment at which they can be
    // checked.
    for (const std::string& column : table.key) table.Need(column);
    for (const auto& [column, target] : table.references) table.Need(column);
    for (const auto& [column, value] : table.defaults) table.Need(column);
}

static void ReadRow(TextTable& table, const std::string& line, int number) {
    std::vector<std::string> cells = SplitCells(line);
    // A bar at the end of a line opens one more, empty cell, so "1 | 2 |" counts as three.
    if (cells.size() != table.columns.size())
        throw ContentError{table.file, number,
                           "expected " + std::to_string(table.columns.size()) + " cells, found " + std::to_string(cells.size())};
    table.rows.push_back({table.file, number, std::move(cells)});
}

static void Add(std::string& bytes, int number) {
    // The lowest byte goes first: 258 becomes 2, 1, 0, 0.
    for (int i = 0; i < 4; ++i) bytes += char(number >> 8 * i);
}

static void Add(std::string& bytes, const std::string& text) {
    // The length counts bytes, not characters, and no terminator follows the text.
    Add(bytes, int(text.size()));
    bytes += text;
}

std::vector<std::string> SplitCells(const std::string& line) {
    std::vector<std::string> cells(1);
    // A backslash is dropped only before a bar, so "a \| b | c" gives the cells "a | b" and "c".
    // Before any other character it stays.
    for (size_t i = 0; i < line.size(); ++i) {
        if (line[i] == '|') cells.emplace_back();
        else if (line.compare(i, 2, "\\|") == 0) cells.back() += line[++i];
        else cells.back() += line[i];
    }
    for (std::string& cell : cells) cell = std::string(engine::Trimmed(cell));
    return cells;
}

std::vector<std::string> SplitWords(const std::string& text) {
    std::istringstream words(text);
    return {std::istream_iterator<std::string>(words), {}};
}

int TextTable::Find(const std::string& column) const {
    auto found = std::find_if(columns.begin(), columns.end(),
                              [&](const std::string& name) { return engine::ToLower(name) == engine::ToLower(column); });
    return found == columns.end() ? -1 : int(found - columns.begin());
}

int TextTable::Need(const std::string& column) const {
    int at = Find(column);
    if (at < 0) throw ContentError{file, headerLine, "expected a column " + column};
    return at;
}

double TextTable::Number(const Row& row, const std::string& column) const {
    const std::string& text = Text(row, column);
    char* end = nullptr;
    double number = std::strtod(text.c_str(), &end);
    // The whole cell must be read, so "12a" fails. An empty cell needs its own test, because
    // strtod stops at its end as well.
    if (text.empty() || *end) throw ContentError{row.file, row.line, "expected a number as " + column + ", found " + text};
    return number;
}

void TextTable::Append(const TextTable& part) {
    std::vector<int> targets;
    for (const std::string& column : part.columns) {
        targets.push_back(Find(column));
        if (targets.back() < 0) throw ContentError{part.file, part.headerLine, "expected a column of " + name + ", found " + column};
    }
    // Without this, rows from a part that lacks a key column would all get the same default or
    // empty value there. Both checks run before any row is added, so a refused part leaves the
    // table unchanged.
    for (const std::string& column : key) part.Need(column);

    // Each new row starts from the defaults. With the columns box_id, Name_ID and Weight = 100, a
    // part's row "Cookies | 2" under "Name_ID | box_id" becomes 2, Cookies, 100. A cell left empty
    // in a column that the part does have stays empty.
    std::vector<std::string> blank(columns.size());
    for (const auto& [column, value] : defaults) blank[Need(column)] = value;
    for (const Row& row : part.rows) {
        rows.push_back({row.file, row.line, blank});
        for (size_t i = 0; i < targets.size(); ++i) rows.back().cells[targets[i]] = row.cells[i];
    }
}

TextTable ReadTable(const Path& file) {
    TextTable table{.name = file.stem(), .file = file};
    std::istringstream text(ReadFile(file));
    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
        line = std::string(engine::Trimmed(line));
        // Skipped lines still count, so errors name the true line. A row cannot begin with #.
        if (line.empty() || line[0] == '#') continue;
        if (!table.columns.empty()) ReadRow(table, line, number);
        else if (!ReadDeclaration(table, line)) ReadHeader(table, line, number);
    }
    return table;
}

TextTable ReadTableWithFolder(const Path& file) {
    TextTable table = ReadTable(file);
    for (const Path& partFile : FilesIn(Path(file).replace_extension(), ".txt")) {
        TextTable part = ReadTable(partFile);
        // References and defaults hold for the whole table, so only its main file may declare
        // them.
        if (!part.references.empty() || !part.defaults.empty())
            throw ContentError{partFile, 1, "expected references and defaults in " + file.filename().string() + ", not here"};
        table.Append(part);
    }
    return table;
}

std::string Pack(const TextTable& table) {
    std::string bytes;
    // The two counts come first because nothing later marks the end of a row or of the names.
    // Numbers in cells are written as text.
    Add(bytes, int(table.columns.size()));
    Add(bytes, int(table.rows.size()));
    for (const std::string& name : table.columns) Add(bytes, engine::ToLower(name));
    for (const TextTable::Row& row : table.rows)
        for (const std::string& cell : row.cells) Add(bytes, cell);
    return bytes;
}

} // namespace content
