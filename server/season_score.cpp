/*
 * Judges a team's score and a player's progress from the game's tables and the player's info, both
 * of which it only reads. StarsNearGoal gets its tolerance from HashtagBonus, which asks
 * CountCardsOfGroup how many of the team's cards belong to each of the mission's three hashtag
 * groups. The other functions stand alone.
 */
#include "server/season_score.h"
#include <algorithm>
#include <cmath>

namespace server {

static bool HasSideTutorial(const Call& call, long id) {
    const Node& info = call.Info();
    return std::ranges::any_of(info["tutorial_random"].Items(), [id](const Node& done) { return done.Int() == id; });
}

bool IsSecondSeasonOpen(const Call& call) {
    constexpr long SeasonOpening = 40;
    return HasSideTutorial(call, SeasonOpening);
}

bool IsFirstSeasonPlayDue(const Call& call) {
    constexpr long FirstCardMission = 50;
    return !HasSideTutorial(call, FirstCardMission);
}

static long CountCardsOfGroup(const Call& call, long hashtagGroup, const std::vector<const Node*>& team) {
    // A card that several rows of the group name counts once for each of them.
    long count = 0;
    for (const Row* hashtag : call.Table("Hashtag").Where("GroupID", hashtagGroup))
        count += std::ranges::count_if(team, [&](const Node* card) { return (*card)["gdid"].Int() == hashtag->Int("TypeInfoID"); });
    return count;
}

static double HashtagBonus(const Call& call, const Row& mission, const std::vector<const Node*>& team) {
    long points = 0;
    for (std::string group : {"1", "2", "3"})
        points += mission.Int("HashTagAddPoint" + group) * CountCardsOfGroup(call, mission.Int("HashTagGroupID" + group), team);
    // If a group adds 500 points for each card, two such cards give 1000 / 10000 = 0.1.
    return double(points) / TableScale;
}

long StarsNearGoal(const Call& call, const Row& mission, const std::vector<const Node*>& team, long score) {
    long goal = mission.Int("ClearScoreGoal");
    // With a goal of 20000 and a bonus of 0.1, reach is 2.2, so that a range of 500 holds scores
    // up to 1100 away from the goal.
    double reach = double(goal) * (1 + HashtagBonus(call, mission, team)) / TableScale;
    long stars = 0;
    for (std::string band : {"1", "2", "3"})
        if (double(std::abs(score - goal)) <= reach * mission.Number("ClearScoreRange_" + band)) ++stars;
    // Cards and agency only ever grow. Without this star, a team that has outgrown a mission could never go on.
    return score > goal ? std::max(stars, 1L) : stars;
}

bool IsCloseEnoughFor(const Call& call, const Row& chapter) {
    long member = chapter.Int("Chapter_Intimacy_Member");
    const Node& info = call.Info();
    return std::ranges::all_of(info["intimacy"].Items(), [&](const Node& friendship) {
        bool counts = member == 0 || friendship["btid"].Int() == member;
        return !counts || friendship["lv"].Int() >= chapter.Int("Chapter_IntimacyLV");
    });
}

long AchievementRate(const Row& mission, long score) {
    constexpr long Perfect = 100;
    long goal = mission.Int("ClearScoreGoal");
    // For a goal of 2000, the scores 1900 and 2100 are both 5 percent off and give 95. A score
    // above twice the goal would come out negative, and a goal of 0 would divide by zero.
    return goal > 0 ? std::max(Perfect - std::lround(double(Perfect * std::abs(score - goal)) / double(goal)), 0L) : 0;
}

} // namespace server
