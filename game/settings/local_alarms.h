// Stands in for the platform's alarm class on a machine that has none.
#pragma once

namespace game {

struct LocalAlarms {
    static void Provide();
};

} // namespace game
