// The device's half of notifications, on a machine that has none of its own.
#pragma once

namespace game {

struct LocalAlarms {
    static void Provide();
};

} // namespace game
