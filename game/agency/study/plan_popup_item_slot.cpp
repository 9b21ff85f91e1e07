/*
 * Shows one study option and turns a tap into the row's selection. SetData keeps a copy of the
 * option, and the item, run time and price are drawn from that copy, also when they are redrawn
 * later. The selected, running and finished looks go through ShowMarks, which overwrites the marks
 * of the look before. During a study the time label follows the department's countdown instead of
 * the option's run time.
 */
#include "game/agency/study/plan_popup_item_slot.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/agency/plan/plan_part.h"
#include "game/agency/study/plan_popup_item_slot_container.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/global_timer.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item.h"
#include "game/player/items/item_attr.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(PlanPopupItemSlot, Component, FIELD(BGList, "BG"), FIELD(CurrencyIcon, "Price/Currency"), FIELD(Exp, "Exp/Text"),
         FIELD(Gold, "Price/Text"), FIELD(MMSS, "Time/Text"), FIELD(ItemCnt, "Item/Count"), FIELD(ItemImage, "Item/Image"),
         FIELD(btnBG, "Item"), FIELD(Selected, "Selected"), FIELD(TimerBG, "Time/TimerBG"), FIELD(ItemDim, "Item/Dim"),
         FIELD(ExpDim, "Exp/Dim"), FIELD(PriceDim, "Price/Dim"), FIELD(OnGoing, "OnGoing"), FIELD(AllDimOjbect, "AllDim"), FIELD(btn),
         FIELD(btnOriginBGColor), FIELD(ItemCountColor));

bool PlanPopupItemSlot::IsEmpty(const PlanPartStudyItem& option) {
    // All four fields must be zero. The experience is not looked at, so an option with nothing but
    // experience still counts as empty.
    return option.item_id == 0 && option.item_cnt == 0 && option.cost_tp == 0 && option.seconds == 0;
}

void PlanPopupItemSlot::Init() {
    for (Ref<Text> label : {Exp, Gold, MMSS, ItemCnt}) label->SetText("");
    ItemImage->SetSprite({});
    for (Ref<Object> mark : {Selected, OnGoing, TimerBG, AllDimOjbect}) mark->SetActive(false);
}

void PlanPopupItemSlot::SetData(Ref<PlanPopupItemSlotContainer> row, PlanPartType type, PlanPartStudyItem& option, int number) {
    SetActive(!IsEmpty(option));
    if (IsEmpty(option)) return;
    // The number is written before the copy is made, so that the copy carries it too. The row
    // compares it later to find the option in use.
    option.kind_sub = number;
    SelectedItemData = option;
    PartType = type;
    parent = row;
    btn->Bind(this, &Self::OnTap, ShortRest);
    // This has to come before ShowItem, which switches the last background on or off by itself.
    ShowOnly(BGList, PositionOf(type));
    Exp->SetNumber(option.get_exp);
    ShowItem();
    ShowRunTime();
    ShowPrice();
}

void PlanPopupItemSlot::ShowItem() {
    constexpr long LargestCount = 9999;
    constexpr float LackingAlpha = 0.2f;
    const PlanPartStudyItem& option = *SelectedItemData;
    bool isLacking = false;
    // A gem option needs no owned item, so it is not treated as lacking here, and its cost takes
    // the place of the count.
    if (REWARD_TYPE(option.cost_tp) == REWARD_TYPE::GEM) {
        ShowRewardTypeIcon(ItemImage, REWARD_TYPE::GEM);
        ItemCnt->SetNumber(option.cost);
    } else {
        CItemManager::Attr attr = CItemManager::GetItemInfo(ITEM_TYPE::NORMAL_ITEM, option.item_id);
        if (attr) ResourceLookups::GetSprite(attr->ThumbnailID, ItemImage, false);
        else ItemImage->SetActive(false);
        Ref<CItem> owned = CInventoryManager::GetItem(ITEM_TYPE::NORMAL_ITEM, option.item_id);
        // With 3 needed and 2 owned, the slot shows 0 and is locked. With 12000 owned, it shows
        // 9999.
        isLacking = !owned || owned->ItemCount < option.item_cnt;
        ItemCnt->SetNumber(isLacking ? 0 : std::min<long>(owned->ItemCount, LargestCount));
    }
    ItemCnt->SetColor(ItemCountColor.at(isLacking ? Lacking : Normal));
    BGList.back()->SetActive(isLacking);
    ItemDim->SetActive(isLacking);
    btn->SetInteractable(!isLacking);
    // The full colour is put back first, or the faded alpha of an earlier call would stay once the
    // item is at hand.
    btnBG->SetColor(btnOriginBGColor);
    if (isLacking) btnBG->SetAlpha(LackingAlpha);
}

