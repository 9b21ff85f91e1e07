// The exchange tab: spare copies of the card are given up for items.
#pragma once
#include "game/cards/tabs/card_tab_view.h"

namespace engine {
class Button;
}

namespace game {

class EventToolTip;

// One of the items that an exchange yields.
class stItemSlotUI : public Component {
    COMPONENT(stItemSlotUI)
  public:
    Ref<Image> imgItem;
    Ref<Text> count;
    Ref<EventToolTip> eventToolTip;
    int iBasicCount = 0; // for each copy
};

class CardExchangeUI : public CardTabView {
    COMPONENT(CardExchangeUI)
  public:
    void OpenUI(Ref<CMemberCardItem> card) override;
    // Counts the spare copies again, and chooses none.
    void SetItemCount() override;
    // Chooses one more copy. If the card has none to spare, it tells where to get it.
    void OnBtnSelectCard();

    void OnBtnMinusCard() { _SelectCardCount = 0; }

    Async<> OnClickExchange();
    void ShowPopupItemDetailInfo();

  private:
    void Initilize() override;
    void SetCardImage(long cardId);
    void SetChangeItem(long cardId);
    void ShowChosenCount();
    void UpdateChangeItemCount(int chosen);

    Ref<Button> _goBtnItem, minusButton, _goBtnExchange;
    Ref<Object> goSelectItem, _goBtnOn;
    Ref<Image> cardImg;
    Ref<Slider> itemSlider;
    Ref<Text> itemCount, itemSelectCount, _textNoCard;
    std::vector<Ref<stItemSlotUI>> _arrItemSlot;
    int _iTotalCardCount = 0; // the copies that may be exchanged
    Value<int> _SelectCardCount;
};

} // namespace game
