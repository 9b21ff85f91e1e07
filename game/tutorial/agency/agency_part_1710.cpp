// TutorialAgency: the running schedule is finished at once, which is free at this step. The plain numbers are shots.
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "game/agency/schedule/popup_agency_schedule_select.h"
#include "game/agency/screen/agency_schedule_slot.h"
#include "game/agency/stat/popup_agency_property_up.h"
#include "game/media/sound_manager.h"
#include "game/tutorial/agency/tutorial_agency.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/shown_popup.h"

namespace game {

Async<> TutorialAgency::Part1710() {
    SetStepShot(FirstShotOf1710);
    co_await Seconds(DelayTime); // After a new start, the screen slides in.
    Ref<Object> slot = &FirstSlot()->GetObject();
    Lift(slot, Taps::WatchedOnly);
    do {
        co_await PointAt(slot);
        CSoundManager::PlayEffect(UI_Common_Button_L);
    } while (!co_await OpenSchedule());
    PutBack();
    co_await ExplainFinishing();
    co_await EndGame_1710(false);
}

Async<> TutorialAgency::ExplainFinishing() {
    co_await SayLine(elvo, "Tuto_Agency_Textbox_Elvo_6", InSchedulePopup("BtnArea"));
    ShotStepNumber = 10;
    co_await Reveal(elvo, "Tuto_Agency_Textbox_Elvo_7");
    co_await NextTapWithSound(dim);

    SetStepShot(11);
    Ref<Object> buttons = InSchedulePopup("BtnArea"), finish = InSchedulePopup("BtnArea/CompleteBtn");
    if (!finish) co_return;
    LiftedWidget lifted(buttons, dim, Taps::WatchedOnly);
    co_await Seconds(DelayTime);
    co_await Reveal(elvo, "Tuto_Agency_Textbox_Elvo_8", buttons);
    co_await PointAt(finish);
}

Async<> TutorialAgency::EndGame_1710(bool isSkip) {
    SetStepShot(ShotStepNumber);
    while (!ShownPopup<PopupAgencyScheduleSelect>())
        if (!co_await OpenSchedule()) co_await NextTap(dim);
    isScheduleFinished = false;
    ShownPopup<PopupAgencyScheduleSelect>()->ImmediatlyOk({this, [this] { isScheduleFinished = true; }}, true);
    Ref<PopupAgencyPropertyUp> gain = ShownPopup<PopupAgencyPropertyUp>();
    co_await Until([this, gain] { return isScheduleFinished || !gain; });
    if (!isScheduleFinished) { // The request was refused, and the player has closed the popup.
        co_await Part1710();
        co_return;
    }

    Ref<Object> ok = gain ? &gain->OkBtn->GetObject() : nullptr;
    if (!ok) { // A schedule that gives intimacy has closed the popup by now.
        co_await SaveStep(TutorialSteps::AgencySchedule, isSkip, true, dim);
        co_await Start_1720();
        co_return;
    }
    SendToBack(*gain);
    SetDimClear(true);
    gain->OkBtn->SetInteractable(true);
    Lift(ok, Taps::WatchedOnly);
    while (!co_await IsAccepted(TutorialManager::SaveTutorialStep(TutorialSteps::AgencySchedule, isSkip, true))) co_await PointAt(ok);
    Lift(ok, Taps::Own);
    co_await PointAt(ok);
    PutBack();
    SetDimClear(false);
    co_await Start_1720();
}

} // namespace game
