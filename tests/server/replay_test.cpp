// Requests that a client sends again because their answer was lost.
#include "tests/server/account_fixture.h"

namespace server {
namespace {

TEST_F(AccountFixture, ARequestThatIsSentAgainPaysAndGivesOnce) {
    constexpr const char* Player = R"({"uinfo": {"tutorial": 2100, "lv": 8}, "everything": true,
        "give": {"gold": 90000, "gem": 900, "mcards": [{"gdid": 301100007, "cnt": 9}, {"gdid": 302100003, "cnt": 9}]}})";

    // The cases share one account and run in this order, so each starts from what the earlier ones
    // paid and gained.
    struct {
        PacketId id;
        const char* request;
    } cases[] = {{PacketId::CARD_LVUP, R"({"gdid": 301100007, "item3_gdid": 101600003, "item3_cnt": 10})"},
                 {PacketId::CARD_LVUP_REWARD, R"({"gdid": 301100007, "type": 1, "feel": 1})"},
                 {PacketId::CARD_EVOLUTION, R"({"gdid": 301100007})"},
                 {PacketId::CARD_MAKING, R"({"gdid": 1})"},
                 {PacketId::CARD_BREAKUP, R"({"gdid": 302100003, "cnt": 1})"},
                 {PacketId::CARD_BREAKUP_MUILTI, R"({"list": "[{\"gdid\": 302100003, \"cnt\": 1}]"})"},
                 {PacketId::AGENCY_TOP, "{}"}, // The first visit brings a gift.
                 {PacketId::AGENCY_SCHEDULE_REFRESH, "{}"},
                 {PacketId::USERNAME_CHANGE, R"({"nick": "Dusk"})"}};

    CreateSavedAccount(call, Json::Parse(Player));
    int requests = 0;
    for (const auto& [id, text] : cases) {
        Json sent = Json::Parse(text);
        // The number rises once a case, before the first sending, so both sendings carry the same
        // n: 1 for CARD_LVUP, 2 for CARD_LVUP_REWARD.
        sent.Set("n", ++requests);
        std::string before = Json(call.player).Print();
        std::string answer;
        // The rewards stand in the common part, so they are joined to the packet's own answer; a
        // repeat has to bring back both.
        auto send = [&] { answer = Send(id, sent).Print() + Json(call.common)["rw"].Print(); };
        ASSERT_EQ(RefusalOf(send), SUCCESS) << int(id);
        std::string firstAnswer = answer;
        std::string after = Json(call.player).Print();
        // A request that changes nothing would pass the comparisons below without proving
        // anything.
        EXPECT_NE(after, before) << int(id);
        EXPECT_EQ(RefusalOf(send), SUCCESS) << int(id);
        EXPECT_EQ(answer, firstAnswer) << int(id);
        // The whole account is compared, so a second payment or gift shows even where the answer
        // does not mention it.
        EXPECT_EQ(Json(call.player).Print(), after) << int(id);
    }
}

} // namespace
} // namespace server
