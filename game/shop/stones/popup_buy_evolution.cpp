/*
 * Sells the products of one shop category for purple hearts, in a grid of tiles. Opening it binds
 * the controls, shows the hearts owned and requests the products; the list view then asks for its
 * rows, and each row's tiles are filled from the product list. The chosen counts live here by
 * product id and not in the tiles, so they outlast a tile that is reused for another product and
 * can be summed across the shop. A granted purchase clears its count and redraws the tiles from
 * that store.
 */
#include "game/shop/stones/popup_buy_evolution.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/system/sys_defines.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/player/items/inventory_manager.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shop/product_views.h"
#include "game/shop/stones/shop_evo_item_slot.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>

namespace game {

const POPUP_TYPE PopupBuyEvolution::Kind = POPUP_TYPE::BUY_EVOLUTION;
DESCRIBE(PopupBuyEvolution, Popup, FIELD(_cost, "Box/Value/Text/Text"), FIELD(_closeButton, "Box/Close"),
         FIELD(_loopListView, "Box/Scroll View"));

int PopupBuyEvolution::HeartsOwned() {
    return CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, CSysDefines::PURPLE_HEART_ITEM_INDEX);
}

Ref<BasePopup> PopupBuyEvolution::ShowShortageNotice() {
    if (CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP)) return {};
    return CPopupManager::ShowTitleNotice("Shop_DANpopup_guidance", "Shop_DANpopup_Introduce", ButtonLayOutType::ONE, "Common_OK");
}

void PopupBuyEvolution::OpenUI(Callback result) {
    _result = result;
    // Comes before the request, so the close button works and the hearts show while the products
    // are still on their way.
    InitUI();
    RunWhileAlive(LoadProducts());
}

void PopupBuyEvolution::InitUI() {
    _closeButton->Bind(this, &Self::OnBackKeyPress);
    _loopListView->Bind(this, &Self::OnGetItemByIndex);
    SetPurpleHeartCount();
}

Async<> PopupBuyEvolution::LoadProducts() {
    try {
        SetData(co_await ShopManager::GetClassifiedShopList(CATEGORY::CARD_EVOL));
    } catch (const PacketException&) {
        // The player has been told, and the grid stays empty.
    }
}

void PopupBuyEvolution::SetData(const ProductList& products) {
    _itemDataList = products;
    SetListItemTotalCount();
    SetPurpleHeartCount();
}

void PopupBuyEvolution::SetListItemTotalCount() { RestartList(*_loopListView, GridRowsFor(_itemDataList.size())); }

void PopupBuyEvolution::SetPurpleHeartCount() {
    _haveHeartCount = HeartsOwned();
    _cost->SetText(std::to_string(_haveHeartCount));
}

void PopupBuyEvolution::RefreshAllItem() {
    _loopListView->Refresh();
    SetPurpleHeartCount();
}

Component* PopupBuyEvolution::OnGetItemByIndex(int row) {
    Component* tiles = _loopListView->Take("BuyEvolutionGridSlot");
    // With 3 products per row, row 2 would start at position 6. Tiles past the end of the list get
    // a null product and are hidden, as can happen in the last row.
    size_t position = size_t(row) * ProductsPerGridRow;
    for (Ref<ShopEvoItemSlot> tile : tiles->GetObject().AllInChildren<ShopEvoItemSlot>(true)) {
        Product product = position < _itemDataList.size() ? _itemDataList[position++] : nullptr;
        tile->SetActive(bool(product));
        if (!product) continue;
        tile->InitUI(this);
        tile->SetData(product, GetSelectItemCnt(product->gdid));
        tile->SetEditingCount(IsEditingCount);
    }
    return tiles;
}

int PopupBuyEvolution::GetSelectItemCnt(long productId) const {
    auto found = SelectCnt.find(productId);
    return found == SelectCnt.end() ? 0 : found->second;
}

long PopupBuyEvolution::TotalDNACnt() const {
    long total = 0;
    for (auto [productId, count] : SelectCnt) total += count;
    return total;
}

void PopupBuyEvolution::FollowTyping() {
    std::vector<Ref<ShopEvoItemSlot>> tiles = GetListView()->GetObject().AllInChildren<ShopEvoItemSlot>();
    // Asks all tiles and not just the one that changed, so a focus that moves straight from one
    // tile to another keeps the buttons off.
    IsEditingCount = std::ranges::none_of(tiles, [](Ref<ShopEvoItemSlot> tile) { return tile->IsTyping(); });
    for (Ref<ShopEvoItemSlot> tile : tiles) tile->SetEditingCount(IsEditingCount);
}

Async<> PopupBuyEvolution::OnBtnBuyItem(Product product, int count) {
    if (_isWaitPacket || count == 0) co_return;
    // A price of 50 and a count of 3 need 150 hearts; the price is widened first so that the
    // product is not computed as an int.
    if (_haveHeartCount == 0 || _haveHeartCount < long(product->TableData->Price_Value) * count) {
        ShowShortageNotice();
        co_return;
    }
    // Lowers the flag again however the coroutine ends. Otherwise a refused purchase would block
    // all later ones.
    ScopedValue underWay(_isWaitPacket, true, false);
    if (!co_await IsGranted(ShopManager::BuyShopItem(product->gdid, count))) co_return;
    // A refused purchase has returned above and keeps its count. The count is cleared before the
    // redraw, because the tiles read it back from the map.
    SetSelectItemCnt(product->gdid, 0);
    if (!product->PackageData.empty()) PlayRewardEntries({{REWARD_TYPE::NONE, product->PackageData[0].Reward_Sub_Type, count}});
    if (GetObject().IsActive()) RefreshAllItem();
}

void PopupBuyEvolution::OnBackKeyPress() {
    CSoundManager::PlayTouchSound();
    _result();
    Close();
}

} // namespace game
