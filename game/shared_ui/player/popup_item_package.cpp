/*
 * Collects the rewards in _rwList, makes a slot for each one and plays them in and out.
 * OpenUIByShop fills the list and starts PlayFxAction, which shows the OK button once the slots
 * have popped in. Pressing it starts PlaySlotAction, which sends the same slots away and closes
 * the popup. The back key cuts this short.
 */
#include "game/shared_ui/player/popup_item_package.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/records/reward_db.h"
#include "game/data/resources/strings.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shared_ui/player/reward_effect_slot.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupItemPackage::Kind = POPUP_TYPE::ITEM_PACKAGE;
DESCRIBE(PopupItemPackage, Popup, FIELD(_title, "TextBox/Text"), FIELD(_desc, "TextBox/Text2"), FIELD(Slots, "FX_Item_gain/ItemGroup"),
         FIELD(_goItemSlotBone, "FX_Item_gain/Fx_Bone"), FIELD(_goBtnOK, "FX_Item_gain/ButtonLayout/Btn00"));

void PopupItemPackage::OnWake() {
    _goBtnOK->Bind(this, [this] {
        // The button goes first, so a second press can't start the closing animation again.
        _goBtnOK->SetActive(false);
        RunWhileShown(PlaySlotAction());
    });
}

void PopupItemPackage::OpenUIByShop(std::string titleKey, const RewardDB& reward, std::string descriptionKey) {
    _title->SetText(GetString(titleKey));
    if (!descriptionKey.empty()) _desc->SetText(GetString(descriptionKey));
    // Amounts of 0 or less are dropped, which also covers a currency that the reward doesn't have.
    auto add = [this](REWARD_TYPE way, long id, long amount) {
        if (amount > 0) _rwList.push_back({way, id, amount});
    };
    add(REWARD_TYPE::AP, 0, reward.ap.value_or(0));
    add(REWARD_TYPE::GOLD, 0, reward.gold.value_or(0));
    add(REWARD_TYPE::GEM, 0, reward.gem.value_or(0));
    // This must stand between the currencies and the items, while the list holds nothing but
    // currencies. A reward of 500 gold and two items gives true. Two items alone give false, and
    // the header is refreshed at once because nothing will fly to it.
    _isMoveAni = !_rwList.empty();
    if (!_isMoveAni) RefreshHudCurrencies();
    for (const auto& item : reward.items) add(REWARD_TYPE::NONE, item.gdid, item.cnt);
    for (const auto& costume : reward.costums) add(REWARD_TYPE::NONE, costume.gdid, costume.cnt);
    RunWhileShown(PlayFxAction());
}

static constexpr double SecondsBetweenSlots = 0.1;

Async<> PopupItemPackage::PlayFxAction() {
    constexpr size_t FewRewards = 3;
    constexpr Vec3 LargeScale{1.6f, 1.6f, 1};
    if (_rwList.size() <= FewRewards) Slots->SetScale(LargeScale);
    RewardEffectSlot::InEvenRows(Slots, _rwList.size());
    for (const CIntimacyReward& reward : _rwList) {
        Ref<RewardEffectSlot> slot = _goItemSlotBone->Copy(Slots)->Get<RewardEffectSlot>();
        // A slot that doesn't accept its reward is kept out of the list, so neither animation
        // waits for it.
        if (slot->SetData(reward)) _csClonList.push_back(slot);
    }
    // The button comes after the last slot's pause: with 5 slots they start at 0 to 0.4 seconds,
    // and the button appears at about 0.5.
    for (Ref<RewardEffectSlot> slot : _csClonList) {
        slot->PopIn();
        co_await Seconds(SecondsBetweenSlots);
    }
    _goBtnOK->SetActive(true);
}

Async<> PopupItemPackage::PlaySlotAction() {
    for (Ref<RewardEffectSlot> slot : _csClonList) {
        // The animation isn't awaited, so the slots overlap. With 4 slots the last starts at 0.3
        // seconds, and the long wait begins at 0.4. With currencies the popup closes at about 2.9
        // seconds.
        slot->RunWhileShown(slot->PlayGachaItemEfx());
        co_await Seconds(SecondsBetweenSlots);
    }
    constexpr double FlightSeconds = 2.5, ShrinkSeconds = 1; // Currencies fly to the header, and other rewards shrink.
    co_await Seconds(_isMoveAni ? FlightSeconds : ShrinkSeconds);
    Close();
}

void PopupItemPackage::OnBackKeyPress() {
    Close();
    RefreshHudCurrencies(); // The icons may not have arrived.
}

} // namespace game
