/*
 * Runs the shop screen's tabs, lists and panel. A tap, a raised flag or expired data starts
 * InitScroll, which requests the SHOP products; SetScrollData then filters and sorts them into
 * shopItemList, and the row callbacks fill the tiles from it by position. For the event and heart
 * tabs it also fills the panel. Show binds the lists and hides them, so it belongs before
 * SetScrollData, and InitObserve connects taps and flags. Close stops the load held in reloading
 * before it releases rows and products.
 */
#include "game/shop/screen/shop_ui_manager.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/global_timer.h"
#include "game/common/time_units.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/packet_exception.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/helpers/data_expiry.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/shop/currency/buy_dna_slot.h"
#include "game/shop/currency/buy_money_slot.h"
#include "game/shop/product_views.h"
#include "game/shop/screen/shop_canvas_manager.h"
#include "game/shop/screen/shop_item_slot.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/tab_controller.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {

using enum SUB_CATEGORY;

DESCRIBE(ShopUIManager, Component, FIELD(TabControl, "Tabs"), FIELD(Scroll, "ScrollView"), FIELD(EventScroll, "EventScrollView"),
         FIELD(DNAScroll, "DNAScrollView"), FIELD(ShopEventInfo, "Info"), FIELD(DNAGachaInfoBtn, "Info/Top/Btn_info"),
         FIELD(timeText, "Info/Top/Time/TimeCount/Time"));

// The order must match the names in InitTab, because IndexOf turns a position here into the tab
// number that TabControl uses: PACKAGE is 1 and DNA is 3.
constexpr SUB_CATEGORY Tabs[] = {LIMIT, PACKAGE, EVENT, DNA};
constexpr const char *EventShopTimerKey = "eventshoptimerkey", *DNAShopTimerKey = "dnashoptimerkey";

// Returns the tab's position in the bar, or -1.
static int IndexOf(SUB_CATEGORY tab) {
    const SUB_CATEGORY* found = std::ranges::find(Tabs, tab);
    return found == std::end(Tabs) ? -1 : int(found - Tabs);
}

// 61 seconds take the clock form, 60 and fewer the sentence in seconds, and a negative time reads
// as 0.
static std::string RemainingTimeText(long seconds) {
    if (seconds > SecondsPerMinute) return TimeTexts::GetDDHHMMSS(double(seconds));
    return GetStringFormat("Common_Notification_Remaining_Sec", std::max(seconds, 0L));
}

static void EndCountdown(Ref<TimeStream>& stream) {
    if (stream) stream->Remove();
    stream = {};
}

bool PassesLimit(const ShopData& product) {
    int limit = product.TableData->Price_Limit;
    return limit == 0 || (limit > 0 && product.buy_leave_user > 0);
}

bool IsOnOffer(const ShopData& product) {
    switch (product.TableData->Product_Type) {
        case PRODUCT_TYPE::INAPP_PACKAGE:
            // A package outside CATEGORY::SHOP skips both tests. Within it, a remain_ts of 0 drops
            // the package and a negative one does not.
            return product.TableData->Category != CATEGORY::SHOP || (product.remain_ts != 0 && PassesLimit(product));
        case PRODUCT_TYPE::SHOP_DNA_PRODUCT: return PassesLimit(product);
        case PRODUCT_TYPE::EVENT_SHOP_PRODUCT: return !product.PackageData.empty() && PassesLimit(product);
        default: return true;
    }
}

void ShopUIManager::OnStart() {
    DNAGachaInfoBtn->Bind(this, &Self::OnInfoTapped, ShortRest);
    RunWhileAlive(GuardPrices());
}

// The event and heart shops sell without a question, and a popup's button may lie over a price.
Async<> ShopUIManager::GuardPrices() {
    for (;;) {
        // Both waits are needed: with the second alone, the loop would arm the guard again and
        // again while no popup is open.
        co_await Until([] { return CPopupManager::HasSomePopup(); });
        co_await Until([] { return !CPopupManager::HasSomePopup(); });
        for (Ref<ListView> list : {EventScroll, DNAScroll}) IgnoreTapsAtFirst(list->GetObject());
    }
}

Async<> ShopUIManager::OnInfoTapped() {
    constexpr int HeartShopOddsPage = 23;
    co_await CCorvaneSDK::ShowPromotion(HeartShopOddsPage);
    IgnoreTapsAtFirst(DNAScroll->GetObject()); // The page's "OK" lies over prices, which buy without a question.
}

// The tabs.

