// The server's records of what the player owns.
#pragma once
#include "engine/core/describe.h"
#include <optional>

namespace game {
using namespace engine;

struct ITEMDB {
    RECORD(ITEMDB)
    // The id of this very thing, in decimal.
    std::string idx = "0";
    // The id of its kind.
    long gdid = 0;
    // How many the player owns now; below 1, it has gone. A record without a readable count changes nothing.
    std::optional<int> cnt;

    long Index() const { return FromText<long>(idx); }

    // Returns whether the id is a number. Otherwise the record is damaged.
    bool HasIndex() const;
};

struct COSTUMEDB : ITEMDB {
    RECORD(COSTUMEDB)
    bool status = false;
    // It is 0 until the player has looked at the cosmetic.
    int read = -1;
    int parts = -1;
};

} // namespace game
