#include "server/cards.h"
#include "server/goods.h"
#include "server/season_score.h"
#include "tests/server/account_fixture.h"

namespace server {
namespace {

struct SecondSeason : AccountFixture {
    static constexpr long Story = 105161101, Guided = 105161102, Tovik = 304100004;

    SecondSeason() { Give(call, {{GoodsType::MEMBER_CARD, Tovik, 1}}); }

    void Complete(long tutorial) { Send(PacketId::TUTORIAL_RANDOM_SAVE, Json::Object({{"tutorial", tutorial}})); }

    Node* Card() { return call.player["mcards"].Find("gdid", Tovik); }

    Json Play(long mission) {
        Json members = Json::Object({{"mission", mission}, {"mode", 2}, {"cards", (*Card())["idx"].Text()}});
        Send(PacketId::MISSION_START, members);
        return Send(PacketId::MISSION_REWARD, members)["ms"];
    }
};

TEST_F(SecondSeason, StarsAndRateFallOffOnBothSidesOfTheGoal) {
    const Row& mission = call.Table("anotherstory_mission").At(105161103);

    const struct {
        long score, stars, rate;
    } cases[] = {{3750, 3, 100}, {4050, 3, 92}, {4051, 2, 92}, {3075, 2, 82}, {2438, 1, 65}, {2437, 0, 65}, {9000, 1, 0}};

    for (const auto& one : cases) {
        EXPECT_EQ(StarsNearGoal(call, mission, {}, one.score), one.stars) << one.score;
        EXPECT_EQ(AchievementRate(mission, one.score), one.rate) << one.score;
    }
    EXPECT_EQ(StarsNearGoal(call, mission, {Card()}, 4087), 3) << "a hashtag card widens the bands";
}

TEST_F(SecondSeason, ItMustBeUnlockedAndOnlyItsGuidedPlayIsFree) {
    EXPECT_EQ(RefusalOf([&] { Play(Story); }), INVALID_ACTION);
    Complete(40);
    Play(Story);
    const long points = Owned(call, GoodsType::AP);
    call.Info()["lv"] = 30; // No level-up refills the action points.
    Play(Guided);
    EXPECT_EQ(Owned(call, GoodsType::AP), points);
    Complete(50);
    Play(Guided);
    EXPECT_EQ(Owned(call, GoodsType::AP), points - 5);
}

TEST_F(SecondSeason, TheSecondChapterAsksForIntimacyWithOneMember) {
    constexpr long Pelun = 2;
    const Row& chapter = call.Table("anotherstory_chapter").At(105160002);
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
    const long gems = Owned(call, GoodsType::GEM);
    EXPECT_GE(Play(Guided)["cur"]["percent"].Int(), 95);
    Play(Guided);
    EXPECT_EQ(Owned(call, GoodsType::GEM), gems + 30);
}

} // namespace
} // namespace server
