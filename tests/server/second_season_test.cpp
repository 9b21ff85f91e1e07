/*
 * Tests missions that are scored by their distance from a goal, so that too high a score costs
 * stars as well as too low a one. Some tests call the scoring functions directly, with the rows of
 * the mission tables; the others play through the server's packets with a card that the fixture
 * gives to the account. Those depend on order: saving side tutorial 40 opens the season, and
 * saving 50 ends the free guided play. Each play starts a mission and then asks for its reward.
 */
#include "server/cards.h"
#include "server/goods.h"
#include "server/mission_score.h"
#include "server/season_score.h"
#include "tests/server/account_fixture.h"

namespace server {
namespace {

struct SecondSeason : AccountFixture {
    static constexpr long Story = 105161101, Guided = 105161102, Tovik = 304100004;

    SecondSeason() { Give(call, {{GoodsType::MEMBER_CARD, Tovik, 1}}); }

    void Complete(long tutorial) { Send(PacketId::TUTORIAL_RANDOM_SAVE, Json::Object({{"tutorial", tutorial}})); }

    // The card is looked up afresh at each use, so no pointer is kept while requests change the
    // account. The constructor's gift keeps the result from being null.
    Node* Card() { return call.player["mcards"].Find("gdid", Tovik); }

    Json Play(long mission) {
        // The start and the reward carry the same members, and the start has to come first.
        Json members = Json::Object({{"mission", mission}, {"mode", 2}, {"cards", (*Card())["idx"].Text()}});
        Send(PacketId::MISSION_START, members);
        return Send(PacketId::MISSION_REWARD, members)["ms"];
    }
};

TEST_F(SecondSeason, StarsAndRateFallOffOnBothSidesOfTheGoal) {
    const Row& mission = call.Table("anotherstory_mission").At(105161103);

    struct {
        // The rates fit a goal of 3750: 4050 is 300 or 8% above it, which gives 92, and 3075 is
        // 18% below, which gives 82. Rates are rounded and never below 0. Stars go by the score
        // itself: 4050 and 4051 both show 92, but only the first earns three.
        long score, stars, rate;
    } cases[] = {{3750, 3, 100}, {4050, 3, 92}, {4051, 2, 92}, {3075, 2, 82}, {2438, 1, 65}, {2437, 0, 65}, {9000, 1, 0}};

    for (const auto& one : cases) {
        EXPECT_EQ(StarsNearGoal(call, mission, {}, one.score), one.stars) << one.score;
        EXPECT_EQ(AchievementRate(mission, one.score), one.rate) << one.score;
    }
    // Without a card, 4050 is the last score above the goal that earns three stars.
    EXPECT_EQ(StarsNearGoal(call, mission, {Card()}, 4087), 3) << "a hashtag card widens the bands";
}

// The agency's strength counts, and only ever grows. So a new agency needs trained cards, and a grown one light ones.
TEST_F(SecondSeason, EveryGoalCanBeHitAtAnyStrengthOfTheAgency) {
    constexpr long CardMission = 2, LastCardLevel = 30;
    std::vector<long> practiceCards = {301100201, 302100201, 303100201, 304100201, 305100201, 306100201, 307100201};
    std::vector<long> startingCards = {301100007, 302100003, 303100005, 304100004, 305100005, 306100003, 307100005};
    call.Info()["tutorial"] = 2100;
    for (long card : practiceCards) Give(call, {{GoodsType::MEMBER_CARD, card, 1}});

    // Keeps the best result for each mission and agency level over all teams. A new entry starts
    // at 0, so a pair that no team can hit fails at the end.
    std::map<std::pair<long, long>, long> bestStars;
    auto tryTeam = [&](const Row& mission, const std::vector<const Node*>& cards) {
        PartWeights weights;
        for (size_t part = 0; part < weights.size(); ++part) weights[part] = mission.Int("Para" + std::to_string(part + 1));
        // The column looked at moves on only when a card joins, so the first empty one ends the
        // team: if Card1 to Card3 are set and Card4 is 0, the first three cards play.
        std::vector<const Node*> team;
        for (const Node* card : cards)
            if (mission.Int("Card" + std::to_string(team.size() + 1)) != 0) team.push_back(card);
        for (const Row& agency : call.Table("Agency_Stat").Rows()) {
            // The team's score takes the agency from the account, so each level's ability is
            // written there before scoring.
            for (Node& stat : call.Info()["agent"].Items()) stat["ability"] = agency.Int("Ability");
            long& best = bestStars[{mission.Id(), agency.Id()}];
            best = std::max(best, StarsNearGoal(call, mission, team, TeamScore(call, team, weights, {})));
        }
    };
    for (const std::vector<long>& ids : {practiceCards, startingCards}) {
        for (long level = 1; level <= LastCardLevel; ++level) {
            std::vector<const Node*> cards;
            for (long id : ids) {
                Node& card = *call.player["mcards"].Find("gdid", id);
                // The level is only written here; RefreshCard has to follow before the card is
                // scored.
                card["lv"] = level;
                RefreshCard(call, card);
                cards.push_back(&card);
            }
            for (const Row* mission : call.Table("anotherstory_mission").Where("StageType", CardMission)) tryTeam(*mission, cards);
        }
    }
    for (const auto& [place, stars] : bestStars)
        EXPECT_EQ(stars, MaxStars) << "mission " << place.first << " with an agency of level " << place.second;
}

TEST_F(SecondSeason, ItMustBeUnlockedAndOnlyItsGuidedPlayIsFree) {
    EXPECT_EQ(RefusalOf([&] { Play(Story); }), INVALID_ACTION);
    // The same story that was refused above can be played after this step.
    Complete(40);
    Play(Story);
    long points = Owned(call, GoodsType::AP);
    call.Info()["lv"] = 30; // No level-up refills the action points.
    Play(Guided);
    EXPECT_EQ(Owned(call, GoodsType::AP), points);
    // From here on the guided play costs 5 action points, like a normal one.
    Complete(50);
    Play(Guided);
    EXPECT_EQ(Owned(call, GoodsType::AP), points - 5);
}

TEST_F(SecondSeason, TheSecondChapterAsksForIntimacyWithOneMember) {
    constexpr long Pelun = 2;
    const Row& chapter = call.Table("anotherstory_chapter").At(105160002);
    // Level 2 with everybody is not enough, while level 3 with this one member is, whatever the
    // others have.
    for (Node& friendship : call.Info()["intimacy"].Items()) friendship["lv"] = 2;
    EXPECT_FALSE(IsCloseEnoughFor(call, chapter));
    (*call.Info()["intimacy"].Find("btid", Pelun))["lv"] = 3;
    EXPECT_TRUE(IsCloseEnoughFor(call, chapter));
}

TEST_F(SecondSeason, TheSpecialRewardComesOnce) {
    Complete(40);
    Play(Story);
    (*Card())["lv"] = 36;
    RefreshCard(call, *Card());
    // Counted after the story play, so only the two guided plays below can add gems: 30 means that
    // one of them paid.
    long gems = Owned(call, GoodsType::GEM);
    EXPECT_GE(Play(Guided)["cur"]["percent"].Int(), 95);
    Play(Guided);
    EXPECT_EQ(Owned(call, GoodsType::GEM), gems + 30);
}

} // namespace
} // namespace server
