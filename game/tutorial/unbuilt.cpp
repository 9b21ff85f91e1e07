#include "game/common/not_built.h"
#include "game/tutorial/popup_mission_tutorial.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/tutorial/tutorial_map.h"

namespace game {

DESCRIBE(TutorialMap, Component);

void TutorialManager::LoadTutorialData() {}

void TutorialManager::SetCurrentStep() { NotBuilt("TutorialManager.SetCurrentStep"); }

bool TutorialManager::IsCompletedRandomTutorial(int) {
    NotBuilt("TutorialManager.IsCompletedRandomTutorial");
    return false;
}

Async<> TutorialManager::SaveTutorialStep(int, bool, bool) {
    NotBuilt("TutorialManager.SaveTutorialStep");
    return Async<>();
}

Async<> TutorialMap::TutoSkip() {
    NotBuilt("TutorialMap.TutoSkip");
    return Async<>();
}

DESCRIBE(Popup_MissionTutorial, Popup);

void Popup_MissionTutorial::Process(int) { NotBuilt("Popup_MissionTutorial.Process"); }

void Popup_MissionTutorial::DoSkip() { NotBuilt("Popup_MissionTutorial.DoSkip"); }

} // namespace game
