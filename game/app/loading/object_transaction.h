// Loads templates out of content packages, by their paths.
#pragma once
#include "game/app/loading/transaction.h"
#include <string>
#include <vector>

namespace game {

class CAssetService;

class CObjectTransaction : public CTransaction {
  public:
    // Queues the paths with the asset service at once, so the first such step of a run loads those of the later ones too.
    explicit CObjectTransaction(std::vector<std::string> assetPathList);

    explicit CObjectTransaction(std::string assetPath) : CObjectTransaction(std::vector{assetPath}) {}

    // Takes the paths that were never loaded out of the queue again.
    ~CObjectTransaction() override;

    Async<> Excute_Transaction() override;

  private:
    Ref<CAssetService> assetService;
    std::vector<std::string> queued;
};

} // namespace game
