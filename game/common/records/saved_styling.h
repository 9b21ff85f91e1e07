// CostumeDB, the styling of one member, as the server holds it.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct CostumeDB {
    RECORD(CostumeDB)
    int btid = -1;
    // Only an id above 0 is worn.
    long suit = -1, head = -1, upper = -1, bottom = -1, bg = -1;
    // The type of the speech bubble; 0 and -1 mean no bubble.
    int txt_box = 0;
    std::string nick, txt;
    // The placed stickers, in drawing order.
    std::vector<long> sticker;
};

} // namespace game
