// The player's progress in one chapter.
#pragma once
#include "game/common/remaining_seconds.h"
#include "game/story/missions/chapter_data.h"
#include "game/story/missions/mission_play_log.h"
#include <map>

namespace game {

struct SC_CHAPTER_PLAYDATA;
struct StageLock;

// By mission id.
using MissionPlayLogs = std::map<long, MissionPlayLog>;

class UserChapterData {
  public:
    static constexpr int StarsPerMission = 3;

    // Fills the record from the server's answer, which may be null, and stores the answer's logs in `playData`.
    UserChapterData& SetChapterData(long chapter_index, const SC_CHAPTER_PLAYDATA* resultData, MissionPlayLogs& playData);
    void SetTimeLock(const StageLock& lock);
    // Returns what is left of the time lock now; 0 once it has run out.
    long TimeLockSecondsLeft() const;
    // Forgets the chapter, its stars and its rewards.
    void Remove();

    // Returns null before the first chapter.
    std::shared_ptr<const ChapterData> GetChapterData() const { return chapterData; }

    MEMBER_TYPE GetMemberType() const { return chapterData ? chapterData->GetChapterMemberType() : MEMBER_TYPE::MEMBER_QUELT; }

    int TotalStarScore = 0, CurrentStarScore = 0;
    // One state for each of the three reward tiers; any but 0 means taken.
    std::vector<int> Chapter_Rewards;
    // The locked mission and the seconds that were left at the last answer, or two zeros. It is empty before the first answer.
    std::vector<int> TimeLock;
    bool isLastMissionClear = false;
    // The time until the daily reset.
    RemainingSeconds ReSetTime;

  private:
    std::shared_ptr<const ChapterData> chapterData;
    long lockEnd = 0; // in Unix seconds
};

} // namespace game
