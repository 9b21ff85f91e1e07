// Loads templates out of content packages, by their paths.
#pragma once
#include "game/app/loading/transaction.h"
#include <string>
#include <vector>

namespace game {

class CAssetService;

class CObjectTransaction : public CTransaction {
  public:
    explicit CObjectTransaction(std::vector<std::string> assetPathList); // in the asset service's queue from now on

    explicit CObjectTransaction(std::string assetPath) : CObjectTransaction(std::vector{assetPath}) {}

    // Takes the paths that were never loaded out of the queue again.
    ~CObjectTransaction() override;

    Async<> Excute_Transaction() override;

  private:
    Ref<CAssetService> assetService;
    std::vector<std::string> queued;
};

} // namespace game
