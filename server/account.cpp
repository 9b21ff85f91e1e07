/*
 * Starts and updates the player's record "uinfo". Levels of the player and of friendships rise
 * through one shared routine that reads its steps from a table, and a new level of the player also
 * fills the action points. Points come back with time as well: RefillActionPoints moves a saved
 * starting time forward, and InfoRecord counts from that time, so the refill has to run first.
 * Both ways to create an account end by clearing the rewards and the log that their gifts have
 * left in the answer.
 */
#include "server/account.h"
#include "engine/text/utf.h"
#include "server/feature.h"
#include "server/goods.h"
#include <set>

namespace server {

constexpr const char* NewRecord = R"({
    "comment": "", "pic": 0, "lv": 1, "exp": 0, "exp_total": 0, "achv": {"lv": 1, "exp": 0, "exp_max": 100},
    "gem_p": 0, "mileage": 0, "mileage_max": 100, "starpt": 0, "cloud": 0, "coppa_status": 2, "tutorial": 0, "tutorial_random": []
})";

// Adds experience to a record with "lv", "exp" and "exp_max". The table has a row for each level, with the experience to the next.
static void AddExperience(Node& record, long amount, const Table& levels, std::string_view column) {
    long level = record["lv"].Int(1);
    long exp = record["exp"].Int() + amount;
    // Several levels may rise at once, but none past the table's last row. If levels 1 and 2 need
    // 100 and 146, 120 experience at level 1 gives level 2 with 20 left.
    while (levels.Find(level + 1) && exp >= levels.At(level).Int(column)) {
        exp -= levels.At(level).Int(column);
        ++level;
    }
    long needed = levels.At(level).Int(column);
    record["lv"] = level;
    // Only at the last level can more be left than is needed. There the bar stays full.
    record["exp"] = std::min(exp, needed);
    record["exp_max"] = needed;
}

// Sets the members of the record that are the tables' own, which may have changed since the player's last packet.
static void ReadActionPointRules(Call& call) {
    Node& info = call.Info();
    // Depends on the level, which has to be settled before this runs.
    info["ap_max"] = call.Table("ExpData").At(info["lv"].Int()).Int("Max_AP");
    info["ap_loop_secs"] = call.SettingValue("AP_CHARGING_SECONDS");
}

static void FillActionPoints(Call& call) {
    ReadActionPointRules(call);
    Node& info = call.Info();
    // Points above the maximum are kept: 80 of 60 stay 80.
    info["ap"] = std::max(info["ap"].Int(), info["ap_max"].Int());
}

static void GiveEveryItem(Call& call) {
    constexpr long PlentyOfItems = 99;
    // Items that are already owned keep their count, such as those a saved player's file has just
    // given.
    for (const Row& item : call.Table("ItemData").Rows())
        if (Owned(call, GoodsType::ITEM, item.Id()) == 0) Give(call, {{GoodsType::ITEM, item.Id(), PlentyOfItems}});
}

void CreateAccount(Call& call, const std::string& nick) {
    Node& info = call.Info();
    info = Json::Parse(NewRecord);
    info["uid"] = call.player["uid"];
    info["sovel"] = "S" + call.player["uid"].Text();
    info["nick"] = nick;
    call.player["joined"] = call.now;
    // Adds nothing, but sets "exp_max" from the table. The level stays the same, so this does not
    // fill the action points, and the next line has to.
    GainExperience(call, 0);
    FillActionPoints(call);
    for (int member = 1; member <= MemberCount; ++member) {
        // GainIntimacy refuses a member without an entry, so the entry comes first. Gaining 0 then
        // fills in its level and "exp_max".
        info["intimacy"].FindOrAdd("btid", member);
        GainIntimacy(call, member, 0);
    }
    Give(call, {{GoodsType::GOLD, 0, call.SettingValue("INITIAL_GMONEY")}, {GoodsType::GEM, 0, call.SettingValue("INITIAL_QUELTCASH")}});
    RunHook(&Feature::onNewAccount, call);
    call.common["rw"] = Json(); // What an account starts with is no reward.
    call.LogContext() = Json();
}

