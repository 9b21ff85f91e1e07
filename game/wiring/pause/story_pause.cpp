// The stories: the scenes that play them, their missions, and the tutorial that lies over those.
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/shared_parameter.h"
#include "game/scenario/scenario_controller.h"
#include "game/scenario/scenario_scene_manager.h"
#include "game/story/missions/pages/base_mission_sub_page.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/pause/pause_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/wiring/pause/pause_case.h"

namespace game {

// A story.

// Hides the story's own question, whether to leave it, while the pause popup is open.
static void ShowEndQuestion(bool shown) {
    if (Ref<Popup> question = CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP)) question->SetActive(shown);
}

// Before the story begins and after its end, the scene is on its way to another one, and there is nothing to go on with.
static bool PauseStory(Ref<Popup>) {
    Ref<ScenarioController> story = Stage::Find<ScenarioController>(true);
    if (!story || !story->IsPlaying()) return false;
    Ref<ScenarioSceneCanvasManager> canvas = Stage::Find<ScenarioSceneCanvasManager>(true);
    if (canvas && canvas->IsStoryOver()) return false;
    if (canvas && canvas->isActiveEndPopup) ShowEndQuestion(false);
    else CPopupManager::RemoveAllPopup();
    story->Pause();
    return true;
}

// While the player is asked whether to leave, the story waits for that answer.
static Async<> GoOnWithStory(Ref<Popup>) {
    Ref<ScenarioSceneCanvasManager> canvas = Stage::Find<ScenarioSceneCanvasManager>(true);
    if (canvas && canvas->isActiveEndPopup) ShowEndQuestion(true);
    else if (Ref<ScenarioController> story = Stage::Find<ScenarioController>(true)) story->Resume();
    return {};
}

static Async<> QuitStory(Ref<Popup>) {
    const TutorialManager& tutorial = TutorialManager::Instance();
    Ref<ScenarioSceneCanvasManager> canvas = ScenarioSceneCanvasManager::Instance();
    if (!canvas) co_return;
    if (tutorial.IsTutorial && tutorial.CurrentStep == TutorialSteps::NewPlayer) {
        // A refused save cancels this coroutine. The player is then still in the story, which must go on.
        if (Ref<ScenarioController> story = ScenarioController::Instance())
            tutorial.SaveRefused.Bind(story.Get(), &ScenarioController::Resume);
        co_await TutorialManager::SaveTutorialStep(TutorialSteps::FirstStory, false, true);
        canvas->SetStoryOver(); // A new player who leaves the first story has seen it.
    }
    canvas->LeaveStory();
}

const PauseCase StoryPause = {PauseStory, GoOnWithStory, QuitStory};

// A mission.

// On the pages of its result, a mission can no longer be given up.
static bool IsMissionOver() {
    Ref<BaseMissionSubPage> page = Stage::Find<BaseMissionSubPage>();
    return page && page->LeaveResultButton();
}

static bool PauseMission(Ref<Popup>) {
    CONTENTS_TYPE contents = CSharedParameter::Instance().CurrentContents;
    switch (contents) {
        case CONTENTS_TYPE::MAINSTREAM_MISSION_ENTER:
        case CONTENTS_TYPE::MAINSTREAM_MISSION_INFO:
        case CONTENTS_TYPE::EVENT_STAGE_MAIN_MISSION_ENTER:
        case CONTENTS_TYPE::EVENT_STAGE_MAIN_MISSION_INFO: return false; // The mission has not begun.
        default: break;
    }
    if (IsMissionOver() || CPopupManager::FindShowPopup(POPUP_TYPE::MISSION_TUTORIAL)) return false;
    if (IsSecondSeason() && !TutorialManager::IsCompletedRandomTutorial(SideTutorials::SecondSeasonMission)) return false;
    CPopupManager::RemoveAllPopup();
    CPauseManager::Instance().isMissionPauseState =
        contents == CONTENTS_TYPE::MAINSTREAM_MISSION || contents == CONTENTS_TYPE::EVENT_STAGE_MAIN_MISSION;
    return true;
}

// Its result may have come while the player was asked.
static Async<> QuitMission(Ref<Popup>) {
    if (IsMissionOver()) return {};
    return NavigationManager::ReturnToMissionEntry();
}

const PauseCase MissionPause = {PauseMission, nullptr, QuitMission};

// Its tutorial. Leaving it is asked about, as on the back key.
static Async<> QuitMissionTutorial(Ref<Popup> popup) {
    if (popup) popup->OnBackKeyPress();
    return {};
}

const PauseCase MissionTutorialPause = {[](Ref<Popup>) { return true; }, nullptr, QuitMissionTutorial};

} // namespace game
