/*
 * Steers the agency tutorial through its numbered shots. ContinueFrom picks the entry from the
 * saved step, Shot turns a number into a coroutine, and OnSkip picks the short way out of the
 * current part. The steps are built from shared helpers that show a speaker, wait for a tap or
 * open the schedule popup. The member script holds a coroutine that runs outside the list of
 * shots, or replaces one, and it must be stopped before lifted widgets are put back.
 */
#include "game/agency/tutorial/tutorial_agency.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/ui/image.h"
#include "game/agency/agency_manager.h"
#include "game/agency/schedule/popup_agency_schedule_select.h"
#include "game/agency/screen/agency_canvas_manager.h"
#include "game/agency/screen/agency_main_ui.h"
#include "game/agency/screen/agency_schedule_slot.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/packet_exception.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/agency_popups.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/shown_popup.h"

namespace game {

const POPUP_TYPE TutorialAgency::Kind = POPUP_TYPE::TUTORIAL_AGENCY;
DESCRIBE(TutorialAgency, ShotTutorial, FIELD(shots, "Shots"), FIELD(menu, "Shots/Menu"), FIELD(scheduleList, "Shots/ScheduleList"),
         FIELD(host, "Shots/Speaker"), FIELD(elvo, "Shots/Elvo"), FIELD(fenro, "Shots/Fenro"), FIELD(giftEffect, "Shots/FXItem"),
         FIELD(giftIcon, "Shots/FXItem/Fx_AgencyExpUpTutorial01/Fx_Item"));

// Shots.

Async<> TutorialAgency::Shot(int shot) {
    // The position in this list is the shot's number, and the constants in the header depend on
    // it: 9 is Step9, 12 is Start_1720, 15 is Step15 and 16 is Step16. A step that is added or
    // removed shifts the later ones, so the constants must move with them.
    static constexpr Async<> (Self::* ShotStepList[])() = {&Self::Step0,  &Self::Step1,  &Self::Step2,      &Self::Step3,  &Self::Step4,
                                                           &Self::Step5,  &Self::Step6,  &Self::Step7,      &Self::Step8,  &Self::Step9,
                                                           &Self::Step10, &Self::Step11, &Self::Start_1720, &Self::Step13, &Self::Step14,
                                                           &Self::Step15, &Self::Step16, &Self::TutorialEnd};
    // The list has 18 entries, so shot 17 ends the tutorial and 18 gives an empty coroutine.
    return shot < int(std::size(ShotStepList)) ? (this->*ShotStepList[shot])() : Async<>();
}

// The player may have started the first schedule without the tutorial, which then has only the saving left of its first part.
void TutorialAgency::ContinueFrom(int savedStep) {
    constexpr int NoShot = -1, WelcomeShot = 1;
    // The latest step is tested first, because a player who has saved it also passes the test for
    // AgencyIntro below.
    if (savedStep >= TutorialSteps::AgencySchedule) return SetForceStep(FirstShotOf1720);
    if (savedStep < TutorialSteps::AgencyIntro && !IsFirstLineStaffed()) return SetForceStep(WelcomeShot);
    // From here on no shot of the list fits. Either the first part is saved and the second starts,
    // or the line is staffed and only the save is left.
    SetForceStep(NoShot);
    if (savedStep >= TutorialSteps::AgencyIntro) return EndGame_1700_And_Start_1710();
    ClearShot();
    script = EndGame_1700(false);
}

void TutorialAgency::ClearShot() {
    ShotTutorial::ClearShot();
    // Speakers, menu and lists are all below this object, so each shot starts empty and must show
    // what it needs.
    HideChildren(shots);
}

Async<> TutorialAgency::Reveal(Ref<Object> speaker, std::string key, Ref<Object> widget) {
    // Hidden until the new text is set, so the speaker doesn't come up with the previous line.
    speaker->Find("TextBox")->SetActive(false);
    speaker->SetActive(true);
    if (widget) PlaceBeside(speaker, widget);
    co_await Seconds(DelayTime);
    ShowLine(speaker->Find("TextBox"), GetString(key));
    ShowTouchAlert(speaker->Find("TextBox"), true);
    // The last shot gets no skip button, in keeping with OnSkip, which ignores a skip from there
    // on.
    ShowSkipButton(ShotStepNumber < LastShot);
}

Async<> TutorialAgency::SayLine(Ref<Object> speaker, std::string key, Ref<Object> widget) {
    // This delay comes on top of the one in Reveal, so the text appears two delays after the call.
    co_await Seconds(DelayTime);
    co_await Reveal(speaker, key, widget);
    co_await NextTapWithSound(dim);
}

Async<> TutorialAgency::PointAt(Ref<Object> widget) {
    for (Ref<Object> speaker : {host, elvo}) ShowTouchAlert(speaker->Find("TextBox"), false);
    // The target is set only while this coroutine waits, and is emptied when it ends. OfferSkip
    // reads it to know where the guide belongs.
    ScopedValue<Ref<Object>> target(TouchInduceEffectTargetGo, widget, {});
    Glow glow(widget);
    co_await GuidedTap(widget);
}

// The agency's screen and popups.

Ref<AgencyMainUI> TutorialAgency::Screen() { return CAgencyCanvasManager::Instance()->GetMainUI(); }

Ref<AgencyScheduleSlot> TutorialAgency::FirstSlot() { return Screen()->GetScheduleList().front(); }

Ref<Object> TutorialAgency::InSchedulePopup(std::string_view path) {
    Ref<PopupAgencyScheduleSelect> popup = ShownPopup<PopupAgencyScheduleSelect>();
    // Gives null when the popup isn't open, so a caller that can run without it has to test the
    // result.
    return popup ? popup->GetObject().Find("Box")->Find(path) : nullptr;
}

void TutorialAgency::SendToBack(Popup& popup) { popup.GetObject().SetSiblingIndex(0); }

Async<bool> TutorialAgency::OpenSchedule() {
    std::shared_ptr<const AgencyForceCheckData> check;
    try {
        check = co_await CAgencyManager::LoadAgencyScheduleForceCheck(FirstSlot()->ScheduleData->kind);
    } catch (const PacketException&) {} // The player has been told.
    // Covers both a refused request and an answer without a record. Exceptions of other kinds pass
    // through to the caller.
    if (!check) co_return false;
    SendToBack(*AgencyPopups::ShowPopupAgencyScheduleSelect(*FirstSlot()->ScheduleData, *check));
    co_return true;
}

// Skipping.

Async<> TutorialAgency::OfferSkip() {
    // Calls the manager directly, because this class's own method would also forget the target,
    // which is needed if the player decides to stay.
    TutorialManager::HideTouchInduceEffect();
    if (co_await AskToSkip()) OnSkip();
    else TutorialManager::ShowTouchInduceEffect(TouchInduceEffectTargetGo);
}

void TutorialAgency::HideTouchInduceEffect() {
    TouchInduceEffectTargetGo = {};
    TutorialManager::HideTouchInduceEffect();
}

void TutorialAgency::DoSkip() {
    // The script is stopped first, so it can't lift or point at anything after the clean-up.
    script.Stop();
    HideTouchInduceEffect();
    PutBack();
}

void TutorialAgency::OnSkip() {
    if (ShotStepNumber >= LastShot) return;
    DoSkip();
    ClearShot();
    // The shot's number chooses the part: 0 to 8 start the schedule without the popup, 9 to 11
    // take the ordinary end of the second part with the skip flag set, and 12 to 15 go to the
    // gift.
    if (ShotStepNumber < FirstShotOf1710) script = Skip1700();
    else if (ShotStepNumber < FirstShotOf1720) script = EndGame_1710(true);
    else script = Skip1720();
}

} // namespace game
