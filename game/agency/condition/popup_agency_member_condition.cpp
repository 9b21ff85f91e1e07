/*
 * Lets the player choose items for a member, previews the condition they would give, and sends
 * them in one request. SetData reads the member's row and present condition and drops the choice.
 * The slots then report each unit through AddConditionPreview and SubtractConditionPreview, which
 * keep UseItemAttrList and PreviewCondition in step and move the preview gauge. UseItem sends that
 * list and, once it is accepted, calls SetData again to show the new condition. SetData has to run
 * first, since the fills, the colours and IsMAX all depend on the limits it loads.
 */
#include "game/agency/condition/popup_agency_member_condition.h"
#include "engine/anim/particles.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/agency/agency_manager.h"
#include "game/agency/condition/agency_member_condition_item_slot.h"
#include "game/agency/widget_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/common/records/reward_db.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item.h"
#include "game/player/items/item_attr.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/player/popup_mobile_result.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

const POPUP_TYPE PopupAgencyMemberCondition::Kind = POPUP_TYPE::AGENCY_CONDITION;
DESCRIBE(PopupAgencyMemberCondition, Popup, FIELD(ClsoeBtn, "Box/CloseBtn"), FIELD(ScheduleGoingInfo, "Box/Top/Working"),
         FIELD(MemberImage, "Box/Top/Room/Member"), FIELD(MemberName, "Box/Top/Name"), FIELD(MemberDialog, "Box/Top/Speech/Text"),
         FIELD(ConditionPreviewGauge, "Box/Top/GaugeInfo/Preview"), FIELD(ConditionGauge, "Box/Top/GaugeInfo/Condition"),
         FIELD(MaxEffect, "Box/Top/GaugeInfo/Max"), FIELD(memberParticle, "Box/Top/Fx_condition"), FIELD(ItemSlotList, "Box/Itemlist"),
         FIELD(AutoBtn, "Box/BtnArea/AutoBtn"), FIELD(OkBtn, "Box/BtnArea/OkBtn"));

constexpr float GaugeSeconds = 0.5f;

// Works just for normal items, as the result of the cast is used unchecked. ShowItems asks the
// inventory for that type alone.
static ITEM_RARE_LIMIT RarityOf(Ref<CItem> item) { return item->Casting<CNormalItem>()->GetNormalItemAttr()->Rare; }

void PopupAgencyMemberCondition::OnWake() {
    EmotionIconList = ChildrenWithPrefix(GetObject().Find("Box/Top/GaugeInfo/Emotion"), "0");
    // Reversed so that the index of an icon is the step it stands for, which ShowMember relies on.
    std::ranges::reverse(EmotionIconList);
    ClsoeBtn->Bind(this, &Self::OnBackKeyPress);
    AutoBtn->Bind(this, &Self::OnAutoPressed, ShortRest);
    OkBtn->Bind(this, &Self::OnGivePressed, MediumRest);
    CAgencyManager::Instance().MyMemberConditionData.added.Bind(this, &Self::OnAgencyReloaded);
}

// A member may have recovered while the player was away. The treats that were chosen before would be wasted.
void PopupAgencyMemberCondition::OnAgencyReloaded(const AgencyMemberConditionData& condition) {
    // Compares with shownCondition, not PreviewCondition, so chosen units do not count as a
    // change, and a reload that brings the same condition leaves the choice alone.
    if (condition.member == MemberType && condition.condition != shownCondition) SetData(MemberType, false);
}

bool PopupAgencyMemberCondition::IsMemberWorking() const { return CAgencyManager::GetCondition(MemberType).IsWorking(); }

// 60 of 100 gives 0.6. A maximum of 0, as without a table row, gives 0 instead of a division by
// zero.
float PopupAgencyMemberCondition::PreviewFill() const { return DivideOrZero(PreviewCondition, limits.MaxCondition()); }

void PopupAgencyMemberCondition::SetData(MEMBER_TYPE type, bool useFade) {
    MemberType = type;
    auto row = CAgencyManager::GetMemberConditionTableData(type);
    limits = row ? *row : AgencyMemberConditionTableData();
    AgencyMemberConditionData condition = CAgencyManager::GetCondition(type);
    UseItemAttrList.clear();
    PreviewCondition = shownCondition = condition.condition;
    // A slide left from the previous state would go on moving a gauge after the new values are
    // set.
    gaugeTween.Stop();
    celebration.Stop();
    // A celebration that is stopped midway does not reach its own line that hides the particles,
    // so they are hidden here.
    memberParticle->SetActive(false);

    ShowMember(condition);
    if (useFade) {
        celebration = Celebrate();
        AnimateConditionGauge();
    } else {
        ShowGaugesAtOnce();
    }
    // Init resets the count of each slot, which matches the list of chosen units cleared above.
    ShowItems();
    AutoBtn->SetOn(!HaveItemList.empty() && !condition.IsWorking());
    ShowGiveButton();
}

