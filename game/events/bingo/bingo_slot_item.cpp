/*
 * Draws one day of the bingo board from its record: the number, the reward, and the marks for
 * stamped, missed or taken up. SetSlot clears the marks before it chooses new ones, so a slot can
 * be set again over an old state. After a day is completed, the board replaces the record, then
 * stamps the slot and highlights its lines. A tap passes the stored record to the mission popup.
 */
#include "game/events/bingo/bingo_slot_item.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/system/sys_defines.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/strings.h"
#include "game/shared_ui/helpers/event_helpers.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/shared_ui/tips/event_tool_tip.h"
#include "game/ui/openers/event_popups.h"

namespace game {

DESCRIBE(BingoSlotItem, Component, FIELD(m_Index, "Day"), FIELD(m_RewardValue, "Count"), FIELD(m_Text_MemberName, "Fx_Stamp/Text (TMP)"),
         FIELD(m_Image_Item, "Item"), FIELD(m_Button_Slot, "."), FIELD(m_obj_SelectEffect, "SelectEffect"), FIELD(m_obj_Select, "Select"),
         FIELD(m_obj_BingoEffect, "Effects/Highlight"), FIELD(m_obj_EffectStamp, "Fx_Stamp"), FIELD(m_obj_Fail, "passed"));

void BingoSlotItem::SetSlot(const BingoSlotInfo& slot, int member, int currentDay) {
    m_SlotData = slot;
    memberIndex = member;
    currentSeq = currentDay;
    m_obj_Fail->SetActive(false);
    ShowStamp(false);
    SetStartMissionSlot(false);
    // A number outside the name table, such as -1 or the table's own size, gives an empty name
    // instead of a read past the array.
    bool hasName = member >= 0 && member < int(std::size(CSysDefines::MEMBER_NAME_ID));
    m_Text_MemberName->SetText(hasName ? GetString(CSysDefines::MEMBER_NAME_ID[member]) : "");
    m_Index->SetText(GetStringFormat("Challenge_Day_Count", slot.seq));
    m_RewardValue->SetNumber(slot.reward_value);
    ShowRewardPicture(m_Image_Item, GetObject().Get<EventToolTip>(), REWARD_TYPE(slot.reward_type), slot.reward_id);
    // An inactive slot gets its texts and picture, but no stamp, no marks and no tap.
    if (!GetObject().IsActive()) return;

    if (slot.rewarded == BingoSlotInfo::Stamped) {
        ShowStamp(true);
        PlayStamp("Fx_Challenge_StampHold", false);
    } else if (slot.rewarded == BingoSlotInfo::NotTaken) {
        // On day 7, a taken mission of day 5 with 3 of 3 can still be claimed and is not marked as
        // missed, while 2 of 3 is. Day 7 itself is not marked, since 7 < 7 is false.
        bool isClaimable = slot.selected == 1 && slot.value == slot.target;
        m_obj_Fail->SetActive(slot.seq < currentDay && !isClaimable);
    }
    SetStartMissionSlot(slot.selected == 1);
    m_Button_Slot->Bind(this, &Self::OpenMission, EventRest);
}

void BingoSlotItem::ShowStamp(bool isShown) {
    m_obj_EffectStamp->SetActive(isShown);
    m_Text_MemberName->SetActive(isShown);
}

void BingoSlotItem::PlayStamp(const char* clip, bool isHighlighted) {
    m_obj_BingoEffect->SetActive(isHighlighted);
    m_obj_BingoEffect->Parent().SetActive(true);
    GetObject().Get<ClipPlayer>()->Play(clip);
}

void BingoSlotItem::SlotRewardState() {
    ShowStamp(true);
    PlayStamp("Fx_Challenge_Stamp", true);
    // A missed day can still be completed with gems, so its mark has to go.
    m_obj_Fail->SetActive(false);
}

void BingoSlotItem::SetStartMissionSlot(bool isShown) {
    m_obj_SelectEffect->SetActive(isShown);
    m_obj_Select->SetActive(isShown);
}

void BingoSlotItem::BIngoLineEfect(bool isHighlighted) { PlayStamp("Fx_Challenge_Stamp", isHighlighted); }

void BingoSlotItem::OpenMission() {
    if (GetObject().Get<EventToolTip>()->ShowedInLastTouch()) return; // The player only wanted to read the reward.
    EventPopups::ShowPopupBingoMissionInfo(m_SlotData, memberIndex, currentSeq);
}

} // namespace game
