// Picks the player's profile picture: the default one, or that of any owned card.
// Whoever opens it awaits Confirmed(), and then reads the choice.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
}

namespace game {

class SlotProfileList;

class PopupPfofileSelect : public Popup {
    POPUP(PopupPfofileSelect)
  public:
    // Returns the id of the picked picture; until one is picked, that of the picture in use.
    long GetSelectedProfileImage() const;

  private:
    void OnWake() override;
    void OnDestroy() override;

    Ref<SlotProfileList> pictures;
    Ref<Button> okButton;
};

} // namespace game
