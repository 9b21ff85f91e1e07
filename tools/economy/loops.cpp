/*
 * Looks for ways to turn a currency into more of itself. PrintLoops first makes a list of trades
 * from the tables, each with one price and the average goods it yields. For each currency, WorthIn
 * then works backwards from it to find how much of it a piece of any other thing can become, and
 * PrintBestLoop applies these values to the trades that the currency itself pays for. The results
 * point into the list of trades, so it must be complete before the search begins.
 */
#include "tools/economy/loops.h"
#include "server/goods.h"
#include "tools/economy/player.h"
#include <cmath>
#include <cstdio>
#include <map>
#include <set>

namespace economy {

using server::GoodsType;
using server::Row;

namespace {

// A currency, or an item or card of this id.
struct Thing {
    GoodsType type;
    // It stays 0 for a currency, so that gold from every source adds up in one entry.
    long id = 0;
    auto operator<=>(const Thing&) const = default;
};

using Amounts = std::map<Thing, double>;

// Something that can be done as often as the price is there.
struct Trade {
    std::string name;
    Thing from;
    double price;
    // These are averages for one trade, so a rare prize counts as a fraction of a piece.
    Amounts gives;
};

} // namespace

static void Add(Amounts& amounts, GoodsType type, long id, double count) {
    // Table slots without a type or an amount are dropped here, so the callers need not test for
    // them.
    if (type != GoodsType::NONE && count > 0) amounts[{type, id}] += count;
}

// Every reward is taken on its best day.
static double BestHotTime(server::Tables& tables, GoodsType type) {
    double best = 0;
    for (const Row& hotTime : tables.Get("HotTime").Rows())
        if (GoodsType(hotTime.Int("Raises")) == type) best = std::max(best, double(hotTime.Int("Percent")));
    // The result is a factor: a best raise of 50 percent gives 1.5, and no raise gives 1.
    return 1 + best / 100;
}

static void AddDrops(server::Tables& tables, Amounts& amounts, long box) {
    std::vector<const Row*> rows = tables.Get("droplist").Where("box_id", box);
    double total = 0;
    for (const Row* row : rows) total += row->Number("rate");
    for (const Row* row : rows) {
        // A rate of 0 marks a certain drop, and the other rows share one draw by weight. Rates of
        // 0, 30 and 70 give chances of 1, 0.3 and 0.7.
        double chance = row->Int("rate") == 0 ? 1 : row->Number("rate") / total;
        Add(amounts, GoodsType(row->Int("product_type")), row->Int("product_id"), chance * row->Number("product_count"));
    }
}

// A card without an id stands for all cards of its grade that have not evolved.
static void AddCards(server::Tables& tables, Amounts& amounts, long grade, double count) {
    const server::Table& cards = tables.Get("MemberCard");
    std::vector<long> ids;
    // A card that any card names in MemberCard_Change is an evolved one and is left out.
    for (const Row* card : cards.Where("MemberCard_Grade", grade))
        if (cards.Where("MemberCard_Change", card->Id()).empty()) ids.push_back(card->Id());
    // The count is spread evenly: 2 cards over 8 ids give 0.25 of each. The division is never
    // reached without ids.
    for (long id : ids) Add(amounts, GoodsType::MEMBER_CARD, id, count / double(ids.size()));
}

static void AddDraws(server::Tables& tables, Amounts& amounts, long box, double draws) {
    constexpr double AllRates = 10000;
    for (const Row* row : tables.Get("GachaBoxes").Where("boxID", box)) {
        // Rates are parts of 10000 and are not scaled to their sum, unlike in AddDrops. Ten draws
        // at a rate of 500 with a count of 2 give one piece.
        double count = draws * row->Number("rate") / AllRates * row->Number("count");
        GoodsType type = GoodsType(row->Int("product_type"));
        if (type == GoodsType::MEMBER_CARD && row->Int("product_id") == 0) AddCards(tables, amounts, row->Int("grade"), count);
        else Add(amounts, type, row->Int("product_id"), count);
    }
}

static void AddPurchases(server::Tables& tables, std::vector<Trade>& trades) {
    for (const Row& product : tables.Get("ShopProducts").Rows()) {
        // A purchase with a limit cannot be repeated, and ValueOf divides by the price, so it must
        // be above 0.
        if (product.Int("Price_Limit") > 0 || product.Int("Price_Value") <= 0) continue;
        Trade trade{"shop " + std::to_string(product.Id()),
                    {GoodsType(product.Int("Price_Type")), product.Int("Price_ID")},
                    product.Number("Price_Value"),
                    {}};
        for (const Row* content : tables.Get("ShopContents").Where("Product", product.Id()))
            Add(trade.gives, GoodsType(content->Int("Type")), content->Int("Item"), content->Number("Count"));
        trades.push_back(trade);
    }
}

static void AddDrawProducts(server::Tables& tables, std::vector<Trade>& trades) {
    constexpr long Vip = 3;
    for (const Row& product : tables.Get("GachaProducts").Rows()) {
        if (product.Int("price") <= 0 || product.Int("gambling_type") == Vip) continue;
        // The sale is a percentage off: a price of 300 with a Sale_value of 10 costs 270.
        Trade trade{"draw " + std::to_string(product.Id()),
                    {GoodsType(product.Int("price_type"))},
                    product.Number("price") * (1 - product.Number("Sale_value") / 100),
                    {}};
        // One purchase can draw from two boxes, each with its own number of draws, and both add to
        // the same goods.
        AddDraws(tables, trade.gives, product.Int("GachaData_id"), product.Number("gambling_time"));
        AddDraws(tables, trade.gives, product.Int("GachaData_id_add"), product.Number("bonus_add"));
        double mileage = product.Number("mileage_point") * BestHotTime(tables, GoodsType::GACHA_MILEAGE);
        Add(trade.gives, GoodsType::GACHA_MILEAGE, 0, mileage);
        trades.push_back(trade);
    }
}

static void AddTicketsAndExchanges(server::Tables& tables, std::vector<Trade>& trades) {
    for (const Row& item : tables.Get("ItemData").Rows()) {
        if (item.Int("ITEM_Type") != server::ConsumableItem || item.Int("Item_Value") <= 0) continue;
        // The price is one piece of the item itself, and Item_Value names the box that it draws
        // from.
        Trade trade{"ticket " + std::to_string(item.Id()), {GoodsType::ITEM, item.Id()}, 1, {}};
        AddDraws(tables, trade.gives, item.Int("Item_Value"), 1);
        trades.push_back(trade);
    }
    for (const Row& row : tables.Get("Custom_Break").Rows()) {
        Trade trade{"exchange " + std::to_string(row.Int("Break_Card")), {GoodsType::MEMBER_CARD, row.Int("Break_Card")}, 1, {}};
        for (std::string slot : {"1", "2", "3", "4"})
            Add(trade.gives, GoodsType::ITEM, row.Int("Break_Item" + slot), row.Number("Break_Item" + slot + "_Vol"));
        trades.push_back(trade);
    }
}

// Only the group's missions can be repeated all day. Levels run out, so the feathers of a level-up count for nothing here.
static void AddMissions(server::Tables& tables, std::vector<Trade>& trades) {
    for (const std::vector<Mission>& story : AllStories(tables)) {
        for (const Mission& mission : story) {
            // Missions with a daily number of plays are left out, since a loop through them would
            // end.
            if (!mission.HasCards() || mission.DailyPlays() > 0) continue;
            const Row& goal = mission.Goal(tables);
            Trade trade{"mission " + std::to_string(mission.Id()), {GoodsType::AP}, double(mission.Feathers()), {}};
            // The gold is taken as the middle of its range, so 100 to 200 counts as 150.
            double gold = (goal.Number("reward_gold_min") + goal.Number("reward_gold_max")) / 2;
            Add(trade.gives, GoodsType::GOLD, 0, gold * BestHotTime(tables, GoodsType::GOLD));
            AddDrops(tables, trade.gives, goal.Int("droptabl_index_1"));
            AddDrops(tables, trade.gives, goal.Int("droptabl_index_2"));
            trades.push_back(trade);
        }
    }
}

namespace {

// How much of a wanted thing one piece of each other thing can become, and by which trade.
struct Worth {
    // For one piece of a thing. The trade is null for the wanted thing itself and for things that
    // lead nowhere.
    double value = 0;
    const Trade* trade = nullptr;
};

} // namespace

static double ValueOf(const Trade& trade, const std::map<Thing, Worth>& worth) {
    double value = 0;
    // Goods of no known worth count as nothing. A trade that costs 10 and gives 5 pieces worth 0.4
    // each has a value of 0.2.
    for (const auto& [thing, count] : trade.gives)
        if (auto found = worth.find(thing); found != worth.end()) value += count * found->second.value;
    return value / trade.price;
}

// The values rise with each round until they settle. Where a loop pays, they never do, and the last round's say enough.
static std::map<Thing, Worth> WorthIn(Thing wanted, const std::vector<Trade>& trades) {
    constexpr int Rounds = 50;
    // The wanted thing is worth exactly one of itself. The loop below never changes that, or a
    // loop that pays would feed on its own gain.
    std::map<Thing, Worth> worth = {{wanted, {1}}};
    // A value found in one round is used at once by the trades after it, and by those before it in
    // the next round. A chain of trades thus needs at most one round for each step.
    for (int round = 0; round < Rounds; ++round)
        for (const Trade& trade : trades)
            if (double value = ValueOf(trade, worth); trade.from != wanted && value > worth[trade.from].value)
                worth[trade.from] = {value, &trade};
    return worth;
}

// Prints one piece of the wanted thing on its best way back to itself. Returns whether less comes back.
static bool PrintBestLoop(const char* name, Thing wanted, const std::vector<Trade>& trades) {
    std::map<Thing, Worth> worth = WorthIn(wanted, trades);
    // If a draw for 100 crystals gives 150 tickets worth 0.5 crystals each, its value is 0.75, and
    // 100 crystals become 75.
    Worth best;
    for (const Trade& trade : trades)
        if (double value = ValueOf(trade, worth); trade.from == wanted && value > best.value) best = {value, &trade};
    std::printf("%-10s 100 become %.0f", name, best.value * 100);
    std::set<const Trade*> told;
    // From the best trade, the walk follows each thing it gives to the trade that makes the most
    // of it. If nothing leads back, this is null and no trade is printed.
    std::vector<const Trade*> next = {best.trade};
    while (!next.empty()) {
        const Trade* trade = next.back();
        next.pop_back();
        // Trades can lead to each other in a circle, so each is followed only once. Without this
        // the walk might not end.
        if (!trade || !told.insert(trade).second) continue;
        std::printf("%s%s", told.size() == 1 ? ": " : ", ", trade->name.c_str());
        for (const auto& [thing, count] : trade->gives)
            if (auto found = worth.find(thing); found != worth.end()) next.push_back(found->second.trade);
    }
    std::puts(best.value > 1 ? "  <-- this pays" : "");
    // Getting back exactly what was spent still counts as sound.
    return best.value <= 1;
}

bool PrintLoops(server::Tables& tables) {
    std::vector<Trade> trades;
    AddPurchases(tables, trades);
    AddDrawProducts(tables, trades);
    AddTicketsAndExchanges(tables, trades);
    AddMissions(tables, trades);
    std::pair<const char*, Thing> currencies[] = {{"crystals", {GoodsType::GEM}},
                                                  {"gold", {GoodsType::GOLD}},
                                                  {"feathers", {GoodsType::AP}},
                                                  {"hearts", {GoodsType::ITEM, Hearts}},
                                                  {"mileage", {GoodsType::GACHA_MILEAGE}}};
    bool isSound = true;
    // The operator &= always evaluates its right side, so the remaining currencies are printed
    // even after one has failed.
    for (const auto& [name, thing] : currencies) isSound &= PrintBestLoop(name, thing, trades);
    return isSound;
}

} // namespace economy
