// Pictures and texts of buttons by the content that they lead to. A screen describes the list of such a field,
// FIELD(Pictures.list), and its layout fills that: <Pictures.list Key="MAIL" Value="icons/mail"/>
#pragma once
#include "engine/render/sprite.h"
#include "game/common/types/check_types.h"
#include "game/data/tables/serialize.h"
#include <string>

namespace game {

struct ButtonSpritePairs : Serialize::KeyAndValue<CHECK_TYPES, Sprite> {
    RECORD(ButtonSpritePairs)
};

struct ButtonStringIndexPairs : Serialize::KeyAndValue<CHECK_TYPES, std::string> {
    RECORD(ButtonStringIndexPairs)
};

struct ButtonSpriteTables : Serialize::TableBase<CHECK_TYPES, Sprite, ButtonSpritePairs> {
    void Release() { list.clear(); }
};

struct ButtonStringIndexTables : Serialize::TableBase<CHECK_TYPES, std::string, ButtonStringIndexPairs> {};

} // namespace game
