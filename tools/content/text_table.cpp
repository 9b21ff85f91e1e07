#include "tools/content/text_table.h"

#include <algorithm>
#include <sstream>

namespace content {

namespace {

std::string Trimmed(const std::string& text) {
    size_t from = text.find_first_not_of(" \t\r"), to = text.find_last_not_of(" \t\r");
    return from == text.npos ? "" : text.substr(from, to - from + 1);
}

std::vector<std::string> Cells(const std::string& line) { // \| is a bar that stays
    std::vector<std::string> cells(1);
    for (size_t i = 0; i < line.size(); ++i) {
        if (line[i] == '|') cells.emplace_back();
        else if (line.compare(i, 2, "\\|") == 0) cells.back() += line[++i];
        else cells.back() += line[i];
    }
    for (std::string& cell : cells) cell = Trimmed(cell);
    return cells;
}

void Add(std::string& bytes, int number) {
    for (int i = 0; i < 4; ++i) bytes += char(number >> 8 * i);
}

void Add(std::string& bytes, const std::string& text) {
    Add(bytes, int(text.size()));
    bytes += text;
}

} // namespace

int TextTable::Find(const std::string& column) const {
    auto found = std::find_if(columns.begin(), columns.end(), [&](const std::string& name) { return Lower(name) == Lower(column); });
    return found == columns.end() ? -1 : int(found - columns.begin());
}

int TextTable::Need(const std::string& column) const {
    int at = Find(column);
    if (at < 0) throw ContentError{file, 1, "expected a column " + column};
    return at;
}

double TextTable::Number(const Row& row, const std::string& column) const {
    const std::string& text = Text(row, column);
    char* end;
    double number = std::strtod(text.c_str(), &end);
    if (text.empty() || *end) throw ContentError{file, row.line, "expected a number as " + column + ", found " + text};
    return number;
}

TextTable ReadTable(const Path& file) {
    TextTable table{.name = file.stem(), .file = file};
    std::istringstream text(ReadFile(file));
    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
        std::string trimmed = Trimmed(line);
        if (trimmed.empty() || trimmed[0] == '#') continue;
        size_t arrow = trimmed.find("->");
        if (table.columns.empty() && arrow != trimmed.npos) {
            table.leads[Trimmed(trimmed.substr(0, arrow))] = Trimmed(trimmed.substr(arrow + 2));
            continue;
        }
        std::vector<std::string> cells = Cells(line);
        if (!table.columns.empty()) {
            if (cells.size() != table.columns.size())
                throw ContentError{file, number,
                                   "expected " + std::to_string(table.columns.size()) + " cells, found " + std::to_string(cells.size())};
            table.rows.push_back({number, std::move(cells)});
            continue;
        }
        for (const std::string& name : cells) {
            if (name.empty()) throw ContentError{file, number, "expected a name for each column"};
            if (table.Find(name) >= 0) throw ContentError{file, number, "expected each column once, found " + name + " again"};
            table.columns.push_back(name);
        }
        for (const auto& [column, goal] : table.leads)
            if (table.Find(column) < 0) throw ContentError{file, number, "expected the column " + column + ", which leads to " + goal};
    }
    return table;
}

std::string Pack(const TextTable& table) {
    std::string bytes;
    Add(bytes, int(table.columns.size()));
    Add(bytes, int(table.rows.size()));
    for (const std::string& name : table.columns) Add(bytes, Lower(name));
    for (const TextTable::Row& row : table.rows)
        for (const std::string& cell : row.cells) Add(bytes, cell);
    return bytes;
}

} // namespace content
