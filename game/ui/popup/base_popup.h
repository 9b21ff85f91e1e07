// The standard popup: what is not set stays hidden. Its buttons close it and are its answer; the back key and the cross
// answer as its refusing button does, or the only one.
#pragma once
#include "game/ui/popup/popup.h"
#include "game/ui/popup/popup_button_layout.h"

namespace engine {
class InputField;
class Slider;
class Text;
} // namespace engine

namespace game {

class PopupItemSlotLayOut;
class PopupValueAmountLayOut;

class BasePopup : public Popup {
    COMPONENT(BasePopup)
  public:
    // All take string keys; a text that is none shows as it is.
    void SetTitle(std::string key);
    void SetTitle2(std::string key);
    void SetMsg(std::string key, std::string key2 = "");
    void SetButtons(ButtonLayOutType type, std::string btn1, std::string btn2 = ""); // of two: the one that refuses first
    void SetCloseButton();
    void OnBackKeyPress() override;

    Ref<PopupItemSlotLayOut> InitPopupItemSlotLayout();
    Ref<PopupValueAmountLayOut> InitPopupValueAmount();
    Ref<InputField> InitPopupInpuyFleld();
    Ref<Slider> InitPopupSlider();
    Ref<PopupButtonLayOut> m_ButtonLayOut;

  private:
    void OnWake() override;
    void OnButton(int button) { Close(button); }
    Ref<Text> m_TextTitleLayout, m_TextTitleLayout2, m_PopupMsgLayOut1, m_PopupMsgLayOut2;
    Ref<Object> m_ButtonCloseLayout;
    Ref<PopupItemSlotLayOut> m_PopupItemSlotLayerOut;
    Ref<PopupValueAmountLayOut> m_PopupValueAmountLayOut;
    Ref<InputField> m_InputFieldLayOut;
    Ref<Slider> m_PopupSliderLayOut;
};

} // namespace game
