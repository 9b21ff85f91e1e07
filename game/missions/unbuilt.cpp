#include "game/common/not_built.h"
#include "game/missions/mission_data_manager.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_reward_item_control.h"
#include "game/shared_ui/tips/mission_parameter_weighted.h"
#include "game/ui/popup/standard_popups.h"

namespace game {

void MissionDataManager::LoadChapterData() {}

void MissionDataManager::LoadChapterMemberScenarioData() {}

void MissionDataManager::LoadMissionData() {}

void MissionDataManager::LoadMissionMemberSCenarioData() {}

void MissionDataManager::LoadConceptData() {}

void MissionDataManager::LoadMemberScenarioConceptData() {}

void MissionDataManager::LoadDropTable() {}

void MissionDataManager::LoadDropItem() {}

std::shared_ptr<const MissionData> MissionDataManager::GetMissionData(long) {
    NotBuilt("MissionDataManager.GetMissionData");
    return nullptr;
}

std::shared_ptr<const ChapterData> MissionDataManager::GetChapterData(long) {
    NotBuilt("MissionDataManager.GetChapterData");
    return nullptr;
}

std::shared_ptr<const DropTable> MissionDataManager::GetDropTable(long) {
    NotBuilt("MissionDataManager.GetDropTable");
    return nullptr;
}

std::string MissionData::GetFullTitle() const {
    NotBuilt("MissionData.GetFullTitle");
    return "";
}

void MissionManager::Initialize() {
    MissionManager& manager = Instance();
    manager.Current = {};
    manager.CurrentMapStageIndex = -1;
    manager._playingMember = MEMBER_TYPE::MEMBER_TOVIK;
    manager._isPlayingMemberScenario = false;
}

Async<> MissionManager::Load(long, bool) {
    NotBuilt("MissionManager.Load");
    return Async<>();
}

Async<> MissionManager::Mission_Reward() {
    NotBuilt("MissionManager.Mission_Reward");
    return Async<>();
}

std::shared_ptr<const ChapterData> MissionManager::GetCurrentChapter() {
    NotBuilt("MissionManager.GetCurrentChapter");
    return nullptr;
}

long MissionManager::GetLastArrivedMissionIndex(MEMBER_TYPE) {
    NotBuilt("MissionManager.GetLastArrivedMissionIndex");
    return 0;
}

bool MissionManager::IsOpenedMissionGlobal(long) {
    NotBuilt("MissionManager.IsOpenedMissionGlobal");
    return false;
}

Async<> MissionManager::ChangeSceneToMainStreamMission(long, long) {
    NotBuilt("MissionManager.ChangeSceneToMainStreamMission");
    StandardPopups::Alert("Common_Content_Missing");
    return Async<>();
}

Async<> MissionManager::ChangeSceneToMemberScenarioMap(MEMBER_TYPE) {
    NotBuilt("MissionManager.ChangeSceneToMemberScenarioMap");
    return Async<>();
}

Async<> MissionManager::ChangeSceneToMemberScenarioMapOnly(MEMBER_TYPE) {
    NotBuilt("MissionManager.ChangeSceneToMemberScenarioMapOnly");
    return Async<>();
}

Async<> MissionManager::ChangeSceneToMission(long) {
    NotBuilt("MissionManager.ChangeSceneToMission");
    return Async<>();
}

DESCRIBE(MissionRewardItemControl, Component);
DESCRIBE(MissionParameter_Weighted, Component);

void MissionRewardItemControl::SetItem(ITEM_TYPE, long item, long) {
    SetActive(item != 0);
    NotBuilt("MissionRewardItemControl.SetItem");
}

void MissionParameter_Weighted::ShowPartScoreStrong_ByHighest2nd(std::vector<int>, Ref<CMemberCardItem>) {
    NotBuilt("MissionParameter_Weighted.ShowPartScoreStrong_ByHighest2nd");
}

bool MissionData::IsLastMissionOfChapter() const {
    NotBuilt("MissionData.IsLastMissionOfChapter");
    return false;
}

std::vector<std::shared_ptr<const MissionData>> MissionDataManager::GetMissionDataListByDifficulty(int) {
    NotBuilt("MissionDataManager.GetMissionDataListByDifficulty");
    return {};
}

long MissionManager::GetLastPlayMissionIndex() {
    NotBuilt("MissionManager.GetLastPlayMissionIndex");
    return 0;
}

bool MissionManager::HasPlayableQueltStageMission() {
    NotBuilt("MissionManager.HasPlayableQueltStageMission");
    return false;
}

bool MissionManager::HasPlayerableMemberScenarioMission() {
    NotBuilt("MissionManager.HasPlayerableMemberScenarioMission");
    return false;
}

} // namespace game