void PopupAgencyMemberCondition::ShowMember(const AgencyMemberConditionData& condition) {
    int step = int(condition.State);
    ScheduleGoingInfo->SetActive(condition.IsWorking());
    ResourceLookups::GetSprite(limits.Step_Condition_Profile_Arr.at(step), MemberImage);
    MemberName->SetText(GetString(limits.Member_Name));
    MemberDialog->SetText(GetString(limits.Step_Condition_Speech_Arr.at(step)));
    ShowOnly(EmotionIconList, step);
}

void PopupAgencyMemberCondition::ShowItems() {
    for (size_t grade = 0; grade < limits.GradeItem_Arr.size(); ++grade) {
        // at() checks that there is a slot for this grade, so the plain index on the next line is
        // within range.
        ItemSlotList.at(grade)->Init(CItemManager::GetItemInfo(ITEM_TYPE::NORMAL_ITEM, limits.GradeItem_Arr[grade]));
        if (IsMemberWorking()) ItemSlotList[grade]->SetDisable();
    }
    HaveItemList = CInventoryManager::GetItems(ITEM_TYPE::NORMAL_ITEM, int(NORMAL_ITEM_TYPE::BUSINESS_CARD), int(MemberType));
    std::ranges::stable_sort(HaveItemList, {}, RarityOf);
    for (Ref<CItem> item : HaveItemList) {
        // Turns a rarity into a slot index: ITEM_RARE_NORMAL gives 0 and the next higher value
        // gives 1. Items outside the row's grades get no slot, and of two items with one rarity
        // the later takes it.
        int grade = int(RarityOf(item)) - int(ITEM_RARE_LIMIT::ITEM_RARE_NORMAL);
        if (grade >= 0 && grade < limits.GradeCount) ItemSlotList[grade]->SetData(this, item);
    }
}

void PopupAgencyMemberCondition::ShowGaugesAtOnce() {
    // The main gauge gets the preview value too, which is right just while no units are chosen, as
    // straight after SetData.
    ConditionGauge->SetValue(PreviewFill());
    ConditionPreviewGauge->SetValue(PreviewFill());
    ConditionGauge->SetFillColor(ConditionColor(limits.StepOf(PreviewCondition)));
    MaxEffectShow(IsMAX());
}

void PopupAgencyMemberCondition::AnimateConditionGauge() {
    ConditionGauge->SetFillColor(ConditionColor(limits.StepOf(PreviewCondition)));
    // Only the main gauge slides. The end handler then sets both gauges to the same value and
    // settles the mark of a full gauge.
    gaugeTween = ConditionGauge->SlideTo(PreviewFill(), GaugeSeconds, Ease::Linear).AtEnd(this, &Self::ShowGaugesAtOnce);
}

Async<> PopupAgencyMemberCondition::Celebrate() {
    constexpr double CelebrationSeconds = 3;
    CSoundManager::PlayEffect(UI_Intimacy_love);
    memberParticle->SetActive(true);
    // Control returns to SetData here, so the gauge moves while the particles play. SetData keeps
    // the routine in `celebration` to be able to stop it.
    co_await Seconds(CelebrationSeconds);
    memberParticle->SetActive(false);
}

void PopupAgencyMemberCondition::MaxEffectShow(bool value) { MaxEffect->SetActive(value); }

void PopupAgencyMemberCondition::PreviewGaugeColoring() {
    ConditionPreviewGauge->SetFillColor(ConditionColor(limits.StepOf(PreviewCondition)));
}

void PopupAgencyMemberCondition::ShowGiveButton() { OkBtn->SetOn(!UseItemAttrList.empty()); }

