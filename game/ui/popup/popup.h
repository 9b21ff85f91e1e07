// What every popup is. The class of a popup begins with POPUP in place of COMPONENT, and needs no other registration:
//     class PopupLevelUp : public Popup {
//         POPUP(PopupLevelUp)
//     ...
//     const POPUP_TYPE PopupLevelUp::Kind = POPUP_TYPE::LEVEL_UP; // in its .cpp file
//     Ref<PopupLevelUp> popup = CPopupManager::SetPopupUI<PopupLevelUp>();
//     co_await popup->Answer();
#pragma once
#include "engine/core/value.h"

namespace game {
using namespace engine;

// The list of the types is in popup_type.h. Few files see it, because each new type compiles them again.
enum class POPUP_TYPE;
const EnumName* NamesOf(POPUP_TYPE);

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

    POPUP_TYPE PopupType{};

  protected:
    virtual bool IsAccepting(int answer) const { return answer == FirstButton; }

  private:
    Event<int> Answered;
    bool closed = false;
};

} // namespace game

#define POPUP(T)                        \
    COMPONENT(T)                        \
  public:                               \
    static const game::POPUP_TYPE Kind; \
                                        \
  private:
