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
    // All take string keys; a text that is none shows as it is.
    void SetTitle(std::string key);
    void SetTitle2(std::string key);
    void SetMsg(std::string key, std::string key2 = "");
    void SetCloseButton();
    // Changes the member who looks over the frame, if the layout has one.
    void SetHost(std::string_view picture);
    void OnBackKeyPress() override;
    // Waits for a button or the back key and returns the button. From now on, neither closes the popup: the caller does.
    Async<int> WaitForButton();
    Ref<PopupButtonLayOut> m_ButtonLayOut;

    // Further blocks, shown from now on.
    Ref<Object> InitPopupItemSlotLayout(); // a row for what is put into it
    Ref<PopupValueAmountLayOut> InitPopupValueAmount();
    Ref<PopupInputFieldLayOut> InitPopupInpuyFleld();
    Ref<Slider> InitPopupSlider(int maximum);

  protected:
    void OnWake() override;

  protected:
    bool IsAccepting(int answer) const override;

  private:
    PopupButton RefusingButton() const;
    void Press(int button);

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
