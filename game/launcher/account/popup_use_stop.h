// A notice that play is stopped, with its time and reason. Nothing opens it yet, and its labels all show one placeholder.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PopupUseStop : public Popup {
    COMPONENT(PopupUseStop)
  public:
    void InIt(long seconds, int reasonCode);
    void SetTime(long seconds);
    // Shows the reason of a BAN_CODE. Other codes leave the text as it is.
    void SetStopReason(int reasonCode);

  private:
    void OpenSupportAndClose();

    Ref<Text> m_TitleText, m_MsgText1, m_MsgStopTime, m_MsgStopTimeValue, m_MsgStopReason, m_MsgStopReasonValue, m_MsgText2,
        m_MsgCustomerService;
    Ref<Button> m_CloseButton, m_CustomerServiceButton;
};

} // namespace game
