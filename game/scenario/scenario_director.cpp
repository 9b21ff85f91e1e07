#include "game/scenario/scenario_director.h"
#include "engine/scene/scenes.h"
#include "game/anotherstory/another_two_mission_manager.h"
#include "game/app/core/core_factories.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/object_transaction.h"
#include "game/app/loading/transaction_service.h"
#include "game/app/loading/ui_factory.h"
#include "game/app/loading/ui_transaction.h"
#include "game/common/types/ids.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/assets/asset_service.h"
#include "game/events/packets.h"
#include "game/missions/mission_data.h"
#include "game/shared_ui/loading/scene_loading.h"

namespace game {

DESCRIBE(ScenarioDirector, Component);

namespace {

// Loads a story scene from its package, on top of the scenario UI.
class CScenarioSceneTransaction : public CTransaction {
  public:
    CScenarioSceneTransaction(int uiId, std::string sceneName) : index(uiId), sceneName(std::move(sceneName)) {}

    Async<> Excute_Transaction() override { return CCoreFactories::GetUIFactory().LoadScenarioScene(index, sceneName); }

  private:
    int index;
    std::string sceneName;
};

} // namespace

void ScenarioDirector::SetSceneName(std::shared_ptr<const MissionData> mission) {
    Instance()->willPlaySceneName = mission->Mission_Scenario;
    Instance()->_missionData = std::move(mission);
}

void ScenarioDirector::SetSceneName(std::shared_ptr<const AnotherTwoData> mission) {
    Instance()->willPlaySceneName = mission->Mission_Scenario;
    Instance()->_anotherTwoMissionData = std::move(mission);
}

void ScenarioDirector::SetSceneName(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage) { Instance()->willPlaySceneName = stage.narvo_id; }

Async<> ScenarioDirector::Start_Enter() {
    Ref<CTransactionExcutor> steps = QueueTransactions();
    steps->AddTransaction<CUITransaction>(CUIId::SCENARIO_UI);
    steps->AddTransaction<CObjectTransaction>(CAssetPathFinder::Get_Path(CAssetPathFinder::SCENARIO_UI_BACKBUTTON));
    steps->AddTransaction<CScenarioSceneTransaction>(SCENARIO_SCENE_UI, WillPlaySceneName());
    co_await CCoreServices::GetTransactionService().Excute();
    co_await NextFrame();
}

void ScenarioDirector::Leave() {
    ReleaseScene({SCENARIO_SCENE_UI, 0, 1, 2, 3, 4, 5, 6, 7, 9, 10, 12, 13, 14, 15, 16, 17, 19, 20, 21, 22, 23, 24, 25, 30, 31});
    ResourceLoaderData story = ResourceLoaderData::ScenarioScene(std::exchange(Instance()->willPlaySceneName, ""));
    Instance()->Run(Scenes::Unload(story.ResourcePath + "/" + story.ResourceName));
    CCoreServices::GetAssetService().Remove_Object_In_ResourcesTable(CAssetPathFinder::SCENARIO_UI_BACKBUTTON);
    AssetBundleManager::Unload(story.ResourcePath);
    AssetBundleManager::Unload("mission/common/description");
}

} // namespace game
