/*
 * Keeps the running event stage in one shared instance and takes its missions from the chapter
 * list to the rewards. Load fills the list, SetEventStageCurretData chooses the mission in play,
 * and the start, reward and sweep requests are built from that record, so it has to be set before
 * them. Card results and sweeps both go through SendResult to ApplyResult, which writes the
 * server's record back to the mission in play and to the list, then hands the rewards to
 * MissionManager's current play.
 */
#include "game/story/event/event_stage_mission_manager.h"
#include "engine/core/time.h"
#include "game/app/core/director.h"
#include "game/app/loading/ui_factory.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/defines.h"
#include "game/common/time_units.h"
#include "game/common/types/main_stream_type.h"
#include "game/common/types/member_type.h"
#include "game/net/packet/answer_keys.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/player/items/item.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/log_codes.h"
#include "game/story/current_play.h"
#include "game/story/event/event_look.h"
#include "game/story/main_stream_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/packets.h"
#include "game/ui/canvas/static_canvas.h"
#include <algorithm>

namespace game {

// GetDefine looks values up by these texts in the map that LoadChapter fills with the server's
// names, so a text that differs by one letter finds nothing and gives an empty value.
NAMES(EVENT_STAGE_DATA_KEY, none, Event_Stage_Effect, Event_Stage_BG_Effect, Event_Mission_Stage_On_Image, Event_Mission_Stage_Off_Image,
      Event_Scenario_Stage_On_Image, Event_Scenario_Stage_Off_Image, Event_Stage_List_Deco, Event_Stage_List_BG,
      Event_Stage_List_BG_Top_Mask, Event_Stage_List_BG_Bottom_Mask, Event_Stage_List_Font_Color, Event_Stage_List_Font_Color_2,
      Event_Stage_List_Font_Color_3);

using PlayData = SC_EVENT_STAGE_CHAPTER_PLAYDATA;

// With no event stored, this gives the chapter of a default MissionEventStage and does not throw.
static long EventChapter() { return EventStageMissionManager::Instance().MissionEventStageData.value_or(MissionEventStage()).chapter; }

// Works for a request type that has both a chapter and a mission field. The values are read at the
// call, so a later change of the mission in play does not alter a request already built.
template <class Request> static Request RequestForCurrentMission() {
    Request request;
    request.chapter = EventChapter();
    request.mission = EventStageMissionManager::GetEventStageCurrentData().gdid;
    return request;
}

static PlayData CurrentOf(PACKET_ID id, const Json& data) {
    Json current = data[AnswerKeys::STR_RESP_EVENT_STAGE_MISSION_RESULT][AnswerKeys::STR_RESP_EVENT_STAGE_MISSION_REWARD];
    if (!current) throw NotFoundPacketResultException(id, "ems/cur");
    return current.As<PlayData>();
}

// Returns the plays' reward records, each with the bonus items of its position added.
static Json WithBonusItems(const Json& plays, const Json& bonuses) {
    Json merged = Json::List();
    // The plays set the length, so a bonus entry beyond the last play is dropped.
    for (int play = 0; play < plays.Size(); ++play) {
        Json record = plays[play];
        // A play without items starts from an empty list, so its bonus still has a place to go.
        // One item and two bonus items at the same position give three, the last two marked
        // isBonus.
        Json items = record["items"] ? record["items"] : Json::List();
        Json bonusItems = bonuses[play]["items"];
        for (int i = 0; i < bonusItems.Size(); ++i) {
            Json item = bonusItems[i];
            item.Set("isBonus", true);
            items.Add(item);
        }
        if (items.Size() > 0) record.Set("items", items);
        merged.Add(record);
    }
    return merged;
}

// The state.

void EventStageMissionManager::Initialize() {
    // The event's look, its money and the card score survive this, and Remove clears them.
    // ChapterListRevision keeps counting, so a revision noted earlier cannot match a list loaded
    // later.
    EventStageMissionManager& self = Instance();
    self.CurrentMapStageIndex = -1;
    self.m_CurrentEventStageData = {};
    self.MissionEventStageData.reset();
    self.ChapterDataList.clear();
    self.m_isDungeonStage = false;
    LeaveEvent();
    CUIFactory::DestroyUI(CUIId::EVENT_STAGE);
}

void EventStageMissionManager::Remove() {
    Initialize();
    EventStageMissionManager& self = Instance();
    self.EventStageDefineData.clear();
    self.CurretEventMoney = 0;
    self.m_StageMissionCardBonusValue = 0;
}

void EventStageMissionManager::SetEventStageTopData(MissionEventStage event) {
    // reset_time counts from now, so it becomes a point on the clock of Time::Real: at 100 with
    // 3600 to go, firstReset is 3700. It has to be read before the next line moves the event away.
    Instance().firstReset = Time::Real() + double(event.reset_time);
    Instance().MissionEventStageData = std::move(event);
}

int EventStageMissionManager::GetAutoCount() { return GetEventStageCurrentData().play_limit - GetEventStageCurrentData().cnt; }

bool EventStageMissionManager::HavePlaysReset() { return Instance().firstReset <= Time::Real(); }

// Rounded up: at the end of a countdown that was too short, the server would still answer with the old plays.
long EventStageMissionManager::SecondsToReset() {
    long seconds = std::lround(std::ceil(Instance().firstReset - Time::Real()));
    // After the first reset, the next ones follow at whole days. With 86400 seconds in a day,
    // 90000 seconds past it leave a remainder of -3600, as C++ keeps the sign, and so 82800 to go.
    // Exactly at a reset the result is a full day, not 0.
    return seconds > 0 ? seconds : SecondsPerDay + seconds % SecondsPerDay;
}

std::string EventStageMissionManager::GetDefine(EVENT_STAGE_DATA_KEY key) {
    const auto& defines = Instance().EventStageDefineData;
    auto found = defines.find(NameOf(NamesOf(key), long(key)));
    return found == defines.end() ? "" : found->second;
}

// If the caller noted revision 4 and LoadChapter has since made it 5, the newer list stays.
void EventStageMissionManager::ForgetChapterList(int revision) {
    if (revision == Instance().ChapterListRevision) Instance().ChapterDataList.clear();
}

// Ways to the map and into a mission.

static bool IsInMapScene() { return CDirector::GetCurrentSceneID() == CSceneId::MAIN_STREAM_MAP_SCENE; }

Async<> EventStageMissionManager::GoEventStageMap() {
    constexpr auto Map = CONTENTS_TYPE::EVENT_STAGE_MAIN_STREAM_MAP;
    if (!IsInMapScene()) co_return NavigationManager::GoNavi(Map, 0);
    if (!IsEventStage()) { // A link has led to the event from another story's map.
        co_await ChangeSceneToMainStreamMission(Map);
        // In the map scene the call above returns before its own PlayStory, so the story is
        // switched here. A refused load throws first and leaves the other story on the map.
        PlayStory(MAIN_STREAM_TYPE::Event_Stage);
    }
    CMainStreamManager::EnableMapUI();
}

Async<> EventStageMissionManager::ChangeSceneToMainStreamMission(CONTENTS_TYPE) {
    if (!Instance().MissionEventStageData) co_return;
    Instance().CurrentMapStageIndex = -1;
    co_await Load();
    // Asked after the wait, because the scene may have changed while the chapter was loading.
    if (IsInMapScene()) co_return;
    PlayStory(MAIN_STREAM_TYPE::Event_Stage);
    CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE);
}

