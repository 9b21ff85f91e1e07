/*
 * Plays missions through the server's packets and checks the scores, stars, refusals, time locks
 * and log data that come back. A test brings the account to a starting point with Give, with Load
 * or by playing earlier missions, and then mostly calls Play, which sends a start and its result.
 * The account keeps its state from one call to the next, so the order of the plays within a test
 * matters.
 */
#include "server/goods.h"
#include "tests/server/account_fixture.h"

namespace server {
namespace {

struct Missions : AccountFixture {
    static constexpr long Tovik = 304100004, Pelun = 302100003;

    Missions() { Give(call, {{GoodsType::MEMBER_CARD, Tovik, 1}, {GoodsType::MEMBER_CARD, Pelun, 1}}); }

    // Skips the plays that would lead to a later state: the parsed text goes through the features'
    // onSavedPlayer hooks, which take over entries such as "cleared" and "trained".
    void Load(const std::string& savedPlayer) {
        Json file = Json::Parse(savedPlayer);
        RunHook(&Feature::onSavedPlayer, call, file);
    }

    Json Ask(PacketId id, long mission, long card = 0) {
        // The request names a card by the idx of the player's own copy, so the card must be owned
        // before it is asked for. A card of 0 sends an empty text.
        std::string cards = card ? (*call.player["mcards"].Find("gdid", card))["idx"].Text() : "";
        // The mode follows from the number: 102151404 gives 1, and 101141102 gives 0.
        return Send(id, Json::Object({{"mission", mission}, {"mode", int(mission > 102000000)}, {"cards", cards}}))["ms"];
    }

    Json Play(long mission, long card = 0) {
        // The start goes out without a card; the card is sent with the result alone.
        Ask(PacketId::MISSION_START, mission);
        return Ask(PacketId::MISSION_REWARD, mission, card);
    }
};

TEST_F(Missions, TheTutorialsOutcomesHold) {
    Play(101141101);
    EXPECT_EQ(Play(101141102, Tovik)["cur"]["score_cur"].Int(), 396 + 168 + 168 + 360);
    Play(101141103);
    EXPECT_EQ(Play(101141104, Tovik)["cur"]["stars"].Int(), 3);
    Play(101141105);
    EXPECT_EQ(Play(101141106, Pelun)["cur"]["stars"].Int(), 0);
    // The play before ended with 0 stars, which does not open the next mission.
    EXPECT_EQ(RefusalOf([&] { Play(101141107); }), INVALID_ACTION);
    Give(call, {{GoodsType::ITEM, 101600002, 1}});
    Send(PacketId::CARD_LVUP, Json::Object({{"gdid", Pelun}, {"item2_gdid", 101600002}, {"item2_cnt", 1}}));
    EXPECT_GT(Play(101141106, Pelun)["cur"]["stars"].Int(), 0);
}

TEST_F(Missions, AResultNeedsAStartAndComesOnce) {
    Play(101141101);
    // The result inside Play has used up the start, so another one needs a new start.
    EXPECT_EQ(RefusalOf([&] { Ask(PacketId::MISSION_REWARD, 101141101); }), INVALID_ACTION);
    EXPECT_FALSE(Play(101141101)["rw"]) << "a story pays only for its first reading";
}

TEST_F(Missions, AMembersLastStoryOpensAfterAWait) {
    Load(R"({"cleared": [102151403], "trained": [{"gdid": 304100004, "lv": 70}]})");
    EXPECT_EQ(Play(102151404, 304300004)["timelock"]["gdid"].Int(), 102151405);
    EXPECT_EQ(RefusalOf([&] { Play(102151405); }), INVALID_ACTION);
    // The lock lasts 1800 seconds, and moving the clock is all that opens the story.
    call.now += 1800;
    EXPECT_TRUE(Play(102151405)["is_last"]);
}

TEST_F(Missions, AMembersChapterAsksForIntimacy) {
    (*call.Info()["intimacy"].Find("btid", 4))["lv"] = 0;
    EXPECT_EQ(RefusalOf([&] { Play(102151401); }), LEAKAGE_INTIMACY);
}

TEST_F(Missions, ASweepUsesUpTheDaysPlays) {
    Load(R"({"cleared": [102151402]})");
    // Read before the start, because the start already takes the 5 points.
    long points = Owned(call, GoodsType::AP);
    Ask(PacketId::MISSION_START, 102151402);
    EXPECT_EQ(Owned(call, GoodsType::AP), points - 5);
    EXPECT_EQ(Ask(PacketId::MISSION_AUTO, 102151402)["rw"].Size(), 2);
    EXPECT_EQ(RefusalOf([&] { Ask(PacketId::MISSION_START, 102151402); }), EXCEED_MAX_COUNT);
}

TEST_F(Missions, TheLogContextTellsFirstTriesFromLaterOnes) {
    Load(R"({"cleared": [101141105]})");

    struct {
        long card, firstTry, firstFail, firstClear;
    } plays[] = {{Pelun, 1, 1, 0}, {Pelun, 0, 0, 0}};

    // Both plays end with 0 stars, so FirstClear stays 0, and the second is neither a first try
    // nor a first fail.
    for (const auto& play : plays) {
        Play(101141106, play.card);
        Json context = call.LogContext();
        // The -1 matches no expected value, so a missing entry cannot pass for a 0.
        EXPECT_EQ(context["FirstTry"].Int(-1), play.firstTry);
        EXPECT_EQ(context["FirstFail"].Int(-1), play.firstFail);
        EXPECT_EQ(context["FirstClear"].Int(-1), play.firstClear);
    }
}

TEST_F(Missions, TheLogContextHasTheTeamAndTheProgress) {
    Load(R"({"cleared": [101141101]})");
    Play(101141102, Tovik);
    Json context = call.LogContext();
    EXPECT_EQ(context["SelectCardResult1"]["idx"].Int(), Tovik);
    EXPECT_EQ(context["SelectCardResult1"]["score"].Int(), 396 + 168 + 168 + 360);
    EXPECT_EQ(context["FirstClear"].Int(), 1);
    EXPECT_EQ(context["Topclear1"].Int(), 101141102);
}

} // namespace
} // namespace server
