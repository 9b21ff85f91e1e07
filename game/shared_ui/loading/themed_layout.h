// A screen's layout of which the UI theme may have its own variant. The tutorial always uses the plain one, and so does a screen
// that the theme lacks.
#pragma once
#include "game/app/loading/resource_load_helper.h"
#include "game/data/assets/loaded_asset.h"

namespace game {

class ThemedLayout : public Host {
  public:
    // Returns the plain path, or the one in the current theme. CAssetPathFinder has such a function for each themed layout.
    using PathFinder = std::string (*)(bool isPlain);

    explicit ThemedLayout(PathFinder pathOf) : pathOf(pathOf) {}

    // Loads the layout in the theme of this moment. A later change of the theme does not affect it.
    Async<> Load();
    // Returns null if it is not loaded, or if even the plain layout is missing.
    Ref<Template> Get() const;

    void Release() { loader.Release(); }

  private:
    Async<> LoadFrom(std::string from);

    PathFinder pathOf;
    std::string path;
    ResourceLoadHelper loader;
};

} // namespace game