// Of "hh:mm:ss", this shows the two largest places, or the seconds alone below a minute.
void PlanPopupItemSlot::ShowRunTime() {
    std::string time = TimeTexts::GetHHMMSSTime(SelectedItemData->seconds);
    // The fixed offsets need two digits in each place: "01:30:00" becomes "01:30", "00:05:20"
    // becomes "05:20" and "00:00:45" becomes "45".
    std::string hours = time.substr(0, 2), minutes = time.substr(3, 2), seconds = time.substr(6, 2);
    if (hours != "00") MMSS->SetText(Format("{0}:{1}", hours, minutes));
    else if (minutes != "00") MMSS->SetText(Format("{0}:{1}", minutes, seconds));
    else MMSS->SetText(seconds);
}

void PlanPopupItemSlot::ShowPrice() {
    auto currency = REWARD_TYPE(SelectedItemData->cost_tp);
    // For another currency the icons stay as they were, but the cost is still written.
    if (currency == REWARD_TYPE::GOLD) ShowOnly(CurrencyIcon, 0);
    else if (currency == REWARD_TYPE::GEM) ShowOnly(CurrencyIcon, 1);
    Gold->SetNumber(SelectedItemData->cost);
}

void PlanPopupItemSlot::ShowMarks(Marks marks) {
    Selected->SetActive(marks.isSelected);
    TimerBG->SetActive(marks.hasTimer);
    AllDimOjbect->SetActive(marks.isDimmed);
    for (Ref<Object> mark : {ExpDim, PriceDim, OnGoing}) mark->SetActive(false);
}

void PlanPopupItemSlot::Select() {
    ShowMarks({.isSelected = true});
    ItemCnt->SetColor(ItemCountColor.at(Chosen));
}

void PlanPopupItemSlot::DeSelect() {
    ShowMarks({});
    // ShowItem brings back the count's colour after Chosen. It also sets the button's lock anew,
    // so deselecting undoes Interactable(false) unless the item is lacking.
    if (SelectedItemData) ShowItem();
}

void PlanPopupItemSlot::StudyOnGoing() {
    ShowMarks({.isSelected = true, .hasTimer = true});
    OnTimeStream = GlobalTimer::GetTimeStream(StudyCountdownName(PartType));
    OnTimeStream->OnTimeStreamObservable.Bind(this, &Self::OnTick);
}

void PlanPopupItemSlot::StudyComplete() { ShowMarks({.isDimmed = true}); }

void PlanPopupItemSlot::AllDim() { AllDimOjbect->SetActive(true); }

void PlanPopupItemSlot::CancelStudy() {
    // A slot that never followed a countdown has no stream, and only its run time is drawn again.
    if (OnTimeStream) OnTimeStream->Remove();
    OnTimeStream = {};
    if (SelectedItemData) ShowRunTime();
}

void PlanPopupItemSlot::Interactable(bool isInteractable) {
    // Unlocking goes through ShowItem, which checks the player's items again instead of simply
    // enabling the button.
    if (!isInteractable) btn->SetInteractable(false);
    else if (SelectedItemData) ShowItem();
}

void PlanPopupItemSlot::OnTick(TimeStreamData time) { MMSS->SetText(TimeTexts::GetMMSSTime(time.IsEnd ? 0 : time.CurrentTime)); }

void PlanPopupItemSlot::OnTap() {
    CSoundManager::PlayEffect(SE_Use_Gold);
    // This clears the tapped slot as well, so Select has to come after it.
    parent->AllDeselect();
    parent->SetSelectedItemData(*SelectedItemData);
    Select();
}

} // namespace game
