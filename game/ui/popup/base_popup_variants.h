// The forms of the standard popup. Each is added to the same layout when the popup opens.
#pragma once
#include "game/ui/popup/base_popup.h"

namespace game {

class PopupBaseOneButton : public BasePopup {
    COMPONENT(PopupBaseOneButton)
  public:
    void Init() { SetButtonLayoutType(ButtonLayOutType::ONE); }
};

// A question. Button 2 refuses and button 3 accepts.
class PopupBaseTwoButton : public BasePopup {
    COMPONENT(PopupBaseTwoButton)
  public:
    void Init() { SetButtonLayoutType(ButtonLayOutType::TWO); }

  private:
    // Refuses, except on the pause popup, where the back key continues the game.
    PopupButton BackKeyButton() const override;
};

// A question whether to give something up. Button 2, the pale one, does so. Button 3 and the back key refuse.
class PopupGiveUp : public BasePopup {
    COMPONENT(PopupGiveUp)
  public:
    void Init() { SetButtonLayoutType(ButtonLayOutType::TWO); }

  private:
    PopupButton BackKeyButton() const override { return ThirdButton; }

    bool IsAccepting(int answer) const override { return answer == SecondButton; }
};

// A choice between two ways on. Button 3 refuses both.
class PopupBaseThreeButton : public BasePopup {
    COMPONENT(PopupBaseThreeButton)
  public:
    void Init() { SetButtonLayoutType(ButtonLayOutType::THREE); }
};

// A message that the player only acknowledges.
class PopupAlert : public BasePopup {
    COMPONENT(PopupAlert)
  public:
    void Init() { SetButtonLayoutType(ButtonLayOutType::ONE); }

    // An alert closes with an OK button instead of the cross.
    void SetCloseButton() override;
};

// A titled message with one button or two.
class PopupTitleNotice : public BasePopup {
    COMPONENT(PopupTitleNotice)
  public:
    // With two buttons, the first key labels the refusing one and the second key the accepting one.
    void SetTitleNotice(std::string titleID, ButtonLayOutType btnType, std::string btn1Text, std::string btn2Text);
};

} // namespace game
