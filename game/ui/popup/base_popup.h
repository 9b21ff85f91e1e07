// The standard popup: what is not set stays hidden. Its buttons close it and are its answer; the back key answers as its
// refusing button does, or its only one. The cross never accepts: it answers as the refusing button, or with NoButton.
#pragma once
#include "game/ui/popup/popup.h"
#include "game/ui/popup/popup_button_layout.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {

class PopupInputFieldLayOut;
class PopupMsgLayOut;
class PopupValueAmountLayOut;

class BasePopup : public Popup {
    COMPONENT(BasePopup)
  public:
    // Every text is a string key. A text that is no key shows as it is, and an empty one changes nothing.
    void SetTitle(std::string key);
    void SetTitle2(std::string key);
    void SetMsg(std::string key, std::string key2 = "");

    void SetButton1(std::string_view key) { m_ButtonLayOut->SetBtn1(key); }

    void SetButton2(std::string_view key) { m_ButtonLayOut->SetBtn2(key); }

    void SetButton3(std::string_view key) { m_ButtonLayOut->SetBtn3(key); }

    void SetButtonLayoutType(ButtonLayOutType type) { m_ButtonLayOut->SetLayOutType(type); }

    // Shows the close button.
    virtual void SetCloseButton();
    // Changes the member who looks over the frame, if the layout has one.
    void SetHost(std::string_view picture);
    // Presses the BackKeyButton, with that button's sound.
    void OnBackKeyPress() override;
    // Waits for a button or the back key and returns the button. From now on, neither closes the popup: the caller does.
    Async<int> WaitForButton();
    Ref<PopupButtonLayOut> m_ButtonLayOut;

    // Each shows an optional block and returns it.
    Ref<Object> InitPopupItemSlotLayout();
    Ref<PopupValueAmountLayOut> InitPopupValueAmount();
    Ref<PopupInputFieldLayOut> InitPopupInpuyFleld();
    Ref<Slider> InitPopupSlider(int maximum);

  protected:
    void OnWake() override;

    bool IsAccepting(int answer) const override;
    // Answers as if this button had been tapped.
    void Press(int button);
    // Returns the button that refuses, or the only one.
    virtual PopupButton BackKeyButton() const;

  private:
    PopupButton RefusingButton() const;

    Event<int> ButtonPressed;
    bool staysOpen = false;
    Ref<Text> m_TextTitleLayout, m_TextTitleLayout2, sliderCount;
    Ref<PopupMsgLayOut> m_PopupMsgLayOut1, m_PopupMsgLayOut2;
    Ref<Button> m_ButtonCloseLayout;
    Ref<Image> host;
    Ref<Object> m_PopupItemSlotLayerOut;
    Ref<PopupValueAmountLayOut> m_PopupValueAmountLayOut;
    Ref<PopupInputFieldLayOut> m_InputFieldLayOut;
    Ref<Slider> m_PopupSliderLayOut;
};

} // namespace game
