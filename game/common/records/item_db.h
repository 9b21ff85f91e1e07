// The server's records of what the player owns.
#pragma once
#include "engine/core/describe.h"
#include <optional>

namespace game {
using namespace engine;

struct ITEMDB {
    RECORD(ITEMDB)
    std::string idx = "0"; // the owned thing's own id, in decimal
    long gdid = 0; // what it is
    // How many the player owns now; below 1, it has gone. A record without a readable count changes nothing.
    std::optional<int> cnt;

    long Index() const { return FromText<long>(idx); }

    bool HasIndex() const; // its id is a number: else the record is damaged
};

struct COSTUMEDB : ITEMDB {
    RECORD(COSTUMEDB)
    bool status = false;
    int read = -1; // 0: new
    int parts = -1;
};

} // namespace game
