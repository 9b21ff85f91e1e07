/*
 * Derives what a card's record shows from its level and its rows in the tables. RefreshCard writes
 * these values again from the start, so it has to run after a change of level or status. Reward
 * states are the exception: they are kept in the record, and a refresh only opens those that are
 * still locked.
 */
#include "server/cards.h"

namespace server {

constexpr int LevelRewardCount = 3;

static bool HasNextStage(const Row& cardRow) { return cardRow.Int("MemberCard_Change") > 0 && cardRow.Int("MemberCard_ChangeLV") > 0; }

static long ExpToNextLevel(const Call& call, long grade, long level) {
    for (const Row* row : call.Table("Custom_LVUP").Where("LVUP_Index", grade))
        if (row->Int("LVUP_LV") == level) return row->Int("LVUP_EXP");
    // No row for this level means that there is nothing more to gain.
    return 0;
}

static void RefreshAbilities(const Call& call, const Row& cardRow, Node& card) {
    const Row& growth = call.Table("MemberCard_LV").At(cardRow.Int("MemberCard_Lv"));
    for (std::string ability : {"Active", "Manage", "Idea", "Design"}) {
        long perLevel = growth.Int("MemberCard_" + ability + "_Lv");
        // Level 1 has the basic value. With a basic value of 100 and 5 for each level, level 3 has
        // 110 now and 115 next.
        long value = cardRow.Int("MemberCard_" + ability + "_Basic") + (card["lv"].Int() - 1) * perLevel;
        card["z"]["Cur" + ability] = value;
        card["z"]["Next" + ability] = value + perLevel;
    }
}

// Opens each reward whose level has been reached. A level of 0 means that the card has no such reward.
static void OpenRewards(Node& states, const std::vector<long>& levels, long cardLevel) {
    std::list<Node>& items = states.Items();
    // Gives a new card its locked states, and makes both lists equally long, so that `level` stays
    // in range in the loop.
    items.resize(levels.size(), Json(int(RewardLocked)));
    auto level = levels.begin();
    for (Node& state : items) {
        // Touches locked rewards only, so a state that has moved on is not set back when the card
        // is refreshed.
        if (state.Int() == RewardLocked && *level > 0 && *level <= cardLevel) state = int(RewardOpen);
        ++level;
    }
}

static void RefreshRewards(const Call& call, const Row& cardRow, Node& card) {
    OpenRewards(card["feel_rw"], LevelRewardLevels(cardRow), card["lv"].Int());
    OpenRewards(card["mobile_rw"], PhoneRewardLevels(call, cardRow), card["lv"].Int());
}

std::vector<long> LevelRewardLevels(const Row& cardRow) {
    std::vector<long> levels;
    // The order matters: each level belongs to the state at the same place in "feel_rw".
    for (int tier = 1; tier <= LevelRewardCount; ++tier) levels.push_back(cardRow.Int("MemberCard_IntimacyLV" + std::to_string(tier)));
    return levels;
}

std::vector<long> PhoneRewardLevels(const Call& call, const Row& cardRow) {
    // The first phone reward opens at level 1, so a card that has one gets it at once.
    std::vector<long> levels = {1, call.SettingValue("MEMBERCARD_2ND_MOBILE_REWARD_LV"),
                                call.SettingValue("MEMBERCARD_3RD_MOBILE_REWARD_LV")};
    // The levels are the same for all cards. A card without a reward of this kind gets 0, which
    // OpenRewards never opens.
    for (size_t kind = 0; kind < levels.size(); ++kind)
        if (cardRow.Int(PhoneRewardColumns[kind]) <= 0) levels[kind] = 0;
    return levels;
}

// A card that can change into another stops at the level of that change, and a last stage at its
// own limit.
long LevelCap(const Row& cardRow) { return cardRow.Int(HasNextStage(cardRow) ? "MemberCard_ChangeLV" : "MemberCard_LvLimit"); }

long CardInUse(const Call& call, long cardId) {
    const Node* card = call.player["mcards"].Find("gdid", cardId);
    // Ends at the first card that is not owned or whose status is not 0. A card that the player
    // does not have is thus returned as it is.
    if (!card || (*card)["status"].Int() != 0) return cardId;
    return CardInUse(call, call.Table("MemberCard").At(cardId).Int("MemberCard_Change"));
}

void InitCard(const Call& call, Node& card) {
    // "gdid" has to be set already, since RefreshCard finds the card's row by it.
    card.Merge(Json::Object({{"lv", 1}, {"exp", 0}, {"status", 1}, {"before", 0}, {"represent", 0}, {"profile_used", 0}}));
    RefreshCard(call, card);
}

void RefreshCard(const Call& call, Node& card) {
    const Row& row = call.Table("MemberCard").At(card["gdid"].Int());
    long level = card["lv"].Int();
    card["grade"] = row.Int("MemberCard_Grade");
    card["exp_max"] = ExpToNextLevel(call, row.Int("MemberCard_Grade"), level);
    // Needs all three: status 1, a next stage, and the level at which the change is allowed.
    card["evolutable"] = int(card["status"].Int() == 1 && HasNextStage(row) && level >= LevelCap(row));
    RefreshAbilities(call, row, card);
    RefreshRewards(call, row, card);
}

} // namespace server
