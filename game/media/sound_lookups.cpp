/*
 * Fetches a sound by its resource id through the asset service's pool, and hands it to the sound
 * manager's clips or takes it out of the pool.
 */
#include "game/media/sound_lookups.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/resource_manager.h"
#include "game/media/sound_manager.h"

namespace game {

bool SoundLookups::GetSound(long resourceId, SoundCategory category) {
    if (resourceId < 0) CSoundManager::ClearAudioClip(category);
    CResourceManager::Resource data = resourceId > 0 ? CResourceManager::GetRourceData(resourceId) : nullptr;
    // Also reached after a negative id has cleared the clips, so clearing returns false. An id of
    // 0 does nothing and returns false.
    if (!data) return false;
    CAssetService& assets = CCoreServices::GetAssetService();
    // The pool must be given the resource before the clip is asked of it.
    assets.AddDynamicObjectToResourcePool(*data);
    Sound clip = assets.GetDynamicResourcePool<Sound>(*data);
    if (clip) CSoundManager::LoadAudioClip(category, resourceId, clip);
    return bool(clip);
}

bool SoundLookups::DeleteSound(long resourceId) {
    CResourceManager::Resource data = resourceId > 0 ? CResourceManager::GetRourceData(resourceId) : nullptr;
    return data && CCoreServices::GetAssetService().RemoveDynamicResourcePool(data->PoolKey());
}

} // namespace game
