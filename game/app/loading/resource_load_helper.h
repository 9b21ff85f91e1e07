// What a screen loads before it builds itself, and gives back when it closes.
#pragma once
#include "engine/core/host.h"
#include <string>
#include <vector>

namespace game {
using namespace engine;

class ResourceLoadHelper : public Host {
  public:
    ~ResourceLoadHelper() override { Release(); }

    void Init() {
        path_list.clear();
        ++releases;
    } // for new paths; what is loaded stays where it is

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
    int releases = 0; // what was asked for before the last one answers too late
};

} // namespace game
