#include "game/story/season/another_two_mission_manager.h"
#include "engine/core/async.h"
#include "engine/core/ref.h"
#include "engine/data/json.h"
#include "game/common/records/another_two_mission_db.h"
#include "game/common/types/member_type.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/main_page_records.h"
#include "game/net/packet/answer_keys.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/send.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/log_codes.h"
#include "game/story/missions/mission_play_log.h"
#include "game/story/missions/packets.h"
#include "game/story/play_kind.h"
#include "game/story/season/another_two_chapter_data.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/packets.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

using Season = AnotherTwoMissionManager;

// Without a mission in play there is nothing to ask for.
template <class Request> static Request RequestFor(const Season::Mission& mission) {
    if (!mission) throw NullRefError(typeid(AnotherTwoData));
    Request request;
    request.chapter = mission->Mission_ChapterNo;
    request.mission = mission->Index;
    request.mode = Season::ANOTHER_TWO;
    return request;
}

static CS_CHAPTER_PLAYDATA ChapterRequest(long chapter) {
    CS_CHAPTER_PLAYDATA request;
    request.chapter = chapter;
    request.mode = Season::ANOTHER_TWO;
    return request;
}

// The packets are the first season's, but this season's logs have more members.
static SC_ANOTHERTWO_CHAPTER_PLAYDATA ChapterIn(const Answered<SC_CHAPTER_PLAYDATA>& answer) {
    return answer.Data[AnswerKeys::STR_RESP_MS_MISSION_RESULT].As<SC_ANOTHERTWO_CHAPTER_PLAYDATA>();
}

// Returns null before the lobby's record has arrived.
static AnotherTwoMissionDB* Frontier() {
    std::optional<MainPageDB>& top = CMainPageDataManager::Instance().MainTopDB;
    return top ? &top->GetAnotherTwoMissionDB() : nullptr;
}

void AnotherTwoMissionManager::Initialize() {
    Season& manager = Instance();
    manager.Current = {};
    manager._isPlayAnotherTwo = false;
    manager.ForgetProgress();
}

// Chapters.

Async<> AnotherTwoMissionManager::Load(long chapter, bool forceReload) {
    if (!Instance().NeedsLoading(chapter, forceReload)) return {};
    return Instance().LoadChapter(chapter);
}

Async<SC_ANOTHERTWO_CHAPTER_PLAYDATA> AnotherTwoMissionManager::EnterChapter(long chapter) {
    co_await Outlive();
    CS_CHAPTER_PLAYDATA request = ChapterRequest(chapter);
    const SC_ANOTHERTWO_CHAPTER_PLAYDATA answer = ChapterIn(co_await Send(request));
    ApplyChapterPlayData(chapter, answer);
    co_return answer;
}

Async<> AnotherTwoMissionManager::LoadChapter(long chapter) {
    co_await Outlive();
    const SC_ANOTHERTWO_CHAPTER_PLAYDATA answer = co_await EnterChapter(chapter);
    ApplyUserChapterPlayData(chapter, answer);
}

Async<bool> AnotherTwoMissionManager::SelectChapter(long chapter) { return SelectChapter(AnotherTwoDataManager::GetChapterData(chapter)); }

Async<bool> AnotherTwoMissionManager::SelectChapter(Chapter chapter) {
    Instance().CurrentMapStageIndex = -1;
    return AttemptQueltStory(chapter);
}

Async<bool> AnotherTwoMissionManager::AttemptQueltStory(Chapter chapter) {
    if (!chapter) co_return false;
    if (!chapter->IsOpen()) {
        CPopupManager::Alert(chapter->CheckEnterableByArrive() ? chapter->IntimacyMessage() : chapter->GetNotArrivedMsg());
        co_return false;
    }
    co_await Instance().EnterChapter(chapter->Index);
    co_return true;
}

void AnotherTwoMissionManager::ApplyChapterPlayData(long chapter, const SC_ANOTHERTWO_CHAPTER_PLAYDATA& answer) {
    GetCurrentChapterPlayData().SetChapterData(chapter, &answer, Instance().PlayData);
    Instance().Chapter_Index_Property = chapter;
}

Season::Chapter AnotherTwoMissionManager::GetCurrentChapter() {
    AnotherTwoUserChapterData& loaded = GetCurrentChapterPlayData();
    const auto& chapters = AnotherTwoDataManager::GetChapterList();
    if (!loaded.GetChapterData() && !chapters.empty())
        loaded = AnotherTwoUserChapterData().SetChapterData(chapters.front()->Index, nullptr, Instance().PlayData);
    return loaded.GetChapterData();
}

// Starting.

Async<> AnotherTwoMissionManager::MissionStartAsObservable() {
    auto request = RequestFor<CS_MISSION_START>(Instance().Current.Data);
    co_await Send(request);
}

Async<> AnotherTwoMissionManager::SendStart(Mission mission) {
    co_await Outlive();
    auto request = RequestFor<CS_MISSION_START>(mission);
    auto answer = co_await Send(request);
    if (mission->IsCardMission()) GetPlayLog(mission->Index).cnt += 1;
    CorvaneLog::SendCorvaneLog_Mission_Start2(&answer.Reward, 0);
    CurrentMapStageIndex = mission->Mission_Branch;
}

