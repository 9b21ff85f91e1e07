// Tells a banned player why and for how long. Nothing closes it: the login ends here.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

enum class BAN_CODE { None = -1, BugAbuse = 1, Abusing = 2, Hack = 3, GameCaptureShare = 4, GmImpersonation = 5, Steal = 6, ETC = 7 };

class PopupUserBlock : public Popup {
    POPUP(PopupUserBlock)
  public:
    // Shows the cause, and counts the seconds down to zero.
    void Init(double blockSeconds, int blockCause);
    // Returns the string key of a ban's reason.
    static const char* GetBlockCauseString(BAN_CODE code);

    void OnBackKeyPress() override {}

  private:
    Async<> CountDown();
    void DisplayLeftTime();

    Ref<Text> m_Text_BlockTimeValue, m_Text_BlockCauseValue;
    Ref<Button> m_Button;
    int leftTime = 0;
    Routine countdown;
};

} // namespace game
