// The shop screen's tabs, its three lists, and the panel above the event and heart grids.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/value_callback.h"
#include "game/shop/shop_manager.h"

namespace engine {
class Button;
class ListView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class TabController;
class TimeStream;
struct TimeStreamData;

// Returns whether the product has no limit or has purchases left. A negative limit never passes.
bool PassesLimit(const ShopData& product);
// Returns whether the shop screen lists the product.
bool IsOnOffer(const ShopData& product);

class ShopUIManager : public Component {
    COMPONENT(ShopUIManager)
  public:
    // Labels the tabs. The callback decides anew which of them are shown.
    void InitTab(ValueCallback<ProductList> refreshTabs);
    // These two show and hide a tab.
    void SetUseTab(SUB_CATEGORY tab);
    void SetUnUseTab(SUB_CATEGORY tab);
    // A sub category without a tab counts as one of the packs.
    void SelectTab(SUB_CATEGORY tab);

    SUB_CATEGORY SelectedTab() const { return selectedTab; }

    // Activates the screen and binds its lists, which stay hidden until a tab is filled.
    void Show();
    void HideLists();
    // Begins to follow the selected tab and the shop manager's flags.
    void InitObserve();
    // Lists the products that are on offer in this tab.
    void SetScrollData(const ProductList& products, SUB_CATEGORY tab);
    // Replaces the listed product that has the same id, without redrawing. Null changes nothing.
    void ShopItemListUpdate(Product product);
    // Releases the rows and countdowns. A second call does nothing.
    void Close();

  private:
    void OnStart() override;

    void OnDestroy() override { Close(); }

    Async<> OnInfoTapped();
    Async<> GuardPrices();
    void OnTabSelected(int index);
    void OnReloadWanted(bool isWanted);
    void OnDataExpired();
    void OnCountWanted(Value<bool>& flag, SUB_CATEGORY tab);
    // Loads and lists the selected tab's products.
    Async<> InitScroll();
    // Does the same, and shows a limited tab only if it still has products.
    Async<> Reload();
    Ref<ListView> ListOf(SUB_CATEGORY tab) const;
    Product ProductAt(int position) const;
    Product FirstProductOf(SUB_CATEGORY tab) const;
    Component* OnGetShopItemByIndex(int row);
    Component* OnGetShopCurrencyByIndex(int row);
    Component* OnGetShopDNAByIndex(int row);

    void SetEventShopInfo(SUB_CATEGORY tab);
    void ShowOwnedCurrency(const ShopData& product);
    void ShowRemainingTime(long seconds, SUB_CATEGORY tab);
    Ref<TimeStream> GetEventShopTimeStream();
    Ref<TimeStream> GetDNAShopTimeStream();
    // These two start or restart their tab's countdown, or else end it.
    void SetEventShopRemainTimeStream(bool countsDown, long seconds);
    void SetDNAShopRemainTimeStream(bool countsDown, long seconds);
    void CountDown(TimeStream& stream, long seconds);
    void DropCountdowns();
    void OnTick(const TimeStreamData& time);
    Async<> ReportTimeOver();

    Ref<ListView> Scroll, EventScroll, DNAScroll;
    Ref<TabController> TabControl;
    Ref<Object> ShopEventInfo;
    Ref<Button> DNAGachaInfoBtn;
    Ref<Text> timeText;
    ProductList shopItemList;
    ValueCallback<ProductList> TabRefresh;
    bool IsTabRefresh = false, isListRefused = false, isClosed = false, isSelectingTab = false;
    SUB_CATEGORY selectedTab = SUB_CATEGORY::NONE;
    // Only the selected tab's countdown runs.
    Ref<TimeStream> EventShopOnTimeStream, DNAShopOnTimeStream;
    Routine reloading;
};

} // namespace game