void ShopUIManager::InitTab(ValueCallback<ProductList> refreshTabs) {
    TabRefresh = refreshTabs;
    TabControl->SetTabName({"Shop_LimitedSell", "Shop_Package", "Shop_Tab_Title_Event", "Common_Item_Heart"});
}

void ShopUIManager::SetUseTab(SUB_CATEGORY tab) { TabControl->SetUseTab(IndexOf(tab)); }

void ShopUIManager::SetUnUseTab(SUB_CATEGORY tab) { TabControl->SetUnUseTab(IndexOf(tab)); }

void ShopUIManager::SelectTab(SUB_CATEGORY tab) {
    ScopedValue selecting(isSelectingTab, true, false);
    // Keeps a sub category that has no tab, so a reload still filters by it although the bar marks
    // the packs.
    selectedTab = tab;
    int index = IndexOf(tab);
    TabControl->SelectTab(index >= 0 ? index : IndexOf(PACKAGE));
    // The bar follows its buttons only from its first frame on. Without a tab of its own, a tap on the packs is a change.
    TabControl->SelectedTabIndex = index;
}

void ShopUIManager::Show() {
    // Allows a visit after Close, which leaves this flag raised; reloads would otherwise be
    // ignored and the next Close would do nothing.
    isClosed = false;
    SetActive(true);
    Scroll->Bind(this, &Self::OnGetShopItemByIndex);
    EventScroll->Bind(this, &Self::OnGetShopCurrencyByIndex);
    DNAScroll->Bind(this, &Self::OnGetShopDNAByIndex);
    HideLists();
}

void ShopUIManager::HideLists() {
    for (Ref<ListView> list : {Scroll, EventScroll, DNAScroll}) list->SetActive(false);
    ShopEventInfo->SetActive(false);
}

void ShopUIManager::InitObserve() {
    // A flag that was raised while no shop was open would never change again.
    ShopManager& shop = ShopManager::Instance();
    shop.ForceUpdateShopListObserver = false;
    shop.EventCurrencyItemUpdateObserver = false;
    shop.DNAUpdateObserver = false;
    shop.ForceUpdateShopListObserver.BindChanges(this, &Self::OnReloadWanted);
    DataExpiry::Count().BindChanges(this, &Self::OnDataExpired);
    shop.EventCurrencyItemUpdateObserver.BindChanges(
        this, [this] { OnCountWanted(ShopManager::Instance().EventCurrencyItemUpdateObserver, EVENT); });
    shop.DNAUpdateObserver.BindChanges(this, [this] { OnCountWanted(ShopManager::Instance().DNAUpdateObserver, DNA); });
    TabControl->SelectedTabIndex.BindChanges(this, &Self::OnTabSelected);
}

void ShopUIManager::OnTabSelected(int index) {
    if (index == TabController::NoTab || isSelectingTab) return; // The caller of SelectTab has the list already.
    if (Tabs[index] == selectedTab && !isListRefused) return;
    selectedTab = Tabs[index];
    reloading = InitScroll();
}

void ShopUIManager::OnReloadWanted(bool isWanted) {
    if (!isWanted || isClosed) return;
    reloading = Reload();
    // Lowered at once so that the next request is a change again. The change calls back with
    // false, which returns at the first line.
    ShopManager::Instance().ForceUpdateShopListObserver = false;
}

void ShopUIManager::OnDataExpired() {
    if (!isClosed) reloading = ReloadInPlace(ListOf(selectedTab), Reload());
}

// shopItemList holds one tab's products. If the flag concerns the other grid, no product is found
// and the flag is merely lowered; SetEventShopInfo reads the count when that grid is filled.
void ShopUIManager::OnCountWanted(Value<bool>& flag, SUB_CATEGORY tab) {
    if (!flag) return;
    if (Product first = FirstProductOf(tab)) ShowOwnedCurrency(*first);
    flag = false;
}

// The lists.

Async<> ShopUIManager::Reload() {
    // The packs are left out, so reloading them does not touch the tabs. If the request fails, the
    // mark stays up and the next list that arrives refreshes the tabs.
    if (selectedTab == LIMIT || selectedTab == EVENT || selectedTab == DNA) IsTabRefresh = true;
    return InitScroll();
}

