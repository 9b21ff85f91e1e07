// The server's rules for member cards, on the demo's tables.
#include "tests/server/account_fixture.h"

using namespace server;

namespace {

constexpr long Day = 301100007, Night = 301200007;
constexpr long LargeNote = 101600003, Stone = 101602101;

struct CardRules : AccountFixture {
    // Brings Day to exactly three copies, whatever the tutorial gave; the tests below count on
    // that number.
    CardRules() {
        Give(call, {{GoodsType::ITEM, LargeNote, 20}, {GoodsType::ITEM, Stone, 5}});
        Give(call, {{GoodsType::MEMBER_CARD, Day, 3 - Owned(call, GoodsType::MEMBER_CARD, Day)}});
    }

    // Returns the card after the training. A refusal is thrown, so tests that expect one wrap the
    // call in RefusalOf.
    Json Train(long count, long item = LargeNote) {
        return Send(PacketId::CARD_LVUP, Json::Object({{"gdid", Day}, {"item3_gdid", item}, {"item3_cnt", count}}))["mcard"]["result"];
    }

    ErrorCode Refusal(PacketId id, const char* members) {
        return RefusalOf([&] { Send(id, Json::Parse(members)); });
    }
};

TEST_F(CardRules, TrainingStopsAtTheCapAndOpensRewardsOnce) {
    EXPECT_EQ(RefusalOf([&] { Train(1, Stone); }), INVALID_ARGUMENT);
    EXPECT_EQ(RefusalOf([&] { Train(-1); }), INVALID_ARGUMENT);
    Json card = Train(10);
    EXPECT_EQ(card["lv"].Int(), 30);
    // Experience beyond the cap is dropped, not stored for later.
    EXPECT_EQ(card["exp"].Int(), 0);
    // Level 1 has the base of 360, and each of the 29 levels above it adds 18, which makes 882.
    EXPECT_EQ(card["z"]["CurActive"].Int(), 360 + 29 * 18);
    EXPECT_EQ(RefusalOf([&] { Train(1); }), INVALID_ACTION);
    const char* firstTier = R"({"gdid": 301100007, "type": 1, "feel": 1})";
    EXPECT_EQ(Refusal(PacketId::CARD_LVUP_REWARD, firstTier), SUCCESS);
    EXPECT_EQ(Refusal(PacketId::CARD_LVUP_REWARD, firstTier), INVALID_ACTION);
    EXPECT_EQ(Refusal(PacketId::CARD_LVUP_REWARD, R"({"gdid": 301100007, "type": 1, "feel": 2})"), INVALID_ACTION);
}

TEST_F(CardRules, TheEvolvedStageTakesOverAllCopies) {
    const char* request = R"({"gdid": 301100007})";
    // The new card is still below the level that evolution asks for; Train(10) lifts it to the
    // cap.
    EXPECT_EQ(Refusal(PacketId::CARD_EVOLUTION, request), LEAKAGE_LV);
    Train(10);
    Json answer = Send(PacketId::CARD_EVOLUTION, Json::Parse(request))["mcard"];
    EXPECT_EQ(answer["result"]["status"].Int(), 0);
    EXPECT_EQ(answer["evolved"]["before"].Int(), Day);
    EXPECT_EQ(Owned(call, GoodsType::ITEM, Stone), 0);
    Give(call, {{GoodsType::MEMBER_CARD, Day, 1}});
    // The three copies have become Night, and the one given as Day after the evolution is counted
    // there too: 3 + 1 = 4.
    EXPECT_EQ(Owned(call, GoodsType::MEMBER_CARD, Night), 4);
    EXPECT_EQ(Refusal(PacketId::CARD_REPRESENT_CHANGE, R"({"gdid": 301200007, "type": 2})"), INVALID_ARGUMENT);
}

TEST_F(CardRules, TheLastCopyAndLockedCopiesCannotBeExchanged) {
    (*call.player["mcards"].Find("gdid", Day))["album_lock"].Append(Json::Object({{"gdid", 1}, {"cnt", 1}}));
    // Of three copies one is locked and one must stay, so only one can go. It brings 2 stones on
    // top of the 5 from the constructor.
    EXPECT_EQ(Refusal(PacketId::CARD_BREAKUP, R"({"gdid": 301100007, "cnt": 2})"), INVALID_ARGUMENT);
    EXPECT_EQ(Refusal(PacketId::CARD_BREAKUP, R"({"gdid": 301100007, "cnt": 1})"), SUCCESS);
    EXPECT_EQ(Owned(call, GoodsType::ITEM, Stone), 7);
}

} // namespace
