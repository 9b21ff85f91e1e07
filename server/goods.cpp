/*
 * Moves goods into and out of a player's state and notes each change in the answer's "rw". Give
 * sends each gift through GiveOne, which chooses by type between the mailbox, a number in "uinfo",
 * a counted thing and experience, and hands back a small record for AddToRecord to merge. Pay asks
 * Owned first and then lowers the number, or calls the same ChangeThingCount with a negative
 * count. The two constant tables decide which types are numbers and which are things, and the
 * functions that give, pay, count and restate all rely on them.
 */
#include "server/goods.h"
#include "server/account.h"
#include "server/cards.h"
#include "server/feature.h"
#include <algorithm>

namespace server {

using enum GoodsType;

namespace {

// Goods that are a number: its name in "uinfo" and in a reward record, and the refusal when there is too little.
struct Currency {
    GoodsType type;
    const char* member;
    ErrorCode shortage;
};

// GEM is the total only. Its free and paid parts are kept beside it in "gem_e" and "gem_p", so a
// change of "gem" must go with GainFreeGems or SpendGems.
constexpr Currency Currencies[] = {{AP, "ap", LEAKAGE_AP},
                                   {GOLD, "gold", LEAKAGE_GAMEMONEY},
                                   {GEM, "gem", LEAKAGE_GAMEMONEY},
                                   {GACHA_MILEAGE, "mileage", LEAKAGE_GAMEMONEY},
                                   {PVP_TICKECT, "pvpticket", LEAKAGE_GAMEMONEY},
                                   {CLOUD, "cloud", LEAKAGE_GAMEMONEY}};

// Goods that are things: their table, their list in the player's state, and their list in a reward record.
struct ThingKind {
    GoodsType type;
    const char *table, *owned, *rewarded;
};

} // namespace

// A reward record spells the costume list "costums", while the player's own list is "costumes".
// RestateGoods and GoodsOfRecord read the spelling given here, so both sides change together.
constexpr ThingKind ThingKinds[] = {{ITEM, "ItemData", "items", "items"},
                                    {MEMBER_CARD, "MemberCard", "mcards", "mcards"},
                                    {COSTUME, "CosmeticData", "costumes", "costums"}};

// Serves both tables, since each row type has a member `type`. Null means that the type belongs to
// the other table or to neither, and callers branch on that.
template <class Kind, size_t count> static const Kind* FindKind(const Kind (&kinds)[count], GoodsType type) {
    const Kind* found = std::ranges::find(kinds, type, &Kind::type);
    return found == std::end(kinds) ? nullptr : found;
}

// The copies of a card that has evolved are counted on its latest stage.
static long StoredId(const Call& call, GoodsType type, long id) { return type == MEMBER_CARD ? CardInUse(call, id) : id; }

// The table lookup comes first, so that an unknown id refuses the packet before an entry is added
// to the player's list.
static Node& FindOrCreateThing(Call& call, const ThingKind& kind, long id) {
    call.Table(kind.table).At(id);
    Node& thing = call.player[kind.owned].FindOrAdd("gdid", id);
    // An entry that FindOrAdd has just made has no "idx" yet, which tells it from one that the
    // player already had.
    if (thing["idx"].Exists()) return thing;
    // One counter numbers the things of all three lists and is not lowered when a thing goes, so
    // an "idx" is not handed out twice. With the counter at 7, the next new thing gets the text
    // "8".
    call.player["things"] += 1;
    thing["idx"] = call.player["things"].Text();
    if (kind.type != ITEM) thing["read"] = 0;
    if (kind.type == MEMBER_CARD) InitCard(call, thing);
    return thing;
}

// Returns the entry for a reward record. Something taken has a negative count, and the entry tells what is left.
static Json ChangeThingCount(Call& call, const ThingKind& kind, long id, long change) {
    long storedId = StoredId(call, kind.type, id);
    Node& thing = FindOrCreateThing(call, kind, storedId);
    thing["cnt"] += change;
    // The entry is made before the removal below, because `thing` refers to the node that
    // RemoveAll drops. Taking 3 of 3 copies gives "cnt" -3 with 0 left in "inven", and then the
    // list loses the thing. The entry's "gdid" is the id that was asked for, even if the copies
    // are counted on a later stage.
    Json entry = Json::Object({{"gdid", id}, {"cnt", change}, {"inven", thing}});
    if (thing["cnt"].Int() == 0) call.player[kind.owned].RemoveAll("gdid", storedId);
    return entry;
}

// Raises only the free part and the log. GiveOne has already raised the total "gem".
static void GainFreeGems(Call& call, long count) {
    call.Info()["gem_e"] += count;
    call.LogContext()["GetFreeCrystal"] += count;
    call.LogContext()["GetPaidCrystal"] = 0; // Only a store sells paid gems, and the demo has none.
}

// Splits a price that Pay has already taken from the total. With 30 free gems and a price of 50,
// 30 come from "gem_e" and the other 20 from "gem_p". The log gets both parts as negative numbers.
static void SpendGems(Call& call, long count) {
    long free = std::min(count, call.Info()["gem_e"].Int());
    long paid = count - free;
    call.Info()["gem_e"] += -free;
    call.Info()["gem_p"] += -paid;
    call.LogContext()["UseFreeCrystal"] += -free;
    call.LogContext()["UsePaidCrystal"] += -paid;
}

// Only the mailbox can open a draw ticket. The reward record names it, but the inventory stays as it is.
static Json MailTicket(Call& call, const Goods& ticket) {
    SendMail(call, call.player, "Gacha_Ticket_Mail", ticket);
    // A change of 0 yields an entry with the item's data. If the player holds none, the item is
    // added with count 0 and removed again at once, which still uses up one number of the counter
    // "things".
    Json entry = ChangeThingCount(call, *FindKind(ThingKinds, ITEM), ticket.id, 0);
    entry.Set("cnt", ticket.count);
    return Json::Object({{"items", Json::List({entry})}});
}

// Returns what the goods add to a reward record.
static Json GiveOne(Call& call, const Goods& goods) {
    // This test must come before the search in ThingKinds, because a ticket is an ITEM too and
    // would otherwise land in the inventory.
    if (IsTicket(call, goods)) return MailTicket(call, goods);
    if (const Currency* currency = FindKind(Currencies, goods.type)) {
        call.Info()[currency->member] += goods.count;
        if (goods.type == GEM) GainFreeGems(call, goods.count);
        return Json::Object({{currency->member, goods.count}});
    }
    if (const ThingKind* kind = FindKind(ThingKinds, goods.type))
        return Json::Object({{kind->rewarded, Json::List({ChangeThingCount(call, *kind, goods.id, goods.count)})}});
    if (goods.type == ACCOUNT_EXP) {
        GainExperience(call, goods.count);
        return Json::Object({{"exp", goods.count}});
    }
    if (goods.type == INTIMACY_EXP) {
        GainIntimacy(call, goods.id, goods.count);
        return Json::Object({{"intimacy", Json::List({Json::Object({{"btid", goods.id}, {"amount", goods.count}})})}});
    }
    // Other types leave the state and the record alone, but Give still runs the hook for them.
    return Json::Object();
}

// Numbers add up, while list entries are put one after another: gold 100 and gold 200 become 300,
// but the same item given twice stays two entries. Only the first element of a list is taken,
// which is enough because GiveOne builds lists of exactly one.
static void AddToRecord(Node& record, const Json& addition) {
    for (int i = 0; i < addition.Size(); ++i) {
        Node& member = record[addition.Name(i)];
        if (addition[i].GetKind() == Json::Kind::List) member.Append(addition[i][0]);
        else member += addition[i].Int();
    }
}

Goods GoodsOf(const Row& row, std::string_view typeColumn, std::string_view idColumn, std::string_view countColumn) {
    return {GoodsType(row.Int(typeColumn)), row.Int(idColumn), row.Int(countColumn)};
}

std::vector<Goods> RewardsOfRow(const Row& row, std::string_view typeColumn, std::string_view idColumn, std::string_view countColumn) {
    std::vector<Goods> rewards;
    for (char number : {'1', '2', '3'}) {
        // Puts the reward's number in place of #, so for the second reward "Type#" reads the
        // column "Type2".
        auto numbered = [number](std::string_view pattern) {
            std::string column(pattern);
            std::ranges::replace(column, '#', number);
            return column;
        };
        Goods reward = GoodsOf(row, numbered(typeColumn), numbered(idColumn), numbered(countColumn));
        // An unused slot has the type NONE. It is skipped without ending the loop, so a reward in
        // slot 3 counts even if slot 2 is empty.
        if (reward.type != GoodsType::NONE) rewards.push_back(reward);
    }
    return rewards;
}

bool IsTicket(const Call& call, const Goods& goods) {
    // Find is used here and not At, so an unknown item is merely no ticket. The refusal is left to
    // FindOrCreateThing.
    const Row* item = goods.type == ITEM ? call.Table("ItemData").Find(goods.id) : nullptr;
    return item && item->Int("ITEM_Type") == ConsumableItem && item->Int("Item_Value") > 0;
}

Json Give(Call& call, const std::vector<Goods>& goods) {
    Node record = Json::Object();
    for (const Goods& gift : goods) {
        // Give cannot take anything away, since counts below 1 are passed over. This also drops
        // the zero entries that GoodsOfRecord makes for absent currencies.
        if (gift.type == NONE || gift.count <= 0) continue;
        Json addition = GiveOne(call, gift);
        AddToRecord(record, addition);
        // The answer's "rw" gathers the goods of every Give in this call, while `record` holds
        // those of this one alone.
        AddToRecord(call.common["rw"], addition);
        // The hook runs once the gift is in the state and in both records, so a feature sees the
        // result.
        RunHook(&Feature::onGiven, call, gift);
    }
    return record;
}

void RestateGoods(Call& call, const Node& earlierReward) {
    call.common["uinfo"] = Json::Object();
    for (const ThingKind& kind : ThingKinds) {
        const std::list<Node>& owned = call.player[kind.owned].Items();
        // Each entry is taken as a copy, because it is changed below and the earlier reward must
        // stay as it was.
        for (Node entry : earlierReward[kind.rewarded].Items()) {
            // Things are matched by "idx" and not by "gdid", since a card's entry may name an
            // earlier stage than the one its copies are stored under.
            auto thing = std::ranges::find(owned, entry["inven"]["idx"].Text(), [](const Node& each) { return each["idx"].Text(); });
            // A thing that has left the list keeps its earlier data, but with 0 in stock.
            if (thing == owned.end()) entry["inven"]["cnt"] = 0;
            else entry["inven"] = *thing;
            // A count of 0 keeps the entry from reading as a second gain.
            entry["cnt"] = 0;
            call.common["rw"][kind.rewarded].Append(entry);
        }
    }
}

// The id plays no part for a currency. A type in neither table counts as 0, which makes Pay refuse
// it.
long Owned(const Call& call, GoodsType type, long id) {
    if (const Currency* currency = FindKind(Currencies, type)) return call.Info()[currency->member].Int();
    const ThingKind* kind = FindKind(ThingKinds, type);
    const Node* thing = kind ? call.player[kind->owned].Find("gdid", StoredId(call, type, id)) : nullptr;
    return thing ? (*thing)["cnt"].Int() : 0;
}

void Pay(Call& call, const Goods& price) {
    // A negative price would add goods to the player, so it is refused before anything is changed.
    if (price.count < 0) throw Refused{INVALID_ARGUMENT};
    if (price.type == NONE || price.count == 0) return;
    const Currency* currency = FindKind(Currencies, price.type);
    if (Owned(call, price.type, price.id) < price.count) throw Refused{currency ? currency->shortage : INVALID_ACTION};
    if (!currency) {
        // The kind is found here: a type in neither table has already failed the check above,
        // where Owned gives 0 and the price is at least 1.
        const ThingKind& kind = *FindKind(ThingKinds, price.type);
        call.common["rw"][kind.rewarded].Append(ChangeThingCount(call, kind, price.id, -price.count));
        return;
    }
    call.Info()[currency->member] += -price.count;
    if (price.type == GEM) SpendGems(call, price.count);
    else call.common["rw"][currency->member] += -price.count;
}

std::vector<Goods> Drop(Call& call, long boxId) {
    std::vector<const Row*> rows = call.Table("droplist").Where("box_id", boxId);
    const Row* picked = call.PickByWeight(rows, "rate");
    std::vector<Goods> dropped;
    // The goods keep the order of the rows. Rates of 0, 30 and 70 give two goods: the first row's,
    // and one of the other two.
    for (const Row* row : rows)
        if (row == picked || row->Int("rate") == 0) dropped.push_back(GoodsOf(*row, "product_type", "product_id", "product_count"));
    return dropped;
}

std::vector<Goods> GoodsOfRecord(const Json& reward) {
    const Node record = reward;
    std::vector<Goods> goods;
    // A currency that the record lacks is listed with count 0, so the result can hold goods that
    // Give will skip.
    for (const Currency& currency : Currencies) goods.push_back({currency.type, 0, record[currency.member].Int()});
    goods.push_back({ACCOUNT_EXP, 0, record["exp"].Int()});
    for (const Node& gain : record["intimacy"].Items()) goods.push_back({INTIMACY_EXP, gain["btid"].Int(), gain["amount"].Int()});
    for (const ThingKind& kind : ThingKinds)
        for (const Node& thing : record[kind.rewarded].Items()) goods.push_back({kind.type, thing["gdid"].Int(), thing["cnt"].Int(1)});
    for (const Node& event : record["mobile"].Items()) goods.push_back({MOBILE_EVENT, event.Int(), 1});
    return goods;
}

void LogMail(Call& call, const Node& mail) {
    call.LogContext()["GetMailbox"].Append(
        Json::Object({{"idx", mail["idx"]}, {"type", mail["att_type"]}, {"id", mail["att_id"]}, {"cnt", mail["att_cnt"]}}));
}

void SendMail(Call& call, Node& recipient, const std::string& subject, const Goods& attachment, std::vector<Json> arguments) {
    // Each recipient has a counter of their own, so a mail's "idx" tells it apart only within that
    // player's list.
    recipient["mails_sent"] += 1;
    recipient["mail"].Append(Json::Object({{"idx", recipient["mails_sent"]},
                                           {"subject", subject},
                                           {"arguments", Json::List(std::move(arguments))},
                                           {"att_type", int(attachment.type)},
                                           {"att_id", attachment.id},
                                           {"att_cnt", attachment.count},
                                           {"read", 0},
                                           {"status", 0},
                                           {"sent", call.now}}));
    // The addresses are compared, so the mail is logged only if the recipient is this call's own
    // player. Append has put the new mail last, where back() finds it.
    if (&recipient == &call.player) LogMail(call, recipient["mail"].Items().back());
}

} // namespace server
