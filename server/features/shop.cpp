// The shop: its product lists, purchases with their limits, and the relay offers.
// The player's list "shop" has a record for each product seen: its period, the purchases in it, and when its sale ends.
#include "server/feature.h"
#include "server/goods.h"
#include <algorithm>
#include <utility>

namespace server {

constexpr long PackageProduct = 6, HeartProduct = 10;
constexpr long UntilPeriodEnds = -1;
// A package with 0 seconds left is not listed, so products without an end carry this.
constexpr long NoEnd = -1;

// Returns the days of the product's limit period, or 0 if it has no end.
static long PeriodDays(const Row& product) {
    constexpr long Days[] = {0, 1, 7, 30};
    long period = product.Int("Period");
    return period > 0 && period < std::ssize(Days) ? Days[period] : 0;
}

// Returns the player's record of the product, which begins anew in each period.
static Node& StateOf(Call& call, const Row& product) {
    long days = PeriodDays(product);
    long period = days > 0 ? call.AccountDay() / days : 0;
    Node& state = call.player["shop"].FindOrAdd("gdid", product.Id());
    if (state["period"].Int(-1) == period) return state;
    state = Json::Object({{"gdid", product.Id()}, {"period", period}, {"bought", 0}});
    long saleSeconds = product.Int("Sale_Seconds");
    if (days > 0) {
        long periodSeconds = call.SecondsToAccountDay((period + 1) * days); // A new period begins a new sale.
        if (saleSeconds == UntilPeriodEnds || saleSeconds > periodSeconds) saleSeconds = periodSeconds;
    }
    if (saleSeconds != 0) state["ends"] = call.now + saleSeconds;
    return state;
}

static long SecondsLeft(Call& call, const Row& product) {
    const Node& ends = StateOf(call, product)["ends"];
    return ends.Exists() ? std::max(ends.Int() - call.now, 0L) : NoEnd;
}

static std::vector<const Row*> ContentsOf(const Call& call, const Row& product) {
    return call.Table("ShopContents").Where("Product", product.Id());
}

static bool IsOwnedCostume(const Call& call, const Row& content) {
    Goods goods = GoodsOf(content, "Type", "Item", "Count");
    return goods.type == GoodsType::COSTUME && Owned(call, goods.type, goods.id) > 0;
}

// Several products hold the same costumes, and one that would add nothing counts as sold out.
static long PurchasesLeft(Call& call, const Row& product) {
    if (std::ranges::all_of(ContentsOf(call, product), [&](const Row* row) { return IsOwnedCostume(call, *row); })) return 0;
    return std::max(product.Int("Price_Limit") - StateOf(call, product)["bought"].Int(), 0L);
}

static bool IsUnlocked(Call& call, const Row& product) {
    const Row* previous = call.Table("ShopProducts").Find(product.Int("After"));
    return !previous || StateOf(call, *previous)["bought"].Int() > 0;
}

static Json DefinitionRecord(const Row& product) {
    Json record = Json::Object({{"Name", product.Text("Name")},
                                {"Description", product.Text("Description")},
                                {"Order", product.Id()},
                                {"Price_Init_Type", product.Int("Period")},
                                {"Resource_ID", product.Int("Picture")},
                                {"Tag_Type", product.Int("Tag")},
                                {"Package_Type", product.Int("Relay")}});
    for (const char* column :
         {"ID", "Category", "SubCategory", "Product_Type", "Price_Type", "Price_ID", "Price_Value", "Price_Before_Value", "Price_Limit"})
        record.Set(column, product.Int(column));
    return record;
}

static Json ProductRecord(Call& call, const Row& product) {
    Json contents = Json::List();
    for (const Row* row : ContentsOf(call, product)) {
        Goods goods = GoodsOf(*row, "Type", "Item", "Count");
        contents.Add(Json::Object({{"ID", row->Id()},
                                   {"Product_id", product.Id()},
                                   {"Reward_Type", int(goods.type)},
                                   {"Reward_Sub_Type", goods.id},
                                   {"Reward_Value", goods.count},
                                   {"Description", row->Text("Description")},
                                   {"Resource_ID", row->Int("Picture")},
                                   {"is_costume_have", IsOwnedCostume(call, *row)}}));
    }
    return Json::Object({{"gdid", product.Id()},
                         {"buy_cnt_user", StateOf(call, product)["bought"].Int()},
                         {"buy_leave_user", PurchasesLeft(call, product)},
                         {"remain_ts", SecondsLeft(call, product)},
                         {"TableData", DefinitionRecord(product)},
                         {"PackageData", contents}});
}

// A product that is sold out for good leaves the list. One that comes back in its next period stays.
static bool IsListed(Call& call, const Row& product) {
    bool isGone = product.Int("Price_Limit") > 0 && PeriodDays(product) == 0 && PurchasesLeft(call, product) == 0;
    return !isGone && IsUnlocked(call, product) && SecondsLeft(call, product) != 0;
}

// The client never repeats a purchase whose answer was lost. It asks for the list, so the list tells what the last one changed.
static void RestateLastPurchase(Call& call) {
    Node& reward = call.player["last_purchase"];
    if (reward.Exists()) RestateGoods(call, std::exchange(reward, Node()));
}

static void ListProducts(Call& call) {
    RestateLastPurchase(call);
    Node& list = call.data["shop"]["shop_list"] = Json::List();
    for (const Row* product : call.Table("ShopProducts").Where("Category", call.request["kind"].Int()))
        if (IsListed(call, *product)) list.Append(ProductRecord(call, *product));
}

// Announces each relay product that is on sale, once in its period.
static void AnnounceOffers(Call& call) {
    for (const Row* product : call.Table("ShopProducts").Where("Relay", 1)) {
        if (!IsUnlocked(call, *product) || SecondsLeft(call, *product) == 0 || PurchasesLeft(call, *product) == 0) continue;
        Node& state = StateOf(call, *product);
        if (state["announced"].Exists()) continue;
        state["announced"] = 1;
        call.common["alarm"]["shop"] = product->Id();
        call.common["alarm"]["shop_list"].Append(ProductRecord(call, *product));
    }
}

// The lobby makes offers from a player's second day on. A saved player gets them only with "offers": true.
static void OfferInLobby(Call& call) {
    constexpr long TutorialFinished = 2100;
    bool isSettled = call.AccountDay() > 0 && call.TutorialStep() >= TutorialFinished;
    if (call.player["lobby_offers"].Int(isSettled) != 0) AnnounceOffers(call);
}

static void ReadSavedPlayer(Call& call, const Json& file) { call.player["lobby_offers"] = int(file["offers"].Bool()); }

// Packages go to the mailbox's package tab, and the heart shop's consumables to its first.
static void Deliver(Call& call, const Row& product, const Goods& goods) {
    constexpr long PackageTab = 2;
    bool isPackage = product.Int("Product_Type") == PackageProduct;
    bool isConsumable = goods.type == GoodsType::ITEM && call.Table("ItemData").At(goods.id).Int("ITEM_Type") == ConsumableItem;
    if (!isPackage && !(isConsumable && product.Int("Product_Type") == HeartProduct)) {
        Give(call, {goods});
        return;
    }
    SendMail(call, call.player, product.Text("Name"), goods);
    if (isPackage) call.player["mail"].Items().back().Merge(Json::Object({{"tab", PackageTab}, {"product", product.Id()}}));
}

static void Buy(Call& call) {
    constexpr long MaxCount = 99999, FreePrice = 300;
    const Row& product = call.Table("ShopProducts").At(call.request["gdid"].Int());
    long count = call.request["cnt"].Int();
    if (count < 1 || count > MaxCount) throw Refused{INVALID_ARGUMENT};
    if (!IsUnlocked(call, product)) throw Refused{SHOP_CANT_BUYABLE};
    if (SecondsLeft(call, product) == 0) throw Refused{SHOP_TIME_OVER};
    if (product.Int("Price_Limit") > 0 && count > PurchasesLeft(call, product)) throw Refused{PURCHASE_LIMIT_EXCEED};
    Goods price = GoodsOf(product, "Price_Type", "Price_ID", "Price_Value").Times(count);
    if (product.Int("Price_Type") != FreePrice) Pay(call, price);
    StateOf(call, product)["bought"] += count;
    for (const Row* row : ContentsOf(call, product)) Deliver(call, product, GoodsOf(*row, "Type", "Item", "Count").Times(count));
    call.player["last_purchase"] = Json::Object();
    call.player["last_purchase"].Merge(call.common["rw"]);
    call.data["shop"]["result"] = ProductRecord(call, product);
    if (product.Int("Relay") == 1) AnnounceOffers(call);
    call.LogContext()["ProductIdx"] = product.Id();
    call.LogContext()["ProductCnt"] = count;
    call.Did({"shop_bought", 1, product.Id()});
}

static const RegisteredFeature shop({.packets = {{PacketId::SHOP_LIST, ListProducts}, {PacketId::SHOP_BUY, Buy}},
                                     .onSavedPlayer = ReadSavedPlayer,
                                     .onTop = OfferInLobby});

} // namespace server
