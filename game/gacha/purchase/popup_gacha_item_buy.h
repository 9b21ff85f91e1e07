// Asks the player to confirm a purchase in gems.
#pragma once
#include "game/app/core/callback.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PriceLabelButton;
struct GachaData;

class PopupGachaItemBuy : public Popup {
    POPUP(PopupGachaItemBuy)
  public:
    void SetData(const GachaData& gachaData, bool isChallenge);
    void OnBackKeyPress() override;

    // Runs at every tap on the price, and the popup stays open until the purchase has succeeded.
    // Without this callback, the tap closes the popup as Confirmed.
    Callback OnConfirm;

  private:
    void OnWake() override;

    Ref<Button> CloseButton, OkButton;
    Ref<Text> ItemDescText, PayGEMValue, FreeGEMValue;
    Ref<PriceLabelButton> PriceButton;
    Ref<Object> GemObject;
};

} // namespace game
