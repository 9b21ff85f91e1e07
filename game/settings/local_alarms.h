// The device's half of notifications, on a machine that has none of its own.
#pragma once

namespace game {

struct LocalAlarms {
    static constexpr const char* Class = "LocalAlarms"; // the name by which the game calls it
    static void Provide();
};

} // namespace game
