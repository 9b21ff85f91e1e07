// Loads what waits in the asset service's queue, one after another, into its table.
#pragma once
#include "engine/core/async.h"

namespace game {
using namespace engine;

struct CAssetShot {
    static Async<> SequenceLoad(bool bUseAssetbundle); // throws at the first that fails; the rest stays in the queue
};

} // namespace game