void AnotherTwoMissionManager::BeginAttempt(const AnotherTwoData& mission) {
    MakeGameKey();
    const MEMBER_TYPE member = mission.Chapter ? mission.Chapter->Chapter_Member : MEMBER_TYPE::MEMBER_QUELT;
    CorvaneLog::SendCorvaneLog_Mission_Start1(LogStageMode::SecondSeason, mission.Mission_Att, member, mission.Mission_ChapterNo,
                                              mission.Index);
}

Async<> AnotherTwoMissionManager::Send_ReSetUI() {
    if (!Instance().Current.Data) co_return; // A restart has forgotten it.
    CS_MISSION_INFO request;
    request.mission = Instance().Current.Data->Index;
    request.mode = ANOTHER_TWO;
    const SC_ANOTHERTWO_CHAPTER_PLAYDATA answer = ChapterIn(co_await Send(request));
    ApplyUserChapterPlayData(request.mission, answer);
    GetCurrentChapterPlayData().ReSetTime = answer.reset_time; // The old countdown is over.
}

// Results.

Async<> AnotherTwoMissionManager::Mission_Reward() {
    Mission mission = Instance().Current.Data;
    if (!mission) return {};
    auto request = RequestFor<CS_MISSION_REWARD>(mission);
    if (mission->IsCardMission()) request.concept_ = mission->SeqenceOfConcept(mission->Index);
    request.cards = JoinCards(Instance().Current.SelectedCardIds());
    Instance().CurrentMapStageIndex = mission->Mission_Branch;
    return Instance().SendResult(Send(request), mission);
}

Async<> AnotherTwoMissionManager::Mission_Auto(int count) {
    Mission mission = Instance().Current.Data;
    auto request = RequestFor<CS_MISSION_AUTO>(mission);
    co_await Instance().SendResult(Send(request), mission);
    GetPlayLog(mission->Index).cnt += count;
    // The sweep has been paid for and granted, so its caller must show it even if the reload is refused.
    co_await IsGranted(Load(mission->Mission_ChapterNo, true));
}

Async<> AnotherTwoMissionManager::SendResult(Async<PacketAnswer> sending, Mission mission) {
    co_await Outlive();
    CorvaneLog::SendCorvaneLog_StageEnd_Flow(LogStageEndStep::ResultSent, "MISSION_REWARD");
    ApplyResult(co_await sending, *mission);
}

static void AdvanceFrontier(const AnotherTwoMissionPlayLog& result, const AnotherTwoData& played) {
    AnotherTwoMissionDB* frontier = Frontier();
    if (!frontier || result.gdid < frontier->gdid) return;
    if (auto next = AnotherTwoDataManager::GetMissionData(result.stars < 1 ? frontier->gdid : played.Mission_NextMission))
        frontier->SetMissionData(next);
}

void AnotherTwoMissionManager::ApplyResult(const PacketAnswer& answer, const AnotherTwoData& mission) {
    Json data = answer.Data[AnswerKeys::STR_RESP_MS_MISSION_RESULT];
    if (!data["cur"]) throw NotFoundPacketResultException(answer.Id, "ms/cur");
    if (mission.Chapter)
        BackgroundDownloadDataManager::ClearMission(MEMBER_TYPE::MEMBER_ANOTHER_S2, int(mission.Chapter->Chapter_No),
                                                    mission.Mission_Branch);

    const auto result = data["cur"].As<AnotherTwoMissionPlayLog>();
    Current.SetResult(result.stars, result.score_cur);
    Current.ResultNumberScoreMax = result.score_max;
    Current.ResultCurrentPercect = result.percent_cur;
    Current.ResultMaxPercect = result.percent;
    GetPlayLog(mission.Index).percent = result.percent;
    if (data["is_last"]) Loaded_ChapterData.isLastMissionClear = true;
    AdvanceFrontier(result, mission);
    UpdatePlayLog(result);
    Current.ApplyRewards(data["rw"], answer.Reward);
    CurrentMapStageIndex = mission.Mission_Branch;
    LogMissionResultOf(answer, result.stars);
}

// Progress.

bool AnotherTwoMissionManager::IsOpenedMissionInChapter(long mission) {
    Mission data = AnotherTwoDataManager::GetMissionData(mission);
    return data && (data->Mission_Branch == 1 || GetPlayLog(data->PrevMission()->Index).stars_max > 0);
}

bool AnotherTwoMissionManager::IsOpenedMissionGlobal(long mission) { return GetNextMission() >= mission; }

bool AnotherTwoMissionManager::HasPlayableQueltStageMission() {
    Chapter chapter = AnotherTwoDataManager::GetChapterOfMission(GetNextMission());
    return !(Frontier() && Frontier()->stars_max != 0) && chapter && chapter->CheckEnterableByRequire();
}

long AnotherTwoMissionManager::GetNextMission() {
    if (Frontier() && Frontier()->anotherTwoData()) return Frontier()->gdid;
    const auto missions = AnotherTwoDataManager::GetAllMissionData();
    return missions.empty() ? -1 : missions.front()->Index;
}

long AnotherTwoMissionManager::GetLastPlayMissionIndex() {
    Mission current = Frontier() ? Frontier()->anotherTwoData() : nullptr;
    if (!current) return GetNextMission();
    Mission last = Frontier()->stars != 0 ? AnotherTwoDataManager::GetMissionData(current->Mission_NextMission) : current->PrevMission();
    return (last ? last : current)->Index;
}

} // namespace game
