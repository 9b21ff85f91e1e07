/*
 * Loads a picture and, if a downloaded one yields nothing, unloads its bundles before deleting the
 * files under its tag.
 */
#include "game/patch/screens/downloaded_picture.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/resources/resource_data.h"
#include "game/patch/lists/updater_factory.h"

namespace game {

Sprite ReadDownloadedPicture(const CResourceData& resource) {
    Sprite picture = ResourceLookups::GetSprite(resource);
    // A missing INTERNAL picture is returned as null, with nothing deleted.
    if (picture || resource.From == ResourcesFrom::INTERNAL) return picture;
    ResourceUpdater& updater = UpdaterFactory::GetResourceFileUpdater();
    std::string tag = resource.ToDownlodTag();
    for (const auto& package : updater.GetResourcesListInLocalByTag(tag)) AssetBundleManager::Unload(package->Filename);
    updater.Delete(tag);
    return {};
}

} // namespace game