Async<> ShopUIManager::InitScroll() {
    ProductList products;
    try {
        products = co_await ShopManager::GetClassifiedShopList(CATEGORY::SHOP);
    } catch (const NotFoundPacketResultException&) {
        // An answer without a list leaves the rows as they are. This handler has to stand before
        // the general one, which would also catch the exception and hide the lists.
        co_return;
    } catch (const PacketException&) {
        HideLists();
        // Lets OnTabSelected accept a tap on the tab that is already selected. The change to NoTab
        // below starts no request, since that method ignores it.
        isListRefused = true;
        TabControl->SelectedTabIndex = TabController::NoTab; // A tap on this tab asks again.
        co_return;
    }
    isListRefused = false;
    if (std::exchange(IsTabRefresh, false)) {
        // If the callback selects another tab, the lines below already use it, since they read
        // selectedTab afterwards.
        TabRefresh(products);
        ShopCanvasManager::TabKind() = selectedTab; // The next visit begins here, too.
    }
    SetScrollData(products, selectedTab);
}

void ShopUIManager::SetScrollData(const ProductList& products, SUB_CATEGORY tab) {
    shopItemList = products;
    std::erase_if(shopItemList, [tab](Product each) { return each->TableData->SubCategory != tab || !IsOnOffer(*each); });
    std::ranges::stable_sort(shopItemList, {}, [](const Product& each) { return each->TableData->Order; });
    HideLists();
    // The two countdowns write to the same timeText, so the previous tab's must end before the
    // panel is filled.
    DropCountdowns();
    bool isGrid = tab == EVENT || tab == DNA;
    Ref<ListView> list = ListOf(tab);
    // The row callbacks read shopItemList by position, so it must be filtered and sorted before
    // this.
    RestartList(*list, isGrid ? GridRowsFor(shopItemList.size()) : int(shopItemList.size()));
    if (isGrid) SetEventShopInfo(tab);
    list->SetActive(true);
    if (isGrid) IgnoreTapsAtFirst(list->GetObject()); // A purchase may have put another product under the thumb.
}

Ref<ListView> ShopUIManager::ListOf(SUB_CATEGORY tab) const {
    if (tab == EVENT) return EventScroll;
    return tab == DNA ? DNAScroll : Scroll;
}

// The new record takes the old one's position, so rows keep their indexes. It stays listed even if
// it no longer passes IsOnOffer, until the next SetScrollData.
void ShopUIManager::ShopItemListUpdate(Product product) {
    if (product) std::ranges::replace_if(shopItemList, [&](Product each) { return each->gdid == product->gdid; }, product);
}

// A position past the end gives null, which leaves the rest of the last grid row blank. The
// position must not be negative.
Product ShopUIManager::ProductAt(int position) const { return position < std::ssize(shopItemList) ? shopItemList[position] : nullptr; }

Product ShopUIManager::FirstProductOf(SUB_CATEGORY tab) const {
    auto found = std::ranges::find(shopItemList, tab, [](const Product& each) { return each->TableData->SubCategory; });
    return found == shopItemList.end() ? nullptr : *found;
}

Component* ShopUIManager::OnGetShopItemByIndex(int row) {
    auto* slots = Scroll->Take<ShopItemSlotList>("SlotShopList");
    slots->Init();
    Product product = ProductAt(row);
    slots->ItemList.at(0)->SetActive(bool(product));
    if (product) slots->ItemList[0]->SetData(product);
    return slots;
}

Component* ShopUIManager::OnGetShopCurrencyByIndex(int row) {
    auto* slots = EventScroll->Take<BuyMoneyGridSlot>("BuyGoodsGridSlot");
    slots->Show(shopItemList, row);
    return slots;
}

Component* ShopUIManager::OnGetShopDNAByIndex(int row) {
    auto* slots = DNAScroll->Take<BuyDNAGridSlot>("BuyDNAGridSlot");
    slots->Init();
    for (int i = 0; i < ProductsPerGridRow; ++i) {
        // With three products to a row, row 2 would take positions 6, 7 and 8. A cell without a
        // product is hidden and still gets null.
        Product product = ProductAt(row * ProductsPerGridRow + i);
        slots->ItemList.at(i)->SetActive(bool(product));
        slots->ItemList[i]->SetShopData(product);
    }
    return slots;
}

// The panel.

