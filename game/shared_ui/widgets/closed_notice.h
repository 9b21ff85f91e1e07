// Stands in for a screen, or for what a popup shows, after the server has refused its data. Its layout is UI/Kit/ClosedNotice.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Button;
}

namespace game {
using namespace engine;

class ICanvasManager;
class Popup;

class ClosedNotice : public Component {
    COMPONENT(ClosedNotice)
  public:
    // Hides the header and its back button. The notice's own button leaves the screen as the back key does.
    void Show(ICanvasManager& screen);
    // The notice's own button closes the popup as the back key does.
    void Show(Popup& popup);

  private:
    Ref<Button> leaveButton;
};

} // namespace game
