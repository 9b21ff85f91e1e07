// The currency shop: action points, gold and crystals, each on a tab.
#pragma once
#include "game/common/types/reward_type.h"
#include "game/shop/shop_manager.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class ListView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class TabController;

class PopupBuyMoney : public Popup {
    POPUP(PopupBuyMoney)
  public:
    // Chooses the tab that is built when the list arrives. A currency without a tab changes nothing.
    void StartTab(CURRENCY_TYPE currency);
    // Selects the currency's tab, if it has one.
    void SelectTab(CURRENCY_TYPE currency);

  private:
    void OnStart() override;
    void OnDestroy() override;
    Async<> LoadProducts();
    void OnTabSelected(int tabIndex);
    void SetScroll(int tabIndex);
    Component* OnGetShopItemByIndex(int row);
    void ChannelConnectPopup();
    void ShowGemInfo(bool isShown);

    ProductList DataList;
    int StartTabIndex = 0;
    // The server has refused the list. A tap on any tab asks again.
    bool isListRefused = false;
    // Set once the account-link prompt has been considered.
    bool JustOne = false;
    Ref<Text> Title, Charge, Free, ChargeValue, FreeValue;
    Ref<Button> CloseButton, GemInfoBtnOn, GemInfoBtnOff, GemInfoCloseBtn;
    Ref<TabController> TabControl;
    Ref<ListView> Scroll;
    Ref<Object> GemInfo;
};

} // namespace game
