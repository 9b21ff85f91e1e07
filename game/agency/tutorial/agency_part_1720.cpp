// TutorialAgency: the player receives an item, and gives it to Elvo.
#include "engine/core/time.h"
#include "game/agency/condition/agency_member_condition_item_slot.h"
#include "game/agency/condition/popup_agency_member_condition.h"
#include "game/agency/screen/agency_main_ui.h"
#include "game/agency/tutorial/tutorial_agency.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/common/types/tutorial_step.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item_manager.h"
#include "game/ui/openers/agency_popups.h"
#include "game/ui/popup/shown_popup.h"

namespace game {

// The gift, and its row among the member's items.
constexpr long rId = 101607502;
// Counted from zero, so this is the second entry of ItemSlotList.
constexpr size_t GiftRow = 1;

// Can be called at any point of this part. A popup that is already shown keeps its contents, and
// only a new one is filled here, so callers that need fresh rows call SetData themselves. It is
// sent to the back each time.
Ref<PopupAgencyMemberCondition> TutorialAgency::ConditionPopup() {
    Ref<PopupAgencyMemberCondition> popup = ShownPopup<PopupAgencyMemberCondition>();
    if (!popup) {
        popup = AgencyPopups::ShowPopupAgencyMemberCondition();
        popup->SetData(MEMBER_TYPE::MEMBER_ELVO, false);
    }
    SendToBack(*popup);
    return popup;
}

void TutorialAgency::LiftGauge() {
    PutBack();
    LiftOnPlate(ConditionPopup()->GetObject().Find("Box/Top/GaugeInfo"));
}

// Shot 12 covers both the tap on the member and the first line about the gauge. Step12_1 asks
// ConditionPopup for the popup, so it goes on whether or not the tap has opened one.
Async<> TutorialAgency::Start_1720() {
    co_await Seconds(DelayTime);
    Ref<Object> slot = Screen()->GetObject().Find("SafeArea")->Find(ElvoSlot);
    LiftOnPlate(slot, Taps::Own);
    ShowSkipButton();
    co_await PointAt(slot);
    PutBack();
    co_await Step12_1();
}

Async<> TutorialAgency::Step12_1() {
    // Called for its effect: the popup gets a delay to open before its gauge is lifted.
    ConditionPopup();
    co_await Seconds(DelayTime);
    LiftGauge();
    co_await SayLine(fenro, "Tuto_Agency_Textbox_Fenro_1");
}

Async<> TutorialAgency::Step13() { return SayLine(fenro, "Tuto_Agency_Textbox_Fenro_2"); }

Async<> TutorialAgency::Step14() {
    PutBack();
    // The picture is set before the effect is shown, so the effect never appears with an old icon.
    ResourceLookups::GetSprite(CItemManager::GetItemInfo(ITEM_TYPE::NORMAL_ITEM, rId)->ResourceID, giftIcon, false);
    Ref<Object> label = giftEffect->Find("ScreenTouchLabel");
    // The label stays hidden until a delay after the effect has started, just before a tap is
    // awaited.
    label->SetActive(false);
    co_await Seconds(DelayTime);
    CSoundManager::PlayEffect(UI_Common_Get_GI);
    giftEffect->SetActive(true);
    co_await Seconds(DelayTime);
    label->SetActive(true);
    co_await NextTapWithSound(dim);
    co_await SaveStep(TutorialSteps::Agency, false, true, dim);
}

Async<> TutorialAgency::AskForTap(Ref<Object> button) {
    Lift(button, Taps::Own);
    co_await PointAt(button);
    PutBack();
    CSoundManager::PlayEffect(UI_Common_Button_L);
}

Async<> TutorialAgency::Step15() {
    Ref<PopupAgencyMemberCondition> popup = ConditionPopup();
    // The popup may have been filled before the item arrived, so its rows are read again.
    popup->SetData(MEMBER_TYPE::MEMBER_ELVO, false);
    co_await Seconds(DelayTime);
    ShowSkipButton();
    co_await AskForTap(popup->ItemSlotList.at(GiftRow)->GetObject().Find("Box"));
    co_await Step15_1();
    co_await Step15_2();
}

// A refusal keeps the choice, so the button is offered again.
Async<> TutorialAgency::Step15_1() {
    Ref<PopupAgencyMemberCondition> popup = ConditionPopup();
    // Without a choice there is nothing to confirm, and the step ends at once. Otherwise the
    // popup's own button sends the request, and the loop looks at the choice again only when the
    // giving has ended.
    while (popup->HasChoice()) {
        co_await AskForTap(popup->GetObject().Find("Box/BtnArea/OkBtn"));
        co_await Until([popup] { return !popup->IsGiving(); });
    }
}

Async<> TutorialAgency::Step15_2() {
    LiftGauge();
    return SayLine(fenro, "Tuto_Agency_Textbox_Fenro_3");
}

Async<> TutorialAgency::Step16() { return SayLine(fenro, "Tuto_Agency_Textbox_Fenro_4"); }

Async<> TutorialAgency::TutorialEnd() {
    // The gauge is still lifted out of its popup, so it goes back before the popups are removed.
    PutBack();
    CPopupManager::RemoveAllPopup();
    return {};
}

// From the item's shot on the step is saved, and an item that the player has not given yet is kept.
Async<> TutorialAgency::Skip1720() {
    // ItemShot is 15. A skip in shots 12 to 14 saves the step and gives the item here, while a
    // skip in shot 15 goes straight to the last line.
    if (ShotStepNumber < ItemShot) {
        co_await SaveStep(TutorialSteps::Agency, true, true, dim);
        Ref<PopupAgencyMemberCondition> popup = ConditionPopup();
        popup->SetData(MEMBER_TYPE::MEMBER_ELVO, false);
        // If the row can't add its item, nothing is sent and the skip still goes on.
        if (popup->ItemSlotList.at(GiftRow)->AddUseItem())
            while (!co_await IsAccepted(popup->UseItem())) co_await NextTap(dim);
        // Fills the popup again, so that the gauge is lifted with the state after the gift.
        popup->SetData(MEMBER_TYPE::MEMBER_ELVO, false);
        co_await Seconds(DelayTime); // The popup may still be opening.
        LiftGauge();
    }
    ConditionPopup();
    GoToShot(LastShot);
}

} // namespace game
