// The members' pictures for intimacy gauges. A popup describes the table's list, and its layout fills that.
#pragma once
#include "engine/render/sprite.h"
#include "game/common/types/member_type.h"
#include "game/data/tables/serialize.h"

namespace game {

struct MemberIntimacySpritePairs : Serialize::KeyAndValue<MEMBER_TYPE, Sprite> {
    RECORD(MemberIntimacySpritePairs)
};

struct MemberIntimacySpriteTables : Serialize::TableBase<MEMBER_TYPE, Sprite, MemberIntimacySpritePairs> {
    // Returns a null sprite for a member that the layout leaves out.
    Sprite SpriteOf(MEMBER_TYPE member);
};

} // namespace game
