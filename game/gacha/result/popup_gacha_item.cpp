/*
 * OpenUI converts the rewards and starts PlayFxAction, which shows the galaxy, makes the slots,
 * pops them in one by one and finally shows the OK button. Pressing OK starts PlaySlotAction,
 * which sends the same slots away and closes the popup. The two halves share _csClonList, which is
 * complete before the button appears.
 */
#include "game/gacha/result/popup_gacha_item.h"
#include "engine/anim/clip_player.h"
#include "engine/ui/button.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/shared_ui/helpers/conversions.h"
#include "game/shared_ui/player/reward_effect_slot.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>

namespace game {

const POPUP_TYPE PopupGachaItem::Kind = POPUP_TYPE::REWARD_GACHA_ITEM;
DESCRIBE(PopupGachaItem, Popup, FIELD(_goGalaxy, "FX_ItemGacha_Galaxy01"), FIELD(_goGainItem, "FX_Item_gain"),
         FIELD(_goItemSlotBone, "FX_Item_gain/ItemGroup/Fx_Bone"), FIELD(_goBtnOK, "FX_Item_gain/ButtonLayout"),
         FIELD(okButton, "FX_Item_gain/ButtonLayout/Btn00"));

static constexpr double SecondsBetweenSlots = 0.1;

void PopupGachaItem::OpenUI(const std::vector<GachaReward>& itemList) {
    _rwList = Conversions::ToIntimacyReward(itemList);
    // This depends on the order of REWARD_TYPE: a single reward with a type above ACCOUNT_EXP is
    // enough to choose the longer wait before closing.
    _isMoveAni = std::ranges::any_of(_rwList, [](const CIntimacyReward& reward) { return reward.IntimacyWay > REWARD_TYPE::ACCOUNT_EXP; });
    okButton->Bind(this, &Self::PlayGachaItemEfx);
    RunWhileShown(PlayFxAction());
}

Async<> PopupGachaItem::PlayFxAction() {
    constexpr double LeastGalaxySeconds = 0.1;
    CSoundManager::PlayEffect(effect_Gacha_item);
    _goGalaxy->SetActive(true);
    // Keeps the galaxy on screen for at least this long, even if waiting for its end returns at
    // once.
    co_await Seconds(LeastGalaxySeconds);
    co_await _goGalaxy->End();
    _goGalaxy->SetActive(false);
    _goGainItem->SetActive(true);
    MakeSlots();
    for (Ref<RewardEffectSlot> slot : _csClonList) {
        CSoundManager::PlayEffect(UI_Common_Get_NC);
        slot->PopIn();
        co_await Seconds(SecondsBetweenSlots);
    }
    _goBtnOK->SetActive(true);
}

void PopupGachaItem::MakeSlots() {
    Ref<Object> group = &_goItemSlotBone->Parent();
    // Without rewards there are no rows and no slots, and PlayFxAction goes straight on to the OK
    // button.
    if (!_rwList.empty()) RewardEffectSlot::InEvenRows(group, _rwList.size());
    for (const CIntimacyReward& reward : _rwList) {
        if (reward.IntimacyRewardVol <= 0) continue;
        Ref<RewardEffectSlot> slot = _goItemSlotBone->Copy(group)->GetOrAdd<RewardEffectSlot>();
        // A slot that SetData turns down stays out of the list, so it neither pops in nor flies
        // away.
        if (slot->SetData(reward)) _csClonList.push_back(slot);
    }
}

void PopupGachaItem::PlayGachaItemEfx() {
    // Hidden at once, so that a second press cannot start the closing routine again.
    _goBtnOK->SetActive(false);
    RunWhileAlive(PlaySlotAction());
}

Async<> PopupGachaItem::PlaySlotAction() {
    constexpr double FlightSeconds = 2.5, ShrinkSeconds = 1;
    for (Ref<RewardEffectSlot> slot : _csClonList) {
        // The slot's routine is not awaited, so the effects overlap and start 0.1 seconds apart.
        slot->RunWhileShown(slot->PlayGachaItemEfx());
        co_await Seconds(SecondsBetweenSlots);
    }
    // Counted after the last slot has started, which gives that one time to finish. Five slots
    // with a flying reward close the popup about 3 seconds after OK: 0.5 for the starts and 2.5
    // here.
    co_await Seconds(_isMoveAni ? FlightSeconds : ShrinkSeconds);
    Release();
    Close();
}

void PopupGachaItem::Release() {
    _rwList.clear();
    _csClonList.clear();
}

} // namespace game
