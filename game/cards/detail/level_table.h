// The experience that each level of a card's grade needs.
#pragma once
#include "game/cards/packets.h"

namespace game {

using LevelTable = std::shared_ptr<const SC_MANAGEMENT_CARD>;

// Returns the experience from this level to the next, or nothing if the table is null or has no such row.
inline std::optional<long> ExpOfLevel(const LevelTable& table, int level) {
    if (!table) return {};
    for (const ChecklvSpecMCARD& row : table->lv_spec)
        if (row.lv == level) return row.exp;
    return {};
}

} // namespace game
