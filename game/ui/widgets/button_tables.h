// Pictures and texts of buttons by the content that they lead to: lists of pairs in a layout.
#pragma once
#include "engine/render/sprite.h"
#include "game/data/tables/serialize.h"
#include "game/player/types/check_types.h"
#include <string>

namespace game {

struct ButtonSpritePairs : Serialize::KeyAndValue<CHECK_TYPES, Sprite> {
    RECORD(ButtonSpritePairs)
};
struct ButtonStringIndexPairs : Serialize::KeyAndValue<CHECK_TYPES, std::string> {
    RECORD(ButtonStringIndexPairs)
};
using ButtonSpriteTables = Serialize::TableBase<CHECK_TYPES, Sprite, ButtonSpritePairs>;
using ButtonStringIndexTables = Serialize::TableBase<CHECK_TYPES, std::string, ButtonStringIndexPairs>;

} // namespace game
