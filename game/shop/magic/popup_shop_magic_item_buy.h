// Chooses how many pieces to buy of the good behind a door. The door buys them, and closes the popup.
#pragma once
#include "game/app/core/callback.h"
#include "game/app/core/value_callback.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Image;
class ListView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CharacterCardItemUI;
class CMemberCardItem;

struct MagicShopItemData {
    std::string strTitle;
    long gdid = 0, resID = 0;
    // The pieces left, and the discount in percent.
    int maxCnt = 0, rate = 0;
    // The prices of one piece in keys, after and before the discount.
    long cost = 0, origin_cost = 0;
    // The owned cards that need the good to evolve.
    std::vector<Ref<CMemberCardItem>> CardList;
    ValueCallback<int> actBuy;
};

// Chooses a count from 1 to a maximum.
class BuyQuantity : public Component {
    COMPONENT(BuyQuantity)
  public:
    // Begins at 1, and tells the callback of every count.
    void Init(int maximum, ValueCallback<int> onCount);

    int BuyCnt() const { return Count; }

  private:
    void Step(int step);
    void SetCount(int count);

    int Count = 0, maxCount = 1;
    ValueCallback<int> CntAct;
    Ref<Text> txtCnt;
};

// A buy button with a price in keys.
class BuyKeyButton : public Component {
    COMPONENT(BuyKeyButton)
  public:
    void Init(Callback onBuy);
    // Shows the price of this many pieces. The sale parts show only for a rate above 0, which is in percent.
    void SetData(int rate, long unitCost, long unitCostBeforeDiscount, int count);
    void SetCost(int count);

  private:
    long cost = 0, origin_cost = 0;
    Callback buyAction;
    Ref<Text> txtCost, txtRate, txtOriginCost;
    Ref<Object> objSale, objOriginCost;
};

// A card that needs the good, covered once it has reached its last stage.
class MagicCardSlot : public Component {
    COMPONENT(MagicCardSlot)
  public:
    void SetCardUI(const CMemberCardItem& card);

  private:
    void InitUI();

    bool Isinit = false;
    Ref<CharacterCardItemUI> CardUI;
    Ref<Object> objComplete;
};

class PopupShopMagicItemBuy : public Popup {
    POPUP(PopupShopMagicItemBuy)
  public:
    using PopShopMagicItemData = MagicShopItemData;

    void Init();
    void SetUI(const PopShopMagicItemData& offer);

  private:
    void OnBuyTapped();
    void ShowNeededCards();
    Component* CardAt(int index);

    PopShopMagicItemData data;
    Ref<Text> txtTitle, txtNotCardItem, pieceAmount;
    Ref<Image> imgRes;
    Ref<BuyQuantity> Quantity;
    Ref<BuyKeyButton> OkButton;
    Ref<Object> ObjNeedCard, mailNotice;
    Ref<ListView> loopScroll;
};

} // namespace game
