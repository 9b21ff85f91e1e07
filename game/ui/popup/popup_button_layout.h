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

    // Sets the labels from string keys. An empty key keeps that label.
    void SetButtonText(std::string btn1, std::string btn2 = "", std::string btn3 = "");
    // Each sets one button's label from a string key; an empty key clears the label.
    void SetBtn1(std::string_view key);
    void SetBtn2(std::string_view key);
    void SetBtn3(std::string_view key);
    void Btn1Enable(bool enabled);
    void Btn2Enable(bool enabled);
    void Btn3Enable(bool enabled);

    Ref<Button> GetButton1() const { return Btn1; }

    Ref<Button> GetButton2() const { return Btn2; }

    Ref<Button> GetButton3() const { return Btn3; }

    // Raised with the PopupButton that was tapped.
    Event<int> Pressed;

  private:
    void OnWake() override;
    void Press(int button);

    Ref<Button> Btn1, Btn2, Btn3;
    ButtonLayOutType CurrentLayOutType = ButtonLayOutType::ONE;
};

} // namespace game
