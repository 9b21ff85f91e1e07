// Loads one screen.
#pragma once
#include "game/app/loading/transaction.h"

namespace game {

// Carries the request only: nothing is loaded or checked before the step runs.
class CUITransaction : public CTransaction {
  public:
    explicit CUITransaction(int uiId, bool bUseAssetbundle = false) : index(uiId), bUseAssetbundle(bUseAssetbundle) {}

    Async<> Excute_Transaction() override;

  private:
    // This is the screen's id, not a position.
    int index;
    bool bUseAssetbundle;
};

} // namespace game
