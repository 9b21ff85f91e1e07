// The bar with what the player owns.
#pragma once

namespace game {

struct HUDManager {
    static void Destroy();
};

} // namespace game
