// The load steps of the themed templates. Unlike CObjectTransaction, they queue their paths only when their turn comes.
#pragma once
#include "game/app/loading/transaction.h"
#include <string>
#include <vector>

namespace game {

class ThemedTemplatesTransaction : public CTransaction {
  public:
    const std::vector<std::string>& GetLoadingQueueList() const { return _AddLoadingQueueList; }

    Async<> Excute_Transaction() override;

  protected:
    std::vector<std::string> _AddLoadingQueueList;
};

// Loads the lobby's template.
class CMainLobbyUITransaction : public ThemedTemplatesTransaction {
  public:
    CMainLobbyUITransaction();
};

// Loads the templates of the phone and the photo album.
class CContentsUITransaction : public ThemedTemplatesTransaction {
  public:
    CContentsUITransaction();
};

} // namespace game
