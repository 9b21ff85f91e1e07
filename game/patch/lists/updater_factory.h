// Owns the two updaters, and keeps the "versions" file: the versions that the device was last patched to.
#pragma once
#include "game/app/core/callback.h"
#include "game/common/singleton.h"
#include "game/patch/lists/game_data_updater.h"
#include "game/patch/lists/resource_updater.h"
#include <map>

namespace game {

class UpdaterFactory : public Singleton<UpdaterFactory, Forgets::Nothing> {
  public:
    enum class Versions { RESOURCES, GAME_DATA };

    static constexpr const char* VERSION_FILENAME = "versions";
    // Returns the full path of the versions file.
    static std::string versionsFilePath();

    // Takes the versions that the CDN offers.
    static void InitializeUpdater(const std::string& gameDataVersion, const std::string& resourceVersion);
    // These two throw before InitializeUpdater.
    static GameDataUpdater& GetGameDataFileUpdater();
    static ResourceUpdater& GetResourceFileUpdater();
    // Records the current versions, and the tables of the last check, as patched.
    static void SaveVersions();

    // Asks the game server whether it expects the versions of this patch. Throws PacketException.
    static Async<bool> CheckResourceDataVersion();
    // Runs the callback when the versions agree. Otherwise it tells the player and restarts the game.
    static void CheckServerResourceDataVersion(Callback onAgreed = {});

    // Hashes all downloaded files on a worker. Returns the paths of those that are missing or damaged, and takes them off the local
    // lists. In a folder without a readable list, every file counts as damaged.
    static Async<std::vector<std::string>> GetInvalidateFiles();

  private:
    // Reads the versions file. A version that it lacks is "0", and a damaged file counts as missing.
    void LoadVersions();

    std::map<Versions, std::string> versions;
    std::optional<GameDataUpdater> gameDataFileUpdater;
    std::optional<ResourceUpdater> resourceFileUpdater;
};

} // namespace game
