/*
 * Gives each of the two updaters a pair of versions: the one written in the "versions" file under
 * the save path, and the one the caller offers. InitializeUpdater has to run before the getters,
 * which go through Ready and throw std::logic_error otherwise.
 */
#include "game/patch/updater_factory.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "game/common/base_path.h"
#include <stdexcept>

namespace game {

// An empty version is kept as "0", so neither updater holds an empty text after Initialize.
static void Keep(std::string& kept, std::string version) { kept = version.empty() ? "0" : std::move(version); }

void GameDataUpdater::Initialize(std::string previousVersion, std::string currentVersion) {
    Keep(PreviousVersion, std::move(previousVersion));
    Keep(CurrentVersion, std::move(currentVersion));
}

std::string GameDataUpdater::SavePath() { return BasePath::TablesPath(); }

void ResourceUpdater::Initialize(std::string previousVersion, std::string currentVersion) {
    Keep(PreviousVersion, std::move(previousVersion));
    Keep(CurrentVersion, std::move(currentVersion));
}

std::string ResourceUpdater::ResourcesSavePath() { return BasePath::ResourcesPath(); }

void UpdaterFactory::InitializeUpdater(std::string gameDataVersion, std::string resourceVersion) {
    Json versions = Json::Parse(ReadFile(BasePath::baseSavePath() + "/versions").value_or(""));
    UpdaterFactory& factory = Instance();
    // Both are created together on the first call. A later call only replaces their versions, so
    // references handed out before stay valid.
    if (!factory.gameData) {
        factory.gameData.emplace();
        factory.resources.emplace();
    }
    factory.gameData->Initialize(versions["GAME_DATA"].Text(), std::move(gameDataVersion));
    factory.resources->Initialize(versions["RESOURCES"].Text(), std::move(resourceVersion));
}

template <class T> static T& Ready(std::optional<T>& updater) {
    if (!updater) throw std::logic_error("UpdaterFactory initialize first!");
    return *updater;
}

GameDataUpdater& UpdaterFactory::GetGameDataFileUpdater() { return Ready(Instance().gameData); }

ResourceUpdater& UpdaterFactory::GetResourceFileUpdater() { return Ready(Instance().resources); }

} // namespace game
