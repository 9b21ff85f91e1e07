/*
 * Presents the result of an exchange: the card animation if there is a card, then the rows of
 * received items with their glow, and last the OK button. OpenUI fills the slots first and counts
 * the rows in usedRows, which the running sequence uses to decide what to show. The card list is
 * refreshed right away, without waiting for the effect.
 */
#include "game/cards/effects/card_exchange_effect_ui.h"
#include "engine/anim/animator.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/cards/card_management_canvas_manager.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/cards/widgets/effect_character_card_ui.h"
#include "game/common/records/reward_db.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item_manager.h"

namespace game {

DESCRIBE(uiItemSlot, Component, FIELD(image, "Image"), FIELD(count, "Count/Text"), FIELD(goTween, "Fx_ItemGlow01"));
DESCRIBE(CardExchangeEffectUI, CardEffectPanel, FIELD(_goFxCard, "Fx_CardExChange01"), FIELD(_csCard, "Fx_CardExChange01/Fx_CardMaking01"),
         FIELD(_ItemSlotLayout, "ItemLayout"), FIELD(_goDecText, "ItemLayout/Text"));

constexpr double AnimationSeconds = 1.8;
constexpr double ItemsGlowSeconds = 0.5;

void CardExchangeEffectUI::Initilize() {
    CardEffectPanel::Initilize();
    // The text lies under ItemLayout as well. Removing it leaves only rows, so SetChangeItem does
    // not count it as one.
    std::erase(_ItemSlotLayout, _goDecText);
    SetItemsActive(false);
}

void CardExchangeEffectUI::OpenUI(Ref<CMemberCardItem> card, const RewardDB& reward) {
    Open();
    SetCardData(card);
    SetChangeItem(reward);
    sequence = ActionFxEvolution(bool(card));
    Ref<ManagementCardListUI> list = ManagementCardListUI::Instance();
    list->Exchanging(false);
    list->SetDataUpdate();
    list->RefreshUI();
}

void CardExchangeEffectUI::SetCardData(Ref<CMemberCardItem> card) {
    if (card) _csCard->OpenUI(card);
}

// The rows are filled in order. After a row with a gap, no further one is used.
void CardExchangeEffectUI::SetChangeItem(const RewardDB& reward) {
    // `next` runs on across rows. With four slots per row and six known items, row 0 is full, row
    // 1 shows two and hides two, and usedRows ends at 2. An id without item data hides its slot
    // too and still uses up its entry.
    size_t next = 0;
    bool isShort = false;
    for (usedRows = 0; usedRows < int(_ItemSlotLayout.size()) && !isShort; ++usedRows) {
        for (Ref<uiItemSlot> slot : _ItemSlotLayout[usedRows]->AllInChildren<uiItemSlot>(true)) {
            size_t entry = next++;
            auto item = entry < reward.items.size() ? CItemManager::GetNormalItemData(reward.items[entry].gdid) : nullptr;
            slot->SetActive(bool(item));
            isShort |= !item;
            if (!item) continue;
            // Slots are used again at each opening, so the glow is set back to its start before it
            // is played.
            for (Ref<StoredTween> glow : StoredTween::On(*slot->goTween)) glow->Rewind();
            slot->count->SetNumber(reward.items[entry].cnt);
            ResourceLookups::GetSprite(item->ThumbnailID, slot->image, false);
        }
    }
}

void CardExchangeEffectUI::SetItemsActive(bool active) {
    _goDecText->SetActive(active);
    for (int row = 0; row < int(_ItemSlotLayout.size()); ++row) _ItemSlotLayout[row]->SetActive(active && row < usedRows);
}

Async<> CardExchangeEffectUI::ActionFxEvolution(bool playsAnimation) {
    // As a local of the coroutine it lives across the waits, so the back key stays blocked until
    // the OK button appears.
    BackKeyBlocked backKey;
    CSoundManager::PlayEffect(SE_BTN_Card_Decom);
    _goFxCard->SetActive(true);
    _goOk->SetActive(false);
    SetItemsActive(false);
    // Without a card the clip is played with 1 instead of 0 and the wait is skipped, so the items
    // appear at once.
    _goFxCard->Get<Animator>()->Play("Fx_CardExChange01", playsAnimation ? 0 : 1);
    if (playsAnimation) co_await Seconds(AnimationSeconds);

    SetItemsActive(true);
    for (Ref<uiItemSlot> slot : GetObject().AllInChildren<uiItemSlot>())
        for (Ref<StoredTween> glow : StoredTween::On(*slot->goTween)) glow->Forwards();
    // The OK button thus appears after about 2.3 seconds with a card (1.8 + 0.5) and after 0.5
    // without one.
    co_await Seconds(ItemsGlowSeconds);
    _goOk->SetActive(true);
}

} // namespace game
