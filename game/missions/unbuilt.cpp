#include "game/common/not_built.h"
#include "game/missions/mission_data_manager.h"
#include "game/missions/mission_manager.h"
#include "game/shared_ui/tips/mission_parameter_weighted.h"
#include "game/missions/mission_reward_item_control.h"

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
    return NotBuilt("MissionDataManager.GetMissionData"), nullptr;
}
std::shared_ptr<const ChapterData> MissionDataManager::GetChapterData(long) {
    return NotBuilt("MissionDataManager.GetChapterData"), nullptr;
}
std::shared_ptr<const DropTable> MissionDataManager::GetDropTable(long) { return NotBuilt("MissionDataManager.GetDropTable"), nullptr; }

void MissionManager::Initialize() {
    MissionManager& manager = Instance();
    manager.Current = {};
    manager.CurrentMapStageIndex = -1;
    manager._playingMember = MEMBER_TYPE::MEMBER_TOVIK;
    manager._isPlayingMemberScenario = false;
}
Async<> MissionManager::Load(long, bool) { return NotBuilt("MissionManager.Load"), Async<>(); }
Async<> MissionManager::Mission_Reward() { return NotBuilt("MissionManager.Mission_Reward"), Async<>(); }
std::shared_ptr<const ChapterData> MissionManager::GetCurrentChapter() { return NotBuilt("MissionManager.GetCurrentChapter"), nullptr; }
long MissionManager::GetLastArrivedMissionIndex(MEMBER_TYPE) { return NotBuilt("MissionManager.GetLastArrivedMissionIndex"), 0; }
bool MissionManager::IsOpenedMissionGlobal(long) { return NotBuilt("MissionManager.IsOpenedMissionGlobal"), false; }
Async<> MissionManager::ChangeSceneToMainStreamMission(long, long) {
    return NotBuilt("MissionManager.ChangeSceneToMainStreamMission"), Async<>();
}
Async<> MissionManager::ChangeSceneToMemberScenarioMap(MEMBER_TYPE) {
    return NotBuilt("MissionManager.ChangeSceneToMemberScenarioMap"), Async<>();
}
Async<> MissionManager::ChangeSceneToMemberScenarioMapOnly(MEMBER_TYPE) {
    return NotBuilt("MissionManager.ChangeSceneToMemberScenarioMapOnly"), Async<>();
}
Async<> MissionManager::ChangeSceneToMission(long) { return NotBuilt("MissionManager.ChangeSceneToMission"), Async<>(); }

DESCRIBE(MissionRewardItemControl, Component);
DESCRIBE(MissionParameter_Weighted, Component);
void MissionRewardItemControl::SetItem(ITEM_TYPE, long item, long) {
    SetActive(item != 0);
    NotBuilt("MissionRewardItemControl.SetItem");
}
void MissionParameter_Weighted::ShowPartScoreStrong_ByHighest2nd(std::vector<int>, Ref<CMemberCardItem>) {
    NotBuilt("MissionParameter_Weighted.ShowPartScoreStrong_ByHighest2nd");
}

} // namespace game
