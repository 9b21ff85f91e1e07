/*
 * Gives the scenario classes bodies that play no story, so that code calling them can be linked
 * without the real ones. Most of them pass their own name to NotBuilt; those with a result then
 * return a neutral value. A program can link only one definition of each function, so these cannot
 * stand beside the real bodies.
 */
#include "engine/render/sprite.h"
#include "game/common/not_built.h"
#include "game/scenario/member_history_manager.h"
#include "game/scenario/scenario_controller.h"
#include "game/scenario/scenario_director.h"
#include "game/scenario/scenario_scene.h"
#include "game/scenario/scenario_scene_manager.h"
#include "game/scenario/scenario_string_manager.h"
#include "game/shared_ui/player/member_intimacy_gauge.h"

namespace game {

DESCRIBE(ScenarioController, Component);
DESCRIBE(ScenarioDirector, Component);
DESCRIBE(ScenarioSceneCanvasManager, Component);

// Empty without a report, so calling it leaves the history table as it was.
void CMemberHistoryManager::LoadHistoryTable() {}

std::shared_ptr<const std::vector<CSrtData>> CScenarioStringManager::GetSrtData(std::string) {
    NotBuilt("CScenarioStringManager.GetSrtData");
    // Callers have to expect null anyway, as it is also the answer for a film without subtitles.
    return nullptr;
}

void CScenarioStringManager::LoadStringData(const std::string&) { NotBuilt("CScenarioStringManager.LoadStringData"); }

std::string CScenarioStringManager::GetString(const std::string& key) {
    NotBuilt("CScenarioStringManager.GetString");
    // An unknown key is likewise answered with itself, so callers get a text they can show.
    return key;
}

std::string CScenarioStringManager::GetKeyByString(const std::string&, int) {
    NotBuilt("CScenarioStringManager.GetKeyByString");
    return "";
}

void CScenarioStringManager::InitLoadRewardVideo() { NotBuilt("CScenarioStringManager.InitLoadRewardVideo"); }

void CScenarioStringManager::LoadRewardVideoData() { NotBuilt("CScenarioStringManager.LoadRewardVideoData"); }

void CScenarioStringManager::ReleaseStringData() { NotBuilt("CScenarioStringManager.ReleaseStringData"); }

// Asks for the instance and drops it; no scene name is set.
void ScenarioDirector::Prepare() { Instance(); }

void ScenarioScene::OnStart(int) { NotBuilt("ScenarioScene.OnStart"); }

// Silent, because a back press without a story scene is an ordinary event that needs no action.
void ScenarioSceneManager::BackPress() {}

void ScenarioController::Pause() { NotBuilt("ScenarioController.Pause"); }

void ScenarioController::Resume() { NotBuilt("ScenarioController.Resume"); }

void ScenarioController::EndScenario(int) { NotBuilt("ScenarioController.EndScenario"); }

void ScenarioDirector::SetSceneName(std::shared_ptr<const MissionData>) { NotBuilt("ScenarioDirector.SetSceneName"); }

// The two overloads differ only in the mission type, and each needs its own body.
void ScenarioDirector::SetSceneName(std::shared_ptr<const AnotherTwoData>) { NotBuilt("ScenarioDirector.SetSceneName"); }

} // namespace game
