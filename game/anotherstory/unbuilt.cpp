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

void AnotherTwoMissionManager::Initialize() {
    AnotherTwoMissionManager& manager = Instance();
    manager.Current = {};
    manager.ForceReload = true;
    manager._isPlayAnotherTwo = false;
}
Async<> AnotherTwoMissionManager::Load(long, bool) { return NotBuilt("AnotherTwoMissionManager.Load"), Async<>(); }
std::shared_ptr<const AnotherTwoChapterData> AnotherTwoMissionManager::GetCurrentChapter() {
    return NotBuilt("AnotherTwoMissionManager.GetCurrentChapter"), nullptr;
}
long AnotherTwoMissionManager::GetLastArrivedMissionIndex() { return NotBuilt("AnotherTwoMissionManager.GetLastArrivedMissionIndex"), 0; }
Async<> AnotherTwoMissionManager::ChangeSceneToMainStreamMission(long, long) {
    return NotBuilt("AnotherTwoMissionManager.ChangeSceneToMainStreamMission"), Async<>();
}

} // namespace game
