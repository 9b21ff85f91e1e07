// How close the player is to each member.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
}

namespace game {

class PopupIntimacyList : public Popup {
    POPUP(PopupIntimacyList, INTIMACY_LIST_POPUP)
  public:
    static void SetData(Ref<Object> rows); // one row for each member

  private:
    void OnWake() override;
    Ref<Object> container1;
    Ref<Button> GuideButton, OKButton;
};

} // namespace game
