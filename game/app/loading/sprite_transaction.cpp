/*
 * Queues its sprite only when the step runs, then hands back the service's loading of the queue as
 * its own.
 */
#include "game/app/loading/sprite_transaction.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_service.h"

namespace game {

Async<> CSpriteTransaction::Excute_Transaction() {
    CAssetService& service = CCoreServices::GetAssetService();
    service.Add_Sprite_To_LoadQueue(sprite_type, sprite_index);
    return service.ExcuteResourceLoading(bUseAssetbundle);
}

} // namespace game
