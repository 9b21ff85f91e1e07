/*
 * Loads chapters from the server, decides whether the player may enter them, and records the
 * outcome of a mission. SelectChapter sends a chapter down the group's or the members' path.
 * Either path explains a refusal to the player or requests the play data, which ends up in
 * Loaded_ChapterData through ApplyChapterPlayData. The single manager instance holds this state,
 * and MemberType follows the loaded chapter, so KeepResult books a result under that chapter's
 * member.
 */
#include "game/story/missions/mission_manager.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/send.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/marketing_manager.h"
#include "game/settings/option_parameter.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/packets.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

// The mode tells the server which story the chapter belongs to. It keeps its default if the tables
// have no such chapter.
static CS_CHAPTER_PLAYDATA ChapterRequest(long chapter) {
    CS_CHAPTER_PLAYDATA request;
    request.chapter = chapter;
    if (auto row = MissionDataManager::GetChapterData(chapter)) request.mode = row->SceneType();
    return request;
}

// A chapter without a member's story is the group's and is short of level. Otherwise the message
// is filled with the intimacy the chapter asks for.
static void ExplainShortage(const ChapterData& chapter) {
    const auto* story = chapter.GetMemberScenarioChapter();
    if (!story) PlayerPopups::ShowPopupLevelNotEnough(chapter.Chapter_Open);
    else CPopupManager::Alert(GetStringFormat(story->GetShortageLevelMsg(), story->ScenarioC_Intimacy));
}

void MissionManager::Initialize() {
    MissionManager& manager = Instance();
    manager._playingMember = MEMBER_TYPE::MEMBER_TOVIK;
    manager._clearMemberScenario = MEMBER_TYPE::MEMBER_NONE;
    manager._isPlayingMemberScenario = false;
    manager.Current = {};
    manager.TutorialObjects.clear();
    manager.TutorialFuncs.clear();
    manager._isTutorial = false;
    manager.MemberType = MEMBER_TYPE::MEMBER_QUELT;
    manager.ForgetProgress();
}

// Chapters.

Async<> MissionManager::Load(long chapter, bool forceReload) { return Instance().LoadChapter(chapter, forceReload); }

Async<> MissionManager::LoadChapter(long chapter, bool forceReload) {
    // Returns without a request when the chapter need not be loaded. A forced reload is passed on
    // to the same check.
    if (!NeedsLoading(chapter, forceReload)) co_return;
    co_await Outlive();
    CS_CHAPTER_PLAYDATA request = ChapterRequest(chapter);
    auto answer = co_await Send(request);
    ApplyChapterPlayData(chapter, *answer);
    ApplyUserChapterPlayData(chapter, *answer);
}

Async<bool> MissionManager::SelectChapter(long chapter) { return SelectChapter(MissionDataManager::GetChapterData(chapter)); }

Async<bool> MissionManager::SelectChapter(Chapter chapter) {
    // The map's stage is reset before the null check, so a call with an unknown chapter clears it
    // too and then returns false without a message.
    Instance().CurrentMapStageIndex = -1;
    if (!chapter) return false;
    return chapter->IsMemberScenario() ? AttemptMemberScenarioEnter(chapter) : AttemptQueltStory(chapter);
}

// The chapter must not be null. SelectChapter checks this before it comes here.
Async<bool> MissionManager::AttemptQueltStory(Chapter chapter) {
    if (!chapter->IsOpen()) {
        ExplainClosed(*chapter);
        co_return false;
    }
    CS_CHAPTER_PLAYDATA request = ChapterRequest(chapter->Index);
    auto answer = co_await Send(request);
    ApplyChapterPlayData(chapter->Index, *answer);
    co_return true;
}

