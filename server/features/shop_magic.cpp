// The magic shop. The player's record "magic_shop" holds the stock of the seven doors, and when it ends.
#include "server/feature.h"
#include "server/goods.h"
#include <algorithm>

namespace server {

// The list is the saved stock itself, so what callers clear or add here changes the player's
// record.
static std::list<Node>& Doors(Call& call) { return call.player["magic_shop"]["doors"].Items(); }

// An end that has passed gives 0 and not a negative number, which lets the callers test for 0
// alone.
static long SecondsLeft(const Call& call) { return std::max(call.player["magic_shop"]["ends"].Int() - call.now, 0L); }

static void RestartClock(Call& call) { call.player["magic_shop"]["ends"] = call.now + call.SettingValue("MAGICSHOP_REFRESH_TIME"); }

static void AnswerTime(Call& call) {
    call.data["shop"]["reset_time"] = SecondsLeft(call);
    call.data["shop"]["now"] = call.now;
}

// Tells the doors as they stand, sold out or out of time included. Only OpenStock draws new ones.
static void AnswerStock(Call& call) {
    AnswerTime(call);
    Node& list = call.data["shop"]["magic_shop_list"] = Json::List();
    for (const Node& door : Doors(call)) list.Append(door);
}

// Builds one door's record. The good's id, price and stock are fixed here, and Buy later works
// from this record. Repeats among the discounts act as weights: four of the eight entries give
// none, two give 20, and 30 and 50 have one each.
static Json DrawDoor(Call& call, long member) {
    constexpr long Discounts[] = {0, 0, 0, 0, 20, 20, 30, 50};
    std::vector<const Row*> goods = call.Table("magic_shop_gacha_item").Where("Member", member);
    // Goods of member 0 join the draw for each door, competing by weight with the member's own.
    for (const Row* common : call.Table("magic_shop_gacha_item").Where("Member", 0)) goods.push_back(common);
    const Row& good = *call.PickByWeight(goods, "Weight");
    long discount = Discounts[call.Random(std::ssize(Discounts))];
    // The division rounds down, so 25 at a discount of 30 costs 17. A price of 1 at 50 would
    // become 0, and is raised to 1.
    return Json::Object({{"btid", member},
                         {"gdid", good.Id()},
                         {"price", std::max(good.Int("Price_Value") * (100 - discount) / 100, 1L)},
                         {"discount", discount},
                         {"remain_cnt", good.Int("Stock")},
                         {"max_cnt", good.Int("Stock")}});
}

// A free opening of a stock that is still good changes nothing.
static void OpenStock(Call& call) {
    bool isPaid = call.request["type"].Int() == 1;
    // This also holds for an empty list, so a player without doors gets the first stock without
    // paying.
    bool isSoldOut = std::ranges::all_of(Doors(call), [](const Node& door) { return door["remain_cnt"].Int() < 1; });
    if (isPaid)
        Pay(call, {GoodsType::ITEM, call.SettingValue("MAGICSHOP_REFRESH_PRICE_ID"), call.SettingValue("MAGICSHOP_REFRESH_PRICE_VALUE")});
    if (isPaid || isSoldOut || SecondsLeft(call) == 0) {
        // The old doors must go first, as the loop only appends. The clock restarts with the new
        // stock; otherwise an expired one would be drawn again at the next opening.
        Doors(call).clear();
        for (const Row& slot : call.Table("magic_shop_slot").Rows()) Doors(call).emplace_back(DrawDoor(call, slot.Int("member_id")));
        RestartClock(call);
    }
    AnswerStock(call);
}

static void Buy(Call& call) {
    if (SecondsLeft(call) == 0) throw Refused{MAGIC_SHOP_TIME_RESET};
    Node* door = call.player["magic_shop"]["doors"].Find("btid", call.request["btid"].Int());
    // A door keeps its "btid" when its stock is redrawn. Without comparing the good too, a request
    // made from an old list could buy something else.
    if (!door || (*door)["gdid"].Int() != call.request["gdid"].Int()) throw Refused{MAGIC_SHOP_TIME_RESET};
    long count = call.request["cnt"].Int();
    // A negative count would pass the stock check below and turn the price negative.
    if (count < 1) throw Refused{INVALID_ARGUMENT};
    if (count > (*door)["remain_cnt"].Int()) throw Refused{PURCHASE_LIMIT_EXCEED};
    Pay(call, {GoodsType::ITEM, call.SettingValue("MAGICSHOP_PRICE_ID"), (*door)["price"].Int() * count});
    (*door)["remain_cnt"] += -count;
    // The door holds no reward, so it is read from the good's row. With a "Count" of 5, buying 2
    // gives 10, yet the deed counts as one purchase.
    Goods goods = GoodsOf(call.Table("magic_shop_gacha_item").At((*door)["gdid"].Int()), "Reward_Type", "Reward_Sub_Type", "Count");
    Give(call, {goods.Times(count)});
    AnswerStock(call);
    call.Did({"shop_bought", 1, goods.id});
}

// The end of the shop's tutorial gives the player the whole time again, once.
static void ResetTime(Call& call) {
    // The mark is kept in the player's record. A repeated request leaves the clock alone and is
    // just told the time; the doors stay the same either way.
    Node& wasReset = call.player["magic_shop"]["was_reset"];
    if (!wasReset.Exists()) RestartClock(call);
    wasReset = 1;
    AnswerTime(call);
}

static const RegisteredFeature magicShop({.packets = {{PacketId::SHOP_MAGIC_LIST, AnswerStock},
                                                      {PacketId::SHOP_MAGIC_OPEN, OpenStock},
                                                      {PacketId::SHOP_MAGIC_BUY, Buy},
                                                      {PacketId::SHOP_MAGIC_TIME_RESET, ResetTime}}});

} // namespace server
