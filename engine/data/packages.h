// The downloaded content packages that are loaded, and the search for an asset among them and the built-in files.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include "engine/data/package.h"

namespace engine {

class Packages : public Singleton<Packages> {
  public:
    // Null if the package is missing or damaged.
    using Opened = std::shared_ptr<const Package>;

    // Returns the folder of the downloaded packages.
    static std::string Folder();
    // Loads the package at this path below the folder, in lower case, after the packages that it needs. It is loaded even if
    // one of those is missing.
    static Async<Opened> Load(std::string name);
    // Does the same inside this call.
    static Opened LoadNow(const std::string& name);
    // Unloads the package and its dependencies. Assets that have been read from them live on.
    static void Unload(const std::string& name);
    static void UnloadAll();
    // Keeps a loaded package readable, even after it is unloaded, for as long as the returned token lives.
    [[nodiscard]] static std::shared_ptr<const void> Retain(const std::string& name);

    // Returns the bytes of an asset, or null if no loaded package has it. The path either begins with the package's name in any
    // letter case, such as "UI/scenes/GachaUI" for the package ui/scenes, or is exactly the asset's name in the package.
    // A damaged asset is logged and counts as missing.
    static std::optional<std::string> Read(AssetKind kind, std::string_view path);
    // Returns the whole paths of the assets that the loaded packages have in this folder.
    static std::vector<std::string> List(AssetKind kind, std::string_view folder);

  private:
    using ByName = OrderedMap<std::string, Opened>;
    using Named = std::pair<std::string, Opened>;
    // Opens a package and those that it needs, in the order in which they have to be loaded. It runs on a worker thread as well.
    static ByName OpenWithNeeds(std::string folder, std::string name, ByName alreadyOpened);
    // Adds the packages to the loaded ones, and returns the one of this name or null.
    Opened AddLoaded(const ByName& packages, const std::string& name);
    // Returns the packages in which assets are searched: the loaded ones, then the retained ones.
    std::vector<Named> Readable() const;
    ByName opened;
    std::vector<std::weak_ptr<const Named>> retained;
};

// Returns the bytes of an asset, or null if its origin does not have it.
std::optional<std::string> ReadAsset(AssetKind kind, std::string_view path, AssetOrigin origin = AssetOrigin::Any);

// Returns the paths of the assets of one kind that lie directly in a folder, sorted.
std::vector<std::string> ListAssets(AssetKind kind, std::string_view folder, AssetOrigin origin = AssetOrigin::Any);

} // namespace engine
