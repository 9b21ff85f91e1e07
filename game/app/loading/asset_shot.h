// Loads what waits in the asset service's queue, one after another, into its table.
#pragma once
#include "engine/core/host.h"

namespace game {
using namespace engine;

class CAssetShot : public Host {
  public:
    Async<> SequenceLoad(bool bUseAssetbundle); // throws at the first that fails; the rest stays in the queue
};

} // namespace game