void GiveTutorialCards(Call& call, long step) {
    // A set, since a card may stand in several rows but is given once.
    std::set<long> cards;
    for (const Row& gift : call.Table("TutorialGifts").Rows())
        if (gift.Int("Step") <= step && gift.Int("Card")) cards.insert(gift.Int("Card"));
    for (long card : cards) Give(call, {{GoodsType::MEMBER_CARD, card, 1}});
}

void CreateSavedAccount(Call& call, const Json& file) {
    CreateAccount(call, file["uinfo"]["nick"].Text("Comet"));
    call.Info().Merge(file["uinfo"]);
    // The file may bring another level, for which "exp_max" and then "ap_max" have to be read
    // anew.
    GainExperience(call, 0);
    FillActionPoints(call);
    call.Info().Merge(file["uinfo"]); // The file may say how many points are left.
    GiveTutorialCards(call, call.TutorialStep());
    Give(call, GoodsOfRecord(file["give"]));
    if (file["everything"].Bool()) GiveEveryItem(call);
    RunHook(&Feature::onSavedPlayer, call, file);
    // Comes after the gifts and the features, so that the file's state wins over what they have
    // stored.
    call.player.Merge(file["state"]);
    call.common["rw"] = Json();
    call.LogContext() = Json();
}

void GainExperience(Call& call, long amount) {
    Node& info = call.Info();
    long levelBefore = info["lv"].Int();
    AddExperience(info, amount, call.Table("ExpData"), "EXP");
    // Counts the whole amount, even what AddExperience cuts off at the last level.
    info["exp_total"] += amount;
    if (info["lv"].Int() == levelBefore) return;
    FillActionPoints(call);
    call.common["alarm"]["lvup"] = true;
}

void GainIntimacy(Call& call, long member, long amount) {
    Node* friendship = call.Info()["intimacy"].Find("btid", member);
    if (!friendship) throw Refused{INVALID_ARGUMENT};
    AddExperience(*friendship, amount, call.Table("Intimacy"), "Intimacy_Exp");
    call.LogContext()["MyIntimacy"].FindOrAdd("btid", member)["amount"] = (*friendship)["exp"].Int();
}

bool IsAdult(const Call& call) {
    // NewRecord starts with this value, so a new account counts as an adult's until it is changed.
    constexpr long Adult = 2;
    return call.Info()["coppa_status"].Int() == Adult;
}

void RefillActionPoints(Call& call) {
    ReadActionPointRules(call);
    Node& info = call.Info();
    Node& chargingSince = call.player["ap_charging_since"];
    // At least 1, since the elapsed time is divided by it.
    long period = std::max(1L, info["ap_loop_secs"].Int());
    // A start that is missing or lies in the future counts as now, so that no points are lost to a
    // clock that went back.
    long since = std::min(chargingSince.Int(call.now), call.now);
    long missing = std::max(0L, info["ap_max"].Int() - info["ap"].Int());
    long gained = std::min(missing, (call.now - since) / period);
    info["ap"] += gained;
    // Keeps the part of a period that has passed: with a period of 300, 1000 seconds give 3 points
    // and move the start by 900, so 100 seconds count towards the next point. Once the points are
    // full, no time is saved up.
    chargingSince = gained == missing ? call.now : since + gained * period;
}

Json InfoRecord(const Call& call) {
    Node record = call.Info();
    bool isFull = record["ap"].Int() >= record["ap_max"].Int();
    // After a refill this is less than one period: with 100 of 300 seconds gone, 200 are left.
    long charged = call.now - call.player["ap_charging_since"].Int(call.now);
    record["ap_leave_secs"] = isFull ? 0 : record["ap_loop_secs"].Int() - charged;
    return record;
}

bool HasNickLength(const std::string& nick) {
    constexpr int Shortest = 2, Longest = 8;
    int length = engine::Length(nick);
    return length >= Shortest && length <= Longest;
}

bool IsRude(const std::string& text) { return text.find("stupid") != std::string::npos; }

} // namespace server
