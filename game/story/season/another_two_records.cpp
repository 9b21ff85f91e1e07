/*
 * Turns the server's chapter answer into the player's record, and prepares the mission in play.
 * SetChapterData counts the attainable stars from the tables and the earned ones from the answer,
 * while the logs go into a map that the caller owns. For a play, SetData puts the mission in place
 * first, because Init then works out from it how many plays the limits and the player's AP allow.
 */
#include "game/story/season/another_two_records.h"
#include "game/common/records/another_two_mission_db.h"
#include "game/player/state/player.h"
#include "game/story/missions/packets.h"
#include "game/story/missions/user_chapter_data.h"
#include "game/story/season/another_two_chapter_data.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/packets.h"

namespace game {

DESCRIBE(AnotherTwoMissionPlayLog, MissionPlayLog, FIELD(percent), FIELD(percent_cur));

FIELDS(AnotherTwoMissionDB, idx, gdid, open, stars, stars_max);

std::shared_ptr<const AnotherTwoData> AnotherTwoMissionPlayLog::missionData() const { return AnotherTwoDataManager::GetMissionData(gdid); }

// A lookup that finds nothing leaves the cache null, so the next call tries again.
std::shared_ptr<const AnotherTwoData> AnotherTwoMissionDB::anotherTwoData() const {
    if (!cachedMission) cachedMission = AnotherTwoDataManager::GetMissionData(gdid);
    return cachedMission;
}

// The mission must not be null. The cache and gdid change together here, since anotherTwoData does
// not look at gdid again once the cache is filled.
void AnotherTwoMissionDB::SetMissionData(std::shared_ptr<const AnotherTwoData> mission) {
    cachedMission = mission;
    gdid = mission->Index;
    stars = 0;
    stars_max = 0;
}

AnotherTwoUserChapterData& AnotherTwoUserChapterData::SetChapterData(long chapter, const SC_ANOTHERTWO_CHAPTER_PLAYDATA* answer,
                                                                     AnotherTwoPlayLogs& playData) {
    Remove();
    chapterData = AnotherTwoDataManager::GetChapterData(chapter);
    auto missions = AnotherTwoDataManager::GetMissionDataListByChapter(chapter);
    // Only card missions count towards the total, and the loop below adds up earned stars by the
    // same test, so the two numbers stay comparable.
    TotalStarScore = UserChapterData::StarsPerMission * int(std::ranges::count_if(missions, &AnotherTwoData::IsCardMission));
    CHAPTER_REWARD taken = answer && answer->cur ? *answer->cur : CHAPTER_REWARD();
    Chapter_Rewards = {taken.reward1, taken.reward2, taken.reward3, taken.reward4};
    // Without an answer the record still knows its chapter and total, with no stars earned and all
    // four rewards at 0.
    if (!answer) return *this;

    if (answer->reset_time > 0) ReSetTime = answer->reset_time;
    for (const AnotherTwoMissionPlayLog& log : answer->list) {
        if (!log.missionData()) continue;
        playData[log.gdid] = log;
        if (log.missionData()->IsCardMission()) CurrentStarScore += log.stars_max;
    }
    return *this;
}

// Fields not named here fall back to their defaults. The two named ones outlive a change of
// chapter.
void AnotherTwoUserChapterData::Remove() { *this = {.isLastMissionClear = isLastMissionClear, .ReSetTime = ReSetTime}; }

void AnotherTwoMissionPlayData::SetData(std::shared_ptr<const AnotherTwoData> mission) {
    Data = std::move(mission);
    Init();
}

void AnotherTwoMissionPlayData::Init() {
    ForgetChoicesAndRewards();
    BeginPlay();
    InitSotangNumber();
}

void AnotherTwoMissionPlayData::InitSotangNumber() {
    Sotang_Numbers = 0;
    if (!Data || Data->Feather < 1) return;
    // With a MissionAutoLimit of 10, 35 AP and a Feather of 6, this gives 5. A Mission_Limit of 3
    // with one play today then lowers it to 2. The check above also keeps the division from
    // meeting a Feather of 0.
    long plays = std::min<long>(Data->MissionAutoLimit, CPlayer::Instance().AP / Data->Feather);
    if (Data->Mission_Limit >= 1)
        plays = std::min<long>(plays, Data->Mission_Limit - AnotherTwoMissionManager::TodayPlayCount(Data->Index));
    Sotang_Numbers = int(std::max(plays, 0L));
}

void AnotherTwoMissionPlayData::SetConcept(long mission) { Selected_Concept = AnotherTwoDataManager::GetConceptData(mission); }

} // namespace game
