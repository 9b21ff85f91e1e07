// Lists the server's products and buys them.
#pragma once
#include "engine/data/json.h"
#include "game/common/records/reward_db.h"
#include "game/common/singleton.h"
#include "game/common/types/shop_data.h"
#include <memory>
#include <set>

namespace game {
using namespace engine;

// A received product never changes, and always has its definition. A purchase replaces it with a newer record.
using Product = std::shared_ptr<const ShopData>;
using ProductList = std::vector<Product>;

struct ShopPurchase {
    // The product after the purchase, or null if the answer did not carry it.
    Product Updated;
    RewardDB Reward;
};

class ShopManager : public Singleton<ShopManager, Forgets::AtRestart> {
  public:
    // These two tables hold nothing but ids that the client could use.
    static void LoadBuffData();
    static void LoadPriceTierData();
    // Reads an offer that the server has announced.
    static ShopData ProductOf(const Json& record);

    // Requests the category's products and stores them. Throws PacketException, also if the answer has no list.
    static Async<ProductList> GetClassifiedShopList(CATEGORY type);
    // Buys so many units. Throws PacketException. The purchase is logged even if its caller has ended.
    static Async<ShopPurchase> BuyShopItem(long gameDataId, int cnt);
    // Returns whether the player can pay so many units, and tells what is missing if not.
    static bool CheckMyMoney(const ShopData& data, int cnt);
    // Buys one unit and updates the shop screen. Returns null after a refusal, which the player has been told of.
    static Async<std::optional<ShopPurchase>> GoBuy(Product data);

    // Each of these is null until the first list of its category has arrived.
    static const std::optional<ProductList>& GetCachedNomalShopList() { return Instance().NomalShopList; }

    static const std::optional<ProductList>& GetCachedMoneyShopList() { return Instance().MoneyShopList; }

    static const std::optional<ProductList>& GetCachedCardEvolShopList() { return Instance().CardEvolShopList; }

    // Asks the open shop screen to request its list again.
    static void ForceUpdateShopList() { Instance().ForceUpdateShopListObserver = true; }

    // These two ask it to show the owned count of a tab's currency again.
    static void UpdateEventCurrencyItemCnt() { Instance().EventCurrencyItemUpdateObserver = true; }

    static void UpdateDNAItemCnt() { Instance().DNAUpdateObserver = true; }

    // Forgets the lists, which hold what this player may still buy.
    void OnRestart();

    // The shop screen lowers each flag when it has done the work.
    Value<bool> ForceUpdateShopListObserver, EventCurrencyItemUpdateObserver, DNAUpdateObserver;
    std::set<long> BuffIds, PriceTierIds;

  private:
    std::optional<ProductList> NomalShopList, MoneyShopList, CardEvolShopList;
    bool isPurchaseUnanswered = false;
};

} // namespace game
