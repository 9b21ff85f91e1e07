// TutorialAgency: the running schedule is finished at once, which is free at this step.
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/agency/schedule/popup_agency_schedule_select.h"
#include "game/agency/screen/agency_schedule_slot.h"
#include "game/agency/stat/popup_agency_property_up.h"
#include "game/agency/tutorial/tutorial_agency.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/shown_popup.h"

namespace game {

void TutorialAgency::EndGame_1700_And_Start_1710() {
    script.Stop();
    ClearShot();
    script = ReopenSchedule();
}

Async<> TutorialAgency::ReopenSchedule() {
    co_await Seconds(DelayTime); // After a new start, the screen slides in.
    Lift(FirstSlot()->ObjectRef(), Taps::WatchedOnly);
    co_await OpenFirstSchedule();
    GoToShot(FirstShotOf1710);
}

// Waits for a tap on the lifted first slot. After a refusal it can be tapped again.
Async<> TutorialAgency::OpenFirstSchedule() {
    do {
        co_await PointAt(FirstSlot()->ObjectRef());
        CSoundManager::PlayEffect(UI_Common_Button_L);
    } while (!co_await OpenSchedule());
    PutBack();
}

static void ShowAsFree(Ref<Object> finishButton) {
    if (Ref<Object> price = finishButton ? finishButton->Find("On/Gem/Value") : nullptr) price->Get<Text>()->SetText("0");
}

Async<> TutorialAgency::Step9() {
    ShowAsFree(InSchedulePopup("BtnArea/CompleteBtn"));
    return SayLine(elvo, "Tuto_Agency_Textbox_Elvo_6", InSchedulePopup("BtnArea"));
}

Async<> TutorialAgency::Step10() {
    co_await Reveal(elvo, "Tuto_Agency_Textbox_Elvo_7");
    co_await NextTapWithSound(dim);
}

Async<> TutorialAgency::Step11() {
    Ref<Object> finish = InSchedulePopup("BtnArea/CompleteBtn");
    if (Ref<Object> buttons = InSchedulePopup("BtnArea")) {
        ShowAsFree(finish);
        LiftedWidget lifted(buttons, dim, Taps::WatchedOnly);
        co_await Seconds(DelayTime);
        co_await Reveal(elvo, "Tuto_Agency_Textbox_Elvo_8", buttons);
        if (finish) co_await PointAt(finish);
    }
    co_await EndGame_1710(false);
}

Async<> TutorialAgency::EndGame_1710(bool isSkip) {
    ClearShot();
    while (!ShownPopup<PopupAgencyScheduleSelect>())
        if (!co_await OpenSchedule()) co_await NextTap(dim);
    isScheduleFinished = false;
    ShownPopup<PopupAgencyScheduleSelect>()->ImmediatlyOk({this, [this] { isScheduleFinished = true; }}, true);
    Ref<PopupAgencyPropertyUp> gain = ShownPopup<PopupAgencyPropertyUp>();
    co_await Until([this, gain] { return isScheduleFinished || !gain; });
    // The request was refused, and the player has closed the popup.
    if (!isScheduleFinished) co_return EndGame_1700_And_Start_1710();

    // A schedule that gives intimacy has closed the popup by now.
    if (gain) co_await ConfirmGain(gain, isSkip);
    else co_await SaveStep(TutorialSteps::AgencySchedule, isSkip, true, dim);
    GoToShot(FirstShotOf1720);
}

// The popup's button works once the step is saved. Until then a tap on it sends a refused save again.
Async<> TutorialAgency::ConfirmGain(Ref<PopupAgencyPropertyUp> gain, bool isSkip) {
    Ref<Object> ok = gain->OkBtn->ObjectRef();
    SendToBack(*gain);
    SetDimClear(true);
    gain->OkBtn->SetInteractable(true);
    Lift(ok, Taps::WatchedOnly);
    while (!co_await IsAccepted(TutorialManager::SaveTutorialStep(TutorialSteps::AgencySchedule, isSkip, true))) co_await PointAt(ok);
    Lift(ok, Taps::Own);
    co_await PointAt(ok);
    PutBack();
    SetDimClear(false);
}

} // namespace game
