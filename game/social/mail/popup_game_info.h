// A small panel with a text and a button. The mailbox does not use it at present.
#pragma once
#include "engine/core/component.h"
#include <functional>

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class PopupGameInfo : public Component {
    COMPONENT(PopupGameInfo)
  public:
    // Shows the key's text. The button runs the action.
    void Show(std::string_view key, std::function<void()> closeAction);

    void HIde() { SetActive(false); }

  private:
    Ref<Text> text;
    Ref<Button> button;
    std::function<void()> onClose;
};

} // namespace game
