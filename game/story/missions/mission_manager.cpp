#include "game/story/missions/mission_manager.h"
#include "engine/core/random.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/send.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/marketing_manager.h"
#include "game/settings/option_parameter.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/packets.h"
#include "game/story/play_kind.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
namespace {

template <class Request> Request RequestFor(const MissionData& mission) {
    Request request;
    request.chapter = mission.Mission_ChapterNo;
    request.mission = mission.Index;
    request.mode = mission.GetMainStreamOrScenarioMode();
    return request;
}

CS_CHAPTER_PLAYDATA ChapterRequest(long chapter) {
    CS_CHAPTER_PLAYDATA request;
    request.chapter = chapter;
    if (auto row = MissionDataManager::GetChapterData(chapter)) request.mode = row->SceneType();
    return request;
}

void SendResultLogs(const PacketAnswer& answer, const MissionData& mission, int stars) {
    LogMissionResultOf(answer, stars);
    if (!mission.IsMemberScenario() && mission.IsChapterNumber(1))
        CCorvaneMarketingManager::SendMarketingStageClear(mission.Mission_Branch);
}

} // namespace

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
    if (!NeedsLoading(chapter, forceReload)) co_return;
    co_await Outlive();
    CS_CHAPTER_PLAYDATA request = ChapterRequest(chapter);
    auto answer = co_await Send(request);
    ApplyChapterPlayData(chapter, *answer);
    ApplyUserChapterPlayData(chapter, *answer);
}

Async<bool> MissionManager::SelectChapter(long chapter) { return SelectChapter(MissionDataManager::GetChapterData(chapter)); }

Async<bool> MissionManager::SelectChapter(Chapter chapter) {
    Instance().CurrentMapStageIndex = -1;
    if (!chapter) return false;
    return chapter->IsMemberScenario() ? AttemptMemberScenarioEnter(chapter) : AttemptQueltStory(chapter);
}

Async<bool> MissionManager::AttemptQueltStory(Chapter chapter) {
    if (!chapter->CheckEnterableByArrive()) {
        CPopupManager::Alert(chapter->GetNotArrivedMsg());
        co_return false;
    }
    if (!chapter->CheckEnterableByRequire()) {
        CPopupManager::ShowPopupLevelNotEnough(chapter->Chapter_Open);
        co_return false;
    }
    CS_CHAPTER_PLAYDATA request = ChapterRequest(chapter->Index);
    auto answer = co_await Send(request);
    ApplyChapterPlayData(chapter->Index, *answer);
    co_return true;
}

// Only a lack of intimacy keeps the player out of a member's chapter.
Async<bool> MissionManager::AttemptMemberScenarioEnter(Chapter chapter) {
    if (const auto* story = chapter->GetMemberScenarioChapter(); story && !story->HasIntimacy()) {
        CPopupManager::Alert(GetStringFormat(story->GetShortageLevelMsg(), story->ScenarioC_Intimacy));
        co_return false;
    }
    co_await Load(chapter->Index, true);
    co_return true;
}

void MissionManager::ApplyChapterPlayData(long chapter, const SC_CHAPTER_PLAYDATA& answer) {
    MissionManager& manager = Instance();
    manager.Loaded_ChapterData.SetChapterData(chapter, &answer, manager.PlayData);
    manager.MemberType = manager.Loaded_ChapterData.GetMemberType();
    manager.Chapter_Index_Property = chapter;
}

MissionManager::Chapter MissionManager::GetCurrentChapter() {
    UserChapterData& loaded = Instance().Loaded_ChapterData;
    if (loaded.GetChapterData()) return loaded.GetChapterData();
    auto chapters = MissionDataManager::GetAllChapterList(SCENE_MISSION_MAINSTREAM);
    if (chapters.empty()) return nullptr;
    loaded = {};
    return loaded.SetChapterData(chapters.front()->Index, nullptr, Instance().PlayData).GetChapterData();
}

int MissionManager::Mission_SceneType() {
    Chapter loaded = Instance().Loaded_ChapterData.GetChapterData();
    return loaded ? loaded->SceneType() : SCENE_MISSION_MAINSTREAM;
}

