#include "engine/data/manifest.h"
#include "engine/data/json.h"
#include <algorithm>

namespace engine {

using Names = std::vector<std::string>;

static void AddNeeds(const OrderedMap<std::string, Names>& needs, const std::string& name, Names& all) {
    const Names* direct = needs.Find(name);
    for (const std::string& needed : direct ? *direct : Names()) {
        if (std::find(all.begin(), all.end(), needed) != all.end()) continue;
        size_t place = all.size();
        all.push_back(needed); // The package is added first, or two that need each other would recurse for ever.
        AddNeeds(needs, needed, all);
        std::rotate(all.begin() + place, all.begin() + place + 1, all.end());
    }
}

std::string WriteManifest(const OrderedMap<std::string, Names>& needs) {
    Json manifest = Json::Object();
    for (const auto& [name, direct] : needs) {
        Names all{name};
        AddNeeds(needs, name, all);
        Json list = Json::List();
        for (const std::string& needed : all)
            if (needed != name) list.Add(needed);
        manifest.Set(name, list);
    }
    return Package::Write({{AssetKind::Text, "manifest", manifest.Print()}});
}

Names NeedsOf(const Package& manifest, std::string_view name) {
    Names all;
    Json needs = Json::Parse(manifest.Read(AssetKind::Text, "manifest").value_or(""))[name];
    for (int i = 0; i < needs.Size(); ++i) all.push_back(needs[i].Text());
    return all;
}

} // namespace engine
