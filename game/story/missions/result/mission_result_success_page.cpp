/*
 * Presents a won mission as a timed sequence. Init shows the verdict and the stars while
 * resultPanel stays hidden; once the closing line is dismissed, RewardProcess starts
 * RewardProcessSequence, which reserves room for the panels, reveals them in turn and finally
 * shows the buttons. The steps read the shared CurrentPlayState, and a step with nothing to show
 * returns without waiting. OnOk and OnRetry both let the experience panel finish before they
 * leave.
 */
#include "game/story/missions/result/mission_result_success_page.h"
#include "engine/anim/animator.h"
#include "engine/core/async.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/common/types/main_stream_type.h"
#include "game/common/types/tutorial_step.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/player/items/item.h"
#include "game/shared_ui/player/level_exp_panel_control.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/pages/base_mission_sub_page.h"
#include "game/story/missions/result/mission_result_page.h"
#include "game/story/missions/result/mission_reward_panels.h"
#include "game/story/missions/result/mission_reward_preview_panel.h"
#include "game/story/missions/tutorial/mission_tutorial_ids.h"
#include "game/story/missions/widgets/mission_friendly_control.h"
#include "game/story/missions/widgets/mission_ui.h"
#include "game/story/missions/widgets/star_score_control.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/mission/popup_another_two_mission_tutorial.h"
#include "game/ui/feedback/fade_in.h"

