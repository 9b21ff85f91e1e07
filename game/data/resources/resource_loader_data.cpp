/*
 * Builds load requests and works out which content package holds a path. GetAssetBundlePath yields
 * the package and GetResourcNameInAssetBundle the asset's name, both cut from the same
 * ResourcePath.
 */
#include "game/data/resources/resource_loader_data.h"
#include "engine/core/describe.h"
#include "engine/text/utf.h"

namespace game {

NAMES(ResourcesFrom, INTERNAL, ASSETBUNDLE, DOWNLOAD);

ResourceLoaderData ResourceLoaderData::From(std::string path, std::optional<AssetKind> type, ResourcesFrom from, bool isEncrypted) {
    return {std::move(path), type, "", from, isEncrypted};
}

ResourceLoaderData ResourceLoaderData::UI(std::string uiName) { return {"", {}, std::move(uiName), ResourcesFrom::INTERNAL, false}; }

// The story folder takes two parts for seasons and one otherwise: event_01_02_x gives
// mission/event_01/02/scenario, while 01_02_03 gives mission/01/02/scenario.
ResourceLoaderData ResourceLoaderData::ScenarioScene(std::string sceneName) {
    std::vector<std::string> parts = Split(sceneName, "_");
    parts.resize(std::max<size_t>(parts.size(), 3)); // A name with too few parts leads to no package.
    bool isSeason = sceneName.find("another") != sceneName.npos || sceneName.find("event") != sceneName.npos;
    std::string story = isSeason ? parts[0] + "_" + parts[1] + "/" + parts[2] : parts[0] + "/" + parts[1];
    return {"mission/" + story + "/scenario", {}, std::move(sceneName), ResourcesFrom::ASSETBUNDLE, false};
}

// Paths under ui and fx lead to their first two folders: UI/Common/Images/a gives ui/common. A
// music_player path is returned whole, other paths lose their last part, and a single part gives
// an empty path.
std::string ResourceLoaderData::GetAssetBundlePath(const std::string& path) {
    std::vector<std::string> parts = Split(path, "/");
    if (path.empty()) return "";
    if (parts[0] == "Fx_Kesh") parts[0] = "fx";
    std::string top = ToKey(parts[0]);
    if (parts.size() > 1 && (top == "ui" || top == "fx")) return top + "/" + ToKey(parts[1]);
    if (path.starts_with("music_player")) return path;
    return parts.size() > 1 ? path.substr(0, path.rfind('/')) : "";
}

std::string ResourceLoaderData::GetResourcNameInAssetBundle() const { return ResourcePath.substr(ResourcePath.rfind('/') + 1); }

} // namespace game
