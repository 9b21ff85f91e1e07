// The state and the steps that the mission managers of the story and of the second season have in common.
#pragma once
#include "engine/core/value.h"
#include "game/common/singleton.h"
#include "game/net/packet/is_granted.h"
#include "game/story/missions/mission_shortcuts.h"
#include "game/story/play_kind.h"
#include <map>

namespace game {

// `Manager` is the derived class. It has the mission in play as `Current`, and sends the start request with `SendStart`.
// `ChapterRecord` is its record of the progress in one chapter, and `Log` its play log of one mission.
template <class Manager, class ChapterRecord, class Log> class SeasonProgress : public Singleton<Manager, Forgets::AtRestart>,
                                                                                public MissionShortcuts {
  public:
    using Singleton<Manager, Forgets::AtRestart>::Instance;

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

    // The mission in play.

    // Starts it, and decides whether today's condition counts for it.
    static Async<> Mission_Start() {
        co_await Instance().SendStart(Instance().Current.Data);
        Instance().isTodayconditionApply = DoesTodayConditionCount();
    }

    // Starts it, and returns false in place of throwing.
    static Async<bool> Mission_Start_With_Result() { return IsGranted(Instance().SendStart(Instance().Current.Data)); }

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
        const int gained = Instance().StoreIfBetter(log);
        const auto mission = log.missionData();
        const auto loaded = GetCurrentChapterPlayData().GetChapterData();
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
        const auto loaded = Loaded_ChapterData.GetChapterData();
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
    // Returns the stars that the result adds.
    int StoreIfBetter(const Log& result) {
        const bool isKnown = PlayData.contains(result.gdid);
        const int starsBefore = isKnown ? PlayData[result.gdid].stars_max : 0;
        if (isKnown && starsBefore >= result.stars) return 0;
        PlayData[result.gdid] = result;
        return result.stars - starsBefore;
    }

    std::map<long, ChapterRecord> UserChapterPlayDic;
};

} // namespace game
