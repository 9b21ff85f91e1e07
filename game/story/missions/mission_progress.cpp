// MissionManager: the play logs, and where the player stands in each story.
#include "game/mainpage/main_page_data_manager.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"

namespace game {

static std::optional<MainPageDB>& TopData() { return CMainPageDataManager::Instance().MainTopDB; }

// Before the top data has arrived, every story stands at its first mission.
static MS_MissionDB StoryRecord(MEMBER_TYPE member) {
    MainPageDB empty;
    MainPageDB& top = TopData() ? *TopData() : empty;
    if (member == MEMBER_TYPE::MEMBER_QUELT) return top.GetMainstreamMissionDB(MainPageDB::Normal);
    return top.scenario.value_or(MS_ScenarioDB()).GetMember(member);
}

static bool MeetsRequirement(const MS_MissionDB& record) {
    auto mission = record.missionData();
    return mission && mission->Chapter && mission->Chapter->CheckEnterableByRequire();
}

static long LastPlayedOf(const MS_MissionDB& record) {
    auto current = record.missionData();
    if (!current) return 0;
    auto last = record.stars != 0 ? MissionDataManager::GetMissionData(current->Mission_NextMission) : current->PrevMission();
    return last ? last->Index : current->Index;
}

// Returns null for what is no member.
static MS_MissionDB* MemberRecordFor(MEMBER_TYPE member, const MissionPlayLog& result) {
    std::optional<MS_ScenarioDB>& stories = TopData()->scenario;
    if (!stories) stories.emplace();
    if (!stories->HasData(member)) stories->SetMemberPlayData(member, result);
    return stories->FindMember(member);
}

void MissionManager::AdvanceStory(const MissionPlayLog& result) {
    auto mission = result.missionData();
    if (!TopData() || !mission) return;
    MS_MissionDB* record =
        mission->IsMemberScenario() ? MemberRecordFor(MemberType, result) : &TopData()->GetMainstreamMissionDB(MainPageDB::Normal);
    if (!record || result.stars < 1 || result.gdid < record->gdid) return;
    auto next = MissionDataManager::GetMissionData(mission->Mission_NextMission);
    if (!next) return;
    record->SetMissionData(next);
    if (mission->IsClearLastMission()) record->stars = record->stars_max = result.stars; // They mark the story as cleared.
}

bool MissionManager::IsOpenedMissionInChapter(long mission) {
    auto data = MissionDataManager::GetMissionData(mission);
    return data && (data->Mission_Branch == 1 || GetPlayLog(data->PrevMission()->Index).stars_max > 0);
}

bool MissionManager::IsOpenedMissionGlobal(long mission) {
    auto data = MissionDataManager::GetMissionData(mission);
    return data && data->Chapter && data->Chapter->IsOpen();
}

MissionManager::Chapter MissionManager::ChapterToContinue(MEMBER_TYPE member) {
    MS_MissionDB record = StoryRecord(member);
    return record.stars_max == 0 && MeetsRequirement(record) ? record.missionData()->Chapter : nullptr;
}

bool MissionManager::HasPlayableQueltStageMission() { return ChapterToContinue(MEMBER_TYPE::MEMBER_QUELT) != nullptr; }

bool MissionManager::HasPlayerableMemberScenarioMission() {
    for (int member = int(MEMBER_TYPE::MEMBER_BEXO); IsMember(member); ++member) {
        MS_MissionDB record = StoryRecord(MEMBER_TYPE(member));
        if (record.stars_max == 0) return MeetsRequirement(record);
    }
    return false;
}

long MissionManager::GetNextMission(MEMBER_TYPE member) { return StoryRecord(member).gdid; }

long MissionManager::LastPlayMissionIndex() { return LastPlayedOf(StoryRecord(MEMBER_TYPE::MEMBER_QUELT)); }

long MissionManager::GetLastPlayMissionIndex_MemberScenario(MEMBER_TYPE member) { return LastPlayedOf(StoryRecord(member)); }

long MissionManager::GetLastArrivedMissionIndex(MEMBER_TYPE member) { return LastPlayedOf(StoryRecord(member)); }

long MissionManager::GetLastPlayMissionIndex() { return GetLastArrivedMissionIndex(Instance().MemberType); }

} // namespace game
