// Drains the asset service's loading queue into its static pool, one path after another.
#pragma once
#include "game/data/assets/asset_service.h"

namespace game {

// The asset service makes one for each queued loading.
class CAssetShot : public Host {
  public:
    CAssetShot(std::deque<CAssetService::Queued>& queue, CAssetService::ResourceTable& table)
        : resource_loading_queue(queue), resources_table(table) {}

    // Starts in the next frame and ends a frame after the last load. The first failure is logged, and ends the sequence with
    // ResourceLoadException("internal_error").
    Async<> SequenceLoad(bool bUseAssetbundle);

  private:
    Async<> LoadNext(ResourcesFrom from);

    std::deque<CAssetService::Queued>& resource_loading_queue;
    CAssetService::ResourceTable& resources_table;
};

} // namespace game
