/*
 * Fits the second season's data and requests into the shared mission pages. The base pages drive
 * the flow, and the overrides here answer from the season manager and its Current play, which both
 * pages read and change through Play(). The entry page sets up the play and its concept, then
 * starts or sweeps the mission; the select page later asks for the reward. Both also keep the
 * tutorial in step: they open or advance it, remove it after a refusal, and hand it the objects
 * that it points at.
 */
#include "game/story/season/mission/another_two_mission_pages.h"
#include "engine/core/component.h"
#include "engine/core/describe.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/packet_exception.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/pages/mission_reward_page_navigation_control.h"
#include "game/story/missions/widgets/mission_keyword_panel_control.h"
#include "game/story/missions/widgets/mission_staff_dialogue_control.h"
#include "game/story/missions/widgets/mission_start_button_control.h"
#include "game/story/missions/widgets/star_score_control.h"
#include "game/story/season/another_two_data.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/another_two_records.h"
#include "game/story/season/mission/another_two_card_select_control.h"
#include "game/story/season/mission/popup_another_two_mission_tutorial.h"
#include "game/tutorial/kit/overlay_steps.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/story_popups.h"

namespace game {

DESCRIBE(AnotherTwoMissionEnter, MissionEnterPage, FIELD(CrownGameObject, "SafeArea/Heading/Crown", Optional));
DESCRIBE(AnotherTwoMissionMemberSelectPage, MissionMemberSelectPage, FIELD(ObjGguageBox, "SafeArea/Gauge"),
         FIELD(ObjLoadDesc, "SafeArea/Caption"), METHOD(NextState));

using Season = AnotherTwoMissionManager;
using Tutorial = PopupAnotherTwoMissionTutorial;

// This is a reference to the manager's own record, so what one page writes the other one reads.
static AnotherTwoMissionPlayData& Play() { return Season::Instance().Current; }

// The entry page.

void AnotherTwoMissionEnter::OnWake() {
    MissionEnterPage::OnWake();
    constexpr double LockSeconds = 3;
    StartButton_OnlyOne->GetButton()->Bind(this, &Self::OnOnlyStartButton, LockSeconds);
}

// The terms are built anew on each call, so they follow the play log and the chapter's countdown.
// While the tutorial is due the start costs 0, yet playCost keeps the normal price. A
// Mission_Limit of 0 means that plays are not limited, and then the plays left are not shown
// either.
MissionEnterPage::Terms AnotherTwoMissionEnter::CurrentTerms() const {
    const AnotherTwoData& mission = *Play().Data;
    const AnotherTwoMissionPlayLog& log = Season::GetCurrentPlayData();
    return {.playCost = mission.Feather,
            .startCost = Tutorial::IsDue() ? 0 : mission.Feather,
            .dailyLimit = mission.Mission_Limit,
            .playsToday = log.cnt,
            .secondsToReset = Season::GetCurrentChapterPlayData().ReSetTime,
            .isLimited = mission.Mission_Limit != 0,
            .showsPlaysLeft = mission.Mission_Limit != 0,
            .offersSweep = log.conceptResultValue(mission.SeqenceOfConcept(mission.Index)) == 1,
            .isOutOfDate = Season::GetCurrentChapterPlayData().ReSetTime.HasRunOut()};
}

void AnotherTwoMissionEnter::BeginPlay() {
    Play().Init();
    Play().SetConcept(Play().Data->Index);
    // Branches count from 1 and the map's stages from 0, so branch 3 selects index 2. A branch of
    // 1 or less leaves the map's index as it was.
    if (Play().Data->Mission_Branch > 1) Season::Instance().CurrentMapStageIndex = Play().Data->Mission_Branch - 1;
}

// Replaces the concept that BeginPlay set from the mission's own index.
void AnotherTwoMissionEnter::SelectShownConcept() { Play().SetConcept(ConceptSelectPanel->GetSelectedConceptCode()); }

void AnotherTwoMissionEnter::LogEntry() { Season::BeginAttempt(*Play().Data); }

void AnotherTwoMissionEnter::SetTitle() {
    constexpr float PerfectRate = 100;
    const AnotherTwoMissionPlayLog& log = Season::GetCurrentPlayData();
    ChapterNumText->SetText(Play().Data->GetMissionNumberTitle());
    TitleText->SetText(Play().Data->GetTitle());
    StarScorePanel->SetStarScore(log.stars_max);
    // A mission with a logged rate of 0 shows no score at all, rather than a zero.
    ScoreText->SetActive(log.percent != 0);
    ScoreText->SetText(GetStringFormat("Another_S2_UI_Mission_Score", log.percent));
    // The crown is an optional field that a scene may lack, so it goes through the helper instead
    // of being called directly.
    GameObjectHelperUtils::SetGameObjectActive(CrownGameObject, log.percent >= PerfectRate);
}

void AnotherTwoMissionEnter::InitConcept() {
    // Lifts the lock of a refused sweep. CountSweeps has to run after this to offer sweeps again.
    isSweepRefused = false;
    ConceptSelectPanel->SetData(Play().Data);
    KeywordPanel->ShowConcept(*Play().Data);
}

// After a refusal the number is held at 0, since InitSotangNumber would offer sweeps again at
// once.
void AnotherTwoMissionEnter::CountSweeps() {
    if (isSweepRefused) Play().Sotang_Numbers = 0;
    else Play().InitSotangNumber();
}

void AnotherTwoMissionEnter::ShowIntro() {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ChangeTitleColor(StyleColor("paper"));
    MissionEnterPage::ShowIntro();
    // Assigned after the base's ShowIntro, so that it replaces whatever the base may have put
    // there. The tutorial is checked once the staff's dialogue is over and the mission's
    // information is on the page.
    StaffPanel->NextButtonFunc = {this, [this] {
                                      ShowMissionInfo();
                                      CheckTutorial();
                                  }};
}

// The tutorial's only way on is the single start button, so it stays away while that cannot be tapped.
void AnotherTwoMissionEnter::CheckTutorial() {
    Terms terms = CurrentTerms();
    bool canStart = !terms.offersSweep && (!terms.isLimited || terms.HasPlaysLeft());
    // The tutorial looks up the mission's pages by name beneath the object it is given, so it gets
    // their common parent and not this page.
    if (Tutorial::IsDue() && canStart) StoryPopups::ShowPopupAnotherTwoMissionTutorial(&GetObject().Parent());
}

void AnotherTwoMissionEnter::OnOnlyStartButton() { RunWhileAlive(PayAndStart(StartButton_OnlyOne)); }

// The tutorial moves on before the request, so that its step is already waiting when the select
// page appears. A start that went through leaves this page inactive. If the page is still active
// afterwards, the start was refused, and the tutorial has to ask for the tap again.
Async<> AnotherTwoMissionEnter::MissionStart() {
    Tutorial::AdvanceIfDue();
    co_await MissionEnterPage::MissionStart();
    bool wasRefused = GetObject().IsActiveSelf();
    if (Ref<Tutorial> tutorial = Tutorial::Shown(); tutorial && wasRefused) tutorial->AskForStartAgain();
}

Async<> AnotherTwoMissionEnter::RequestStart() { return Season::Mission_Start(); }

Async<> AnotherTwoMissionEnter::RequestSweep(int plays) {
    try {
        // Awaiting inside the try block matters: if the task were returned as in RequestStart, a
        // refusal would surface in the caller and miss this handler.
        co_await Season::Mission_Auto(plays);
    } catch (const PacketException&) {
        isSweepRefused = true;
        // The caller still has to learn of the failure; only the lock is handled here.
        throw;
    }
}

Async<> AnotherTwoMissionEnter::RequestPlayCounts() { return Season::Send_ReSetUI(); }

Ref<Object> AnotherTwoMissionEnter::Tutorial_GetPropertyObj() const { return Tutorial_GetKeywordPanel()->Find("Property"); }

Ref<Object> AnotherTwoMissionEnter::Tutorial_GetKeywordPanel() const { return KeywordPanel->ObjectRef(); }

Ref<Object> AnotherTwoMissionEnter::Tutorial_GetButtonOK() const { return StartButton_OnlyOne->ObjectRef(); }

// The page on which the mission is played.

void AnotherTwoMissionMemberSelectPage::Init(int subPage) {
    // Cleared before the base runs, so that nothing set off by its Init can call a function left
    // from an earlier play.
    NextStateFunc = {};
    MissionMemberSelectPage::Init(subPage);
    ObjGguageBox->SetActive(false);
    ObjLoadDesc->SetActive(false);
}

bool AnotherTwoMissionMemberSelectPage::UsePlanPart() { return MissionManager::IsUsePlanPart(); }

void AnotherTwoMissionMemberSelectPage::SetTitle() { TitleText->SetText(Play().Data->GetFullTitle()); }

Async<> AnotherTwoMissionMemberSelectPage::RequestResult() {
    // The tutorial is saved as completed before the reward is requested. If it is not due, nothing
    // is saved and the reward follows directly. If saving is refused, the page is put in its
    // refused state and the routine ends here, so Mission_Reward is not called.
    if (Tutorial::IsDue() && !co_await IsAccepted(TutorialManager::SaveTutorialRandom(SideTutorials::SecondSeasonMission, false))) {
        OnResultRefused();
        co_await End();
    }
    co_await Season::Mission_Reward();
}

// The tutorial would swallow the back key, which is now the only way on.
void AnotherTwoMissionMemberSelectPage::OnResultRefused() {
    if (Ref<Tutorial> tutorial = Tutorial::Shown()) tutorial->Remove();
    MissionMemberSelectPage::OnResultRefused();
    ObjLoadDesc->SetActive(false); // Nothing is being weighed any longer.
}

Ref<AnotherTwoMissionMemberCardSelectControl> AnotherTwoMissionMemberSelectPage::Tutorial_GetMemberCardSelectPanel() const {
    // The base knows the panel by a more general type, so this season's control is fetched from
    // the panel's object. The three getters below go through here.
    return MemberCardSelectPanel->GetObject().Get<AnotherTwoMissionMemberCardSelectControl>();
}

Ref<Object> AnotherTwoMissionMemberSelectPage::Tutorial_GetGaugeBox() const {
    return Tutorial_GetMemberCardSelectPanel()->Tuto_GetGaugeBox();
}

Ref<Object> AnotherTwoMissionMemberSelectPage::Tutorial_GetFirstCard() const {
    return Tutorial_GetMemberCardSelectPanel()->Tuto_GetFirstCard();
}

Ref<Object> AnotherTwoMissionMemberSelectPage::Tutorial_GetOkButton() const {
    return Tutorial_GetMemberCardSelectPanel()->Tuto_GetOkButton();
}

} // namespace game
