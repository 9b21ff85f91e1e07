/*
 * Requests product lists, keeps the latest one of three categories, and sends purchases. GoBuy
 * wraps BuyShopItem and turns a PacketException into an empty result; neither calls CheckMyMoney,
 * so a caller that wants the check makes it first. Lists and purchases share isPurchaseUnanswered:
 * a purchase raises it and its answer lowers it, and a list request that finds it raised refreshes
 * the header's currencies.
 */
#include "game/shop/shop_manager.h"
#include "engine/core/object.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/shop/packets.h"
#include "game/shop/screen/shop_canvas_manager.h"

namespace game {

static std::set<long> IdsOf(std::string_view tableName) {
    std::set<long> ids;
    if (auto table = CDataManager::GetTable(tableName))
        for (DataRow row : *table) ids.insert(row.Long("ID"));
    return ids;
}

void ShopManager::LoadBuffData() {
    // The table is read while the capture is made; Publish receives just the finished set, which
    // is empty if the table is missing.
    CDataManager::Publish([ids = IdsOf(EDataDefine::DATA_TABLE_BUFF)] { Instance().BuffIds = ids; });
}

void ShopManager::LoadPriceTierData() {
    CDataManager::Publish([ids = IdsOf(EDataDefine::DATA_TABLE_PRICE_TIER)] { Instance().PriceTierIds = ids; });
}

ShopData ShopManager::ProductOf(const Json& record) {
    ShopData offer = record.As<ShopData>();
    // Keeps the rule that a product has its definition. GetClassifiedShopList drops such records
    // instead.
    if (!offer.TableData) offer.TableData.emplace();
    return offer;
}

void ShopManager::OnRestart() {
    NomalShopList.reset();
    MoneyShopList.reset();
    CardEvolShopList.reset();
}

Async<ProductList> ShopManager::GetClassifiedShopList(CATEGORY type) {
    // This is not a PacketException, so handlers for that type do not catch it.
    if (type < CATEGORY::NONE || type > CATEGORY::CARD_EVOL) throw std::out_of_range("type");
    co_await Outlive();
    CS_SHOP_LIST request;
    request.kind = int(type);
    auto answer = co_await Send(request);
    // The header shows a gain only after its effect, and a purchase whose answer was lost has none.
    if (std::exchange(Instance().isPurchaseUnanswered, false)) RefreshHudCurrencies();
    if (!answer) throw NotFoundPacketResultException(answer.Id, "ShopDataList null");
    ProductList products;
    for (const ShopData& product : answer->shop_list)
        if (product.TableData) products.push_back(std::make_shared<ShopData>(product));
    // Other categories are returned without being stored. A failed request has thrown before this
    // point, so the older list stays.
    if (type == CATEGORY::CURRENCY) Instance().MoneyShopList = products;
    if (type == CATEGORY::SHOP) Instance().NomalShopList = products;
    if (type == CATEGORY::CARD_EVOL) Instance().CardEvolShopList = products;
    co_return products;
}

// Any list restates what the last purchase changed.
static Async<> RefreshBalances() { co_await IsGranted(ShopManager::GetClassifiedShopList(CATEGORY::CURRENCY)); }

// A lost answer is reported as SHOP_CANT_BUYABLE, although the player may have paid. Only the shop screen reloads by itself.
static Async<Answered<SC_SHOP_BUY>> SendPurchase(long productId, int count) {
    CS_SHOP_BUY request;
    request.gdid = productId;
    request.cnt = count;
    try {
        co_return co_await Send(request);
    } catch (const PacketException& failure) {
        bool mayHavePaid = failure.ErrorCode == ERROR_CODE::SHOP_CANT_BUYABLE;
        Ref<ShopCanvasManager> screen = ShopCanvasManager::Instance();
        bool isShopShown = screen && screen->GetObject().IsActive();
        // The purchase flag is still raised here, so the list that RefreshBalances requests also
        // renews the header.
        if (mayHavePaid && !isShopShown) ShopManager::Instance().RunWhileAlive(RefreshBalances());
        throw;
    }
}

Async<ShopPurchase> ShopManager::BuyShopItem(long gameDataId, int cnt) {
    co_await Outlive();
    // An exception skips the line that lowers this, also after a plain refusal, and the next
    // answered list request then refreshes the header.
    Instance().isPurchaseUnanswered = true;
    auto answer = co_await SendPurchase(gameDataId, cnt);
    Instance().isPurchaseUnanswered = false;
    ShopPurchase purchase{.Reward = answer.Reward};
    if (answer && answer->result && answer->result->TableData) purchase.Updated = std::make_shared<ShopData>(*answer->result);
    for (const RewardDB::itemReward& item : purchase.Reward.items) CInventoryManager::SetNormalInvenItem(item.inven);
    CorvaneLog::SendCorvaneLog_Shop_INGame(&purchase.Reward);
    co_return purchase;
}

bool ShopManager::CheckMyMoney(const ShopData& data, int cnt) {
    const ShopTableData& terms = *data.TableData;
    // The price covers the whole purchase: three units at 500 need 1500.
    long price = long(terms.Price_Value) * cnt;
    if (terms.Price_Type == CASH_TYPE::FREE) return true;
    // CheckItemPrice opens its own notice, so this path does not reach OfferCurrency.
    if (terms.Price_Type == CASH_TYPE::EVENT_CURRENCY_ITEM) return CheckItemPrice(terms.Price_ID, price);
    auto currency = CURRENCY_TYPE(terms.Price_Type);
    // A price type outside this range is not compared with the player's balance and goes straight
    // to the offer.
    bool isCurrency = currency >= CURRENCY_TYPE::AP && currency <= CURRENCY_TYPE::GACHA_MILEAGE;
    if (isCurrency && CPlayer::CheckMyMoney(currency, price)) return true;
    Instance().RunWhileAlive(OfferCurrency(currency, terms.Price_Value));
    return false;
}

Async<std::optional<ShopPurchase>> ShopManager::GoBuy(Product data) {
    try {
        ShopPurchase purchase = co_await BuyShopItem(data->gdid, 1);
        if (Ref<ShopCanvasManager> screen = ShopCanvasManager::Instance()) screen->ShopDataListUpdate(purchase.Updated);
        co_return purchase;
    } catch (const PacketException&) {
        co_return std::nullopt;
    }
}

} // namespace game
