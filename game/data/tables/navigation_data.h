// A link to a place in the game.
#pragma once
#include <string>

namespace game {

struct tNavigation {
    std::string strTitle; // a string key
    int eType = 0;
    long lsubType = 0; // the place inside that content
};

} // namespace game
