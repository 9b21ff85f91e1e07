// The member-stone shop. The counts chosen on all its tiles share the player's purple hearts.
#pragma once
#include "game/app/core/callback.h"
#include "game/shop/shop_manager.h"
#include "game/ui/popup/popup.h"
#include <map>

namespace engine {
class Button;
class ListView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class BasePopup;

class PopupBuyEvolution : public Popup {
    POPUP(PopupBuyEvolution)
  public:
    static int HeartsOwned();
    // Opens the notice that hearts are missing. Returns null, and opens none, if a standard popup is open already.
    static Ref<BasePopup> ShowShortageNotice();

    // Requests the products. The callback runs when the player closes the popup.
    void OpenUI(Callback result);
    void SetData(const ProductList& products);

    Ref<ListView> GetListView() const { return _loopListView; }

    // Returns the count that has been chosen for the product, or 0.
    int GetSelectItemCnt(long productId) const;

    void SetSelectItemCnt(long productId, int count) { SelectCnt[productId] = count; }

    // Returns the sum of all chosen counts.
    long TotalDNACnt() const;
    // Turns the buttons of all tiles off while a count is being typed on one of them, and on again afterwards.
    void FollowTyping();
    // Buys so many units. It does nothing while another purchase is in flight.
    Async<> OnBtnBuyItem(Product product, int count);
    void OnBackKeyPress() override;

  private:
    void InitUI();
    Async<> LoadProducts();
    void SetListItemTotalCount();
    void SetPurpleHeartCount();
    void RefreshAllItem();
    Component* OnGetItemByIndex(int row);

    ProductList _itemDataList;
    std::map<long, int> SelectCnt;
    int _haveHeartCount = 0;
    Callback _result;
    bool _isWaitPacket = false;
    // False while a tile's input has the focus.
    bool IsEditingCount = true;
    Ref<Text> _cost;
    Ref<Button> _closeButton;
    Ref<ListView> _loopListView;
};

} // namespace game
