/*
 * Handles one experience item that the player can tap or hold to feed to a card. A pointer press
 * checks whether choosing is allowed, takes one item at once and then starts a timed repetition
 * until release, exhaustion or the level cap. Manual changes reach the owner through the callback
 * as a signed amount of experience. The flag UseExpItem on the detail view is shared, so a press
 * on one slot blocks the others.
 */
#include "game/cards/tabs/card_level_up_item_slot_ui.h"
#include "engine/core/time.h"
#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/tabs/card_tab_view.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(CardLevelUpItemSlotUI, Component, FIELD(_canvasGroup, "."), FIELD(_imgIcon, "IconArea/Image"),
         FIELD(_textTotalCount, "TextArea/Text"), FIELD(_textSelectCount, "Select/SelectText"), FIELD(_goSelect, "Select"),
         FIELD(minusButton, "Select/minus"));

// The first item is taken on the press itself, the second after this delay, and the rest at the
// shorter interval. Holding for 0.75 seconds takes about four, at 0, 0.5, 0.6 and 0.7.
constexpr double FirstRepeatSeconds = 0.5;
constexpr double RepeatSeconds = 0.1;

void CardLevelUpItemSlotUI::InitUI(Ref<ManagementCardInfoUI> owner, ValueCallback<long> onEvent) {
    detail = owner;
    _onEvent = onEvent;
    SetSelectUI(false);
    Ref<PointerEvents> pointer = GetObject().GetOrAdd<PointerEvents>();
    pointer->down.Bind(this, &Self::OnPointerDown);
    pointer->up.Bind(this, &Self::StopUseItem);
    minusButton->Bind(this, &Self::OnPressMinusItem);
    // A press goes to the nearest listener. Without this one, pressing minus would choose an item.
    minusButton->GetObject().GetOrAdd<PointerEvents>()->down.Bind(this, [] {});
}

void CardLevelUpItemSlotUI::SetItem(long itemId, bool isHaveCard) {
    _lItemIndex = itemId;
    _isHaveCard = isHaveCard;
    // The old choice is cleared first, so that the counts drawn below belong to the new item
    // alone.
    CancelInvokePress();
    UpdateItemCount();
    SetItemImage();
    SetCountText();
    // StopUseItem clears this flag only for a slot that is held. Here it is cleared in any case,
    // which also ends a lock set elsewhere.
    detail->UseExpItem = false;
}

void CardLevelUpItemSlotUI::SetItemImage() {
    if (auto attr = CItemManager::GetNormalItemData(_lItemIndex)) ResourceLookups::GetSprite(attr->ResourceID, _imgIcon, false);
}

void CardLevelUpItemSlotUI::SetCountText() {
    SetChangeCountText();
    if (auto attr = CItemManager::GetNormalItemData(_lItemIndex)) _iAddExp = attr->Item_Value;
}

void CardLevelUpItemSlotUI::UpdateItemCount() {
    _iItemCount = CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, _lItemIndex);
    SetChangeCountText();
}

void CardLevelUpItemSlotUI::SetChosenCount(int count) {
    // The count must be stored before the redraw, which reads it for both the badge and the
    // remainder.
    _iUseItemCount = count;
    SetSelectUI(count > 0);
    SetChangeCountText();
}

void CardLevelUpItemSlotUI::SetChangeCountText() {
    _textSelectCount->SetNumber(_iUseItemCount);
    if (_iItemCount < 1) _textTotalCount->SetText(CountTexts::GetTextOfRedColor(0));
    else _textTotalCount->SetNumber(RemainItemCount());
}

// Pressing.

void CardLevelUpItemSlotUI::OnPointerDown() {
    if (detail->UseExpItem) return;
    if (!_isHaveCard) {
        CPopupManager::ShowTitleNotice("Card_UI_24", "Card_UI_09", ButtonLayOutType::ONE, "Common_OK");
        return;
    }
    if (_iItemCount < 1) return ShowPopupItemDetailInfo();
    if (RemainItemCount() < 1 || !detail->IsCanLevelUpByCurLevel() || !detail->IsCanLevelUpByNextLevel()) return;
    // Both flags are set before the first item is taken, because that call may already end the
    // press. StopUseItem returns early unless isHeld is set, and the shared flag would then stay
    // on.
    isHeld = true;
    detail->UseExpItem = true;
    OnPressUseItem();
    // If the first item was also the last one, the press is over and no repetition starts.
    if (isHeld) repetition = RepeatWhileHeld();
}

Async<> CardLevelUpItemSlotUI::RepeatWhileHeld() {
    co_await Seconds(FirstRepeatSeconds);
    while (isHeld) {
        OnPressUseItem();
        co_await Seconds(RepeatSeconds);
    }
}

void CardLevelUpItemSlotUI::OnPressUseItem() {
    if (_iItemCount <= 0) return;
    // Checked again on each repetition, since the previous item may have lifted the preview to the
    // cap.
    if (!detail->IsCanLevelUpByNextLevel() || RemainItemCount() < 1) return StopUseItem();
    SetChosenCount(_iUseItemCount + 1);
    _onEvent(_iAddExp);
    CSoundManager::PlayTouchSound();
    if (RemainItemCount() < 1) StopUseItem();
}

void CardLevelUpItemSlotUI::StopUseItem() {
    // Only the slot that is held may release the shared flag. The tab calls this on all its slots,
    // and the others must not disturb it.
    if (!isHeld) return;
    isHeld = false;
    if (detail) detail->UseExpItem = false;
    repetition.Stop();
}

void CardLevelUpItemSlotUI::CancelInvokePress() {
    StopUseItem();
    SetChosenCount(0);
}

void CardLevelUpItemSlotUI::OnPressMinusItem() {
    if (detail->UseExpItem) return;
    CSoundManager::PlayTouchSound();
    // Held as a long so that the negative product below is computed in that width. Three items of
    // 100 experience report -300.
    long chosen = _iUseItemCount;
    if (chosen < 1) return;
    SetChosenCount(0);
    _onEvent(-chosen * _iAddExp);
}

// Stays silent because the tab reports the experience of all automatically chosen slots in one
// sum.
void CardLevelUpItemSlotUI::SetAutoItem(long count) { SetChosenCount(_iUseItemCount + int(count)); }

void CardLevelUpItemSlotUI::TutorialUseItem() {
    // A repeated call must not choose a second item.
    if (_iUseItemCount > 0) return;
    SetChosenCount(1);
    _onEvent(_iAddExp);
    CSoundManager::PlayEffect(UI_Levelup_Item_Select);
}

void CardLevelUpItemSlotUI::ChangeButtonAlpha(bool isFull) { _canvasGroup->SetAlpha(isFull ? 1 : DimmedAlpha); }

void CardLevelUpItemSlotUI::SetSelectUI(bool on) { _goSelect->SetActive(on); }

void CardLevelUpItemSlotUI::ShowPopupItemDetailInfo() { ShowItemDetail(_lItemIndex, *_imgIcon); }

} // namespace game
