/*
 * Leads the player to the season's map, into its missions and back out. The ways to the map and to
 * a card mission load the chapter first and switch the story mode only afterwards, so a refused
 * load leaves the mode as it was. GoToAnother2 either replaces another mode's map in place or sets
 * the mode and navigates to the map. Mission_Direct_Move carries the wanted mission over to the
 * map, and has to be -1 when there is none.
 */
#include "engine/core/stage.h"
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/common/types/main_stream_type.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/scenario/scenario_director.h"
#include "game/shared_ui/loading/scene_loading.h"
#include "game/story/main_stream_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/openers/story_popups.h"

namespace game {

// AnotherTwoMissionManager: the ways to the map, into a mission, and out of it.

// From here on the screens are the second season's, and no longer those of the story or of an event.
static void UseSecondSeason() { PlayStory(MAIN_STREAM_TYPE::Another_Two); }

// The map would have hidden the loading screen and taken the pending move.
static void GiveUpWayToMap() {
    AnotherTwoMissionManager::Instance().Mission_Direct_Move = -1;
    HideLoadingScreen();
}

// A mission takes precedence: given both a mission and a chapter, the chapter argument is ignored
// and the mission's own chapter is opened.
Async<> AnotherTwoMissionManager::ChangeSceneToMainStreamMission(long mission, long chapterId) {
    Instance().Mission_Direct_Move = mission;
    Instance().CurrentMapStageIndex = -1;
    bool isChapterWanted = mission == -1 && chapterId != -1;
    Chapter chapter;
    if (isChapterWanted) chapter = AnotherTwoDataManager::GetChapterData(chapterId);
    else chapter = AnotherTwoDataManager::GetChapterOfMission(mission != -1 ? mission : GetNextMission());
    // Walks back to the nearest open chapter. A chapter without a predecessor ends the walk and is
    // loaded even if it is closed.
    while (chapter && !chapter->IsOpen() && chapter->GetPrevChapter()) {
        // A chapter that names itself as its predecessor would keep this loop running forever.
        if (chapter->GetPrevChapter()->Index == chapter->Index) co_return GiveUpWayToMap();
        chapter = chapter->GetPrevChapter();
        // The wanted mission belongs to the chapter just left, so the map must not move to it.
        Instance().Mission_Direct_Move = -1;
    }
    if (!chapter) co_return GiveUpWayToMap();
    try {
        co_await Load(chapter->Index, true);
    } catch (const PacketException&) {
        // The move and the loading screen are cleared before the exception goes on to the caller,
        // since no map will open to do it.
        GiveUpWayToMap();
        throw;
    }
    UseSecondSeason();
    CMainStreamManager::GoToMap();
}

// An unknown mission does nothing. The mission is made current before Mission_Start, and the scene
// changes only after that returns, so a refusal leaves the player on the present scene.
Async<> AnotherTwoMissionManager::ChangeSceneToScenario(long mission) {
    if (Mission data = AnotherTwoDataManager::GetMissionData(mission)) {
        ScenarioDirector::SetSceneName(data);
        Instance().Current.SetData(data);
        co_await Mission_Start();
        CDirector::ChangeScene(CSceneId::SCENARIO_SCNE);
    }
}

Async<> AnotherTwoMissionManager::ChangeSceneToMission(long mission) {
    Mission data = AnotherTwoDataManager::GetMissionData(mission);
    Chapter chapter = AnotherTwoDataManager::GetChapterOfMission(mission);
    // Before the first load, GetCurrentChapter returns a chapter without the player's progress.
    bool isLoaded = chapter && chapter->Index == Instance().Chapter_Index_Property;
    if (chapter && !isLoaded) isLoaded = co_await IsGranted(Load(chapter->Index, true));
    // A mission without a chapter and a refused load both end here, before the mode changes.
    if (!isLoaded) co_return CMainStreamManager::EnableMapUI();
    UseSecondSeason();
    if (data->IsCardMission()) CMainStreamManager::AnotherTwoEnableMissionUI(mission);
    else CMainStreamManager::EnableMapUI();
}

static Async<> ReplaceOtherMap() { co_await IsGranted(AnotherTwoMissionManager::ChangeSceneToMainStreamMission()); }

void AnotherTwoMissionManager::GoToAnother2() {
    Instance().ForceReload = true;
    CStaticCanvas::Instance()->LoadingActivate(true);
    bool isOnMap = CDirector::GetCurrentSceneID() == CSceneId::MAIN_STREAM_MAP_SCENE;
    // Here the mode is left to ChangeSceneToMainStreamMission, which sets it after the load.
    if (isOnMap && !IsSecondSeason()) return Instance().RunWhileAlive(ReplaceOtherMap());
    UseSecondSeason();
    NavigationManager::GotoContent(CUIId::MAIN_STREAM_MAP);
}

void AnotherTwoMissionManager::Mission_End() { MissionManager::Mission_End(); }

void AnotherTwoMissionManager::ShowChapterRewardPopup() { StoryPopups::ShowAnotehrTwoChapterRewardPopup(); }

} // namespace game
