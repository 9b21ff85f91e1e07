// One day of the bingo board. A tap opens the day's mission.
#pragma once
#include "engine/core/component.h"
#include "game/events/packets.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class BingoSlotItem : public Component {
    COMPONENT(BingoSlotItem)
  public:
    void SetSlot(const BingoSlotInfo& slot, int member, int currentDay);

    // Replaces the record without redrawing.
    void SetBingoSlotData(const BingoSlotInfo& slot) { m_SlotData = slot; }

    // Stamps the day.
    void SlotRewardState();
    // Shows or hides the marks of a mission that has been taken up.
    void SetStartMissionSlot(bool isShown);
    // Plays the slot's part of a completed line.
    void BIngoLineEfect(bool isHighlighted);

  private:
    void ShowStamp(bool isShown);
    void PlayStamp(const char* clip, bool isHighlighted);
    void OpenMission();

    Ref<Text> m_Index, m_RewardValue, m_Text_MemberName;
    Ref<Image> m_Image_Item;
    Ref<Button> m_Button_Slot;
    Ref<Object> m_obj_SelectEffect, m_obj_Select, m_obj_BingoEffect, m_obj_EffectStamp, m_obj_Fail;
    BingoSlotInfo m_SlotData;
    int memberIndex = 0, currentSeq = 0;
};

} // namespace game
