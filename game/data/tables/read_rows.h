// Turns a table into a list of records.
#pragma once
#include "game/data/tables/data_manager.h"
#include "game/data/tables/data_table.h"

namespace game {

// Returns what `read` makes of each row, in table order. A missing table gives an empty list.
template <class Row> std::vector<Row> ReadRows(std::string_view tableName, Row (*read)(DataRow)) {
    std::vector<Row> rows;
    if (auto table = CDataManager::GetTable(tableName))
        for (DataRow row : *table) rows.push_back(read(row));
    return rows;
}

} // namespace game
