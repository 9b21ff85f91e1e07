// The downloaded content packages. Whoever looks for an asset asks here for what is not built in.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include "engine/data/package.h"

namespace engine {

class Packages : public Singleton<Packages> {
  public:
    // This is null if the package is missing or damaged.
    using Opened = std::shared_ptr<const Package>;

    static std::string Folder();
    // By its path below the folder, in lower case; what it needs is loaded before it. A missing need does not stop it.
    static Async<Opened> Load(std::string name);
    static Opened LoadNow(const std::string& name);
    // Unloads the package and its dependencies. Assets that have been read from them live on.
    static void Unload(const std::string& name);
    static void UnloadAll();
    // Keeps a loaded package readable, even after it is unloaded, for as long as the returned token lives.
    [[nodiscard]] static std::shared_ptr<const void> Retain(const std::string& name);

    // An asset by its whole path, which begins with the package's name in any letter case, "UI/scenes/GachaUI" of ui/scenes, or
    // is what the package calls it.
    // None: no loaded package has it; a damaged one counts as missing, and is logged.
    static std::optional<std::string> Read(AssetKind kind, std::string_view path);
    // Returns the whole paths of the assets that the loaded packages have in this folder.
    static std::vector<std::string> List(AssetKind kind, std::string_view folder);

  private:
    using All = OrderedMap<std::string, Opened>;
    using Named = std::pair<std::string, Opened>;
    static All Open(std::string folder, std::string name, All known);
    Opened Keep(const All& found, const std::string& name);
    std::vector<Named> Readable() const;
    All opened;
    std::vector<std::weak_ptr<const Named>> retained;
};

// Returns the bytes of an asset, or nothing if its origin does not have it.
std::optional<std::string> ReadAsset(AssetKind kind, std::string_view path, AssetOrigin origin = AssetOrigin::Any);

// Returns the paths of the assets of one kind that lie directly in a folder, sorted.
std::vector<std::string> ListAssets(AssetKind kind, std::string_view folder, AssetOrigin origin = AssetOrigin::Any);

} // namespace engine
