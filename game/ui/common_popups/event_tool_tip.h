// Shows a tooltip while a finger rests on this icon.
#pragma once
#include "engine/input/pointer.h"
#include "game/ui/common_popups/popup_tool_tip.h"

namespace game {

class EventToolTip : public Component {
    COMPONENT(EventToolTip)
  public:
    // What the icon stands for; the last one counts.
    void ClearData();
    void SetItemInfo(long itemIndex, ITEM_TYPE itemType);
    void SetItemInfo(std::shared_ptr<const DropTable> dropTable);
    void SetItemInfo(REWARD_TYPE type);
    void SetCardInfo(Ref<CMemberCardItem> card);
    void SetAbilityType(MEMBER_ABILITY_TYPE type);
    void SetTextInfo(std::string desc, std::string title); // string keys, or texts as they are

  private:
    float _holdTime_second = 0.5f;
};

} // namespace game
