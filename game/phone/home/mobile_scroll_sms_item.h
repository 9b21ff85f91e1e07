// A member's thread in the home screen's list of messages.
#pragma once
#include "game/common/records/mobile_records.h"
#include "game/phone/items/mobile_scroll_item.h"

namespace game {
using namespace engine;

class MobileScrollSMSItem : public MobileScrollItem {
    COMPONENT(MobileScrollSMSItem)
  public:
    void SetDB(const MobileTopDB& thread);
};

} // namespace game