Async<> EventStageMissionManager::ChangeSceneToMission() {
    // The reload also refreshes the record of the mission in play, so its pages open with current
    // counts.
    bool isLoaded = co_await IsGranted(Load());
    if (isLoaded) CMainStreamManager::EventStageEnableMissionUI();
    else CMainStreamManager::EnableMapUI();
}

Async<bool> EventStageMissionManager::ChangeSceneToScenario(long mission) {
    const auto& stages = Instance().ChapterDataList;
    auto stage = std::ranges::find(stages, mission, &PlayData::gdid);
    bool hasStarted = false;
    if (stage != stages.end() && IsContentName(stage->narvo_id)) {
        // Mission_Start builds its request from the mission in play, so this comes first. The
        // iterator must not be used after the wait, since a reload in the meantime would replace
        // the list under it.
        SetEventStageCurretData(*stage);
        MissionManager::Instance().Current.Init();
        hasStarted = co_await IsGranted(Mission_Start());
    }
    if (hasStarted) CDirector::ChangeScene(CSceneId::SCENARIO_SCNE);
    else CStaticCanvas::Instance()->LoadingActivate(false);
    co_return hasStarted;
}

// Requests.

Async<> EventStageMissionManager::Load() { return Load(EventChapter()); }

Async<> EventStageMissionManager::LoadChapter(long chapter) {
    co_await Outlive();
    CS_EVENT_STAGE_LIST request;
    request.chapter = chapter;
    auto answer = co_await Send(request);
    CurretEventMoney = answer->coin;
    // Cleared only once the answer is here, so a refused request keeps the old look, and a key
    // that the new answer lacks does not linger.
    EventStageDefineData.clear();
    for (int i = 0; i < answer->effect.Size(); ++i) EventStageDefineData[std::string(answer->effect.Name(i))] = answer->effect[i].Text();
    ChapterDataList = answer->list;
    ++ChapterListRevision;
    // The mission in play is a copy, so it is refreshed from the new list by its gdid. If the
    // chapter does not hold it, the copy stays as it was.
    auto current = std::ranges::find(ChapterDataList, m_CurrentEventStageData.gdid, &PlayData::gdid);
    if (current != ChapterDataList.end()) m_CurrentEventStageData = *current;
}

