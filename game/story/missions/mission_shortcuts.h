// The ways from a mission to the screens on which a team gets stronger. The mission managers of both seasons offer them.
#pragma once

namespace game {

struct MissionShortcuts {
    static void NavigateToCardManagement();
    static void NavigateToGacha();
    static void NavigateToPlan();
    static void NavigateToShop();
    static void NavigateToCosmetic();
    static void NavigateToShopMagic();
};

} // namespace game