void PopupAgencyMemberCondition::AddConditionPreview(Unit itemattr) {
    UseItemAttrList.push_back(itemattr);
    // Not clamped to the maximum, so that taking the unit back restores the exact value: 90 plus
    // 30 is 120, and minus 30 is 90 again.
    PreviewCondition += itemattr->Item_Value2;
    // Also ends a slide begun by AnimateConditionGauge, whose end handler would set the main gauge
    // to a value that includes this unit.
    gaugeTween.Stop();
    gaugeTween = ConditionPreviewGauge->SlideTo(PreviewFill(), GaugeSeconds, Ease::Linear);
    gaugeTween.EachStep(this, [this] {
        // The mark waits until the gauge is seen to be full. A choice past the maximum can reach 1
        // before the slide is over.
        if (ConditionPreviewGauge->value >= 1) MaxEffectShow(IsMAX());
    });
    gaugeTween.AtEnd(this, [this] { MaxEffectShow(IsMAX()); });
    PreviewGaugeColoring();
    ShowGiveButton();
}

void PopupAgencyMemberCondition::SubtractConditionPreview(Unit itemattr) {
    // Compares pointers, and the list has one entry for each unit, so exactly one of several equal
    // units goes. If none is found, the preview stays unchanged.
    auto unit = std::ranges::find(UseItemAttrList, itemattr);
    if (unit == UseItemAttrList.end()) return;
    UseItemAttrList.erase(unit);
    PreviewCondition -= itemattr->Item_Value2;
    // Updated at once, without waiting for the slide. The mark stays if the remaining units still
    // fill the condition.
    MaxEffectShow(IsMAX());
    gaugeTween = ConditionPreviewGauge->SlideTo(PreviewFill(), GaugeSeconds, Ease::Linear);
    PreviewGaugeColoring();
    ShowGiveButton();
}

void PopupAgencyMemberCondition::AutoItemSet() {
    UseItemAttrList.clear();
    ShowGiveButton();
    if (HaveItemList.empty()) return;
    // Reset changes just the slots' counts and reports nothing to this popup, so the list and
    // PreviewCondition are put back by hand. Both must be done before the loop, because AddUseItem
    // tests them through the count and IsMAX.
    for (Ref<AgencyMemberConditionItemSlot> row : ItemSlotList) row->Reset();
    PreviewCondition = CAgencyManager::GetCondition(MemberType).condition;
    ConditionPreviewGauge->SetValue(PreviewFill());
    for (int grade = limits.GradeCount - 1; grade >= 0; --grade) {
        auto isOfGrade = [&](Ref<CItem> item) { return item && item->GetItemID() == limits.GradeItem_Arr[grade]; };
        if (std::ranges::none_of(HaveItemList, isOfGrade)) continue;
        // Ends when the grade runs out or the condition is full. From 40 of 100, one unit of 50
        // gives 90, then a lower unit of 20 gives 110, and every further call refuses.
        while (ItemSlotList.at(grade)->AddUseItem()) {}
    }
}

Async<> PopupAgencyMemberCondition::UseItem() {
    // Holds PacketResponse true until the coroutine is left by whatever path, so a failure cannot
    // leave the button blocked.
    ScopedValue underWay(PacketResponse, true, false);
    std::optional<RewardDB> reward;
    try {
        reward = co_await CAgencyManager::LoadAgencyMemberConditionUp(UseItemAttrList, MemberType);
    } catch (const PacketException&) {} // The player has been told.
    // C++ allows no co_await inside a catch block, so the failure is carried out in the empty
    // optional. Nothing below runs without a reward, which makes the dereference valid.
    if (!reward) co_await End();
    SetData(MemberType, true);
    GetIntimacy(*reward);
}

void PopupAgencyMemberCondition::GetIntimacy(const RewardDB& reward) {
    // Only the first entry is shown, and one without a positive btid counts as no gain.
    if (reward.intimacy.empty() || reward.intimacy.front().btid <= 0) return;
    Ref<CMember> member = CMemberManager::GetMemberData(MemberType);
    PhonePopups::ShowPopupMobileResult(MemberType, member, "", reward.intimacy.front().amount)->UseOnlyAgency();
}

void PopupAgencyMemberCondition::OnGivePressed() {
    // PacketResponse turns away a second tap while the first gift is still on its way, so the same
    // units are not sent twice.
    if (PacketResponse || IsMemberWorking() || UseItemAttrList.empty()) return;
    CSoundManager::PlayTouchSound();
    RunWhileAlive(UseItem());
}

void PopupAgencyMemberCondition::OnAutoPressed() {
    // IsMAX includes the units already chosen, so a choice that fills the condition is not
    // rearranged.
    if (IsMemberWorking() || HaveItemList.empty() || IsMAX()) return;
    CSoundManager::PlayTouchSound();
    AutoItemSet();
}

} // namespace game
