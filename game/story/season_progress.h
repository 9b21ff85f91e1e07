// The state and the steps that the mission managers of the story and of the second season have in common.
#pragma once
#include "engine/core/value.h"
#include "game/common/singleton.h"
#include "game/net/packet/answer_keys.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/publisher/corvane_log.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_shortcuts.h"
#include "game/story/missions/packets.h"
#include <map>

namespace game {

// `Manager` is the derived class. It has the mission in play as `Current`, and a member function KeepResult(answer, log, mission) that
// takes from a result what only its story has. `ChapterRecord` is its record of the progress in one chapter, and `Log` its play log of one
// mission.
template <class Manager, class ChapterRecord, class Log> class SeasonProgress : public Singleton<Manager, Forgets::AtRestart>,
                                                                                public MissionShortcuts {
  public:
    using Singleton<Manager, Forgets::AtRestart>::Instance;
    using Mission = decltype(Log().missionData());

    // Chapters.

    // Keeps the server's answer for GetChapterPlayData.
    static void ApplyUserChapterPlayData(long chapter, const auto& answer) {
        Instance().UserChapterPlayDic[chapter].SetChapterData(chapter, &answer, Instance().PlayData);
    }

    // Returns null for a chapter that has not been loaded.
    static ChapterRecord* GetChapterPlayData(long chapter) {
        auto found = Instance().UserChapterPlayDic.find(chapter);
        return found == Instance().UserChapterPlayDic.end() ? nullptr : &found->second;
    }

    static ChapterRecord& GetCurrentChapterPlayData() { return Instance().Loaded_ChapterData; }

    static int StarMax() { return Instance().Loaded_ChapterData.TotalStarScore; }

    static int StarScore() { return Instance().Loaded_ChapterData.CurrentStarScore; }

    // Returns the mission that the map has been asked to open, and forgets it. It is null if there is none.
    static Mission TakePendingMission() {
        Log pending;
        pending.gdid = std::exchange(Instance().Mission_Direct_Move, -1);
        return pending.missionData();
    }

    // The mission in play.

    // Only sends the start request.
    static Async<> MissionStartAsObservable() {
        auto request = RequestFor<CS_MISSION_START>(Instance().Current.Data);
        co_await Send(request);
    }

    // Starts it, and decides whether today's condition counts for it.
    static Async<> Mission_Start() {
        co_await Instance().SendStart(Instance().Current.Data);
        Instance().isTodayconditionApply = DoesTodayConditionCount();
    }

    // Starts it, and returns false in place of throwing.
    static Async<bool> Mission_Start_With_Result() { return IsGranted(Instance().SendStart(Instance().Current.Data)); }

    // Asks for its result with the selected cards, and fills Current with it.
    static Async<> Mission_Reward() {
        Mission mission = Instance().Current.Data;
        if (!mission) return {};
        auto request = RequestFor<CS_MISSION_REWARD>(mission);
        if (mission->IsCardMission()) request.concept_ = mission->SeqenceOfConcept(mission->Index);
        request.cards = JoinCards(Instance().Current.SelectedCardIds());
        Instance().CurrentMapStageIndex = mission->Mission_Branch;
        return Instance().SendResult(Send(request), mission);
    }

    // Sweeps it, and reloads its chapter. The count is only noted here: the server decides how many plays there are.
    static Async<> Mission_Auto(int count) {
        Mission mission = Instance().Current.Data;
        auto request = RequestFor<CS_MISSION_AUTO>(mission);
        co_await Instance().SendResult(Send(request), mission);
        GetPlayLog(mission->Index).cnt += count;
        // The sweep has been paid for and granted, so its caller must show it even if the reload is refused.
        co_await IsGranted(Manager::Load(mission->Mission_ChapterNo, true));
    }

    // Begins an attempt. Its game logs share the key, which is empty before the first.
    static void MakeGameKey() { Instance().gameKey = NewPlayKey(); }

    static std::string GetGameKey() { return Instance().gameKey; }

    // Play logs.

    // Returns the mission's log, which is made if it is missing, and marks it as played.
    static Log& GetPlayLog(long mission) {
        Log& log = Instance().PlayData[mission];
        log.gdid = mission;
        log.bPlayed = true;
        return log;
    }

    static Log& GetCurrentPlayData() { return GetPlayLog(Instance().Current.Data->Index); }

    static int TodayPlayCount(long mission) { return GetPlayLog(mission).cnt; }

    // Stores the log unless the stored one has as many stars. The stars that it adds count for the loaded chapter, if it is its own.
    static void UpdatePlayLog(const Log& log) {
        int gained = Instance().StoreIfBetter(log);
        auto mission = log.missionData();
        auto loaded = GetCurrentChapterPlayData().GetChapterData();
        if (mission && loaded && mission->IsCardMission() && mission->Mission_ChapterNo == loaded->Index)
            GetCurrentChapterPlayData().CurrentStarScore += gained;
    }

    // Missions carry no new mark.
    static bool IsNewMission(long) { return false; }

    static void UpdateNewMission(long, bool) {}

    bool isTodayconditionApply = false; // the mission in play counts today's condition
    std::string gameKey;
    ChapterRecord Loaded_ChapterData;
    Value<long> Chapter_Index_Property; // the loaded chapter's id
    int CurrentMapStageIndex = -1; // the number of the mission last started or finished; the map turns to the one after it
    long Mission_Direct_Move = -1; // the mission that the map opens once it has loaded
    bool ForceReload = true; // Load asks the server even for the chapter that is loaded

  protected:
    // Returns whether Load must ask the server for this chapter.
    bool NeedsLoading(long chapter, bool forceReload) const {
        auto loaded = Loaded_ChapterData.GetChapterData();
        return ForceReload || forceReload || !loaded || loaded->Index != chapter;
    }

    // Forgets all that was played, and tells the watchers of the loaded chapter last.
    void ForgetProgress() {
        gameKey.clear();
        Loaded_ChapterData = {};
        UserChapterPlayDic.clear();
        PlayData.clear();
        CurrentMapStageIndex = -1;
        Mission_Direct_Move = -1;
        ForceReload = true;
        Chapter_Index_Property = 0;
    }

    std::map<long, Log> PlayData; // by mission id

  private:
    // Without a mission in play there is nothing to ask for.
    template <class Request> static Request RequestFor(const Mission& mission) {
        if (!mission) throw NullRefError(typeid(typename Mission::element_type));
        Request request;
        request.chapter = mission->Mission_ChapterNo;
        request.mission = mission->Index;
        request.mode = mission->GetMainStreamOrScenarioMode();
        return request;
    }

    Async<> SendStart(Mission mission) {
        co_await Outlive();
        auto request = RequestFor<CS_MISSION_START>(mission);
        auto answer = co_await Send(request);
        if (mission->CountsPlays()) GetPlayLog(mission->Index).cnt += 1;
        CorvaneLog::SendCorvaneLog_Mission_Start2(&answer.Reward, 0);
        CurrentMapStageIndex = mission->Mission_Branch;
    }

    Async<> SendResult(Async<PacketAnswer> sending, Mission mission) {
        co_await Outlive();
        CorvaneLog::SendCorvaneLog_StageEnd_Flow(LogStageEndStep::ResultSent, "MISSION_REWARD");
        PacketAnswer answer = co_await sending;
        ApplyResult(answer, *mission);
    }

    void ApplyResult(const PacketAnswer& answer, const auto& mission) {
        Json data = answer.Data[AnswerKeys::STR_RESP_MS_MISSION_RESULT];
        if (!data["cur"]) throw NotFoundPacketResultException(answer.Id, "ms/cur");
        auto result = data["cur"].template As<Log>();
        auto& play = Instance().Current;
        play.SetResult(result.stars, result.score_cur);
        if (data["is_last"]) Loaded_ChapterData.isLastMissionClear = true;
        Instance().KeepResult(data, result, mission);
        UpdatePlayLog(result);
        play.ApplyRewards(data["rw"], answer.Reward);
        CurrentMapStageIndex = mission.Mission_Branch;
        LogMissionResultOf(answer, result.stars);
    }

    // Returns the stars that the result adds.
    int StoreIfBetter(const Log& result) {
        bool isKnown = PlayData.contains(result.gdid);
        int starsBefore = isKnown ? PlayData[result.gdid].stars_max : 0;
        if (isKnown && starsBefore >= result.stars) return 0;
        PlayData[result.gdid] = result;
        return result.stars - starsBefore;
    }

    std::map<long, ChapterRecord> UserChapterPlayDic;
};

} // namespace game
