// Asks a developer which server to play on.
#pragma once
#include "engine/core/component.h"
#include <string>
#include <vector>

namespace game {
using namespace engine;

class PopupCDN : public Component {
    COMPONENT(PopupCDN)
  public:
    void Initialize(std::vector<std::string> servers);
    Async<int> SelectAsObservable(); // the chosen one's place in the list
};

} // namespace game
