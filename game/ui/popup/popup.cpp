#include "game/ui/popup/popup.h"
#include "game/ui/popup/popup_manager.h"
#include <utility>

namespace game {

DESCRIBE(Popup, Component, METHOD(Close));

void Popup::Close(int answer) {
    if (std::exchange(closed, true)) return;
    CPopupManager::RemovePopup(this);
    Answered(answer); // The popup itself is destroyed only at the end of the frame.
}

Async<int> Popup::Answer() { co_return co_await Answered; }

Async<bool> Popup::Confirmed() { co_return IsAccepting(co_await Answered); }

} // namespace game
