// The gacha: the products of "GachaProducts" draw from the boxes of "GachaBoxes".
#include "server/gacha.h"
#include "server/adverts.h"
#include "server/events.h"
#include "server/feature.h"
#include "server/goods.h"
#include <algorithm>
#include <utility>

namespace server {

namespace {

// The values of "gambling_type" that have rules of their own.
enum ProductKind { Choice = 2, Vip = 3 };

} // namespace

// Boxes.

// Returns the ids that a row of a box stands for. A card row without an id means all cards of its grade that have not evolved.
static std::vector<long> IdsOf(const Call& call, const Row& entry) {
    // Any other row stands for exactly the one id that it names.
    if (GoodsType(entry.Int("product_type")) != GoodsType::MEMBER_CARD || entry.Int("product_id") != 0) return {entry.Int("product_id")};
    const Table& cards = call.Table("MemberCard");
    std::vector<long> ids;
    // A card whose id another row has in "MemberCard_Change" is what that card evolves into, so it
    // is left out.
    for (const Row* card : cards.Where("MemberCard_Grade", entry.Int("grade")))
        if (cards.Where("MemberCard_Change", card->Id()).empty()) ids.push_back(card->Id());
    return ids;
}

// There are two draws: first a row by its "rate", then one of the row's ids with equal chances. A
// row with a weight of 10 in 100 that stands for 5 cards gives each of them 2 percent.
static Goods DrawFromBox(Call& call, long boxId) {
    const Row* entry = call.PickByWeight(call.Table("GachaBoxes").Where("boxID", boxId), "rate");
    if (!entry) throw Refused{GACHA_NOT_EXIST};
    std::vector<long> ids = IdsOf(call, *entry);
    // A row that stands for no ids ends in an exception from at(), not in an invalid reward.
    return {GoodsType(entry->Int("product_type")), ids.at(call.Random(long(ids.size()))), entry->Int("count")};
}

// A card's index in the list is its id.
static Json CardsOfBox(const Call& call, long boxId) {
    Json list = Json::List();
    for (const Row* entry : call.Table("GachaBoxes").Where("boxID", boxId))
        for (long id : IdsOf(call, *entry))
            list.Add(Json::Object({{"Index", id}, {"boxID", boxId}, {"product_id", id}, {"grade", entry->Int("grade")}}));
    return list;
}

// The index comes from the client, so it is looked up in the same list that ListBox sends. The
// player gets one card, whatever the row's "count".
static Goods PickFromBox(const Call& call, long boxId, long index) {
    const Node cards = CardsOfBox(call, boxId);
    if (!cards.Find("Index", index)) throw Refused{INVALID_ARGUMENT};
    return {GoodsType::MEMBER_CARD, index, 1};
}

// Products.

static const Row& ProductOf(const Call& call, long id) {
    const Row* product = call.Table("GachaProducts").Find(id);
    if (!product) throw Refused{GACHA_NOT_EXIST};
    return *product;
}

// Returns the product's advert, or null.
static const Row* AdvertOf(const Call& call, const Row& product) {
    for (const Row* advert : call.Table("InAppReward").Where("Contents_Type", long(AdvertSpot::Gacha)))
        if (advert->Int("Contents_ID") == product.Id()) return advert;
    return nullptr;
}

// Returns the time that the player has saved for a product under this name, or 0.
static long SavedTime(const Call& call, const Row& product, std::string_view name) {
    // The player is read as const, so that looking at a product leaves no entry for it in the
    // saved state.
    const Node* saved = std::as_const(call.player)["gacha"].Find("gdid", product.Id());
    return saved ? (*saved)[name].Int() : 0;
}

// A wait of whole days ends with a game day, so that a daily draw does not come later and later.
static long EndOfWait(const Call& call, long seconds) {
    // A wait such as 3600 seconds simply runs from now. For whole days, the first one ends with
    // the current game day: 86400 seconds, begun 4 hours before the day ends, last those 4 hours,
    // and 172800 seconds last 28 hours. A wait of 0 ends at or before the present, so it never
    // blocks.
    if (seconds % SecondsPerDay != 0) return call.now + seconds;
    return call.now + call.SecondsToNextDay() + seconds - SecondsPerDay;
}

// A product that was never drawn has a saved time of 0, so its first free draw is ready at once.
static bool HasFreeDraw(const Call& call, const Row& product) {
    return product.Int("is_freegambling") > 0 && SavedTime(call, product, "free_at") <= call.now;
}

// A rest that is over, or was never begun, gives 0 and not a negative number.
static long SecondsToRest(const Call& call, const Row& product) { return std::max(0L, SavedTime(call, product, "rests_until") - call.now); }

static Json Definition(const Row& product) {
    Json definition = Json::Object();
    for (const char* column : {"index", "GachaData_id", "gambling_type", "cooldowntime_freegambling", "is_freegambling", "price_type",
                               "price", "Sale_value", "Page_type", "gambling_time", "bonus_add", "mileage_point", "GachaData_id_add",
                               "icon_ID", "webview_number", "gambling_add_p_rating", "Open_Type", "Retry_Possible"})
        definition.Set(column, product.Int(column));
    for (const char* column : {"title_string_ID", "desc_string_ID", "Probability_String_ID"}) definition.Set(column, product.Text(column));
    return definition;
}

static Json ProductRecord(const Call& call, const Row& product) {
    // "today_free_tb_paied" is a point in time, whereas "in_active" is a number of seconds still
    // to wait.
    Json record = Json::Object({{"gdid", product.Id()},
                                {"today_free", int(HasFreeDraw(call, product))},
                                {"today_free_tb_paied", SavedTime(call, product, "free_at")},
                                {"in_active", SecondsToRest(call, product)},
                                {"z", Definition(product)}});
    // A product with an advert shows the advert's own count and waiting time. Only one without an
    // advert can show the time to the end of the week.
    if (const Row* advert = AdvertOf(call, product)) {
        Json state = AdvertState(call, *advert);
        record.Set("buy_cnt_user", state["now_value"]);
        record.Set("remain_time", state["remain_ts"]);
    } else if (product.Int("Open_Type") != 0) {
        record.Set("remain_time", call.SecondsToNextWeek());
    }
    return record;
}

static void List(Call& call) {
    Node& list = call.data["gacha"]["list"] = Json::List();
    for (const Row& product : call.Table("GachaProducts").Rows()) list.Append(ProductRecord(call, product));
}

static void ListBox(Call& call) { call.data["gacha"]["gd_list"] = CardsOfBox(call, call.request["box_id"].Int()); }

// Drawing.

// The client rounds the same way.
static long PriceAfterSale(const Row& product) {
    long price = product.Int("price");
    // The discount loses its fraction, so the price is never rounded in the player's favour: 55
    // with a sale of 10 takes off 5, not 5.5, and costs 50.
    return price - long(float(price) * float(double(product.Int("Sale_value")) * 0.01));
}

// Takes the advert, the free draw or the price. Returns whether the player has paid a price.
static bool Charge(Call& call, const Row& product) {
    // A product with an advert is paid for by watching it, and its price and free draw are not
    // considered.
    if (const Row* advert = AdvertOf(call, product)) {
        if (call.request["ad_flag"].Int() != 1) throw Refused{LEAKAGE_AD};
        WatchAdvert(call, *advert);
        return false;
    }
    bool wantsFree = call.request["for_free"].Int() > 0;
    bool hasPrice = product.Int("price") > 0;
    // A resting product can be had neither free nor for its price. A product without a price is
    // refused unless the free draw is asked for, so it cannot be bought for nothing.
    if (SecondsToRest(call, product) > 0 || (wantsFree ? !HasFreeDraw(call, product) : !hasPrice)) throw Refused{INVALID_ACTION};

    // The entry is made only after the checks, so a refused request adds none.
    Node& saved = call.player["gacha"].FindOrAdd("gdid", product.Id());
    long endOfWait = EndOfWait(call, product.Int("cooldowntime_freegambling"));
    if (wantsFree) {
        saved["free_at"] = endOfWait;
        return false;
    }
    Pay(call, {GoodsType(product.Int("price_type")), 0, PriceAfterSale(product)});
    // Only this kind rests after a paid draw. Others can be bought again at once, and their free
    // draw keeps its own time.
    if (product.Int("gambling_type") == Vip) saved["rests_until"] = endOfWait;
    return true;
}

// A choice gives the one card that the client names. Other kinds draw from two boxes: a
// "gambling_time" of 10 and a "bonus_add" of 1 give 11 goods.
static std::vector<Goods> Draw(Call& call, const Row& product) {
    if (product.Int("gambling_type") == Choice) return {PickFromBox(call, product.Int("GachaData_id"), call.request["gacha_gdid"].Int())};
    std::vector<Goods> drawn;
    for (long i = 0; i < product.Int("gambling_time"); ++i) drawn.push_back(DrawFromBox(call, product.Int("GachaData_id")));
    for (long i = 0; i < product.Int("bonus_add"); ++i) drawn.push_back(DrawFromBox(call, product.Int("GachaData_id_add")));
    return drawn;
}

// Gives the goods, and lists a record for each that is no card.
static void GiveDrawn(Call& call, const std::vector<Goods>& drawn, Node& itemRecords) {
    for (const Goods& goods : drawn) {
        // The goods are given one by one, so that each has a record of its own.
        Json record = Give(call, {goods});
        if (goods.type != GoodsType::MEMBER_CARD) itemRecords.Append(record);
    }
}

static void Buy(Call& call) {
    const Row& product = ProductOf(call, call.request["gdid"].Int());
    // Drawing comes before charging, so that an empty box or an invalid choice is refused before
    // the player has paid. Nothing is given until the charge has succeeded.
    std::vector<Goods> drawn = Draw(call, product);
    bool isPaid = Charge(call, product);
    GiveDrawn(call, drawn, call.data["gacha"]["rw"]);
    Give(call, RaisedByHotTimes(call, {{GoodsType::GACHA_MILEAGE, 0, product.Int("mileage_point")}}));
    // The record is made after the charge, so it shows the new waiting times.
    call.data["gacha"]["result"] = ProductRecord(call, product);
    call.LogContext()["ProductIdx"] = product.Id();
    // A draw for an advert counts as free here.
    call.LogContext()["FreeBuy"] = int(!isPaid);
    // The deed counts the goods drawn, including those from the bonus box, so one purchase can
    // count as 11.
    call.Did({"gacha_drawn", long(drawn.size()), product.Id()});
}

// The first draw is a gift from the product's bonus box. It is the one tutorial step that the server advances by itself.
static void DrawInTutorial(Call& call) {
    // The step is moved on below, so a second request is refused here and the gift is given once.
    if (call.TutorialStep() >= TutorialStepAfterDraw) throw Refused{INVALID_ACTION};
    const Row& product = ProductOf(call, call.SettingValue("Tutorial_Gacha_Page"));
    // There is no call of Charge, so neither the price nor the product's waiting times are
    // touched.
    Give(call, {DrawFromBox(call, product.Int("GachaData_id_add"))});
    call.Info()["tutorial"] = TutorialStepAfterDraw;
    call.data["gacha"]["result"] = ProductRecord(call, product);
    call.LogContext()["ProductIdx"] = product.Id();
    call.Did({"gacha_drawn", 1, product.Id()});
}

static void CountFreeDraws(Call& call, Node& badge) {
    auto isFree = [&call](const Row& product) { return HasFreeDraw(call, product); };
    badge["gacha"] = long(std::ranges::count_if(call.Table("GachaProducts").Rows(), isFree));
}

static const RegisteredFeature gacha({.packets = {{PacketId::GACHA_LIST, List},
                                                  {PacketId::GACHA_BUY, Buy},
                                                  {PacketId::GACHA_TUTORIAL, DrawInTutorial},
                                                  {PacketId::GACHA_SELECT_LIST, ListBox}},
                                      .countBadges = CountFreeDraws});

// The ticket's "Item_Value" names its box. For a pick ticket the chosen card is given once for
// each ticket, so 3 tickets bring the same card 3 times, while other tickets draw anew each time.
void OpenTicket(Call& call, long itemId, long count, long chosenId) {
    constexpr long PickTicket = 3;
    const Row& ticket = call.Table("ItemData").At(itemId);
    long boxId = ticket.Int("Item_Value");
    bool isPicked = ticket.Int("Item_SubType_ID") == PickTicket;
    std::vector<Goods> drawn;
    // Everything is drawn before anything is given, so a refusal part of the way through gives
    // nothing.
    for (long i = 0; i < count; ++i) drawn.push_back(isPicked ? PickFromBox(call, boxId, chosenId) : DrawFromBox(call, boxId));
    GiveDrawn(call, drawn, call.data["mail"]["rw"]);
}

} // namespace server
