// TutorialAgency: the player receives an item, and gives it to Elvo. The plain numbers are shots.
#include "engine/core/time.h"
#include "game/agency/condition/agency_member_condition_item_slot.h"
#include "game/agency/condition/popup_agency_member_condition.h"
#include "game/agency/screen/agency_main_ui.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item_manager.h"
#include "game/tutorial/agency/tutorial_agency.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/shown_popup.h"

namespace game {

// The gift, and its row among the member's items.
constexpr long rId = 101607502;
// Counts from zero, so this is the second slot.
constexpr size_t GiftRow = 1;

// A popup that is already shown keeps its data, because SetData runs here only for a new one. A
// caller that needs current data sets it again, as GiveGift does.
Ref<PopupAgencyMemberCondition> TutorialAgency::ConditionPopup() {
    Ref<PopupAgencyMemberCondition> popup = ShownPopup<PopupAgencyMemberCondition>();
    if (!popup) {
        popup = CPopupManager::ShowPopupAgencyMemberCondition();
        popup->SetData(MEMBER_TYPE::MEMBER_ELVO, false);
    }
    SendToBack(*popup);
    return popup;
}

// The earlier lift is undone first, and the gauge is returned so that a speaker can be placed
// beside it.
Ref<Object> TutorialAgency::LiftGauge() {
    PutBack();
    Ref<Object> gauge = ConditionPopup()->GetObject().Find("Box/Top/GaugeInfo");
    LiftOnPlate(gauge);
    return gauge;
}

Async<> TutorialAgency::Start_1720() {
    SetStepShot(FirstShotOf1720);
    co_await Seconds(DelayTime);
    Ref<Object> slot = Screen()->GetObject().Find("SafeArea")->Find(ElvoSlot);
    LiftOnPlate(slot, Taps::Own);
    ShowSkipButton();
    co_await PointAt(slot);
    PutBack();

    // Covers both cases after the tap: a popup that is open by now is only moved below the
    // overlay, and otherwise it is opened here.
    ConditionPopup();
    co_await Seconds(DelayTime);
    Ref<Object> gauge = LiftGauge();
    co_await SayLine(fenro, "Tuto_Agency_Textbox_Fenro_1", gauge);
    SetStepShot(13);
    co_await SayLine(fenro, "Tuto_Agency_Textbox_Fenro_2", gauge);
    co_await ReceiveGift();
    co_await GiveGift();
    co_await TutorialEnd();
}

Async<> TutorialAgency::ReceiveGift() {
    SetStepShot(14);
    PutBack();
    ResourceLookups::GetSprite(CItemManager::GetItemInfo(ITEM_TYPE::NORMAL_ITEM, rId)->ResourceID, giftIcon, false);
    Ref<Object> label = giftEffect->Find("ScreenTouchLabel");
    // The label stays hidden until the effect has played for DelayTime, so the player is not asked
    // for a tap before that.
    label->SetActive(false);
    co_await Seconds(DelayTime);
    CSoundManager::PlayEffect(UI_Common_Get_GI);
    giftEffect->SetActive(true);
    co_await Seconds(DelayTime);
    label->SetActive(true);
    co_await NextTapWithSound(dim);
    // The step is saved before the item is used. Skip1720 relies on this: from ItemShot on it does
    // not save again.
    co_await SaveStep(TutorialSteps::Agency, false, true, dim);
}

// The button is back in its place before the caller goes on, so the next lift starts from a clean
// state.
Async<> TutorialAgency::AskForTap(Ref<Object> button) {
    Lift(button, Taps::Own);
    co_await PointAt(button);
    PutBack();
    CSoundManager::PlayEffect(UI_Common_Button_L);
}

Async<> TutorialAgency::GiveGift() {
    SetStepShot(ItemShot);
    Ref<PopupAgencyMemberCondition> popup = ConditionPopup();
    // The popup has been open since before the save, so its data is set again before a slot is
    // taken from it.
    popup->SetData(MEMBER_TYPE::MEMBER_ELVO, false);
    co_await Seconds(DelayTime);
    ShowSkipButton();
    co_await AskForTap(popup->ItemSlotList.at(GiftRow)->GetObject().Find("Box"));
    // A refusal keeps the choice, so the button is offered again.
    while (popup->HasChoice()) {
        co_await AskForTap(popup->GetObject().Find("Box/BtnArea/OkBtn"));
        // HasChoice tells a refusal from a success only once the request is over, so the loop
        // waits for that before it asks again.
        co_await Until([popup] { return !popup->IsGiving(); });
    }
    co_await SayLine(fenro, "Tuto_Agency_Textbox_Fenro_3", LiftGauge());
}

// What was lifted goes back to its popup before all popups are removed.
Async<> TutorialAgency::TutorialEnd() {
    SetStepShot(LastShot);
    co_await SayLine(fenro, "Tuto_Agency_Textbox_Fenro_4");
    PutBack();
    CPopupManager::RemoveAllPopup();
}

// From the item's shot on the step is saved, and an item that the player has not given yet is kept.
Async<> TutorialAgency::Skip1720() {
    // At shot 13 the test 13 < 15 holds, so the step is saved as skipped and the item is used on
    // the player's behalf. At shot 15 only the farewell is left.
    if (ShotStepNumber < ItemShot) {
        co_await SaveStep(TutorialSteps::Agency, true, true, dim);
        Ref<PopupAgencyMemberCondition> popup = ConditionPopup();
        popup->SetData(MEMBER_TYPE::MEMBER_ELVO, false);
        // If the item cannot be chosen, no request is sent and the skip goes on.
        if (popup->ItemSlotList.at(GiftRow)->AddUseItem())
            while (!co_await IsAccepted(popup->UseItem())) co_await NextTap(dim);
        popup->SetData(MEMBER_TYPE::MEMBER_ELVO, false);
        co_await Seconds(DelayTime); // The popup may still be opening.
        PlaceBeside(fenro, LiftGauge());
    }
    ConditionPopup();
    co_await TutorialEnd();
}

} // namespace game
