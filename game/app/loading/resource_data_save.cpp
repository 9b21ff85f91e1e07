/*
 * Holds the record of one loaded asset until its release, which drops the pool entry and then
 * unloads the package.
 */
#include "game/app/loading/resource_data_save.h"
#include "engine/core/describe.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/assets/asset_service.h"

namespace game {

DESCRIBE(ResourceDataSave, Component);

void ResourceDataSave::SaveResourceData(std::shared_ptr<const CResourceData> resourceData) { ResourceData = std::move(resourceData); }

void ResourceDataSave::RemoveDynamicResource() {
    // The reset at the end makes a second call do nothing, as when OnDestroy follows an explicit
    // release.
    if (!ResourceData) return;
    CCoreServices::GetAssetService().RemoveDynamicResourcePool(ResourceData->PoolKey());
    AssetBundleManager::Unload(ResourceLoaderData::GetAssetBundlePath(ResourceData->ResourceFullPath()));
    ResourceData.reset();
}

} // namespace game
