#include "engine/data/packages.h"
#include "engine/core/worker.h"
#include "engine/data/manifest.h"
#include "engine/data/words.h"
#include <algorithm>
#include <filesystem>

namespace engine {

std::string Packages::Folder() { return Stage::Settings().data + "/Download/resources"; }

// What has to be opened for this one, in order. It runs on a worker as well.
Packages::All Packages::Open(std::string folder, std::string name, All known) {
    All found;
    auto open = [&](const std::string& wanted) -> Opened {
        if (Opened* one = known.Find(wanted)) return found[wanted] = *one; // It may be unloaded before this load ends.
        auto path = JoinSafely(folder, wanted);
        if (!path || FileLength(*path) < 0) return {};
        try {
            return found[wanted] = known[wanted] = Package::Open(*path);
        } catch (const PackageError& error) {
            Log(LogLevel::Warning, error.what());
        }
        return {};
    };
    if (Opened manifest = open(ManifestPackage))
        for (const std::string& needed : NeedsOf(*manifest, name))
            if (!open(needed)) break;
    open(name);
    return found;
}

Packages::Opened Packages::Keep(const All& found, const std::string& name) {
    for (const auto& [key, package] : found)
        if (!opened.Has(key)) opened[key] = package; // Another load may have been faster.
    Opened* loaded = opened.Find(name);
    return loaded ? *loaded : Opened();
}

Async<Packages::Opened> Packages::Load(std::string name) {
    All found = co_await OnWorker(Open, Folder(), name, Instance().opened);
    co_return Instance().Keep(found, name);
}

Packages::Opened Packages::LoadNow(const std::string& name) { return Instance().Keep(Open(Folder(), name, Instance().opened), name); }

void Packages::Unload(const std::string& name) {
    All& opened = Instance().opened;
    if (Opened* manifest = opened.Find(ManifestPackage))
        for (const std::string& needed : NeedsOf(**manifest, name)) opened.Remove(needed);
    opened.Remove(name);
}

void Packages::UnloadAll() { Instance().opened.Clear(); }

std::shared_ptr<const void> Packages::Retain(const std::string& name) {
    Packages& self = Instance();
    std::erase_if(self.retained, [](const auto& one) { return one.expired(); });
    Opened* package = self.opened.Find(name);
    if (!package) return {};
    auto token = std::make_shared<const Named>(name, *package);
    self.retained.push_back(token);
    return token;
}

std::vector<Packages::Named> Packages::Readable() const {
    std::vector<Named> all;
    for (const auto& [name, package] : opened) all.emplace_back(name, package);
    for (const auto& one : retained)
        if (auto alive = one.lock()) all.push_back(*alive);
    return all;
}

static bool IsBelow(std::string_view path, std::string_view package) {
    return EqualsIgnoreCase(path.substr(0, package.size()), package) && (path.size() == package.size() || path[package.size()] == '/');
}

std::optional<std::string> Packages::Read(AssetKind kind, std::string_view path) {
    for (const auto& [name, package] : Instance().Readable()) try {
            auto bytes = IsBelow(path, name) || package->Holds(path) ? package->Read(kind, path) : std::nullopt;
            if (bytes) return bytes;
        } catch (const PackageError& error) {
            Log(LogLevel::Warning, error.what());
        }
    return {};
}

std::vector<std::string> Packages::List(AssetKind kind, std::string_view folder) {
    std::vector<std::string> paths;
    for (const auto& [name, package] : Instance().Readable())
        for (const std::string& asset : package->Names(kind)) {
            size_t slash = asset.rfind('/');
            std::string home = slash == asset.npos ? "" : asset.substr(0, slash);
            // A package names its assets by their whole paths, or from its own folder on.
            bool isInFolder = EqualsIgnoreCase(folder, home) || EqualsIgnoreCase(folder, home.empty() ? name : name + "/" + home);
            if (isInFolder) paths.push_back(std::string(folder) + "/" + asset.substr(slash + 1));
        }
    return paths;
}

static std::vector<std::string> ListBuiltIn(AssetKind kind, std::string_view folder) {
    std::vector<std::string> paths;
    std::error_code missing;
    for (const auto& file : std::filesystem::directory_iterator(JoinSafely(Stage::Settings().content, folder).value_or(""), missing))
        for (const Ending& ending : Endings)
            if (ending.Kind == kind && file.path().extension() == ending.Text)
                paths.push_back(std::string(folder) + "/" + file.path().stem().string());
    return paths;
}

std::vector<std::string> ListAssets(AssetKind kind, std::string_view folder, AssetOrigin origin) {
    std::vector<std::string> paths;
    if (origin != AssetOrigin::Package) paths = ListBuiltIn(kind, folder);
    if (paths.empty() && origin != AssetOrigin::BuiltIn) paths = Packages::List(kind, folder);
    std::ranges::sort(paths);
    paths.erase(std::unique(paths.begin(), paths.end()), paths.end());
    return paths;
}

static std::optional<std::string> ReadBuiltIn(AssetKind kind, std::string_view path) {
    for (const Ending& ending : Endings) {
        auto file = ending.Kind == kind ? JoinSafely(Stage::Settings().content, std::string(path) + ending.Text) : std::nullopt;
        if (auto bytes = file ? ReadFile(*file) : std::nullopt) return bytes;
    }
    return {};
}

std::optional<std::string> ReadAsset(AssetKind kind, std::string_view path, AssetOrigin origin) {
    if (origin == AssetOrigin::Package) return Packages::Read(kind, path);
    std::optional<std::string> bytes = ReadBuiltIn(kind, path);
    if (bytes || origin == AssetOrigin::BuiltIn) return bytes;
    return Packages::Read(kind, path);
}

} // namespace engine
