/*
 * Draws one day of an attendance board: its number, its reward with the bonus worked in, and its
 * stamp. SetData must come first, because the state methods read the day it stores to choose the
 * frame and the reward. The state methods then show the day as open, as stamped earlier, or as
 * being stamped now with an animation.
 */
#include "game/events/attendance/attendance_slot.h"
#include "engine/anim/animator.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/core/time.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/common/types/intimacy_reward.h"
#include "game/common/types/reward_type.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/shared_ui/tips/event_tool_tip.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/widgets/select_item_control.h"

namespace game {

DESCRIBE(AttendanceSlot, Component, FIELD(DateText, "Date/Text"), FIELD(TitleText, "Title/Text"), FIELD(ItemImage, "Item/Image"),
         FIELD(GetMark, "Fx_Fade01"), FIELD(GetMark2, "Fx_Check01"), FIELD(Day7or28, "."));

void AttendanceSlot::SetData(const AttendanceData& day, int bonusKind, long bonus) {
    Data = day;
    receive_real_value = Get_receive_real_value(day, bonusKind, bonus);
    InitUI();
}

long AttendanceSlot::Get_receive_real_value(const AttendanceData& day, int bonusKind, long bonus) {
    constexpr float Percent = 100;
    long base = day.GetRewardRealValue();
    // Here the bonus is the share of the base that is paid, not an extra on top: 200 with a bonus
    // of 150 gives 300, and 100 leaves the amount as it is. The cast drops fractions, so 15 with
    // 150 gives 22.
    if (bonusKind == Percentage) return long(float(base) * float(bonus) / Percent);
    return bonusKind == Added ? base + bonus : base;
}

void AttendanceSlot::InitUI() {
    DateText->SetText(std::to_string(Data.day_value));
    TitleText->SetActive(receive_real_value > 0);
    TitleText->SetNumber(receive_real_value);
    // Neither frame is selected until ShowState picks one.
    Day7or28->DeselectAll();
    Ref<EventToolTip> tooltip = GetObject().Get<EventToolTip>();
    // A reward_value of 0 means the reward is no particular item, so its picture follows from the
    // type alone.
    if (Data.reward_value == 0) return ShowRewardPicture(ItemImage, tooltip, REWARD_TYPE(Data.reward_type), 0);
    if (auto item = CItemManager::GetItemInfoAll(Data.reward_value)) ResourceLookups::GetSprite(item->ThumbnailID, ItemImage, false);
    if (tooltip) tooltip->SetItemInfo(Data.reward_value, ITEM_TYPE::NORMAL_ITEM);
}

void AttendanceSlot::ShowState(bool isReceived) {
    // Boards other than the 7-day kind, returning players' boards included, use the second frame.
    Day7or28->Select(Data.attendance_type == AttendanceData::TYPE_7 ? 0 : 1);
    GetMark->SetActive(isReceived);
    GetMark2->SetActive(isReceived);
}

// Only today's stamp comes down before the player's eyes.
void AttendanceSlot::State_AlreadyReceive() {
    ShowState(true);
    // Moving the clip to its full length shows the finished stamp at once.
    if (Ref<ClipPlayer> stamp = GetMark2->Get<ClipPlayer>()) stamp->SetTime(stamp->Length("Stamp"));
}

Async<> AttendanceSlot::State_Today_WillReceive() {
    constexpr double RedrawDelay = 1.5;
    ShowState(true);
    // The number sits inside the selected frame, so ShowState has to run before this line.
    if (Ref<RichText> number = Day7or28->GetActiveObject()->InChildren<RichText>()) number->SetText(std::to_string(Data.day_value));
    // The animation is not awaited. The board may be redrawn after the fixed delay, however long
    // the animation takes.
    if (GetObject().Get<Animator>()) RunWhileShown(PlayReceive());
    co_await Seconds(RedrawDelay);
}

// The caller has already checked that the animator exists.
Async<> AttendanceSlot::PlayReceive() {
    Ref<Animator> animator = GetObject().Get<Animator>();
    animator->Play("Fx_Play02");
    co_await animator->Reach();
    PlayerPopups::ShowRewardEffect({CIntimacyReward{REWARD_TYPE(Data.reward_type), Data.reward_value, receive_real_value}}, 0);
}

} // namespace game
