/*
 * Runs a numbered sequence of overlay steps over the mission's pages, with one routine at a time
 * setting up the current step. GoTo clears the overlay and starts Process, which picks the helper
 * for the step and, once that has finished, copies the step number into m_ResultStep. NextProcess
 * moves on only while the two numbers agree, so a tap or an outside call during the set-up has no
 * effect; a skip calls GoTo directly and need not wait. Init has to come first, because it finds
 * the pages and boxes that the steps use.
 */
#include "game/anotherstory/mission/popup_another_two_mission_tutorial.h"
#include "engine/anim/clip_player.h"
#include "engine/anim/tween.h"
#include "engine/core/component.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/anotherstory/mission/another_two_mission_pages.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/missions/result/mission_result_success_page.h"
#include "game/tutorial/kit/overlay_steps.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/shown_popup.h"
#include "game/ui/widgets/tap_pause.h"

namespace game {

DESCRIBE(PopupAnotherTwoMissionTutorial, Popup, FIELD(m_DimButton, "DimmBG"), FIELD(maskBox, "MaskBox"),
         FIELD(ANOTHER_TWO_MISSION_TUTO_ICON, "Icon"));

static constexpr double LockSeconds = 1.2;

bool PopupAnotherTwoMissionTutorial::IsDue() { return !TutorialManager::IsCompletedRandomTutorial(SideTutorials::SecondSeasonMission); }

Ref<PopupAnotherTwoMissionTutorial> PopupAnotherTwoMissionTutorial::Shown() { return ShownPopup<Self>(); }

void PopupAnotherTwoMissionTutorial::AdvanceIfDue() {
    // The cast gives null when another popup is on top, and the call then does nothing.
    auto* tutorial = dynamic_cast<Self*>(CPopupManager::GetCurrentPopup().Get());
    if (tutorial && IsDue()) tutorial->ChangeCardSelect();
}

void PopupAnotherTwoMissionTutorial::Init(Ref<Object> pages) {
    MissionEnter = pages->Find("Another2_MissionEnter")->Get<AnotherTwoMissionEnter>();
    MissionSelect = pages->Find("Another2_MissionMemberCard_Select")->Get<AnotherTwoMissionMemberSelectPage>();
    MissionReward = pages->Find("Another2_MissionResultSuccess")->Get<MissionResultSuccessPage>();
    int number = 0;
    for (Box* box : {&entryBox, &selectionBox, &rewardBox}) {
        box->root = GetObject().Find(Format("Tutorial{0}", ++number));
        box->skip = box->root->FindDeep("skip")->Get<Button>();
        // The lambda copies the number, so each button keeps its own: 1 for the entry, 2 for the
        // selection, 3 for the reward.
        box->skip->Bind(this, [this, number] { return OnSkip(number); });
    }
    m_DimButton->Bind(this, &Self::OnDimTapped);
    GoTo(Text1);
}

void PopupAnotherTwoMissionTutorial::Remove() {
    PutBack();
    CPopupManager::RemovePopupType(Kind);
}

// Steps.

void PopupAnotherTwoMissionTutorial::NextProcess() {
    if (m_CurrentStep == m_ResultStep) GoTo(m_ResultStep + 1);
}

// Every step starts from an empty overlay, so that a skip may lead to any of them.
void PopupAnotherTwoMissionTutorial::GoTo(int step) {
    // RewardIcon is 15, so going on from it asks for 16, Complate, and closes the popup.
    if (step >= Complate) return Remove();
    m_CurrentStep = step;
    // None equals no step, which holds NextProcess back until Process has finished.
    m_ResultStep = None;
    PutBack();
    for (const Box* box : {&entryBox, &selectionBox, &rewardBox}) box->root->SetActive(false);
    ANOTHER_TWO_MISSION_TUTO_ICON->SetActive(step == CardSeletedIcon || step == CardSeletedIconText);
    // The layer is on for steps 1 to 13. In ChangeReward it is off, so no tap on it can advance
    // the tutorial, which waits there for AdvanceIfDue or ChangeCardSelect.
    m_DimButton->SetActive(step < ChangeReward);
    settingUp = Process();
}

Async<> PopupAnotherTwoMissionTutorial::Process() {
    // The order of the tests matters: CardSeletedIconText is also below ChangeReward, and would
    // end in the default case of ExplainSelection if it were tested later. ChangeReward itself
    // matches no branch and needs no set-up.
    if (m_CurrentStep < ChangeSelect) ExplainEntry();
    else if (m_CurrentStep == ChangeSelect) co_await AwaitSelection();
    else if (m_CurrentStep == CardSeletedIconText) co_await FlyIconToCard();
    else if (m_CurrentStep < ChangeReward) ExplainSelection();
    else if (m_CurrentStep == RewardIcon) co_await ExplainReward();
    m_ResultStep = m_CurrentStep;
    // These two go on by themselves. The next step replaces this routine, so it begins outside it.
    if (m_CurrentStep == ChangeSelect || m_CurrentStep == CardSeletedIconText)
        Tween::Of(this, 0, 1, 0, [] {}).AtEnd(this, &Self::NextProcess);
}

void PopupAnotherTwoMissionTutorial::ExplainEntry() {
    Say(entryBox, m_CurrentStep);
    // Text4 is where this button leads, so there is nothing left to skip.
    entryBox.skip->SetActive(m_CurrentStep < Text4);
    if (m_CurrentStep == Text3) Lift(MissionEnter->Tutorial_GetPropertyObj());
    if (m_CurrentStep == Text4) Lift(MissionEnter->Tutorial_GetButtonOK(), Taps::Own);
}

Async<> PopupAnotherTwoMissionTutorial::AwaitSelection() {
    constexpr double SettleSeconds = 1.5;
    // The selection page opens in its own time, so the step waits for it, and then for 1.5 seconds
    // more.
    co_await Until([this] { return MissionSelect->GetObject().IsActive(); });
    co_await Seconds(SettleSeconds);
}

void PopupAnotherTwoMissionTutorial::ExplainSelection() {
    auto explainGauge = [&](int line) {
        Say(selectionBox, line);
        Lift(MissionSelect->Tutorial_GetGaugeBox());
    };
    switch (m_CurrentStep) {
        case CardSeletedText1: return explainGauge(5);
        case CardSeletedText2: return explainGauge(6);
        case CardSeletedIcon: return Say(selectionBox, 7);
        case CardSeletedCardGlow: return PointAtFirstCard();
        case CardSeletedCardText1: return explainGauge(8);
        case CardSeletedCardText2: return explainGauge(9);
        // Only CardSeletedCardOK gets here, since Process sends CardSeletedIconText elsewhere.
        default: return Lift(MissionSelect->Tutorial_GetOkButton(), Taps::Own);
    }
}

void PopupAnotherTwoMissionTutorial::PointAtFirstCard() {
    // Without a card the player could never make the tap that this step waits for, so the tutorial
    // ends instead.
    if (Ref<Object> card = MissionSelect->Tutorial_GetFirstCard()) Lift(card, Taps::Own);
    else Remove();
}

Async<> PopupAnotherTwoMissionTutorial::FlyIconToCard() {
    constexpr float FlightSeconds = 1;
    // GoTo has just hidden the box. It comes back without a call to Say, so no new line is set
    // during the flight.
    selectionBox.root->SetActive(true);
    Ref<Object> card = MissionSelect->Tutorial_GetFirstCard();
    if (card) co_await MoveToWorld(*ANOTHER_TWO_MISSION_TUTO_ICON, card->FindDeep("AnotherBonusIcon")->GetWorldPosition(), FlightSeconds);
}

// The text appears 2.5 seconds after the step begins. The dim layer comes on after the first half
// second, but taps on it do nothing until the text is there.
Async<> PopupAnotherTwoMissionTutorial::ExplainReward() {
    constexpr double DimDelay = 0.5, RewardDelay = 2;
    co_await Seconds(DimDelay);
    m_DimButton->SetActive(true);
    co_await Seconds(RewardDelay);
    // The first slot shows the gold, and the second the keys.
    if (Ref<Object> keys = MissionReward->Tuto_GetReward()->Find("Slots/2"); keys && keys->IsActive()) Lift(keys);
    Say(rewardBox, 10);
}

// The overlay.

void PopupAnotherTwoMissionTutorial::Say(const Box& box, int line) {
    box.root->SetActive(true);
    ShowLine(box.root->FindDeep("TextBox01"), GetString(Format("Tuto_Another_Mission_Textbox_{0}", line)));
}

void PopupAnotherTwoMissionTutorial::Lift(Ref<Object> object, Taps taps) {
    // There is room for one lifted object, so lifting another replaces the one before.
    lifted.emplace(object, maskBox, taps);
    if (taps == Taps::Own) glow.emplace(object);
}

void PopupAnotherTwoMissionTutorial::PutBack() {
    glow.reset();
    lifted.reset();
}

// Taps.

Async<> PopupAnotherTwoMissionTutorial::OnDimTapped() {
    // These steps end by a tap on the lifted widget, by the page opening or by the icon's arrival.
    // A tap on the dim layer leaves them without a sound or a pause.
    for (int waitsForOther : {Text4, ChangeSelect, CardSeletedIconText, CardSeletedCardGlow, CardSeletedCardOK})
        if (m_CurrentStep == waitsForOther) co_return;
    CSoundManager::PlayEffect(UI_Common_Button_L);
    NextProcess();
    co_await TapPause(LockSeconds);
}

// A skip leads to the next thing that the player has to tap.
Async<> PopupAnotherTwoMissionTutorial::OnSkip(int box) {
    // The selection box is visible during the flight, and its skip button must not cut that short.
    if (m_CurrentStep == CardSeletedIconText) co_return;
    CSoundManager::PlayEffect(UI_Common_Button_L);
    // From the selection box, a skip at step 6 leads to the card at step 10, and one at step 11
    // leads to the OK button at step 13.
    if (box == 1) GoTo(Text4);
    else if (box == 2) GoTo(m_CurrentStep > CardSeletedIconText ? CardSeletedCardOK : CardSeletedCardGlow);
    else Remove();
    co_await TapPause(LockSeconds);
}

} // namespace game
