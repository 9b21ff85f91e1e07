/*
 * Builds the currency shop from the cached product list, filtered for the selected tab. OnStart
 * binds the widgets and starts LoadProducts, which opens the tab in StartTabIndex once the server
 * has granted the list. Tab changes arrive in OnTabSelected, which rebuilds the rows through
 * SetScroll or, after a refusal, asks the server again. SetScroll leaves its result in DataList,
 * from which OnGetShopItemByIndex fills the rows.
 */
#include "game/shop/currency/popup_buy_money.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/is_granted.h"
#include "game/shared_ui/helpers/account_link_offer.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shop/currency/buy_money_slot.h"
#include "game/shop/product_views.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/tab_controller.h"
#include <algorithm>

namespace game {

const POPUP_TYPE PopupBuyMoney::Kind = POPUP_TYPE::BUY_MONEY;
DESCRIBE(PopupBuyMoney, Popup, FIELD(Title, "Box/Title/Text"), FIELD(CloseButton, "Box/CloseBtn"), FIELD(TabControl, "Box/Tabs"),
         FIELD(Scroll, "Box/List"), FIELD(Charge, "Box/Gems/Balances/Paid/Caption"), FIELD(ChargeValue, "Box/Gems/Balances/Paid/Value"),
         FIELD(Free, "Box/Gems/Balances/Free/Caption"), FIELD(FreeValue, "Box/Gems/Balances/Free/Value"), FIELD(GemInfo, "Box/GemInfo"),
         FIELD(GemInfoCloseBtn, "Box/GemInfo"), FIELD(GemInfoBtnOn, "Box/Gems/InfoOn"), FIELD(GemInfoBtnOff, "Box/Gems/InfoOff"));

namespace {

struct CurrencyTab {
    CURRENCY_TYPE currency;
    SUB_CATEGORY subCategory;
    PRODUCT_TYPE productType;
    const char* heading;
};

} // namespace

// The order must match the tab names set in OnStart, because an index into this table is also a
// tab index: gold is 1 in both.
constexpr CurrencyTab Tabs[] = {{CURRENCY_TYPE::AP, SUB_CATEGORY::AP, PRODUCT_TYPE::AP, "Shop_Info_Buy_feather"},
                                {CURRENCY_TYPE::GOLD, SUB_CATEGORY::GOLD, PRODUCT_TYPE::GOLD, "Common_Info_Buy_Gold"},
                                {CURRENCY_TYPE::GEM, SUB_CATEGORY::CRYSTAL, PRODUCT_TYPE::INAPP_CRYSTAL, "Common_Info_Buy_Crystal"}};

static std::optional<int> TabIndexOf(CURRENCY_TYPE currency) {
    const CurrencyTab* found = std::ranges::find(Tabs, currency, &CurrencyTab::currency);
    if (found == std::end(Tabs)) return {};
    return int(found - Tabs);
}

void PopupBuyMoney::StartTab(CURRENCY_TYPE currency) { StartTabIndex = TabIndexOf(currency).value_or(StartTabIndex); }

void PopupBuyMoney::SelectTab(CURRENCY_TYPE currency) {
    if (std::optional<int> index = TabIndexOf(currency)) TabControl->SelectTab(*index);
}

void PopupBuyMoney::OnStart() {
    ShowGemBalances(*Charge, *ChargeValue, *Free, *FreeValue);
    Scroll->Bind(this, &Self::OnGetShopItemByIndex);
    CloseButton->Bind(this, [this] { Close(); });
    TabControl->SetTabName({"Shop_Tab_Wings", "Shop_Tab_Gold", "Shop_Tab_Crystals"});
    TabControl->SelectedTabIndex.BindChanges(this, &Self::OnTabSelected);
    ShowGemInfo(false);
    GemInfoBtnOn->Bind(this, [this] { ShowGemInfo(true); }, ShortRest);
    for (Ref<Button> button : {GemInfoBtnOff, GemInfoCloseBtn}) button->Bind(this, [this] { ShowGemInfo(false); }, ShortRest);
    RefreshHudCurrencies();
    RunWhileAlive(LoadProducts());
}

void PopupBuyMoney::OnDestroy() { DisposeRows<BuyMoneyGridSlot>(Scroll); }

Async<> PopupBuyMoney::LoadProducts() {
    isListRefused = !co_await IsGranted(ShopManager::GetClassifiedShopList(CATEGORY::CURRENCY));
    if (isListRefused) {
        // With no tab selected, a tap on any of them, even the one chosen last, is a change that
        // reaches OnTabSelected.
        TabControl->SelectedTabIndex = TabController::NoTab;
        co_return;
    }
    TabControl->SelectTab(StartTabIndex);
    // The list is built here directly, so it does not depend on the selection having changed.
    SetScroll(StartTabIndex);
}

void PopupBuyMoney::OnTabSelected(int tabIndex) {
    if (tabIndex == TabController::NoTab) return;
    if (!isListRefused) return SetScroll(tabIndex);
    // The tapped tab becomes the one that LoadProducts opens if the list is granted this time.
    StartTabIndex = tabIndex;
    RunWhileAlive(LoadProducts());
}

void PopupBuyMoney::SetScroll(int tabIndex) {
    ChannelConnectPopup();
    bool isKnownTab = tabIndex >= 0 && tabIndex < std::ssize(Tabs);
    // An index outside the table falls back to entry 0, action points, so the array is not read
    // out of bounds.
    const CurrencyTab& tab = Tabs[isKnownTab ? tabIndex : 0];
    Title->SetText(GetString(tab.heading));
    // Without a cached list DataList is empty, and the tab shows no products.
    DataList = ShopManager::GetCachedMoneyShopList().value_or(ProductList());
    // To stay, a product must match both the subcategory and the product type of the tab.
    std::erase_if(DataList, [&](Product each) {
        return each->TableData->SubCategory != tab.subCategory || each->TableData->Product_Type != tab.productType;
    });
    RestartList(*Scroll, GridRowsFor(DataList.size()));
}

Component* PopupBuyMoney::OnGetShopItemByIndex(int row) {
    auto* slots = Scroll->Take<BuyMoneyGridSlot>("BuyMoneyGridSlot");
    slots->Show(DataList, row);
    return slots;
}

void PopupBuyMoney::ChannelConnectPopup() {
    // The exchange returns the old flag: the first call gets false and starts the offer, later
    // ones get true and do nothing.
    if (!std::exchange(JustOne, true)) RunWhileAlive(OfferAccountLinkIfUnlinked());
}

void PopupBuyMoney::ShowGemInfo(bool isShown) {
    GemInfo->SetActive(isShown);
    GemInfoBtnOn->SetActive(!isShown);
    GemInfoBtnOff->SetActive(isShown);
}

} // namespace game
