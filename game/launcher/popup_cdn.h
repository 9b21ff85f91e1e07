// Asks which server type to play on, when several serve this version of the game.
#pragma once
#include "game/ui/popup/popup.h"
#include <string>
#include <vector>

namespace engine {
class Button;
class ToggleGroup;
} // namespace engine

namespace game {
using namespace engine;

class PopupCDN : public Popup {
    POPUP(PopupCDN)
  public:
    // Offers the server types by name, as many as the layout has toggles.
    void Initialize(std::vector<std::string> names);

    // Waits for the choice, and returns the index of the first server type with the chosen name.
    Async<int> SelectAsObservable() { return Answer(); }

    // The launch cannot go on without a choice, so the back key does nothing.
    void OnBackKeyPress() override {}

  private:
    void OnServerEnter();

    Ref<ToggleGroup> m_ToggleGroup;
    Ref<Button> m_ButtonEnter;
    std::vector<std::string> serverTypes;
};

} // namespace game
