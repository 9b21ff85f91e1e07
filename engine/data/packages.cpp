/*
 * Keeps the opened content packages and finds assets in them and among the built-in files. A load
 * opens the manifest, then the packages that it lists as needed, then the package itself, and
 * AddLoaded enters them in the shared instance. Opening works on copies and returns a map, so it
 * can run on a worker without touching that instance. Reads and listings go through the open
 * packages and those that a living token retains, and the functions for all origins ask the
 * built-in files first.
 */
#include "engine/data/packages.h"
#include "engine/core/worker.h"
#include "engine/data/manifest.h"
#include "engine/data/words.h"
#include <algorithm>
#include <filesystem>

namespace engine {

std::string Packages::Folder() { return Stage::Settings().data + "/Download/resources"; }

// Returns null if the package is missing, or damaged, which is logged.
static Packages::Opened OpenPackage(const std::string& folder, const std::string& name) {
    auto path = JoinSafely(folder, name);
    // Package::Open would throw for a missing file too, so this check keeps missing packages out
    // of the log.
    if (!path || FileLength(*path) < 0) return {};
    try {
        return Package::Open(*path);
    } catch (const PackageError& error) {
        Log(LogLevel::Warning, error.what());
        return {};
    }
}

// Takes its arguments by value because Load runs it on a worker, while the caller's objects may
// change.
Packages::ByName Packages::OpenWithNeeds(std::string folder, std::string name, ByName alreadyOpened) {
    ByName result;
    // A package that is open already is returned as well, because it may be unloaded before this load ends.
    auto open = [&](const std::string& wanted) {
        // Looks among the packages that were open before and those opened by this call, so no file
        // is opened twice. A package that fails is not entered in the result.
        Opened* existing = alreadyOpened.Find(wanted);
        if (!existing) existing = result.Find(wanted);
        Opened package = existing ? *existing : OpenPackage(folder, wanted);
        if (package) result[wanted] = package;
        return package;
    };
    // Without a manifest the needs are unknown, and only the package itself is opened. The first
    // need that cannot be opened ends the loop, but the package itself is still tried.
    if (Opened manifest = open(ManifestPackage))
        for (const std::string& needed : NeedsOf(*manifest, name))
            if (!open(needed)) break;
    open(name);
    return result;
}

Packages::Opened Packages::AddLoaded(const ByName& packages, const std::string& name) {
    for (const auto& [key, package] : packages)
        if (!opened.Has(key)) opened[key] = package; // Another load may have added the package meanwhile.
    // This is null if the package itself could not be opened, even though the needs that were
    // opened stay in the map.
    Opened* loaded = opened.Find(name);
    return loaded ? *loaded : Opened();
}

// The name is taken by value because the coroutine still uses it after the wait, when the caller's
// string may be gone.
Async<Packages::Opened> Packages::Load(std::string name) {
    ByName packages = co_await OnWorker(OpenWithNeeds, Folder(), name, Instance().opened);
    co_return Instance().AddLoaded(packages, name);
}

// Does the same as Load, but on the calling thread, which waits for the files.
Packages::Opened Packages::LoadNow(const std::string& name) {
    ByName packages = OpenWithNeeds(Folder(), name, Instance().opened);
    return Instance().AddLoaded(packages, name);
}

void Packages::Unload(const std::string& name) {
    ByName& opened = Instance().opened;
    // NeedsOf returns its whole list before the first removal, so the pointer into the map is not
    // used after the map changes. A package that someone still holds stays usable, since the map
    // only gives up its share.
    if (Opened* manifest = opened.Find(ManifestPackage))
        for (const std::string& needed : NeedsOf(**manifest, name)) opened.Remove(needed);
    opened.Remove(name);
}

void Packages::UnloadAll() { Instance().opened.Clear(); }

// The token owns the name and the package, while `retained` only observes it. The package
// therefore stays readable after Unload until the last copy of the token is gone. Expired tokens
// are swept out at the next call. A package that is not open gives null.
std::shared_ptr<const void> Packages::Retain(const std::string& name) {
    Packages& packages = Instance();
    std::erase_if(packages.retained, [](const auto& token) { return token.expired(); });
    Opened* package = packages.opened.Find(name);
    if (!package) return {};
    auto token = std::make_shared<const Named>(name, *package);
    packages.retained.push_back(token);
    return token;
}

// Open packages come first. One that is both open and retained is listed twice, which does not
// change what Read finds, and ListAssets drops the repeated paths. The copies keep the packages
// alive while the caller goes through them.
std::vector<Packages::Named> Packages::Readable() const {
    std::vector<Named> packages;
    for (const auto& [name, package] : opened) packages.emplace_back(name, package);
    for (const auto& token : retained)
        if (auto package = token.lock()) packages.push_back(*package);
    return packages;
}

static bool IsBelow(std::string_view path, std::string_view package) {
    // "gacha/star" is below "gacha", but "gachabox/star" is not, because 'b' follows the name. A
    // path shorter than the name already fails the comparison, so the index stays within the path.
    return EqualsIgnoreCase(path.substr(0, package.size()), package) && (path.size() == package.size() || path[package.size()] == '/');
}

std::optional<std::string> Packages::Read(AssetKind kind, std::string_view path) {
    for (const auto& [name, package] : Instance().Readable()) {
        // A path counts if it begins with the package's name or is the whole name of an asset in
        // it. A mere match at the end is not enough, or a package could answer for another one's
        // path.
        if (!IsBelow(path, name) && !package->Holds(path)) continue;
        try {
            if (auto bytes = package->Read(kind, path)) return bytes;
        } catch (const PackageError& error) {
            // A damaged asset does not end the search, since a later package may have the same one
            // intact.
            Log(LogLevel::Warning, error.what());
        }
    }
    return {};
}

// A package names its assets by their whole paths, or from its own folder on.
static bool IsInFolder(std::string_view folder, const std::string& packageName, const std::string& assetFolder) {
    // For the asset "icons/star" in the package "gacha", both "icons" and "gacha/icons" are its
    // folder.
    if (EqualsIgnoreCase(folder, assetFolder)) return true;
    return EqualsIgnoreCase(folder, assetFolder.empty() ? packageName : packageName + "/" + assetFolder);
}

std::vector<std::string> Packages::List(AssetKind kind, std::string_view folder) {
    std::vector<std::string> paths;
    for (const auto& [name, package] : Instance().Readable())
        for (const std::string& asset : package->Names(kind)) {
            size_t slash = asset.rfind('/');
            std::string assetFolder = slash == asset.npos ? "" : asset.substr(0, slash);
            // The path is built from the folder as the caller gave it. Without a slash, npos + 1
            // is 0, and the whole name is taken.
            if (IsInFolder(folder, name, assetFolder)) paths.push_back(std::string(folder) + "/" + asset.substr(slash + 1));
        }
    return paths;
}

static std::vector<std::string> ListBuiltIn(AssetKind kind, std::string_view folder) {
    std::vector<std::string> paths;
    std::string directory = JoinSafely(Stage::Settings().content, folder).value_or("");
    std::error_code missing; // A missing folder has no files.
    // A kind can have several extensions, so "star.png" and "star.jpg" give the same path twice.
    // ListAssets removes the repetition.
    for (const auto& file : std::filesystem::directory_iterator(directory, missing))
        for (const Ending& ending : Endings)
            if (ending.kind == kind && file.path().extension() == ending.text)
                paths.push_back(std::string(folder) + "/" + file.path().stem().string());
    return paths;
}

std::vector<std::string> ListAssets(AssetKind kind, std::string_view folder, AssetOrigin origin) {
    std::vector<std::string> paths;
    if (origin != AssetOrigin::Package) paths = ListBuiltIn(kind, folder);
    // Packages are asked only if the built-in folder yields nothing, so the two sources are never
    // mixed in one list.
    if (paths.empty() && origin != AssetOrigin::BuiltIn) paths = Packages::List(kind, folder);
    // Sorting also brings equal paths together, and std::unique removes only neighbours.
    std::ranges::sort(paths);
    paths.erase(std::unique(paths.begin(), paths.end()), paths.end());
    return paths;
}

static std::optional<std::string> ReadBuiltIn(AssetKind kind, std::string_view path) {
    for (const Ending& ending : Endings) {
        // The extensions are tried in the order of the list, so a ".png" is taken before a ".jpg".
        // A kind without an extension there, such as Scene, finds nothing here.
        if (ending.kind != kind) continue;
        auto file = JoinSafely(Stage::Settings().content, std::string(path) + ending.text);
        if (!file) continue;
        if (auto bytes = ReadFile(*file)) return bytes;
    }
    return {};
}

std::optional<std::string> ReadAsset(AssetKind kind, std::string_view path, AssetOrigin origin) {
    if (origin == AssetOrigin::Package) return Packages::Read(kind, path);
    std::optional<std::string> bytes = ReadBuiltIn(kind, path);
    // A built-in file hides an asset of the same path and kind in the packages.
    if (bytes || origin == AssetOrigin::BuiltIn) return bytes;
    return Packages::Read(kind, path);
}

} // namespace engine
