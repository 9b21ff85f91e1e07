// When a content unlocks, and whether the player has seen that it did.
#pragma once
#include "game/common/types/check_types.h"

namespace game {

struct ContentOpenData {
    // The content's row in the table "Tutorial".
    long Index = 0;
    // The content itself.
    CHECK_TYPES ContentsNumber{};
    // The kind of the requirement, with its two values. For a step of the tutorial, the first is the step.
    CHECK_TYPES ContentsOpenReq{};
    int ContentsLvValue1 = 0, ContentsLvValue2 = 0;
    // The string key of the content's name.
    std::string ContentsTitle;
    // Tells whether the requirement was met at the last check.
    bool IsOpen = false;
    // Tells whether the opening effect has been shown, or was not needed because the content was open at the login.
    bool IsShowEffect = false;
};

} // namespace game
