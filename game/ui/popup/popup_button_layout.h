// The buttons of a standard popup: the first alone; the second, which refuses, beside the third, which accepts; or all.
#pragma once
#include "engine/core/value.h"

namespace engine {
class Button;
}

namespace game {
using namespace engine;

enum class ButtonLayOutType { ONE, TWO, THREE };
const EnumName* NamesOf(ButtonLayOutType);

class PopupButtonLayOut : public Component {
    COMPONENT(PopupButtonLayOut)
  public:
    void SetLayOutType(ButtonLayOutType type);

    ButtonLayOutType GetLayOutType() const { return CurrentLayOutType; }

    void SetButtonText(std::string btn1, std::string btn2 = "", std::string btn3 = ""); // string keys; an empty one keeps the label
    void SetEnabled(int button, bool enabled); // a PopupButton
    Event<int> Pressed;

  private:
    void OnWake() override;
    Async<> Press(int button);
    Ref<Button> Of(int button) const;
    Ref<Button> Btn1, Btn2, Btn3;
    ButtonLayOutType CurrentLayOutType = ButtonLayOutType::ONE;
};

} // namespace game
