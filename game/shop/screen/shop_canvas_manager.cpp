/*
 * Opens the shop: prepares an empty screen, loads the products, then shows the tabs and the list
 * of the selected tab. Initialize hides what depends on the products and starts LoadAndShow, a
 * coroutine that is kept in loading. The requested tab lives in a singleton outside the screen, so
 * it can be set before the screen exists. SetTabState is also handed to the tab UI as a callback,
 * so the tabs can be checked again later.
 */
#include "game/shop/screen/shop_canvas_manager.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "game/app/core/core_services.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/singleton.h"
#include "game/data/assets/asset_service.h"
#include "game/net/packet/packet_exception.h"
#include "game/shared_ui/helpers/account_link_offer.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/widgets/closed_notice.h"
#include "game/shop/product_views.h"
#include "game/shop/screen/shop_ui_manager.h"
#include <algorithm>

namespace game {

DESCRIBE(ShopCanvasManager, ICanvasManager, FIELD(bg, "Background"), FIELD(shopUI, "Content"), FIELD(CategoryTab, "Content/Tabs"),
         FIELD(closedNotice, "Closed"));

namespace {

struct ShopEntry : Singleton<ShopEntry, Forgets::Nothing> {
    SUB_CATEGORY tab = SUB_CATEGORY::NONE;
    Ref<ShopCanvasManager> screen;
};

} // namespace

// A tab needs a product that its list shows, too: an empty tab would open the time-over notice again and again.
static bool OpensTab(const ShopData& product, SUB_CATEGORY tab) {
    // LIMIT and DNA need a product with time left, while EVENT also opens for one whose remain_ts
    // is 0. LIMIT further counts only products of type INAPP_PACKAGE.
    const ShopTableData& terms = *product.TableData;
    if (terms.Category != CATEGORY::SHOP || terms.SubCategory != tab) return false;
    if (!PassesLimit(product) || !IsOnOffer(product)) return false;
    if (tab == SUB_CATEGORY::LIMIT && terms.Product_Type != PRODUCT_TYPE::INAPP_PACKAGE) return false;
    return tab == SUB_CATEGORY::EVENT || product.remain_ts > 0;
}

Ref<ShopCanvasManager> ShopCanvasManager::Instance() {
    Ref<ShopCanvasManager>& screen = ShopEntry::Instance().screen;
    if (!screen) screen = Stage::Find<ShopCanvasManager>(true);
    return screen;
}

SUB_CATEGORY& ShopCanvasManager::TabKind() { return ShopEntry::Instance().tab; }

void ShopCanvasManager::Initialize() {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Show(HUD_TYPE::SUB, "Common_Shop");
    bg->SetActive(true);
    CategoryTab->SetActive(false);
    closedNotice->SetActive(false);
    shopUI->HideLists();
    shopUI->InitTab({this, &Self::SetTabState});
    loading = LoadAndShow();
}

Async<> ShopCanvasManager::LoadAndShow() {
    ProductList products;
    try {
        products = co_await ShopManager::GetClassifiedShopList(CATEGORY::SHOP);
    } catch (const PacketException&) {
        // The tabs are still hidden from Initialize, so the notice stands without them.
        closedNotice->Show(*this);
        co_return;
    }
    CategoryTab->SetActive(true);
    shopUI->Show();
    // Taking the request resets it to NONE, so it counts for one opening only. The selection must
    // come before SetTabState, which starts from the selected tab and may replace it;
    // SetScrollData then reads the final choice.
    shopUI->SelectTab(std::exchange(TabKind(), SUB_CATEGORY::NONE));
    SetTabState(products);
    shopUI->InitObserve();
    shopUI->SetScrollData(products, shopUI->SelectedTab());
    ChannelConnectPopup();
}

void ShopCanvasManager::ChannelConnectPopup() { RunWhileAlive(OfferAccountLinkIfUnlinked()); }

void ShopCanvasManager::SetTabState(const ProductList& products) {
    using enum SUB_CATEGORY;
    auto isShown = [&](SUB_CATEGORY tab) { return std::ranges::any_of(products, [tab](Product each) { return OpensTab(*each, tab); }); };
    SUB_CATEGORY wanted = shopUI->SelectedTab();
    for (SUB_CATEGORY tab : {LIMIT, EVENT, DNA}) {
        if (isShown(tab)) {
            shopUI->SetUseTab(tab);
        } else {
            shopUI->SetUnUseTab(tab);
            if (wanted == tab) wanted = NONE;
        }
    }
    // Without a usable choice the shop falls back to LIMIT, then to PACKAGE, which is not tested
    // for products. If EVENT was selected and both EVENT and LIMIT are empty, the result is
    // PACKAGE.
    if (wanted == NONE) wanted = isShown(LIMIT) ? LIMIT : PACKAGE;
    shopUI->SelectTab(wanted);
}

void ShopCanvasManager::ShopDataListUpdate(Product product) { shopUI->ShopItemListUpdate(product); }

// The products go with the scene, so that they stay in sight while the screen fades.
void ShopCanvasManager::BackEventProcess() {
    if (BackEvent) return BackEvent();
    NavigationManager::BackEventFromContent();
    // Loading stops so that a late answer cannot fill a screen that is being left.
    loading.Stop();
}

void ShopCanvasManager::OnDestroy() { CCoreServices::GetAssetService().RemoveAllDynamicResourcePool(); }

} // namespace game