namespace game {

// AnotherTwoObj may be missing from the layout; the code touches it only in the second season,
// where it has to exist.
DESCRIBE(MissionResultSuccessPage, MissionOutcomePage, FIELD(ScorePanel, "SafeArea/StarScore"), FIELD(resultPanel, "SafeArea/ResultPanel"),
         FIELD(ExpPanel, "SafeArea/ResultPanel/ResultArea/Exp"), FIELD(FriendlyPanel, "SafeArea/ResultPanel/ResultArea/Friendly"),
         FIELD(RewardPanel, "SafeArea/ResultPanel/ResultArea/Rewards"),
         FIELD(CostumePanel, "SafeArea/ResultPanel/ResultArea/Reward_Costume"),
         FIELD(AnotherTwoObj, "SafeArea/ResultPanel/ResultArea/Reward_Costume2", Optional), FIELD(RewardRate99), FIELD(RewardRate100));

constexpr float FadeSeconds = 0.5f;

// The season is tested first, so that the second season's manager is not asked about any other
// mission.
static bool HasAchievementRate() { return IsSecondSeason() && AnotherTwoMissionManager::Instance().Current.Data->First_Clear_Point > 0; }

// A panel takes its room at once, and is faded in when its turn comes.
static void ReserveRoom(Ref<Object> panel, bool isNeeded) {
    panel->SetActive(isNeeded);
    GameObjectHelperUtils::SetCanvasGroupAlpha(panel, 0);
}

// Activates the panel as well as fading it, because the costume panel can arrive inactive:
// RewardProcess hides it, and in the second season ArrangePanels reserves no room for it.
static void Reveal(const Component& panel) {
    panel.SetActive(true);
    GameObjectHelperUtils::FadeIn(panel.ObjectRef(), FadeSeconds);
}

void MissionResultSuccessPage::OnWake() {
    OkButton->Bind(this, &Self::OnOk);
    RetryButton->Bind(this, &Self::OnRetry);
}

void MissionResultSuccessPage::Init(int) {
    if (IsSecondSeason()) PlayPerfectionMark("Fx_Perfection_CheckAni_01", 1);
    resultPanel->SetActive(false);
    ShowOutcome("Mission_Clear");
    ScorePanel->SetStarScoreCoroutine(MissionOutcome::OfCurrentPlay().stars);
}

void MissionResultSuccessPage::NextPage(int) {
    ScorePanel->Initialization();
    BaseMissionSubPage::NextPage(InfoFace);
}

Ref<Object> MissionResultSuccessPage::Tuto_GetReward() const { return RewardPanel->ObjectRef(); }

// RewardPanel->Init stops a reveal that is still running and empties the slots before the new
// sequence starts. That sequence begins with a wait, so the tutorial popup is told before the
// panels appear.
void MissionResultSuccessPage::RewardProcess() {
    CostumePanel->SetActive(false);
    RewardPanel->Init();
    RewardPanel->SetActive(true);
    RunWhileShown(RewardProcessSequence());
    if (!IsSecondSeason()) return;
    if (auto tutorial = SecondSeasonTutorial()) tutorial->ChangeCardSelect();
}

// The waits add up to 3.5 seconds when there is experience, intimacy and a costume (0.5 + 0.5 +
// 0.5 + 0.5 + 1 + 0.5), and to 2 seconds when there is none of them. Until FirstMissionResult is
// cleared, a mission outside the second season takes 1.5 seconds more.
Async<> MissionResultSuccessPage::RewardProcessSequence() {
    constexpr float StepSeconds = 0.5f, RewardSeconds = 1;
    co_await Seconds(StepSeconds);
    ArrangePanels();
    co_await ShowExp();
    co_await Seconds(StepSeconds);
    co_await ShowIntimacy();
    // Not awaited: the slots fade in on the reward panel's own routine. That takes 0.3 seconds
    // plus 0.3 for each used slot, so two slots fit into the second below, while three need 1.2
    // and overlap the next step.
    ShowRewardItem();
    co_await Seconds(RewardSeconds);
    co_await ShowCostume();
    if (HasAchievementRate()) ShowAchievementRate();
    constexpr double FirstRewardsSeconds = 1.5; // A new player first sees them in peace.
    if (!IsSecondSeason() && !MissionManager::CheckTutorialClear(TutorialSteps::FirstMissionResult)) co_await Seconds(FirstRewardsSeconds);
    ShowBottomPanel();
}

void MissionResultSuccessPage::ArrangePanels() {
    const MissionPlayState& play = CurrentPlayState();
    resultPanel->SetActive(true);
    ReserveRoom(ExpPanel->ObjectRef(), play.IsGainExp());
    ReserveRoom(FriendlyPanel->ObjectRef(), !play.IntimacyReward.empty());
    if (IsSecondSeason()) ReserveRoom(AnotherTwoObj, HasAchievementRate());
    else ReserveRoom(CostumePanel->ObjectRef(), !play.GetCostums().empty());
}

// Tests the same condition as ArrangePanels, so the panel is revealed only if it was given room.
// ShowIntimacy follows the same rule.
Async<> MissionResultSuccessPage::ShowExp() {
    if (!CurrentPlayState().IsGainExp()) co_return;
    Reveal(*ExpPanel);
    PlayExpGain(*ExpPanel);
    co_await Seconds(FadeSeconds);
}

Async<> MissionResultSuccessPage::ShowIntimacy() {
    if (CurrentPlayState().IntimacyReward.empty()) co_return;
    Reveal(*FriendlyPanel);
    FriendlyPanel->ShowGainOfPlay();
    co_await Seconds(FadeSeconds);
}

void MissionResultSuccessPage::ShowRewardItem() {
    const std::vector<MissionRewardStruct>& plays = CurrentPlayState().GetRewards();
    // Only the first entry is shown. With no entry the slots stay hidden, as RewardPanel->Init
    // left them.
    if (!plays.empty()) RewardPanel->SetDataAnimation(plays.front());
    // May follow SetDataAnimation, because the panel's Reveal waits 0.3 seconds before it reads
    // the flag.
    if (!IsSecondSeason()) RewardPanel->AbleItemClick(MissionManager::CheckTutorialClear(TutorialSteps::FirstMissionResult));
}

Async<> MissionResultSuccessPage::ShowCostume() {
    if (CurrentPlayState().GetCostums().empty()) co_return;
    Reveal(*CostumePanel);
    GameObjectHelperUtils::PlayAllAnimation(CostumePanel->ObjectRef(), false);
    // Comes after Reveal, so that the effects SetData starts run on an active panel.
    CostumePanel->SetData(CurrentPlayState().GetCostums().front().get());
    co_await Seconds(FadeSeconds);
}

void MissionResultSuccessPage::ShowAchievementRate() {
    const AnotherTwoMissionPlayData& play = AnotherTwoMissionManager::Instance().Current;
    float score = play.ResultCurrentPercect;
    float best = play.ResultMaxPercect;
    // The score of this play picks the widget, not the best rate: a 95 after an earlier 100 still
    // uses RewardRate99.
    bool isPerfect = score >= MissionRewardAchievementRate::PerfectRate;
    (isPerfect ? RewardRate99 : RewardRate100)->Hide();
    (isPerfect ? RewardRate100 : RewardRate99)->SetUI(best, score);
    // With a needed rate of 80, a best of 75 plays 01. A best of 90 plays 03 if this play scored
    // 85, and 02 with the sound if it scored 90 itself.
    if (best < float(play.Data->NeededRate())) {
        PlayPerfectionMark("Fx_Perfection_CheckAni_01");
    } else if (score != best) {
        PlayPerfectionMark("Fx_Perfection_CheckAni_03");
    } else {
        PlayPerfectionMark("Fx_Perfection_CheckAni_02");
        CSoundManager::PlayEffect(effect_Gacha_special);
    }
    // ArrangePanels has already activated the object at alpha 0 under the same HasAchievementRate
    // test, so fading is enough.
    GameObjectHelperUtils::FadeIn(AnotherTwoObj, FadeSeconds);
}

void MissionResultSuccessPage::PlayPerfectionMark(const char* state, float from) {
    Ref<Object> mark = AnotherTwoObj->Find("Label/Check");
    mark->SetActive(true);
    mark->Get<Animator>()->Play(state, from);
}

void MissionResultSuccessPage::ShowBottomPanel() {
    // Comes before the tutorial check, because OkButton lies under bottom and is one of the
    // widgets the tutorial registers.
    bottom->SetActive(true);
    if (IsSecondSeason()) return;
    MissionManager::TutorialCheckAndShow(MissionTutorialEntry::Result,
                                         {this, [this] {
                                              MissionManager::AddTutorialObject(MissionTutorialWidget::ResultPanel,
                                                                                resultPanel->Find("ResultArea"));
                                              MissionManager::AddTutorialObject(MissionTutorialWidget::OkButton, OkButton->ObjectRef());
                                          }});
}

// The page only fades while the chapter loads, so that a refusal finds it as it was.
Async<> MissionResultSuccessPage::OnOk() {
    OnAnyButton();
    CloseTooltips();
    co_await ExpPanel->Finish();
    GameObjectHelperUtils::SetCanvasGroupAlpha(ObjectRef(), 0);
    if (!co_await IsGranted(ReloadCurrentChapter())) {
        GameObjectHelperUtils::SetCanvasGroupAlpha(ObjectRef(), 1);
        co_return;
    }
    // Closing comes before the alpha is restored, so the page does not flash up again, yet is
    // visible the next time it opens.
    Close();
    GameObjectHelperUtils::SetCanvasGroupAlpha(ObjectRef(), 1);
    EndCurrentMission();
}

Async<> MissionResultSuccessPage::OnRetry() {
    OnAnyButton();
    CloseTooltips();
    co_await ExpPanel->Finish();
    co_await ReturnToEntryPage();
}

} // namespace game
