// Loads whole packages, as a step of what a scene loads before it may enter. The program does not use it.
#pragma once
#include "game/app/loading/transaction.h"
#include <string>
#include <vector>

namespace game {

class CAssetBundleFileLoadTransaction : public CTransaction {
  public:
    // Makes the step load the package of the styling closet.
    void AddCosmeticAssetBundles();
    // Fails if no package has been named.
    Async<> Excute_Transaction() override;

  private:
    std::vector<std::string> bundleNames;
};

} // namespace game
