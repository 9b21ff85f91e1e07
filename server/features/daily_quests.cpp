// The daily quests of the table "QuestData". The player's list "quests_claimed" is emptied every day.
#include "server/feature.h"
#include "server/goals.h"

namespace server {

// The target is "Value2", but at least 1, so a row with 0 there still asks for one deed.
static GoalProgress ProgressOf(Call& call, const Row& quest) {
    bool isRewarded = call.player["quests_claimed"].Find("gdid", quest.Id());
    return {quest.Id(), 0, DeedsToday(call, quest.Text("Deed")), std::max(1L, quest.Int("Value2")), isRewarded};
}

// Both the list and the badge start from here, so a quest whose deed is not possible for the
// player appears in neither.
static std::vector<GoalProgress> AllQuests(Call& call) {
    std::vector<GoalProgress> all;
    for (const Row& quest : call.Table("QuestData").Rows())
        if (IsPossible(call, quest.Text("Deed"))) all.push_back(ProgressOf(call, quest));
    return all;
}

static void ListQuests(Call& call) {
    Node& list = call.data["dquest"]["list"]["daily"] = Json::List();
    for (const GoalProgress& quest : AllQuests(call)) list.Append(quest.Record());
}

static void ClaimQuest(Call& call) {
    const Row& quest = call.Table("QuestData").At(call.request["idx"].Int());
    GoalProgress progress = ProgressOf(call, quest);
    // Both refusals come before the claim is saved, so a refused request neither uses up the quest
    // nor gives anything.
    if (progress.isRewarded) throw Refused{INVALID_ACTION};
    if (!progress.IsComplete()) throw Refused{DAILY_MISSION_TIME_OUT}; // The client still shows yesterday's list.
    call.player["quests_claimed"].FindOrAdd("gdid", quest.Id());
    Give(call, RewardsOfRow(quest, "Reward_Type#", "Reward_ID#", "Reward_Value#"));
    call.Did({"daily_quest_claimed", 1, quest.Id()});
    // Progress is worked out again, because the earlier value was taken before the claim and still
    // says that nothing was rewarded.
    call.data["dquest"]["result"] = ProgressOf(call, quest).Record();
}

// Only the claims need emptying, since the day's deed counts start afresh with the first deed of a
// new day.
static void ResetQuests(Call& call) { call.player["quests_claimed"] = Json::List(); }

// Each claimable quest adds 1, and with none the badge stays 0.
static void CountClaimable(Call& call, Node& badge) {
    badge["quest"] = 0;
    for (const GoalProgress& quest : AllQuests(call)) badge["quest"] += quest.IsClaimable();
}

static const RegisteredFeature dailyQuests({.packets = {{PacketId::QUEST_LIST, ListQuests}, {PacketId::QUEST_REWARD, ClaimQuest}},
                                            .onNewDay = ResetQuests,
                                            .countBadges = CountClaimable});

} // namespace server