Async<> EventStageMissionManager::Mission_Start_With_Result() {
    if (!MissionEventStageData) throw PacketException(PACKET_ID::EVENT_STAGE_START);
    co_await Outlive();
    // Read before the wait, as Initialize may empty the event while the request is under way.
    long accumulated = MissionEventStageData->accum_money;
    auto request = RequestForCurrentMission<CS_EVENT_STAGE_MISSION_START>();
    auto answer = co_await Send(request);
    CurrentMapStageIndex = CurrentOf(answer.Id, answer.Data).seq;
    CorvaneLog::SendCorvaneLog_Mission_Start2(&answer.Reward, accumulated);
}

Async<> EventStageMissionManager::Mission_Start() {
    co_await Instance().Mission_Start_With_Result();
    // Reached only after a granted start, since a refusal throws out of the line above.
    MissionManager::Instance().isTodayconditionApply = DoesTodayConditionCount();
}

Async<> EventStageMissionManager::EventStageMission_Reward() {
    auto request = RequestForCurrentMission<CS_EVENT_STAGE_MISSION_REWARD>();
    request.cards = JoinCards(MissionManager::Instance().Current.SelectedCardIds());
    // Set before the answer, so the index points to this mission even if the request is refused.
    Instance().CurrentMapStageIndex = GetEventStageCurrentData().seq;
    return Instance().SendResult(Send(request));
}

Async<> EventStageMissionManager::Mission_Auto() {
    auto request = RequestForCurrentMission<CS_EVENT_STAGE_MISSION_AUTO>();
    co_await Instance().SendResult(Send(request));
    co_await IsGranted(Load(request.chapter)); // The sweep has been paid for, so its result is shown even if this is refused.
}

Async<> EventStageMissionManager::RefreshCurrentMission() {
    CS_EVENT_STAGE_INFO request;
    request.mission = GetEventStageCurrentData().gdid;
    auto answer = co_await Send(request);
    // Replaces only the record in play. The entry in ChapterDataList keeps its counts until a
    // result or a reload.
    SetEventStageCurretData(CurrentOf(answer.Id, answer.Data));
}

Async<> EventStageMissionManager::SendResult(Async<PacketAnswer> sending) {
    co_await Outlive();
    CorvaneLog::SendCorvaneLog_StageEnd_Flow(LogStageEndStep::ResultSent, "EVNET_STAGE_REWARD");
    PacketAnswer answer = co_await sending;
    ApplyResult(answer);
}

void EventStageMissionManager::ApplyResult(const PacketAnswer& answer) {
    // Read first, because it throws when the record is missing, and nothing has been changed by
    // then.
    PlayData result = CurrentOf(answer.Id, answer.Data);
    MEMBER_TYPE member = std::max<MEMBER_TYPE>(MissionManager::Instance().MemberType, MEMBER_TYPE::MEMBER_QUELT);
    // Needs the seq of the mission that was played, so it has to run before the record is
    // overwritten below.
    BackgroundDownloadDataManager::ClearMission(member, int(EventChapter()), m_CurrentEventStageData.seq);

    result.IsSuccess = result.stars > 0;
    m_CurrentEventStageData = result;
    CurrentMapStageIndex = result.seq;
    auto listed = std::ranges::find(ChapterDataList, result.seq, &PlayData::seq);
    if (listed != ChapterDataList.end()) *listed = result;
    ApplyRewards(answer.Data[AnswerKeys::STR_RESP_EVENT_STAGE_MISSION_RESULT], answer.Reward);

    // A sweep does not pass through Mission_Start, so its start is logged here, and it is logged
    // as a success even with 0 stars. A card play with 0 stars is logged as a failure, with 1 as a
    // success.
    bool isSweep = answer.Id == PACKET_ID::EVENT_STAGE_AUTO;
    if (isSweep) CorvaneLog::SendCorvaneLog_Mission_Start2(&answer.Reward, MissionEventStageData.value_or(MissionEventStage()).accum_money);
    auto outcome = isSweep || result.IsSuccess ? LogMissionResult::Success : LogMissionResult::Failure;
    CorvaneLog::SendCorvaneLog_Mission_Result(&answer.Reward, outcome, result.stars);
}

void EventStageMissionManager::ApplyRewards(const Json& result, const RewardDB& total) {
    MissionPlayData& play = MissionManager::Instance().Current;
    play.Reward_Items.clear();
    play.ApplyRewards(WithBonusItems(result["rw"], result["bonus_rw"]), total);
    // The rewards are applied even without an event. Only the count of its money needs one.
    if (!MissionEventStageData) return;
    long coin = CDefines::GetConfigureValue(CONFIGURE_TYPE::EVENT_STAGE_COIN);
    for (const MissionRewardStruct& rewards : play.GetRewards())
        for (const std::shared_ptr<CNormalItem>& item : rewards.Items)
            if (item->GetItemID() == coin) MissionEventStageData->money += item->ItemCount;
}

} // namespace game
