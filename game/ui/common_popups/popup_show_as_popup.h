// An object of the screen as a popup. It goes back to its place when the popup closes.
#pragma once
#include "game/ui/popup/popup.h"
#include <optional>

namespace game {

class Popup_ShowAsPopup : public Popup {
    POPUP(Popup_ShowAsPopup)
  public:
    void ShowAsPopup(Ref<Object> go);

    void OnBackKeyPress() override { BackKey(0); }

    // The back key only raises this event; the opener decides what follows.
    Event<int> BackKey;

  private:
    // The object must leave before the popup's children are destroyed.
    void OnDestroy() override { lifted.reset(); }

    Ref<Object> Container;
    std::optional<Lifted> lifted;
};

} // namespace game
