// Tables as the game reads them, made by a test.
#pragma once
#include "game/data/tables/data_manager.h"
#include <string>
#include <vector>

namespace game {

inline void Add(std::string& bytes, int number) { bytes.append(reinterpret_cast<const char*>(&number), sizeof number); }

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
    CDataManager::SetTable(name, DataTable::Parse(TableBytes(columns, rows)));
}

} // namespace game
