// Turns a table into a list or a map of records.
#pragma once
#include "game/data/tables/data_manager.h"
#include "game/data/tables/data_table.h"
#include <memory>
#include <set>

namespace game {

// Returns the row as a record. `Row` is the record's type, or a std::shared_ptr to it.
template <class Row> Row RecordOf(DataRow row) {
    if constexpr (requires { typename Row::element_type; }) {
        using Record = std::remove_const_t<typename Row::element_type>;
        return std::make_shared<Record>(row.As<Record>());
    } else {
        return row.As<Row>();
    }
}

// Returns what `read` makes of each row, in table order. A missing table gives an empty list.
template <class Row> std::vector<Row> ReadRows(std::string_view tableName, Row (*read)(DataRow)) {
    std::vector<Row> rows;
    if (auto table = CDataManager::GetTable(tableName))
        for (DataRow row : *table) rows.push_back(read(row));
    return rows;
}

// Returns the rows as records.
template <class Row> std::vector<Row> ReadRows(std::string_view tableName) { return ReadRows<Row>(tableName, RecordOf<Row>); }

// Returns a map of what `read` makes of each row, by the number in the key column. Of two rows with one key the first counts.
// If `onlyIfPositive` names a column, rows with less than 1 in it are left out. A missing table gives an empty map.
template <class Map, class Read>
Map ReadRowsByKey(std::string_view tableName, const char* keyColumn, Read read, const char* onlyIfPositive = nullptr) {
    using Key = std::remove_cvref_t<decltype(std::declval<Map&>().begin()->first)>;
    Map rows;
    std::set<Key> keys;
    auto table = CDataManager::GetTable(tableName);
    if (!table) return rows;
    for (DataRow row : *table) {
        // A cell that is too large for the key's type reads as 0.
        auto number = [&row](const char* column) { return std::is_same_v<Key, long> ? row.Long(column) : row.Int(column); };
        if (onlyIfPositive && number(onlyIfPositive) < 1) continue;
        auto key = Key(number(keyColumn));
        if (keys.insert(key).second) rows[key] = read(row);
    }
    return rows;
}

// Returns a map of the rows as records.
template <class Map> Map ReadRowsByKey(std::string_view tableName, const char* keyColumn, const char* onlyIfPositive = nullptr) {
    using Row = std::remove_cvref_t<decltype(std::declval<Map&>().begin()->second)>;
    return ReadRowsByKey<Map>(tableName, keyColumn, RecordOf<Row>, onlyIfPositive);
}

} // namespace game
