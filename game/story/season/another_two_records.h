// The player's progress in the second season, and the mission in play.
#pragma once
#include "game/common/remaining_seconds.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/mission_play_log.h"
#include "game/story/season/another_two_data.h"
#include <map>

namespace game {

struct AnotherTwoChapterData;

struct SC_ANOTHERTWO_CHAPTER_PLAYDATA;

struct AnotherTwoMissionPlayLog : MissionPlayLog {
    RECORD(AnotherTwoMissionPlayLog)
    // Returns null if the tables do not know the mission.
    std::shared_ptr<const AnotherTwoData> missionData() const;

    // The achievement rates in percent: the best one, and this play's.
    float percent = 0, percent_cur = 0;
};

// By mission id.
using AnotherTwoPlayLogs = std::map<long, AnotherTwoMissionPlayLog>;

struct AnotherTwoUserChapterData {
    // Fills the record from the server's answer, which may be null, and stores the answer's logs in `playData`.
    AnotherTwoUserChapterData& SetChapterData(long chapter, const SC_ANOTHERTWO_CHAPTER_PLAYDATA* answer, AnotherTwoPlayLogs& playData);

    // Returns null before the first chapter.
    std::shared_ptr<const AnotherTwoChapterData> GetChapterData() const { return chapterData; }

    // Forgets the chapter, its stars and its rewards.
    void Remove();

    int TotalStarScore = 0, CurrentStarScore = 0;
    // One state for each of the four rewards; any but 0 means taken.
    std::vector<int> Chapter_Rewards;
    // The second season locks no mission by time and belongs to no member, so it fills neither of these.
    std::vector<int> TimeLock;
    MEMBER_TYPE memberType = MEMBER_TYPE::MEMBER_NONE;
    bool isLastMissionClear = false;
    // The time until the daily reset.
    RemainingSeconds ReSetTime;
    std::shared_ptr<const AnotherTwoChapterData> chapterData;
};

struct AnotherTwoMissionPlayData : MissionPlayState {
    // Makes this the mission in play, and starts a new play.
    void SetData(std::shared_ptr<const AnotherTwoData> mission);
    // Starts a new play. The last result's stars and rates stay until the next result.
    void Init();
    void InitSotangNumber();
    void SetConcept(long mission);

    std::shared_ptr<const AnotherTwoData> Data;
    int ResultNumberScoreMax = 0;
    // The achievement rates in percent: the last play's, and the best one.
    float ResultCurrentPercect = 0, ResultMaxPercect = 0;
    bool earnedSpecialReward = false; // with the last play
    // A result leaves these empty: its gold and gems are in Reward_Items, and its reward record is RewardDb.
    std::vector<int> Reward_Golds, Reward_Gems;
    RewardDB Rewards;
};

} // namespace game
