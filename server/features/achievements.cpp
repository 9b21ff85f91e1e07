// The achievements of "Achieve_Mission" whose category is in "Achieve_Category". The player's list "achievements" has the completed ones.
#include "server/feature.h"
#include "server/goals.h"

namespace server {

// The progress comes from the deeds counted so far; the saved record adds only whether the reward
// was taken. Without a record the achievement counts as not rewarded.
static GoalProgress ProgressOf(Call& call, const Row& row) {
    const Node* saved = call.player["achievements"].Find("gdid", row.Id());
    return {row.Id(), row.Int("AchieveMissionCategory"), DeedsEver(call, row.Text("AchieveMissionType")), row.Int("AchieveMissionValue"),
            saved && (*saved)["rewarded"].Int() == 1};
}

static std::vector<GoalProgress> AchievementsOf(Call& call, const Row& category) {
    std::vector<GoalProgress> all;
    // The summaries, the lists and the badge all go through this filter, so they agree on which
    // achievements there are.
    for (const Row* row : call.Table("Achieve_Mission").Where("AchieveMissionCategory", category.Id()))
        if (IsPossible(call, row->Text("AchieveMissionType"))) all.push_back(ProgressOf(call, *row));
    return all;
}

static void ListCategories(Call& call) {
    Node& list = call.data["achiv"]["top"] = Json::List();
    for (const Row& category : call.Table("Achieve_Category").Rows()) {
        // Append returns the item inside the answer's list, so the counts below land in the answer
        // itself.
        Node& summary = list.Append(Json::Object({{"cate", category.Id()}, {"title", category.Text("Title")}}));
        summary["is_event"] = category.Int("Event");
        for (const GoalProgress& achievement : AchievementsOf(call, category)) {
            summary["total"] += 1;
            summary["completed"] += achievement.IsComplete();
            summary["rewarded"] += achievement.isRewarded;
        }
    }
}

static void ListAchievements(Call& call) {
    Node& list = call.data["achiv"]["list"] = Json::List();
    for (const GoalProgress& achievement : AchievementsOf(call, call.Table("Achieve_Category").At(call.request["cate"].Int())))
        list.Append(achievement.Record());
}

static void ClaimAchievement(Call& call) {
    const Row& row = call.Table("Achieve_Mission").At(call.request["idx"].Int());
    GoalProgress progress = ProgressOf(call, row);
    // An achievement whose category is not in "Achieve_Category" appears in no list, so it cannot
    // be claimed either.
    if (!progress.IsClaimable() || !call.Table("Achieve_Category").Find(progress.category)) throw Refused{INVALID_ACTION};
    call.player["achievements"].FindOrAdd("gdid", row.Id())["rewarded"] = 1;
    Give(call, RewardsOfRow(row, "CollectionItem_Type#", "CollectionItem#", "CollectionItem#Vol"));
    // Worked out anew, because `progress` was taken before the claim and still says that the
    // reward is open.
    call.data["achiv"]["result"] = ProgressOf(call, row).Record();
}

// The answer in which an achievement becomes complete announces it, so that the client can unlock it on the platform.
static void AnnounceAndCount(Call& call, Node& badge) {
    // A record in this list means that the achievement was announced or claimed; its "rewarded" is
    // set only by a claim.
    Node& completed = call.player["achievements"];
    // Counted from zero after every packet, so the badge goes down again once a reward is claimed.
    badge["achiv"] = 0;
    for (const Row& category : call.Table("Achieve_Category").Rows()) {
        for (const GoalProgress& achievement : AchievementsOf(call, category)) {
            badge["achiv"] += achievement.IsClaimable();
            if (!achievement.IsComplete() || completed.Find("gdid", achievement.id)) continue;
            // This record is what stops the next answer from announcing the achievement again.
            completed.FindOrAdd("gdid", achievement.id);
            call.common["alarm"]["achiv"].Append(achievement.Record());
        }
    }
}

static const RegisteredFeature achievements({.packets = {{PacketId::ACHIEVE_TOP, ListCategories},
                                                         {PacketId::ACHIEVE_LIST, ListAchievements},
                                                         {PacketId::ACHIEVE_REWARD, ClaimAchievement}},
                                             .countBadges = AnnounceAndCount});

} // namespace server
