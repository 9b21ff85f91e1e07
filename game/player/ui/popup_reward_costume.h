// A new costume.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class CCosmeticItem;
class MissionRewardItemControl;

class PopupRewardCostume : public Popup {
    POPUP(PopupRewardCostume, REWARD_COSTUME_POPUP)
  public:
    void SetData(Ref<CCosmeticItem> itemData);
    void OnBackKeyPress() override {} // the player takes it

  private:
    void OnWake() override;
    Ref<Text> TitleText, ItemDescText;
    Ref<MissionRewardItemControl> ItemSlot;
    Ref<Button> OkButton;
};

} // namespace game
