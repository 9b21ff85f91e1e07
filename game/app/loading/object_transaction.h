// Loads templates out of content packages, by their paths.
#pragma once
#include "game/app/loading/transaction.h"
#include <string>
#include <vector>

namespace game {

class CAssetService;

// Describes an object load: one template path, which may be empty, and further ones.
struct CTransactionInfo {
    std::string assetPath;
    std::vector<std::string> assetPathList;
};

class CObjectTransaction : public CTransaction {
  public:
    // Queues the paths with the asset service at once, so the first such step of a run loads those of the later ones too.
    explicit CObjectTransaction(CTransactionInfo info);

    explicit CObjectTransaction(std::string assetPath) : CObjectTransaction(CTransactionInfo{.assetPath = assetPath}) {}

    // Takes the paths that were never loaded out of the queue again.
    ~CObjectTransaction() override;

    Async<> Excute_Transaction() override;

  private:
    Ref<CAssetService> assetService;
    std::vector<std::string> queued;
};

} // namespace game
