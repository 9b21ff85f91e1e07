// The assets that the tables name by numbers.
#include "engine/text/utf.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/data_manager.h"

namespace game {

// Returns whether the asset lies in a folder where each asset has a package of its own.
static bool HasOwnPackage(const CResourceData& data) {
    if (!data.IsLoadFromAssetBundle()) return false;
    const std::string& folder = data.Path;
    return folder.starts_with("mobile_event") || (folder.starts_with("cards") && folder.ends_with("normal")) ||
           (folder.starts_with("photo_albums") && folder.ends_with("origins"));
}

// Maps the folder that the table names to the package that holds the asset.
static void RewritePath(CResourceData& data) {
    // All folders below costumes count as one package, so costumes/a/b becomes costumes.
    if (data.Path.starts_with("costumes")) {
        data.Path = data.Path.substr(0, data.Path.find('/'));
    } else if (HasOwnPackage(data)) {
        // The name is normalised first because the folder takes it over: Pic in mobile_event/a
        // gets the folder mobile_event/a/pic and the full path mobile_event/a/pic/pic. Cutting off
        // the last part then yields the package.
        data.ResFileName = ToKey(data.ResFileName);
        data.Path += "/" + data.ResFileName;
    } else if (data.Path == "sounds/system_bgms" && data.ResFileExtension == "m4a") {
        data.Path = "sounds/system_bgm";
    }
}

void CResourceManager::LoadResourceData() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_RESOURCE);
    // Without a table, the list published earlier stays in use.
    if (!table) return;
    auto resources = std::make_shared<Resources>();
    for (DataRow row : *table) {
        CResourceData data;
        data.Index = row.Long("ID");
        // The place is noted before the record is appended, so skipping a row between here and
        // push_back would shift the places of later records.
        if (!resources->places.try_emplace(data.Index, int(resources->all.size())).second) continue; // The first row of an id counts.
        data.Path = row.Text("str_Resource_Path");
        data.ResFileName = row.Text("str_Resource_Name");
        data.ResFileExtension = row.Text("str_Resource_Extension");
        data.SpriteName = row.Text("str_Sprite_Name");
        // A 0 means no sprite; left in, it would make IsPacker true for a texture.
        if (data.SpriteName == "0") data.SpriteName.clear();
        // Zero or less keeps the default, INTERNAL.
        if (int from = row.Int("From"); from > 0) data.From = ResourcesFrom(from);
        // This needs the fields above, as it judges by source, folder and extension.
        RewritePath(data);
        resources->all.push_back(std::move(data));
    }
    // The finished list replaces the old one as a whole; records handed out earlier keep the old
    // list alive.
    CDataManager::Publish([resources] { Instance().resources = resources; });
}

CResourceManager::Resource CResourceManager::GetRourceData(long index) {
    const auto& resources = Instance().resources;
    if (!resources) return {};
    auto found = resources->places.find(index);
    // The pointer leads to one record but shares ownership of the whole list, so a record stays
    // valid across a reload while it is held.
    return found == resources->places.end() ? Resource() : Resource(resources, &resources->all[size_t(found->second)]);
}

// Walks the list in table order and returns the first match, unlike the lookup by id, which uses
// the hash map.
template <class F> CResourceManager::Resource CResourceManager::Find(F matches) {
    const auto& resources = Instance().resources;
    if (!resources) return {};
    auto found = std::find_if(resources->all.begin(), resources->all.end(), matches);
    return found == resources->all.end() ? Resource() : Resource(resources, &*found);
}

// Compares with paths as RewritePath left them: b.png from the folder costumes/a is found as
// costumes/b.png.
CResourceManager::Resource CResourceManager::GetRourceData(std::string_view path) {
    return Find([path](const CResourceData& data) { return data.ResourceFullPathWithExtension() == path; });
}

CResourceManager::Resource CResourceManager::GetRourceDataBySpriteName(std::string_view spriteName) {
    return Find([spriteName](const CResourceData& data) { return data.SpriteName == spriteName; });
}

// Each costume record adds an entry, so the same name repeats; before the first load the result is
// empty.
std::vector<std::string> CResourceManager::GetCosmeticAssetBundleNames() {
    std::vector<std::string> names;
    if (const auto& resources = Instance().resources)
        for (const CResourceData& data : resources->all)
            if (data.Path == "costumes") names.push_back(data.Path);
    return names;
}

} // namespace game
