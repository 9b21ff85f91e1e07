/*
 * Builds the player's record of one chapter by joining the local mission tables with the server's
 * answer. The tables alone give the highest possible star count, so that is known even without an
 * answer, while earned stars, reward states and the time lock need one. The logs go into a map
 * that the caller owns.
 */
#include "game/story/missions/user_chapter_data.h"
#include "game/app/helpers/time_texts.h"
#include "game/story/missions/mission_data.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/packets.h"

namespace game {

UserChapterData& UserChapterData::SetChapterData(long chapter_index, const SC_CHAPTER_PLAYDATA* resultData, MissionPlayLogs& playData) {
    chapterData = MissionDataManager::GetChapterData(chapter_index);
    TotalStarScore = 0;
    for (const auto& mission : MissionDataManager::GetMissionDataListByChapter(chapter_index))
        if (mission->IsCardMission()) TotalStarScore += StarsPerMission;
    CurrentStarScore = 0;
    Chapter_Rewards = {0, 0, 0};
    if (!resultData) return *this;

    for (const MissionPlayLog& log : resultData->list) {
        auto mission = log.missionData();
        // A log whose mission is not found is dropped: it adds no stars and does not reach
        // `playData`.
        if (!mission) continue;
        if (mission->IsCardMission()) CurrentStarScore += log.stars_max;
        playData[log.gdid] = log;
    }
    if (const auto& states = resultData->cur) Chapter_Rewards = {states->reward1, states->reward2, states->reward3};
    SetTimeLock(resultData->timelock.value_or(StageLock()));
    if (resultData->reset_time > 0) ReSetTime = resultData->reset_time;
    return *this;
}

void UserChapterData::SetTimeLock(const StageLock& lock) {
    TimeLock = {lock.gdid, lock.remain_time};
    // Storing the end spares a countdown: 90 seconds received at 1000 end at 1090, so 30 are left
    // at 1060.
    lockEnd = TimeTexts::GetTimestamp() + lock.remain_time;
}

long UserChapterData::TimeLockSecondsLeft() const { return std::max(lockEnd - TimeTexts::GetTimestamp(), 0L); }

void UserChapterData::Remove() {
    TotalStarScore = 0;
    CurrentStarScore = 0;
    chapterData = nullptr;
    Chapter_Rewards.clear();
}

} // namespace game
