// Tables as the game reads them, made by a test.
#pragma once
#include "engine/text/format.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/data_manager.h"
#include <stdexcept>
#include <string>
#include <vector>

namespace game {

// Builds tables in the byte form that DataTable::Parse reads: the counts of columns and rows, then
// the column names and the cells row by row, each as a length and its bytes. SetTable parses such
// bytes and registers the table, and SetTexts also has the texts read again.
inline void Add(std::string& bytes, int number) { bytes.append(reinterpret_cast<const char*>(&number), sizeof number); }

// One column "ID" with one cell "1" takes 8 + 6 + 5 = 19 bytes. Row lengths are not checked.
inline std::string TableBytes(const std::vector<std::string>& columns, const std::vector<std::vector<std::string>>& rows = {}) {
    std::string bytes;
    Add(bytes, int(columns.size()));
    Add(bytes, int(rows.size()));
    auto add = [&bytes](const std::vector<std::string>& texts) {
        for (const std::string& text : texts) {
            Add(bytes, int(text.size()));
            bytes += text;
        }
    };
    add(columns);
    for (const auto& row : rows) add(row);
    return bytes;
}

inline void SetTable(const char* name, const std::vector<std::string>& columns, const std::vector<std::vector<std::string>>& rows = {}) {
    // A short row would shift the cells after it into wrong columns.
    for (const auto& row : rows)
        if (row.size() != columns.size())
            throw std::invalid_argument(Format("The table {0} has {1} columns, but a row of {2} cells.", name, columns.size(), row.size()));
    CDataManager::SetTable(name, DataTable::Parse(TableBytes(columns, rows)));
}

// Replaces all English texts by these pairs of a key and its text.
inline void SetTexts(const std::vector<std::vector<std::string>>& texts) {
    SetTable("MTF_String_String_EN", {"STR_KEY", "EN"}, texts);
    CResourceManager::LoadStringData();
}

} // namespace game
