// What an advert's network gives back to the game's server: for whom it was shown.
#pragma once
#include "engine/core/describe.h"

namespace game {

struct CustomData {
    RECORD(CustomData)
    // The player's id.
    std::string uid;
};

} // namespace game
