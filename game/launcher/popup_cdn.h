// Asks a developer which server to play on.
#pragma once
#include "game/ui/popup/popup.h"
#include <string>
#include <vector>

namespace game {
using namespace engine;

class PopupCDN : public Popup {
    POPUP(PopupCDN, CDN_POPUP)
  public:
    void Initialize(std::vector<std::string> servers);
    Async<int> SelectAsObservable(); // the chosen one's place in the list
};

} // namespace game
