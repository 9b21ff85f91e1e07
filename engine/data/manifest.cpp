#include "engine/data/manifest.h"
#include "engine/data/json.h"
#include <algorithm>

namespace engine {

using Names = std::vector<std::string>;

// Adds what a package needs to the list, each after what it needs itself.
static void AddNeeds(const OrderedMap<std::string, Names>& needs, const std::string& name, Names& list) {
    const Names* direct = needs.Find(name);
    if (!direct) return;
    for (const std::string& needed : *direct) {
        if (std::ranges::find(list, needed) != list.end()) continue;
        size_t index = list.size();
        list.push_back(needed); // It is listed before its own needs are, or two packages that need each other would recurse for ever.
        AddNeeds(needs, needed, list);
        std::rotate(list.begin() + index, list.begin() + index + 1, list.end()); // Now it moves behind its needs.
    }
}

std::string WriteManifest(const OrderedMap<std::string, Names>& needs) {
    Json manifest = Json::Object();
    for (const auto& [name, direct] : needs) {
        Names names{name}; // A package does not need itself, even if one of its needs refers back to it.
        AddNeeds(needs, name, names);
        Json list = Json::List();
        for (const std::string& needed : names)
            if (needed != name) list.Add(needed);
        manifest.Set(name, list);
    }
    return Package::Write({{AssetKind::Text, "manifest", manifest.Print()}});
}

Names NeedsOf(const Package& manifest, std::string_view name) {
    Names names;
    std::string text = manifest.Read(AssetKind::Text, "manifest").value_or("");
    Json needs = Json::Parse(text)[name];
    for (int i = 0; i < needs.Size(); ++i) names.push_back(needs[i].Text());
    return names;
}

} // namespace engine
