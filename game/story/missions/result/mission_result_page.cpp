/*
 * Turns the state of the play that has just ended into a MissionOutcome, and shows what success
 * and failure have in common. MissionResultPage picks one of its two pages by that outcome and
 * moves on. A derived page calls ShowOutcome, which hides the bottom buttons and puts up the
 * closing line; dismissing the line runs the page's RewardProcess. The guard in music is held from
 * ShowOutcome until a button or OnDisable resets it.
 */
#include "game/story/missions/result/mission_result_page.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/core/callback.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/story/current_play.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/packets.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/pages/base_mission_sub_page.h"
#include "game/story/missions/widgets/mission_staff_dialogue_control.h"
#include "game/story/missions/widgets/mission_ui.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/mission/popup_another_two_mission_tutorial.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(MissionResultPage, BaseMissionSubPage, FIELD(SuccessPage), FIELD(FailPage));
// Ok and Retry lie under SafeArea/Bottom, so hiding bottom takes both away.
DESCRIBE(MissionOutcomePage, BaseMissionSubPage, FIELD(titleText, "SafeArea/Title/Text"), FIELD(ScoreText, "SafeArea/Score"),
         FIELD(CloseMent, "SafeArea/CloseMent"), FIELD(bottom, "SafeArea/Bottom"), FIELD(OkButton, "SafeArea/Bottom/Ok"),
         FIELD(RetryButton, "SafeArea/Bottom/Retry"));

MissionOutcome MissionOutcome::OfCurrentPlay() {
    // An event stage keeps its result in its own play data, so it is asked first. The two seasons
    // share CurrentPlayState and differ here only in the manager that supplies the number.
    if (IsEventStage()) {
        SC_EVENT_STAGE_CHAPTER_PLAYDATA stage = EventStageMissionManager::GetEventStageCurrentData();
        return {std::to_string(stage.seq), stage.score_cur, stage.stars, stage.IsSuccess};
    }
    const MissionPlayState& play = CurrentPlayState();
    std::string number = IsSecondSeason() ? AnotherTwoMissionManager::Instance().Current.Data->GetMissionNumberTitle()
                                          : MissionManager::Instance().Current.Data->GetMissionNumberTitle();
    return {number, play.ResultNumberScore, play.StarScore, play.IsSuccess};
}

void MissionResultPage::Init(int) {
    SetNextPage(MissionOutcome::OfCurrentPlay().isSuccess ? SuccessPage : FailPage);
    NextPage(0);
}

void MissionOutcomePage::ShowOutcome(const char* verdictKey) {
    MissionOutcome outcome = MissionOutcome::OfCurrentPlay();
    music.emplace();
    CloseTooltips();
    titleText->SetText(Format("{0} {1}", outcome.number, GetString(verdictKey)));
    ScoreText->SetNumber(outcome.score);
    // Keeps the player from leaving before the closing line is dismissed. The success page brings
    // the buttons back in ShowBottomPanel, after its rewards.
    bottom->SetActive(false);
    CloseMentProcess();
}

void MissionOutcomePage::CloseMentProcess() {
    Callback onDismissed(this, [this] {
        RewardProcess();
        CloseMent->SetActive(false);
    });
    CloseMent->SetActive(true);
    Ref<MissionStaffDialogueControl> staff = CloseMent->Get<MissionStaffDialogueControl>();
    if (IsEventStage()) staff->EventStageSetDataCloseMent();
    else staff->SetDataCloseMent();
    staff->NextButtonFunc = onDismissed;
}

void MissionOutcomePage::OnAnyButton() {
    music.reset();
    CSoundManager::PlayTouchSound();
    TutorialManager::Instance().IsCanNotSkipTutorial = false;
}

Ref<PopupAnotherTwoMissionTutorial> MissionOutcomePage::SecondSeasonTutorial() {
    // A popup of another type gives null here, so callers have to test the result.
    return dynamic_cast<PopupAnotherTwoMissionTutorial*>(CPopupManager::GetCurrentPopup().Get());
}

} // namespace game
