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

// The card whose copies are given up. A tap on it chooses one more.
class stCardSlotUI : public Component {
    COMPONENT(stCardSlotUI)
  public:
    Ref<Object> goSelectItem; // the badge with the chosen count
    Ref<Button> minusButton;
    Ref<Image> cardImg;
    Ref<Slider> itemSlider;
    Ref<Text> itemCount, itemSelectCount; // the copies that are left, and those chosen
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

    // Exchanges the chosen copies, and presents what they have yielded.
    Async<> OnClickExchange();
    // Opens the popup that tells where the card can be found.
    void ShowPopupItemDetailInfo();

    // Returns the id of the card last shown.
    long ItemIndex() const { return _lItemIndex; }

  private:
    void Initilize() override;
    void SetCardImage(long cardId);
    void SetChangeItem(long cardId);
    void ShowChosenCount();
    void UpdateChangeItemCount(int chosen);

    Ref<stCardSlotUI> _cardSlotUI;
    Ref<Button> _goBtnItem, _goBtnExchange;
    Ref<Object> _goBtnOn;
    Ref<Text> _textNoCard;
    std::vector<Ref<stItemSlotUI>> _arrItemSlot;
    long _lItemIndex = 0;
    int _iTotalCardCount = 0; // the copies that may be exchanged
    Value<int> _SelectCardCount;
};

} // namespace game
