// Loads the package of the styling closet, as a step of what a scene loads before it may enter.
#pragma once
#include "game/app/loading/transaction.h"

namespace game {

class CAssetBundleFileLoadTransaction : public CTransaction {
  public:
    Async<> Excute_Transaction() override;
};

} // namespace game
