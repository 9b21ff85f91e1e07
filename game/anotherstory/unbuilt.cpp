#include "game/anotherstory/another_two_data_manager.h"
#include "game/anotherstory/another_two_map_canvas_manager.h"
#include "game/anotherstory/another_two_mission_manager.h"
#include "game/common/not_built.h"

namespace game {

DESCRIBE(AnotherTwoMainStreamMapCanvasManager, ICanvasManager);

void AnotherTwoMainStreamMapCanvasManager::Initialize() { NotBuilt("AnotherTwoMainStreamMapCanvasManager.Initialize"); }

void AnotherTwoMainStreamMapCanvasManager::BackEventProcess() { NotBuilt("AnotherTwoMainStreamMapCanvasManager.BackEventProcess"); }

bool AnotherTwoMainStreamMapCanvasManager::CheckMapBottomUI(bool) { return false; }

void AnotherTwoDataManager::LoadAnotherTwoChapterData() {}

void AnotherTwoDataManager::LoadAnotherTwoMissionrData() {}

void AnotherTwoDataManager::LoadMissionCompleteText() {}

std::shared_ptr<const AnotherTwoData> AnotherTwoDataManager::GetMissionData(long) {
    NotBuilt("AnotherTwoDataManager.GetMissionData");
    return nullptr;
}

void AnotherTwoMissionManager::Initialize() {
    AnotherTwoMissionManager& manager = Instance();
    manager.Current = {};
    manager.ForceReload = true;
    manager._isPlayAnotherTwo = false;
}

Async<> AnotherTwoMissionManager::Load(long, bool) {
    NotBuilt("AnotherTwoMissionManager.Load");
    return Async<>();
}

std::shared_ptr<const AnotherTwoChapterData> AnotherTwoMissionManager::GetCurrentChapter() {
    NotBuilt("AnotherTwoMissionManager.GetCurrentChapter");
    return nullptr;
}

long AnotherTwoMissionManager::GetLastArrivedMissionIndex() {
    NotBuilt("AnotherTwoMissionManager.GetLastArrivedMissionIndex");
    return 0;
}

Async<> AnotherTwoMissionManager::ChangeSceneToMainStreamMission(long, long) {
    NotBuilt("AnotherTwoMissionManager.ChangeSceneToMainStreamMission");
    return Async<>();
}

std::vector<std::shared_ptr<const AnotherTwoData>> AnotherTwoDataManager::GetAllMissionData() {
    NotBuilt("AnotherTwoDataManager.GetAllMissionData");
    return {};
}

std::vector<std::vector<long>> AnotherTwoData::GetHashTagCards() const {
    NotBuilt("AnotherTwoData.GetHashTagCards");
    return {};
}

} // namespace game
