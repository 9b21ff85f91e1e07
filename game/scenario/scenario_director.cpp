/*
 * Remembers which story is to be played, and brings its scene in and out. SetSceneName stores the
 * name, Start_Enter queues and runs the loading of the scenario UI, the back button and the story
 * scene, and Leave releases the screens and unloads the scene with its bundles. The stored name
 * links these steps: Leave empties it, so each visit needs a SetSceneName before Start_Enter.
 */
#include "game/scenario/scenario_director.h"
#include "engine/scene/scenes.h"
#include "game/app/core/core_factories.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/object_transaction.h"
#include "game/app/loading/transaction_service.h"
#include "game/app/loading/ui_factory.h"
#include "game/app/loading/ui_transaction.h"
#include "game/common/types/ids.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/assets/asset_service.h"
#include "game/shared_ui/loading/scene_loading.h"
#include "game/story/event/packets.h"
#include "game/story/missions/mission_data.h"
#include "game/story/season/another_two_mission_manager.h"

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
    // A copy taken when the step is queued, so a later SetSceneName does not change what this step
    // loads.
    std::string sceneName;
};

} // namespace

void ScenarioDirector::SetSceneName(std::shared_ptr<const MissionData> mission) {
    // The name has to be copied before the move below, which leaves the pointer null. The mission
    // itself must not be null.
    Instance()->willPlaySceneName = mission->Mission_Scenario;
    Instance()->_missionData = std::move(mission);
}

void ScenarioDirector::SetSceneName(std::shared_ptr<const AnotherTwoData> mission) {
    Instance()->willPlaySceneName = mission->Mission_Scenario;
    Instance()->_anotherTwoMissionData = std::move(mission);
}

// An event stage hands over just its scene name, so there is no mission pointer to keep for it.
void ScenarioDirector::SetSceneName(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage) { Instance()->willPlaySceneName = stage.narvo_id; }

Async<> ScenarioDirector::Start_Enter() {
    // Adding a step only queues it, and the loading happens in Excute. The story scene is added
    // last because it goes on top of the UI.
    Ref<CTransactionExcutor> steps = QueueTransactions();
    steps->AddTransaction<CUITransaction>(CUIId::SCENARIO_UI);
    steps->AddTransaction<CObjectTransaction>(CAssetPathFinder::Get_Path(CAssetPathFinder::SCENARIO_UI_BACKBUTTON));
    steps->AddTransaction<CScenarioSceneTransaction>(SCENARIO_SCENE_UI, WillPlaySceneName());
    co_await CCoreServices::GetTransactionService().Excute();
    co_await NextFrame();
}

// The maps and missions of an event, the gacha's board and the agency's rooms stay.
static std::vector<int> ReleasedScreens() {
    using Id = CUIId;
    // The story scene was loaded under this id, which is defined by the director and not by CUIId,
    // so it has to be listed separately.
    return {ScenarioDirector::SCENARIO_SCENE_UI,
            Id::MAIN_PAGE_UI,
            Id::GACHA_UI,
            Id::MAIN_STREAM_MAP,
            Id::MAIN_STREAM_MISSON,
            Id::MAIN_STREAM_SCENARIO,
            Id::AGENCY,
            Id::FRIEND,
            Id::COLLECTIONS,
            Id::CARD_MANAGERMENT,
            Id::MOBILE,
            Id::COSMETIC,
            Id::LOGO_UI,
            Id::AUTH_UI,
            Id::SCENARIO_UI,
            Id::DAILY_QUEST_UI,
            Id::SHOP,
            Id::CHECK_CDN,
            Id::RESOURCE_DOWNLOAD,
            Id::LAUNCHER,
            Id::OPTION,
            Id::PHOTO_ALBUM,
            Id::MAIN_QUEST,
            Id::EVENT_STAGE,
            Id::SHOP_MAGIC,
            Id::ARCHIVE};
}

void ScenarioDirector::Leave() {
    ReleaseScene(ReleasedScreens());
    // Reads the name and empties it in one step. Whatever depends on WillPlaySceneName, such as
    // the key of the read mark, must be done before this.
    ResourceLoaderData story = ResourceLoaderData::ScenarioScene(std::exchange(Instance()->willPlaySceneName, ""));
    // Leave does not wait for the unloading, so it runs on the director and not on the scene that
    // is being left.
    Instance()->RunWhileAlive(Scenes::Unload(story.ResourcePath + "/" + story.ResourceName));
    CCoreServices::GetAssetService().Remove_Object_In_ResourcesTable(CAssetPathFinder::SCENARIO_UI_BACKBUTTON);
    AssetBundleManager::Unload(story.ResourcePath);
    AssetBundleManager::Unload("mission/common/description");
}

} // namespace game
