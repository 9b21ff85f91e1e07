#include "game/story/missions/mission_records.h"
#include "game/story/missions/mission_data_manager.h"

namespace game {

FIELDS(MS_MissionDB, idx, gdid, open, stars, stars_max);
FIELDS(MS_MainstreamDB, norm, hard);
FIELDS(MS_ScenarioDB, member1, member2, member3, member4, member5, member6, member7);

std::shared_ptr<const MissionData> MS_MissionDB::missionData() const {
    if (!cachedMission) cachedMission = MissionDataManager::GetMissionData(gdid);
    return cachedMission;
}

void MS_MissionDB::SetMissionData(std::shared_ptr<const MissionData> mission) {
    cachedMission = mission;
    gdid = mission->Index;
    stars = stars_max = 0;
}

static auto RecordOf(MEMBER_TYPE member) {
    using DB = MS_ScenarioDB;
    constexpr std::array Records{&DB::member1, &DB::member2, &DB::member3, &DB::member4, &DB::member5, &DB::member6, &DB::member7};
    return Records[int(member) - 1];
}

bool MS_ScenarioDB::HasData(MEMBER_TYPE member) const { return IsMember(member) && this->*RecordOf(member); }

MS_MissionDB* MS_ScenarioDB::FindMember(MEMBER_TYPE member) { return HasData(member) ? &*(this->*RecordOf(member)) : nullptr; }

MS_MissionDB MS_ScenarioDB::GetMember(MEMBER_TYPE member) const {
    if (HasData(member)) return *(this->*RecordOf(member));
    MS_MissionDB start;
    auto chapters = MissionDataManager::GetChapterList(SCENE_MISSION_MEMBERSCENARIO, member);
    if (chapters.empty()) return start;
    auto missions = MissionDataManager::GetMissionDataListByChapter(chapters.front()->Index);
    if (!missions.empty()) start.SetMissionData(missions.front());
    return start;
}

void MS_ScenarioDB::SetMemberPlayData(MEMBER_TYPE member, const MissionPlayLog& log) {
    if (!IsMember(member)) return;
    this->*RecordOf(member) = MS_MissionDB{.idx = log.idx, .gdid = log.gdid, .stars = log.stars, .stars_max = log.stars_max};
}

} // namespace game
