/*
 * Turns the lobby's JSON into records and fills gaps in the story progress. Decode hands the parts
 * that belong elsewhere to their owners and keeps the rest. The two getters later complete a
 * mission record on first use, so that callers get a reference into the record itself.
 */
#include "game/mainpage/main_page_records.h"
#include "game/data/shared_parameter.h"
#include "game/events/attendance_data_manager.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/season/another_two_data_manager.h"

namespace game {

FIELDS(MainPageBadgeInfo, top, mail, shop, att, gacha, quest, mobile, scn, coll, friendship, noti, memcard, voice, agent, costume, achiv,
       e_achiv, album, mquest, chall_d, chall_l, cond);
FIELDS(MainPageMenuInfo, mail, store, att, gacha, quest, mobile, scn, coll);
FIELDS(ScrollBanner, resource_id, string_id, event_type, event_value);
FIELDS(HotTimeDB, type, value, start_ts, end_ts);
FIELDS(Challenge, evt_idx, group, remain_time);
FIELDS(MainPageDB, menu, scrollBanner, realtime_notice, mainstream, scenario, another2, buff, event_mission, challenge);
FIELDS(MainPageOnLoginDB, inven);
FIELDS(MainQuestCurrntInfo, gdid, cur, tar, is_new);

// Decoding has side effects: it overwrites the stored attendance boards and today's condition.
// When the answer lacks one of them, the stored value stays as it was.
MainPageDB MainPageDB::Decode(const Json& main) {
    if (Json attendance = main["attendance"]) {
        std::vector<AttendanceMainTopDB> boards;
        for (int i = 0; i < attendance.Size(); ++i) boards.push_back(attendance[i].As<AttendanceMainTopDB>());
        AttendanceDataManager::SetAttendanceDB(std::move(boards));
    }
    if (Json condition = main["condition"]) CSharedParameter::Instance().CurrentTodayConditionInfo = condition.As<TodayConditionInfo>();
    return main.As<MainPageDB>();
}

MS_MissionDB& MainPageDB::GetMainstreamMissionDB(Difficulty difficulty) {
    if (!mainstream) mainstream.emplace();
    std::optional<MS_MissionDB>& record = difficulty == Hard ? mainstream->hard : mainstream->norm;
    if (!record) record.emplace();
    // A record without a known mission falls back to the first one of its difficulty. When that
    // list is empty, nothing is set, so missionData() can still be empty in the result.
    if (record->missionData()) return *record;
    auto missions = MissionDataManager::GetMissionDataListByDifficulty(difficulty);
    if (!missions.empty()) record->SetMissionData(missions.front());
    return *record;
}

AnotherTwoMissionDB& MainPageDB::GetAnotherTwoMissionDB() {
    if (!another2) another2.emplace();
    if (another2->anotherTwoData()) return *another2;
    auto missions = AnotherTwoDataManager::GetAllMissionData();
    if (!missions.empty()) another2->SetMissionData(missions.front());
    return *another2;
}

} // namespace game
