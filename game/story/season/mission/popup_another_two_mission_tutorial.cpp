/*
 * Leads the player through a first mission with an overlay that outlasts the change of pages. GoTo
 * enters a step: it clears the overlay and starts SetUpStep, which shows the step's text, lifts an
 * object or waits. When that is done, m_ResultStep catches up with m_CurrentStep, and from then on
 * NextProcess may advance. Comparisons such as "before ChangeReward" rely on the numeric order of
 * the steps, so a new step has to be put in its proper place.
 */
#include "game/story/season/mission/popup_another_two_mission_tutorial.h"
#include "engine/anim/clip_player.h"
#include "engine/core/component.h"
#include "engine/core/describe.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/story/missions/result/mission_result_success_page.h"
#include "game/story/season/mission/another_two_mission_pages.h"
#include "game/tutorial/kit/overlay_steps.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/shown_popup.h"

namespace game {

const POPUP_TYPE PopupAnotherTwoMissionTutorial::Kind = POPUP_TYPE::ANOTHER_TWO_MISSION_TUTORIAL;
DESCRIBE(PopupAnotherTwoMissionTutorial, Popup, FIELD(m_DimButton, "DimmBG"), FIELD(maskBox, "MaskBox"),
         FIELD(ANOTHER_TWO_MISSION_TUTO_ICON, "Icon"), FIELD(m_obj_Tutorial1, "Tutorial1"), FIELD(m_obj_Tutorial2, "Tutorial2"),
         FIELD(m_obj_Tutorial3, "Tutorial3"), FIELD(m_ButtonSkip1, "Tutorial1/skip"), FIELD(m_ButtonSkip2, "Tutorial2/skip"),
         FIELD(m_ButtonSkip3, "Tutorial3/skip"), FIELD(ANOTHER_TWO_MISSION_TUTO_OK_GLOW), FIELD(ANOTHER_TWO_MISSION_TUTO_CARD),
         FIELD(ANOTHER_TWO_MISSION_TUTO_CARD_OK_GLOW));

static constexpr double LockSeconds = 1.2;

// The select page saves the completion just before it requests the reward, so a tutorial broken
// off earlier is still due at the next visit.
bool PopupAnotherTwoMissionTutorial::IsDue() { return !TutorialManager::IsCompletedRandomTutorial(SideTutorials::SecondSeasonMission); }

Ref<PopupAnotherTwoMissionTutorial> PopupAnotherTwoMissionTutorial::Shown() { return ShownPopup<Self>(); }

void PopupAnotherTwoMissionTutorial::AdvanceIfDue() {
    // The cast gives null if another popup, or none, is on top, and then nothing advances.
    auto* tutorial = dynamic_cast<Self*>(CPopupManager::GetCurrentPopup().Get());
    if (tutorial && IsDue()) tutorial->ChangeCardSelect();
}

void PopupAnotherTwoMissionTutorial::Init(Ref<Object> pages) {
    // Without pages, the three references stay as they are.
    if (pages) {
        MissionEnter = pages->Find("Another2_MissionEnter")->Get<AnotherTwoMissionEnter>();
        MissionSelect = pages->Find("Another2_MissionMemberCard_Select")->Get<AnotherTwoMissionMemberSelectPage>();
        MissionReward = pages->Find("Another2_MissionResultSuccess")->Get<MissionResultSuccessPage>();
    }
    m_ButtonSkip1->Bind(this, [this] { SkipTo(Text4); }, LockSeconds);
    // The target is chosen at the time of the tap. Up to CardSeletedIconText the skip leads to the
    // card that has to be tapped, and after it to the OK button.
    m_ButtonSkip2->Bind(
        this, [this] { SkipTo(m_CurrentStep > CardSeletedIconText ? CardSeletedCardOK : CardSeletedCardGlow); }, LockSeconds);
    m_ButtonSkip3->Bind(this, [this] { SkipTo(Complate); }, LockSeconds);
    m_DimButton->Bind(this, &Self::OnDimTapped, LockSeconds);
    // Comes last, since it starts the first step on the buttons and pages set above.
    GoTo(Text1);
}

// A pause closes all popups, so the tutorial cannot count on Remove.
void PopupAnotherTwoMissionTutorial::OnDisable() {
    // A set-up that is still waiting could otherwise lift another object after everything was put
    // back.
    settingUp.Stop();
    PutBack();
}

void PopupAnotherTwoMissionTutorial::Remove() { CPopupManager::RemovePopupType(Kind); }

// Steps.

void PopupAnotherTwoMissionTutorial::NextProcess() {
    if (m_CurrentStep == m_ResultStep) GoTo(m_ResultStep + 1);
}

// Every step starts from an empty overlay, so that a skip may lead to any of them.
void PopupAnotherTwoMissionTutorial::GoTo(int step) {
    if (step >= Complate) return Remove();
    m_CurrentStep = step;
    m_ResultStep = None;
    PutBack();
    for (Ref<Object> box : {m_obj_Tutorial1, m_obj_Tutorial2, m_obj_Tutorial3}) box->SetActive(false);
    // The icon stays on through both steps, as the second one flies the icon that the first one
    // explains.
    ANOTHER_TWO_MISSION_TUTO_ICON->SetActive(step == CardSeletedIcon || step == CardSeletedIconText);
    // From ChangeReward on, taps go through to the pages until ExplainReward turns the dimmed
    // button on again.
    m_DimButton->SetActive(step < ChangeReward);
    Process();
}

void PopupAnotherTwoMissionTutorial::Process() { settingUp = SetUpStep(); }

// CardSeletedIconText has to be tested before the wider range that contains it. ChangeReward
// matches no branch: it has nothing to set up and is ready at once.
Async<> PopupAnotherTwoMissionTutorial::SetUpStep() {
    if (m_CurrentStep < ChangeSelect) ExplainEntry();
    else if (m_CurrentStep == ChangeSelect) co_await AwaitSelection();
    else if (m_CurrentStep == CardSeletedIconText) co_await FlyIconToCard();
    else if (m_CurrentStep < ChangeReward) ExplainSelection();
    else if (m_CurrentStep == RewardIcon) co_await ExplainReward();
    // This must precede NextProcess, which refuses to advance until both steps are equal.
    m_ResultStep = m_CurrentStep;
    bool goesOnByItself = m_CurrentStep == ChangeSelect || m_CurrentStep == CardSeletedIconText;
    if (goesOnByItself) NextProcess();
}

void PopupAnotherTwoMissionTutorial::ExplainEntry() {
    static constexpr const char* Lines[] = {"Tuto_Another_Mission_Textbox_1", "Tuto_Another_Mission_Textbox_2",
                                            "Tuto_Another_Mission_Textbox_3", "Tuto_Another_Mission_Textbox_4"};
    // Text1 to Text4 have to be consecutive, as their distance from Text1 is the index: Text3
    // takes the third line.
    Say(m_obj_Tutorial1, Lines[m_CurrentStep - Text1]);
    ShowTouchAlert(m_obj_Tutorial1->FindDeep("TextBox01"), m_CurrentStep < Text4);
    m_ButtonSkip1->SetActive(m_CurrentStep < Text4);
    if (m_CurrentStep == Text3) Lift(MissionEnter->Tutorial_GetPropertyObj());
    // The last line waits for a tap on the start button itself, so it has neither a touch alert
    // nor a skip.
    if (m_CurrentStep == Text4) LiftForTap(MissionEnter->Tutorial_GetButtonOK(), ANOTHER_TWO_MISSION_TUTO_OK_GLOW);
}

Async<> PopupAnotherTwoMissionTutorial::AwaitSelection() {
    constexpr double SettleSeconds = 1.5;
    // The step begins before the start request is answered, so the page may take a while to appear
    // or, after a refusal, not appear at all.
    co_await Until([this] { return MissionSelect->GetObject().IsActive(); });
    co_await Seconds(SettleSeconds);
}

void PopupAnotherTwoMissionTutorial::ExplainSelection() {
    switch (m_CurrentStep) {
        case CardSeletedText1: return ExplainGauge("Tuto_Another_Mission_Textbox_5");
        case CardSeletedText2: return ExplainGauge("Tuto_Another_Mission_Textbox_6");
        case CardSeletedIcon: return Say(m_obj_Tutorial2, "Tuto_Another_Mission_Textbox_7");
        case CardSeletedCardGlow: return PointAtFirstCard();
        case CardSeletedCardText1: return ExplainGauge("Tuto_Another_Mission_Textbox_8");
        case CardSeletedCardText2: return ExplainGauge("Tuto_Another_Mission_Textbox_9");
        // The default stands for the OK button's step. A new step before ChangeReward needs its
        // own case, or it would end up here.
        default: return LiftForTap(MissionSelect->Tutorial_GetOkButton(), ANOTHER_TWO_MISSION_TUTO_CARD_OK_GLOW);
    }
}

void PopupAnotherTwoMissionTutorial::ExplainGauge(const char* key) {
    Say(m_obj_Tutorial2, key);
    Lift(MissionSelect->Tutorial_GetGaugeBox());
}

void PopupAnotherTwoMissionTutorial::PointAtFirstCard() {
    if (Ref<Object> card = MissionSelect->Tutorial_GetFirstCard()) LiftForTap(card, ANOTHER_TWO_MISSION_TUTO_CARD);
    else Remove();
}

Async<> PopupAnotherTwoMissionTutorial::FlyIconToCard() {
    constexpr float FlightSeconds = 1;
    // GoTo has hidden the box, so it is shown again, still with the previous step's line. The
    // touch alert is off during the flight, when taps have no effect.
    m_obj_Tutorial2->SetActive(true);
    Ref<Object> textBox = m_obj_Tutorial2->FindDeep("TextBox01");
    ShowTouchAlert(textBox, false);
    Ref<Object> card = MissionSelect->Tutorial_GetFirstCard();
    // Without a card the flight is left out and the step still completes; PointAtFirstCard then
    // deals with the empty list.
    if (card) co_await MoveToWorld(*ANOTHER_TWO_MISSION_TUTO_ICON, card->FindDeep("AnotherBonusIcon")->GetWorldPosition(), FlightSeconds);
    ShowTouchAlert(textBox, true);
}

Async<> PopupAnotherTwoMissionTutorial::ExplainReward() {
    constexpr double DimDelay = 0.5, RewardDelay = 2;
    constexpr const char* Line = "Tuto_Another_Mission_Textbox_10";
    co_await Seconds(DimDelay);
    // The button blocks the page from here on, but its taps count only once the set-up has
    // finished, about 2.5 seconds after the step began.
    m_DimButton->SetActive(true);
    Say(m_obj_Tutorial3, Line);
    co_await Seconds(RewardDelay);
    // The first slot shows the gold, and the second the keys.
    if (Ref<Object> keys = MissionReward->Tuto_GetReward()->Find("Slots/2"); keys && keys->IsActive()) Lift(keys);
    Say(m_obj_Tutorial3, Line);
}

// The overlay.

void PopupAnotherTwoMissionTutorial::Say(Ref<Object> box, const char* key) {
    box->SetActive(true);
    ShowLine(box->FindDeep("TextBox01"), GetString(key));
}

// Replacing the held value first lets go of the former one, so one object at a time is lifted.
void PopupAnotherTwoMissionTutorial::Lift(Ref<Object> object) { lifted.emplace(object, maskBox); }

void PopupAnotherTwoMissionTutorial::LiftForTap(Ref<Object> object, const std::string& glowEffect) {
    lifted.emplace(object, maskBox, Taps::Own);
    glow.emplace(object, glowEffect.c_str());
}

void PopupAnotherTwoMissionTutorial::PutBack() {
    // The glow belongs to the lifted object, so it goes first, in the reverse order of LiftForTap.
    // Resetting an empty holder does nothing, so this may be called at any time.
    glow.reset();
    lifted.reset();
}

// Taps.

void PopupAnotherTwoMissionTutorial::OnDimTapped() {
    // A tap that comes too early is dropped here, before the sound, so the player hears nothing
    // for it.
    if (m_CurrentStep != m_ResultStep) return;
    // These steps go on when the lifted object is tapped, so a tap beside it must not advance
    // them.
    for (int waitsForOtherTap : {Text4, CardSeletedCardGlow, CardSeletedCardOK})
        if (m_CurrentStep == waitsForOtherTap) return;
    CSoundManager::PlayEffect(UI_Common_Button_L);
    NextProcess();
}

// A skip leads to the next thing that the player has to tap.
void PopupAnotherTwoMissionTutorial::SkipTo(int step) {
    // The icon's flight cannot be skipped, as this step goes on by itself when it ends.
    if (m_CurrentStep == CardSeletedIconText) return;
    CSoundManager::PlayEffect(UI_Common_Button_L);
    GoTo(step);
}

} // namespace game