// Starting.

Async<> MissionManager::MissionStartAsObservable() {
    auto request = RequestFor<CS_MISSION_START>(*Instance().Current.Data);
    co_await Send(request);
}

Async<> MissionManager::SendStart(std::shared_ptr<const MissionData> mission) {
    co_await Outlive();
    auto request = RequestFor<CS_MISSION_START>(*mission);
    auto answer = co_await Send(request);
    if (mission->IsMemberScenario() && mission->IsCardMission()) GetPlayLog(mission->Index).cnt += 1;
    CorvaneLog::SendCorvaneLog_Mission_Start2(&answer.Reward, 0);
    CurrentMapStageIndex = mission->Mission_Branch;
}

Async<> MissionManager::Send_ReSetUI() {
    auto mission = Instance().Current.Data;
    CS_MISSION_INFO request;
    request.mission = mission->Index;
    auto answer = co_await Send(request);
    ApplyUserChapterPlayData(mission->Mission_ChapterNo, *answer);
    // The entry page counts down from the loaded chapter's time. Without a new one, the old one is over.
    Instance().Loaded_ChapterData.ReSetTime = answer->reset_time;
}

// Results.

Async<> MissionManager::Mission_Reward() {
    const MissionPlayData& play = Instance().Current;
    if (!play.Data) return {};
    auto request = RequestFor<CS_MISSION_REWARD>(*play.Data);
    if (play.Data->IsCardMission()) request.concept_ = play.Data->SeqenceOfConcept(play.Data->Mission_Concept);
    request.cards = JoinCards(play.SelectedCardIds());
    Instance().CurrentMapStageIndex = play.Data->Mission_Branch;
    return Instance().SendResult(Send(request), play.Data);
}

Async<> MissionManager::Mission_Auto(int count) {
    auto mission = Instance().Current.Data;
    auto request = RequestFor<CS_MISSION_AUTO>(*mission);
    request.concept_ = mission->SeqenceOfConcept(mission->Mission_Concept);
    co_await Instance().SendResult(Send(request), mission);
    GetPlayLog(mission->Index).cnt += count;
    // The sweep has been paid for and granted, so its caller must show it even after a refusal.
    co_await IsGranted(Load(mission->Mission_ChapterNo, true));
}

Async<> MissionManager::SendResult(Async<PacketAnswer> sending, std::shared_ptr<const MissionData> mission) {
    co_await Outlive();
    CorvaneLog::SendCorvaneLog_StageEnd_Flow(LogStageEndStep::ResultSent, "MISSION_REWARD");
    PacketAnswer answer = co_await sending;
    ApplyResult(answer, *mission);
}

void MissionManager::ApplyResult(const PacketAnswer& answer, const MissionData& mission) {
    Json data = answer.Data[AnswerKeys::STR_RESP_MS_MISSION_RESULT];
    if (!data["cur"]) throw NotFoundPacketResultException(answer.Id, "ms/cur");
    MEMBER_TYPE member = MemberType;
    int chapterNumber = mission.Chapter ? int(mission.Chapter->Chapter_No) : 0;
    BackgroundDownloadDataManager::ClearMission(member, chapterNumber, mission.Mission_Branch);

    auto result = data["cur"].As<MissionPlayLog>();
    Current.SetResult(result.stars, result.score_cur);
    if (Json lock = data["timelock"]) Loaded_ChapterData.SetTimeLock(lock.As<StageLock>());
    if (data["is_last"]) {
        COptionParameter::ClearChapter(member, chapterNumber);
        CCorvaneMarketingManager::SendMarketingChapterClear(member, chapterNumber);
        Loaded_ChapterData.isLastMissionClear = true;
    }
    AdvanceStory(result);
    UpdatePlayLog(result);
    Current.ApplyRewards(data["rw"], answer.Reward);
    CurrentMapStageIndex = mission.Mission_Branch;
    SendResultLogs(answer, mission, result.stars);
}

} // namespace game
