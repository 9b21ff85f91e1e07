#include "game/data/resources/resource_loader_data.h"
#include "engine/core/describe.h"
#include "engine/text/utf.h"

namespace game {

NAMES(ResourcesFrom, INTERNAL, ASSETBUNDLE, DOWNLOAD);

static std::vector<std::string> Parts(const std::string& path, char separator) {
    std::vector<std::string> parts(1);
    for (char c : path)
        if (c == separator) parts.emplace_back();
        else parts.back() += c;
    return parts;
}

ResourceLoaderData ResourceLoaderData::From(std::string path, std::optional<AssetKind> type, ResourcesFrom from, bool isEncrypted) {
    return {std::move(path), type, "", from, isEncrypted};
}

ResourceLoaderData ResourceLoaderData::UI(std::string uiName) { return {"", {}, std::move(uiName), ResourcesFrom::INTERNAL, false}; }

ResourceLoaderData ResourceLoaderData::ScenarioScene(std::string sceneName) {
    std::vector<std::string> parts = Parts(sceneName, '_');
    parts.resize(std::max<size_t>(parts.size(), 3)); // a name that lacks some leads to no package
    bool isSeason = sceneName.find("another") != sceneName.npos || sceneName.find("event") != sceneName.npos;
    std::string story = isSeason ? parts[0] + "_" + parts[1] + "/" + parts[2] : parts[0] + "/" + parts[1];
    return {"mission/" + story + "/scenario", {}, std::move(sceneName), ResourcesFrom::ASSETBUNDLE, false};
}

std::string ResourceLoaderData::GetAssetBundlePath(const std::string& path) {
    std::vector<std::string> parts = Parts(path, '/');
    if (parts[0] == "Fx_Kesh") parts[0] = "fx";
    std::string top = ToKey(parts[0]);
    if (parts.size() > 1 && (top == "ui" || top == "fx")) return top + "/" + ToKey(parts[1]);
    if (path.starts_with("music_player")) return path;
    return path.substr(0, std::min(path.rfind('/'), path.size()) * (parts.size() > 1));
}

std::string ResourceLoaderData::GetResourcNameInAssetBundle() const { return ResourcePath.substr(ResourcePath.rfind('/') + 1); }

} // namespace game
