// Announces a new costume.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class CCosmeticItem;
class SlotItem;

class PopupRewardCostume : public Popup {
    POPUP(PopupRewardCostume)
  public:
    void SetData(Ref<CCosmeticItem> itemData);

    // Only its button closes the popup.
    void OnBackKeyPress() override {}

  private:
    void OnWake() override;
    Ref<Text> ItemDescText;
    Ref<SlotItem> ItemSlot;
    Ref<Button> OkButton;
};

} // namespace game
