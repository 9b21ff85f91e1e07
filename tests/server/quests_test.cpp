#include "tests/server/account_fixture.h"

namespace server {
namespace {

constexpr long Day = 86400;

struct QuestRules : AccountFixture {
    ErrorCode Refusal(PacketId id, Json members) {
        return RefusalOf([&] { Send(id, members); });
    }
};

TEST_F(QuestRules, ADailyQuestPaysOnceAndOnlyForTodaysDeeds) {
    Json tenMissions = Json::Object({{"idx", 4}});
    call.Did({"mission_cleared", 9});
    call.now += Day;
    call.Did({"mission_cleared", 9});
    EXPECT_EQ(Refusal(PacketId::QUEST_REWARD, tenMissions), DAILY_MISSION_TIME_OUT);
    call.Did({"mission_cleared", 9});
    EXPECT_EQ(Send(PacketId::QUEST_REWARD, tenMissions)["dquest"]["result"]["cur"].Int(), 10) << "never more than the target";
    EXPECT_EQ(Refusal(PacketId::QUEST_REWARD, tenMissions), INVALID_ACTION);
}

TEST_F(QuestRules, AChildIsAskedForNothingThatNeedsFriends) {
    constexpr long MakeAFriend = 7, Child = 4;
    auto quests = [this] { return Send(PacketId::QUEST_LIST)["dquest"]["list"]["daily"].Size(); };
    auto achievements = [this] { return Send(PacketId::ACHIEVE_LIST, Json::Object({{"cate", 5}}))["achiv"]["list"].Size(); };
    auto mainQuest = [this] { return Send(PacketId::MAINQUEST_INFO)["mquest"]["cur"]["gdid"].Int(); };
    call.Info()["tutorial"] = 2100;
    call.player["main_quest"]["done"] = MakeAFriend - 1;
    EXPECT_EQ(quests(), 10);
    EXPECT_EQ(achievements(), 8);
    EXPECT_EQ(mainQuest(), MakeAFriend);

    call.Info()["coppa_status"] = Child;
    EXPECT_EQ(quests(), 9);
    EXPECT_EQ(achievements(), 5);
    EXPECT_EQ(mainQuest(), MakeAFriend + 1);
}

TEST_F(QuestRules, AdvertsKeepTheirCountAndCooldown) {
    Json forAdvert = Json::Object({{"type", 1}, {"ad_flag", 1}}), mailbox = Json::Object({{"gdid", 1}});
    EXPECT_EQ(Refusal(PacketId::GET_TODAYCONDITION, forAdvert), CONDITION_RESET);
    Send(PacketId::GET_TODAYCONDITION);
    for (int i = 0; i < 3; ++i) Send(PacketId::GET_TODAYCONDITION, forAdvert);
    EXPECT_EQ(Refusal(PacketId::GET_TODAYCONDITION, forAdvert), LEAKAGE_AD);

    EXPECT_EQ(Send(PacketId::AD_REWARD, mailbox)["ad"]["list"][0]["remain_ts"].Int(), 1800);
    EXPECT_EQ(Refusal(PacketId::AD_REWARD, mailbox), LEAKAGE_AD);
    call.now += 1800;
    EXPECT_EQ(Refusal(PacketId::AD_REWARD, mailbox), SUCCESS);
}

} // namespace
} // namespace server
