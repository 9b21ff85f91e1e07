// What the four tabs of the card detail view have in common.
#pragma once
#include "engine/core/component.h"
#include "game/cards/management_card.h"

namespace engine {
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {

class CMemberCardItem;
class ManagementCardInfoUI;

class CardTabView : public Component {
    COMPONENT(CardTabView)
  public:
    // Builds the tab for the view that owns it.
    void Attach(Ref<ManagementCardInfoUI> owner);
    virtual void OpenUI(Ref<CMemberCardItem> card) = 0;
    void CloseUI();
    // Reads the player's item counts again.
    virtual void SetItemCount() = 0;
    // Forgets the card, and all that was fetched for it.
    virtual void ClearData();

    virtual void Release() { ClearData(); }

  protected:
    virtual void Initilize() = 0;

    Ref<ManagementCardInfoUI> detail;
    Ref<CMemberCardItem> _stMCard;
    // Changes whenever the tab closes or forgets its card. An answer that finds it changed is no longer the tab's to show.
    int visit = 0;
    bool _isWaitPacket = false;
};

bool CanPay(const CheckPriceMCARD& price);
// Says that the price cannot be paid, and offers the shop of its currency.
Async<> OfferToBuyCurrency(CheckPriceMCARD price);
// Shows how much of a material the player has against what is needed. Returns whether it is enough.
bool ShowMaterialCount(const CheckItemsMCARD& material, Text& count, Slider& gauge);
// Plays the touch sound and opens the detail popup of a normal item, with this image's picture. An unknown item opens nothing.
void ShowItemDetail(long item, const Image& icon);

// The alpha of an item that cannot be used, or of which there is too little.
constexpr float DimmedAlpha = 0.5f;

} // namespace game
