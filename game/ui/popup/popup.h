// What every popup is. The class of a popup begins with POPUP in place of COMPONENT, and needs no other registration:
//     class PopupLevelUp : public Popup {
//         POPUP(PopupLevelUp, LEVEL_UP)
//     ...
//     Ref<PopupLevelUp> popup = CPopupManager::SetPopupUI<PopupLevelUp>();
//     co_await popup->Answer();
#pragma once
#include "engine/core/value.h"
#include "game/ui/popup/popup_type.h"

namespace game {

// The answers of a standard popup: which of its buttons closed it. A popup with one button shows the first. One with two
// shows the second, which refuses, and the third, which accepts. Of three buttons, the third refuses.
enum PopupButton { NoButton, FirstButton, SecondButton, ThirdButton };

class Popup : public Component {
    COMPONENT(Popup)
  public:
    virtual void OnBackKeyPress() { Close(); }

    // Takes the popup off the screen and hands the answer to whoever awaits it.
    void Close(int answer = NoButton);
    // Waits until the popup has closed itself. If anything else removes it, the awaiting coroutine is cancelled.
    Async<int> Answer();
    // Waits like Answer, and returns whether the player accepted.
    Async<bool> Confirmed();

    POPUP_TYPE PopupType = POPUP_TYPE::BASE_POPUP;

  protected:
    virtual bool IsAccepting(int answer) const { return answer == FirstButton; }

  private:
    Event<int> Answered;
    bool closed = false;
};

} // namespace game

#define POPUP(T, type)                                         \
    COMPONENT(T)                                               \
  public:                                                      \
    static constexpr game::POPUP_TYPE Kind = POPUP_TYPE::type; \
                                                               \
  private:
