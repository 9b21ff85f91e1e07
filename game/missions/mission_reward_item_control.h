// A reward's slot: its picture and how many there are.
#pragma once
#include "engine/core/component.h"
#include "game/common/types/reward_type.h"

namespace game {

class MissionRewardItemControl : public Component {
    COMPONENT(MissionRewardItemControl)
  public:
    void SetItem(ITEM_TYPE type, long item, long count); // item 0 hides the slot
};

} // namespace game
