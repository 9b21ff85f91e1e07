// What a screen loads before it builds itself, and gives back when it closes.
#pragma once
#include "engine/core/host.h"
#include <string>
#include <vector>

namespace game {
using namespace engine;

class ResourceLoadHelper : public Host {
  public:
    ~ResourceLoadHelper() override;
    void AddPath(std::string path) { path_list.push_back(std::move(path)); }
    Async<> Load(); // until each path has answered: what could not be loaded is missing in the asset service's pool
    void Release(); // also of what is still on its way

    static void UnloadAssetBundle(const std::string& bundlePath);
    static void UnloadCardThumbNailAssetBundles(); // but for that of the player's profile picture
    static void UnloadItemsAssetBundle();
    static void UnloadPhotoAlbumThumbnails();

  private:
    std::vector<std::string> path_list;
};

} // namespace game