void ShopUIManager::SetEventShopInfo(SUB_CATEGORY tab) {
    ShopEventInfo->SetActive(true);
    DNAGachaInfoBtn->SetActive(tab == DNA);
    // The list is sorted, so this is the product with the lowest Order. Its price item and
    // remaining time stand for the whole tab.
    Product first = FirstProductOf(tab);
    if (!first) {
        timeText->SetText(RemainingTimeText(0));
        // The notice ends in a reload, which gives the tab callback the chance to hide the empty
        // tab.
        return RunWhileAlive(ReportTimeOver());
    }
    long currencyId = first->TableData->Price_ID;
    auto currency = CItemManager::GetNormalItemData(currencyId);
    Ref<Image> icon = Find<Image>("Info/Top/Value/Icon/Gem");
    if (currency) ResourceLookups::GetSprite(currency->ResourceID, icon, false);
    else icon->SetActive(false);
    ShowOwnedCurrency(*first);
    ShowRemainingTime(first->remain_ts, tab);
    std::string explanation =
        tab == DNA ? GetString("Shop_DNA_Refresh_Desc") : GetStringFormat("Shop_Event_TimeOver_Desc", NameOfItem(currencyId));
    Find<Text>("Info/Bottom/Box/Title")->SetText(explanation);
}

void ShopUIManager::ShowOwnedCurrency(const ShopData& product) {
    Ref<CItem> owned = CInventoryManager::GetItem(ITEM_TYPE::NORMAL_ITEM, product.TableData->Price_ID);
    Find<Text>("Info/Top/Value/Price")->SetNumber(owned ? owned->ItemCount : 0);
}

void ShopUIManager::ShowRemainingTime(long seconds, SUB_CATEGORY tab) {
    // With 1 second or less the panel shows zero, without a countdown or a notice. From 2 seconds
    // up to a day it counts down; 90000 seconds, which is more than a day, stay as fixed text.
    bool hasTime = seconds > 1;
    timeText->SetText(hasTime ? RemainingTimeText(seconds) : TimeTexts::GetHHMMSSTime(0.0));
    bool countsDown = hasTime && seconds <= SecondsPerDay;
    if (tab == DNA) SetDNAShopRemainTimeStream(countsDown, seconds);
    else SetEventShopRemainTimeStream(countsDown, seconds);
}

Ref<TimeStream> ShopUIManager::GetEventShopTimeStream() {
    EventShopOnTimeStream = GlobalTimer::GetTimeStream(EventShopTimerKey);
    return EventShopOnTimeStream;
}

Ref<TimeStream> ShopUIManager::GetDNAShopTimeStream() {
    DNAShopOnTimeStream = GlobalTimer::GetTimeStream(DNAShopTimerKey);
    return DNAShopOnTimeStream;
}

void ShopUIManager::SetEventShopRemainTimeStream(bool countsDown, long seconds) {
    if (countsDown) CountDown(*GetEventShopTimeStream(), seconds);
    else EndCountdown(EventShopOnTimeStream);
}

void ShopUIManager::SetDNAShopRemainTimeStream(bool countsDown, long seconds) {
    if (countsDown) CountDown(*GetDNAShopTimeStream(), seconds);
    else EndCountdown(DNAShopOnTimeStream);
}

void ShopUIManager::CountDown(TimeStream& stream, long seconds) {
    // Both shops report to the same OnTick, which cannot tell them apart; that works because
    // SetScrollData ends the other countdown first.
    stream.SetTime(double(seconds), 0, TimeStreamType::DECREASE)->OnTimeStreamObservable.Bind(this, &Self::OnTick);
}

void ShopUIManager::DropCountdowns() {
    EndCountdown(EventShopOnTimeStream);
    EndCountdown(DNAShopOnTimeStream);
}

void ShopUIManager::OnTick(const TimeStreamData& time) {
    // The cast drops fractions, so 59.8 reads as 59, and the end reads as 0 whatever CurrentTime
    // holds.
    timeText->SetText(RemainingTimeText(time.IsEnd ? 0 : long(time.CurrentTime)));
    if (time.IsEnd) RunWhileAlive(ReportTimeOver());
}

Async<> ShopUIManager::ReportTimeOver() {
    co_await ShowTimeOverNotice(true)->Answer();
    // Goes through the flag and not straight to Reload, so that OnReloadWanted can ignore it once
    // the screen is closed.
    ShopManager::ForceUpdateShopList();
}

void ShopUIManager::Close() {
    if (std::exchange(isClosed, true)) return;
    // Stopped first, so that a late answer cannot fill lists whose rows are being released.
    reloading.Stop();
    DropCountdowns();
    DisposeRows<ShopItemSlotList>(Scroll);
    DisposeRows<BuyMoneyGridSlot>(EventScroll);
    DisposeRows<BuyDNAGridSlot>(DNAScroll);
    shopItemList.clear();
    TabRefresh = {};
    SetActive(false);
}

} // namespace game
