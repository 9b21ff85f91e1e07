// The crafting tab: a card, or another copy of it, is made from its pieces at the price that the server names.
#pragma once
#include "game/cards/packets.h"
#include "game/cards/tabs/card_tab_view.h"

namespace engine {
class Button;
class Group;
} // namespace engine

namespace game {

class CardMakingUI : public CardTabView {
    COMPONENT(CardMakingUI)
  public:
    // The tab stays hidden until the server has named the terms.
    void OpenUI(Ref<CMemberCardItem> card) override;
    void SetItemCount() override;
    void ClearData() override;
    Async<> OnClickMaking();
    void ShowPopupItemDetailInfo();

    // Returns the item id of the piece that is shown.
    long ItemIndex() const { return _lItemIndex; }

  private:
    void Initilize() override;
    void OpenUI(SC_MANAGEMENT_CARD check);
    Async<> Send_CheckMaking();
    void CarMakingCard(bool isCan);
    void SetItemImage(long itemId);
    void ShowAffordability();
    Async<> Craft();

    Ref<Group> _canvasGroup;
    Ref<Object> _goSelectItem, _goBtnOn, _goItemList, _goBtnArea;
    Ref<Image> _imgItem;
    Ref<Slider> _itemSlider;
    Ref<Text> _itemCount, _costValueOn, _costValueOff, _topText, _bottomText;
    Ref<Button> craftButton, _goBtnItem;
    std::optional<SC_MANAGEMENT_CARD> _checkData;
    long _makingIndex = 0; // the recipe; 0 if the card has none
    long _lItemIndex = 0;
    bool _isHaveItem = false;
};

} // namespace game
