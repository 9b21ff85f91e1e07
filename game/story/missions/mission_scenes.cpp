// MissionManager: the ways to a map, into a mission, and out of it.
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/scenario/scenario_director.h"
#include "game/story/main_stream_manager.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/openers/story_popups.h"

namespace game {
using Chapter = MissionManager::Chapter;

static Chapter ChapterOf(long mission) {
    auto data = MissionDataManager::GetMissionData(mission);
    return data ? data->Chapter : nullptr;
}

static Chapter ChapterOfNextMission(MEMBER_TYPE member) { return ChapterOf(MissionManager::GetNextMission(member)); }

// From here on the screens are the story's, and no longer those of the second season or of an event.
static void UseMainStream() { PlayStory(MAIN_STREAM_TYPE::Main_Stream); }

// The map takes the pending mission. A way that ends before the map must not leave it to the next one.
static void ForgetPendingMission() { MissionManager::Instance().Mission_Direct_Move = -1; }

static Async<> OpenMap(Chapter chapter) {
    if (!chapter) co_return ForgetPendingMission();
    try {
        co_await MissionManager::Load(chapter->Index, true);
    } catch (const PacketException&) {
        ForgetPendingMission();
        throw;
    }
    UseMainStream();
    CMainStreamManager::GoToMap();
}

static Async<> ShowMapWhereStoryStands() {
    Chapter chapter = ChapterOfNextMission(MEMBER_TYPE::MEMBER_QUELT);
    if (chapter && !chapter->IsOpen()) chapter = chapter->GetPrevChapter();
    if (!chapter) co_return;
    if (co_await IsGranted(MissionManager::Load(chapter->Index, true))) UseMainStream();
    CMainStreamManager::EnableMapUI();
}

// Only card missions have pages. Any other is reached by its marker.
static void OpenMission(const MissionData& mission) {
    UseMainStream();
    if (mission.IsCardMission()) CMainStreamManager::EnableMissionUI(mission.Index);
    else CMainStreamManager::EnableMapUI();
}

Async<> MissionManager::ChangeSceneToMainStreamMission(long mission, long chapterId) {
    Instance().Mission_Direct_Move = mission;
    Instance().CurrentMapStageIndex = -1;
    Chapter chapter;
    if (mission != -1) chapter = ChapterOf(mission);
    else if (chapterId != -1) chapter = MissionDataManager::GetChapterData(chapterId);
    else chapter = ChapterOfNextMission(MEMBER_TYPE::MEMBER_QUELT);
    while (chapter && !chapter->IsOpen()) {
        chapter = chapter->GetPrevChapter();
        Instance().Mission_Direct_Move = -1;
    }
    co_await OpenMap(chapter);
}

Async<> MissionManager::ChangeSceneToMemberScenarioMap(MEMBER_TYPE member) {
    Instance().CurrentMapStageIndex = -1;
    Chapter chapter = ChapterOfNextMission(member);
    if (member == MEMBER_TYPE::MEMBER_QUELT) chapter = ChapterOf(LastPlayMissionIndex());
    else if (!chapter || !chapter->IsOpen()) chapter = ChapterOf(GetLastPlayMissionIndex_MemberScenario(member));
    co_await OpenMap(chapter);
}

Async<> MissionManager::ChangeSceneToMemberScenarioMapOnly(MEMBER_TYPE member) {
    Instance().CurrentMapStageIndex = -1;
    Chapter chapter = ChapterOfNextMission(member);
    if (!chapter || !chapter->IsOpen()) {
        auto story = MissionDataManager::GetChapterList(SCENE_MISSION_MEMBERSCENARIO, member);
        chapter = story.empty() ? nullptr : story.front();
    }
    co_await OpenMap(chapter);
}

Async<> MissionManager::ChangeSceneToScenario(long mission) {
    auto data = MissionDataManager::GetMissionData(mission);
    if (!data) co_return;
    ScenarioDirector::SetSceneName(data);
    Instance().Current.SetData(data);
    co_await Mission_Start();
    CDirector::ChangeScene(CSceneId::SCENARIO_SCNE);
}

Async<> MissionManager::ChangeSceneToMission(long mission) {
    auto data = MissionDataManager::GetMissionData(mission);
    if (!data || !data->Chapter) {
        co_await ShowMapWhereStoryStands();
        co_return;
    }
    // Before the first load, GetCurrentChapter returns a chapter without the player's progress.
    if (data->Chapter->Index == Instance().Chapter_Index_Property) co_return OpenMission(*data);
    bool isLoaded = co_await IsGranted(MissionManager::Load(data->Chapter->Index, true));
    if (isLoaded) OpenMission(*data);
    else CMainStreamManager::EnableMapUI();
}

void MissionManager::Mission_End() {
    CMainStreamManager::EnableMapUI();
    NavigationManager::ReturnPageClear();
}

void MissionManager::ShowChapterRewardPopup() { StoryPopups::ShowChapterRewardPopup(); }

} // namespace game
