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

    // Waits until every path has answered. One that could not be loaded is absent from the static pool.
    Async<> Load();
    // Removes the paths from the static pool, empties the dynamic pool and cancels a load that is under way.
    void Release();

    static void UnloadAssetBundle(const std::string& bundlePath);
    // Defined in wiring/app_helpers.cpp.
    // It keeps the package of the player's profile picture.
    static void UnloadCardThumbNailAssetBundles();
    static void UnloadItemsAssetBundle();
    static void UnloadPhotoAlbumThumbnails();

  private:
    Async<> LoadOne(std::string path);
    std::vector<std::string> path_list;
    Event<bool> Released;
};

} // namespace game
