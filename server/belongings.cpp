/*
 * Changes what a player owns and how far the player and the friendships have grown. Items, cards
 * and costumes go through one routine that rebuilds the list of their kind and stores it in the
 * player's state. Reward takes a description of gains, applies each part, and returns it with the
 * resulting records filled in, ready for an answer.
 */
#include "server/belongings.h"
#include <algorithm>

namespace server {

Json Belongings(const Player& player, const char* kind) {
    Json owned = player.State[kind];
    return owned ? owned : Json::List();
}

static Json Give(Player& player, const char* kind, long gdid, int count, Json fresh) {
    Json owned = Json::List(), given;
    for (int i = 0; i < Belongings(player, kind).Size(); ++i) {
        Json thing = Belongings(player, kind)[i];
        if (thing["gdid"].Int() == gdid) {
            thing.Set("cnt", thing["cnt"].Int() + count);
            given = thing;
        }
        // A thing whose last copy is taken leaves the list, though its record with a count of 0 is
        // still returned.
        if (thing["cnt"].Int() > 0) owned.Add(thing);
    }
    // Leaves before the new list is stored. Taking 3 of 2 comes to -1 and ends here.
    if (given && given["cnt"].Int() < 0) return {};
    if (!given) {
        if (count < 1) return {};
        // One counter serves all kinds, so an item and a card never get the same "idx".
        long number = player.State["things"].Int(0) + 1; // of all that the player has ever had
        player.State.Set("things", number);
        given = Json::Object({{"idx", std::to_string(number)}, {"gdid", gdid}, {"cnt", count}});
        // Only a new thing gets these members. Another copy of a card raises "cnt" and leaves its
        // level alone.
        for (int i = 0; i < fresh.Size(); ++i) given.Set(fresh.Name(i), fresh[i]);
        owned.Add(given);
    }
    player.State.Set(kind, owned);
    return given;
}

Json GiveItem(Player& player, long gdid, int count) { return Give(player, "items", gdid, count, {}); }

Json GiveCard(Player& player, long gdid, int count) {
    return Give(player, "mcards", gdid, count, Json::Object({{"lv", 1}, {"exp", 0}, {"exp_max", 100}, {"read", 0}, {"status", 1}}));
}

Json GiveCostume(Player& player, long gdid) { return Give(player, "costumes", gdid, 1, Json::Object({{"read", 0}})); }

void GiveFirstThings(Player& player) {
    GiveItem(player, 101600001, 5); // practice books
    GiveItem(player, 101640001, 1); // a name tag
    for (long card : {301100007, 302100003, 303100005, 304100004, 305100001, 306100003, 307100005})
        GiveCard(player, card, 1); // a day of each
    for (long member = 1; member <= 7; ++member) GiveCostume(player, 200000003 + member * 1000000); // and what they wear then
}

// Experience, of the player and of a friendship. The steps are those of the tables "ExpData" and "Intimacy".
static void Grow(Json& record, long amount, long highest, long (*stepAt)(long level)) {
    long level = record["lv"].Int(1), exp = record["exp"].Int(0) + amount;
    // With the player's steps of 100, 146 and 204, 250 experience at level 1 pays for two levels
    // and leaves 4 at level 3.
    for (; level < highest && exp >= stepAt(level); ++level) exp -= stepAt(level);
    record.Set("lv", level);
    // Cuts something off only at the highest level, where the loop stops however much is left.
    record.Set("exp", std::min(exp, stepAt(level)));
    record.Set("exp_max", stepAt(level));
}

static void GainExperience(Player& player, long amount) {
    Json info = player.Info();
    long before = info["lv"].Int();
    Grow(info, amount, 60, [](long level) { return 6 * level * level + 28 * level + 66; });
    info.Set("exp_total", info["exp_total"].Int(0) + amount);
    if (long level = info["lv"].Int(); level > before) {
        // Level 1 stands for 60 points, and each further level adds one.
        info.Set("ap_max", 59 + level);
        info.Set("ap", 59 + level);
    }
    player.State.Set("uinfo", info);
}

static void GainIntimacy(Player& player, long member, long amount) {
    Json all = player.Info()["intimacy"], now = Json::List();
    for (int i = 0; i < all.Size(); ++i) {
        Json one = all[i];
        // The first step takes 100 and the second 150, so 120 from the start of level 1 gives
        // level 2 with 20. A member who is not in the list gains nothing.
        if (one["btid"].Int() == member) Grow(one, amount, 30, [](long level) { return 50 + 50 * level; });
        now.Add(one);
    }
    player.SetInfo("intimacy", now);
}

static Json GiveEach(const Json& wanted, Player& player, Json (*give)(Player&, long gdid, int count)) {
    Json given = Json::List();
    for (int i = 0; i < wanted.Size(); ++i) {
        Json one = wanted[i];
        // Each entry carries the record as it is right after its own gift, so a thing listed twice
        // shows two different counts. Without "cnt", one is given.
        one.Set("inven", give(player, one["gdid"].Int(), int(one["cnt"].Int(1))));
        given.Add(one);
    }
    return given;
}

Json Reward(Player& player, const Json& wanted) {
    // A gain that is not mentioned counts as 0, so the caller names only what it gives.
    for (const char* money : {"gold", "gem", "ap", "cloud", "mileage"}) player.Gain(money, wanted[money].Int(0));
    if (long exp = wanted["exp"].Int(0)) GainExperience(player, exp);
    Json friends = wanted["intimacy"], reward = wanted;
    for (int i = 0; i < friends.Size(); ++i) GainIntimacy(player, friends[i]["btid"].Int(), friends[i]["amount"].Int());
    reward.Set("items", GiveEach(wanted["items"], player, GiveItem));
    reward.Set("mcards", GiveEach(wanted["mcards"], player, GiveCard));
    // Fits GiveCostume to the signature that GiveEach expects. Each entry gives one costume,
    // whatever its "cnt" says.
    reward.Set("costums", GiveEach(wanted["costums"], player, [](Player& owner, long gdid, int) { return GiveCostume(owner, gdid); }));
    return reward;
}

} // namespace server
