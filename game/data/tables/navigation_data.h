// tNavigation, a link to a place in the game.
#pragma once
#include <string>

namespace game {

struct tNavigation {
    // The string key of the title.
    std::string strTitle;
    int eType = 0;
    // The place inside that content.
    long lsubType = 0;
};

} // namespace game
