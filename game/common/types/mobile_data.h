// A row of the table of phone events. The cards and the collections show it too.
#pragma once
#include "game/common/types/mobile_type.h"
#include <string>

namespace game {

struct MobileData {
    long Index = 0;
    MOBILE_TYPE Type = MOBILE_TYPE::NONE;
    long Icon = 0;
    // A key of the main string table.
    std::string Title;
    // Where the event is obtained: 180 is the photo album, and 151 a chapter of the group story.
    int Att2 = 0;
};

} // namespace game