// Only a lack of intimacy keeps the player out of a member's chapter.
Async<bool> MissionManager::AttemptMemberScenarioEnter(Chapter chapter) {
    // A chapter that is not a member's has no story here and passes this check.
    if (const auto* story = chapter->GetMemberScenarioChapter(); story && !story->HasIntimacy()) {
        ExplainShortage(*chapter);
        co_return false;
    }
    // Forced, so that entering fetches fresh play data even if this chapter is already loaded.
    co_await Load(chapter->Index, true);
    co_return true;
}

void MissionManager::ExplainClosed(const ChapterData& chapter) {
    // If the story has already reached the chapter, what is lacking must be level or intimacy. If
    // not, the message about the story comes first, even if the player lacks those as well.
    if (chapter.CheckEnterableByArrive()) ExplainShortage(chapter);
    else CPopupManager::Alert(chapter.GetNotArrivedMsg());
}

void MissionManager::ApplyChapterPlayData(long chapter, const SC_CHAPTER_PLAYDATA& answer) {
    MissionManager& manager = Instance();
    manager.Loaded_ChapterData.SetChapterData(chapter, &answer, manager.PlayData);
    // Read from the loaded chapter, so SetChapterData has to run first. Otherwise the member would
    // be that of the previous chapter.
    manager.MemberType = manager.Loaded_ChapterData.GetMemberType();
    manager.Chapter_Index_Property = chapter;
}

MissionManager::Chapter MissionManager::GetCurrentChapter() {
    UserChapterData& loaded = Instance().Loaded_ChapterData;
    if (loaded.GetChapterData()) return loaded.GetChapterData();
    auto chapters = MissionDataManager::GetAllChapterList(SCENE_MISSION_MAINSTREAM);
    if (chapters.empty()) return nullptr;
    // Starts from an empty record and fills it without a server answer, so the chapter is known
    // but carries no fresh play data. With no chapters in the tables, the result is null and
    // nothing is changed.
    loaded = {};
    return loaded.SetChapterData(chapters.front()->Index, nullptr, Instance().PlayData).GetChapterData();
}

int MissionManager::Mission_SceneType() {
    Chapter loaded = Instance().Loaded_ChapterData.GetChapterData();
    return loaded ? loaded->SceneType() : SCENE_MISSION_MAINSTREAM;
}

// The mission in play.

Async<> MissionManager::Send_ReSetUI() {
    // Keeps its own pointer across the request, so the answer is booked to this mission's chapter
    // even if Current changes meanwhile. A mission must be set.
    auto mission = Instance().Current.Data;
    CS_MISSION_INFO request;
    request.mission = mission->Index;
    auto answer = co_await Send(request);
    ApplyUserChapterPlayData(mission->Mission_ChapterNo, *answer);
    // The entry page counts down from the loaded chapter's time. Without a new one, the old one is over.
    Instance().Loaded_ChapterData.ReSetTime = answer->reset_time;
}

void MissionManager::KeepResult(const Json& answer, const MissionPlayLog& result, const MissionData& mission) {
    MEMBER_TYPE member = MemberType;
    // A mission whose chapter was not found counts as chapter 0 in the calls below.
    int chapterNumber = mission.Chapter ? int(mission.Chapter->Chapter_No) : 0;
    BackgroundDownloadDataManager::ClearMission(member, chapterNumber, mission.Mission_Branch);
    // The lock is replaced only if the answer brings one. Otherwise the loaded chapter keeps the
    // lock it has.
    if (Json lock = answer["timelock"]) Loaded_ChapterData.SetTimeLock(lock.As<StageLock>());
    if (answer["is_last"]) {
        COptionParameter::ClearChapter(member, chapterNumber);
        CCorvaneMarketingManager::SendMarketingChapterClear(member, chapterNumber);
    }
    AdvanceStory(result);
    // Stage clears are reported for the group's first chapter alone, while chapter clears above
    // are reported for members too.
    if (!mission.IsMemberScenario() && mission.IsChapterNumber(1))
        CCorvaneMarketingManager::SendMarketingStageClear(mission.Mission_Branch);
}

} // namespace game
