/*
 * Presents a failed mission and then offers ways to get stronger, to retry or to leave. Init shows
 * the outcome with the recommendations hidden, and RewardProcess reveals them and decides which
 * shortcuts the player has unlocked. The buttons share OnButton, which logs the choice before the
 * mission is ended or another page is opened.
 */
#include "game/story/missions/result/mission_result_fail_page.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "game/common/types/main_stream_type.h"
#include "game/common/types/tutorial_step.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/log_codes.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/result/mission_result_page.h"
#include "game/story/missions/tutorial/mission_tutorial_ids.h"
#include "game/story/season/mission/popup_another_two_mission_tutorial.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

DESCRIBE(MissionResultFailPage, MissionOutcomePage, FIELD(recommendList, "SafeArea/RecommendList"),
         FIELD(recommendText, "SafeArea/RecommentText"), FIELD(NaviToShopButton, "SafeArea/RecommendList/Gacha/Go"),
         FIELD(NaviToCardManagementButton, "SafeArea/RecommendList/Cards/Go"), FIELD(NaviToPlanButton, "SafeArea/RecommendList/Agency/Go"));

static void OfferFromStep(Ref<Button> shortcut, int step) {
    // The parent is switched, so the whole entry around the button goes, not just the button.
    shortcut->GetObject().Parent().SetActive(MissionManager::CheckTutorialClear(step));
}

void MissionResultFailPage::OnWake() {
    OkButton->Bind(this, &Self::OnOk);
    RetryButton->Bind(this, &Self::OnRetry);
    NaviToCardManagementButton->Bind(this, &Self::OnCards);
    NaviToShopButton->Bind(this, [this] {
        OnButton(LogFailAction::Gacha);
        MissionManager::NavigateToGacha();
    });
    NaviToPlanButton->Bind(this, [this] {
        OnButton(LogFailAction::Agency);
        MissionManager::NavigateToPlan();
    });
}

void MissionResultFailPage::Init(int) {
    // The list, its text and the bottom stay hidden during the outcome, until RewardProcess shows
    // them.
    ShowRecommendations(false);
    CSoundManager::PlayEffect(Mission_Fail_effect);
    ShowOutcome("Mission_Fail");
}

void MissionResultFailPage::ShowRecommendations(bool shown) {
    recommendList->SetActive(shown);
    recommendText->SetActive(shown);
    bottom->SetActive(shown);
}

void MissionResultFailPage::RewardProcess() {
    constexpr int CardShortcutStep = 903;
    ShowRecommendations(true);
    // The tutorial has a window: it is tried once PhoneHome is cleared and as long as tutorial 900
    // is not.
    if (MissionManager::CheckTutorialClear(TutorialSteps::PhoneHome) &&
        !MissionManager::CheckTutorialClear(MissionManager::MISSION_TUTORIAL_900)) {
        // The card button is registered in a callback that is handed over with the tutorial, so
        // registration is left to the tutorial check.
        auto prepare = [this] {
            MissionManager::AddTutorialObject(MissionTutorialWidget::CardShortcut, NaviToCardManagementButton->ObjectRef());
        };
        MissionManager::TutorialCheckAndShow(MissionManager::MISSION_TUTORIAL_900, {this, prepare});
    }
    // Each shortcut depends on its own step, so a new player may see some of them or none.
    OfferFromStep(NaviToShopButton, TutorialSteps::Lobby);
    OfferFromStep(NaviToPlanButton, TutorialSteps::AgencyIntro);
    OfferFromStep(NaviToCardManagementButton, CardShortcutStep);
    // The second season's tutorial is removed only in that season and while the magic shop's side
    // tutorial is not completed. There may be no such tutorial object, hence the test.
    if (!IsSecondSeason() || TutorialManager::IsCompletedRandomTutorial(SideTutorials::MagicShopOpening)) return;
    if (auto tutorial = SecondSeasonTutorial()) tutorial->Remove();
}

void MissionResultFailPage::OnButton(LogFailAction action) {
    OnAnyButton();
    // The stage mode is read from the current play, so this has to run before the mission is
    // ended.
    CorvaneLog::SendCorvaneLog_Mission_Fail(action, CurrentLogStageMode());
}

void MissionResultFailPage::OnOk() {
    // The page closes first, then the choice is logged while the mission is still current, and
    // only then does the mission end.
    Close();
    OnButton(LogFailAction::Ok);
    EndCurrentMission();
    MissionManager::Instance().RunWhileAlive(CAlramManager::ShowHookShop()); // The offer outlives this page.
}

Async<> MissionResultFailPage::OnRetry() {
    // This is not a coroutine itself: the choice is logged as soon as it is called, and the caller
    // receives the task of ReturnToEntryPage.
    OnButton(LogFailAction::Retry);
    return ReturnToEntryPage();
}

void MissionResultFailPage::OnCards() {
    OnButton(LogFailAction::Cards);
    Ref<HUDManager> hud = HUDManager::Instance();
    // The title colour changes only in the second season, and only if there is a HUD; navigation
    // goes ahead either way.
    if (hud && IsSecondSeason()) hud->ChangeTitleColor(StyleColor("card-title"));
    MissionManager::NavigateToCardManagement();
}

} // namespace game
