// What a screen loads before it builds itself, and gives back when it closes.
#pragma once
#include "engine/core/value.h"
#include <string>
#include <vector>

namespace game {
using namespace engine;

class ResourceLoadHelper : public Host {
  public:
    ~ResourceLoadHelper() override { Release(); }

    // Forgets the paths and cancels a load that is under way. What has been loaded stays in the pool.
    void Init() {
        path_list.clear();
        Released(true);
    }

    void AddPath(std::string path) { path_list.push_back(std::move(path)); }

    Async<> Load(); // until each path has answered: what could not be loaded is missing in the asset service's pool
    void Release(); // also what is still on its way

    static void UnloadAssetBundle(const std::string& bundlePath);
    // Defined in wiring/app_helpers.cpp.
    static void UnloadCardThumbNailAssetBundles(); // but for that of the player's profile picture
    static void UnloadItemsAssetBundle();
    static void UnloadPhotoAlbumThumbnails();

  private:
    Async<> LoadOne(std::string path);
    std::vector<std::string> path_list;
    Event<bool> Released;
};

} // namespace game
