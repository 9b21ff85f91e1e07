// Owns the two updaters, and knows which versions the device was last patched to.
#pragma once
#include "engine/core/stage.h"
#include "game/patch/game_data_updater.h"
#include "game/patch/resource_updater.h"
#include <optional>

namespace game {
using namespace engine;

class UpdaterFactory : public Singleton<UpdaterFactory> {
  public:
    static void InitializeUpdater(std::string gameDataVersion, std::string resourceVersion); // as the content network offers them
    static GameDataUpdater& GetGameDataFileUpdater(); // here and below: throws before InitializeUpdater
    static ResourceUpdater& GetResourceFileUpdater();

  private:
    std::optional<GameDataUpdater> gameData;
    std::optional<ResourceUpdater> resources;
};

} // namespace game
