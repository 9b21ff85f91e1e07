// Lists the player's intimacy with each member.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
}

namespace game {

class PopupIntimacyList : public Popup {
    POPUP(PopupIntimacyList)
  public:
    // Fills one row for each member, in the order of the screens.
    static void SetData(Ref<Object> rows);

  private:
    void OnWake() override;
    Ref<Object> container1;
    Ref<Button> GuideButton, OKButton;
};

} // namespace game
