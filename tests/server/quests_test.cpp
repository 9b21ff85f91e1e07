/*
 * Checks daily quests, achievements, the main quest and rewards for adverts through their packets.
 * Tests report deeds with call.Did and let time pass by moving call.now, so they control what was
 * done and on which day. Refusal gives the error code of a request, or SUCCESS if it goes through.
 */
#include "tests/server/account_fixture.h"
#include <set>

namespace server {
namespace {

constexpr long Day = 86400;

struct QuestRules : AccountFixture {
    ErrorCode Refusal(PacketId id, Json members) {
        return RefusalOf([&] { Send(id, members); });
    }

    // Returns the ids that only the first list has.
    static std::set<long> OnlyIn(const Json& first, const Json& second) {
        // The order of the arguments matters: an id that only the second list has leaves no trace
        // in the result.
        std::set<long> ids;
        for (int i = 0; i < first.Size(); ++i) ids.insert(first[i]["gdid"].Int());
        for (int i = 0; i < second.Size(); ++i) ids.erase(second[i]["gdid"].Int());
        return ids;
    }
};

TEST_F(QuestRules, ADailyQuestPaysOnceAndOnlyForTodaysDeeds) {
    Json tenMissions = Json::Object({{"idx", 4}});
    // Nine deeds yesterday and nine today make 18, but only today's count towards the 10, so the
    // claim is refused. Nine more make 18 for today, which the answer shows as 10.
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
    // Each of these sends its packet anew when called, so the same call shows the state before and
    // after the change of age.
    auto quests = [this] { return Send(PacketId::QUEST_LIST)["dquest"]["list"]["daily"]; };
    auto achievements = [this] { return Send(PacketId::ACHIEVE_LIST, Json::Object({{"cate", 5}}))["achiv"]["list"]; };
    auto mainQuest = [this] { return Send(PacketId::MAINQUEST_INFO)["mquest"]["cur"]["gdid"].Int(); };
    call.Info()["tutorial"] = 2100;
    // With quest 6 done, quest 7 is the current one. A child skips it and gets 8.
    call.player["main_quest"]["done"] = MakeAFriend - 1;
    Json questsOfAdults = quests(), achievementsOfAdults = achievements();
    EXPECT_EQ(mainQuest(), MakeAFriend);

    call.Info()["coppa_status"] = Child;
    EXPECT_EQ(OnlyIn(questsOfAdults, quests()), std::set<long>{8}) << "sending feathers";
    EXPECT_EQ(OnlyIn(achievementsOfAdults, achievements()), (std::set<long>{505, 506, 507})) << "making friends, and sending them feathers";
    EXPECT_EQ(mainQuest(), MakeAFriend + 1);
}

TEST_F(QuestRules, AdvertsKeepTheirCountAndCooldown) {
    Json forAdvert = Json::Object({{"type", 1}, {"ad_flag", 1}}), mailbox = Json::Object({{"gdid", 1}});
    // The day's condition must be fetched once without an advert before an advert can change it.
    EXPECT_EQ(Refusal(PacketId::GET_TODAYCONDITION, forAdvert), CONDITION_RESET);
    Send(PacketId::GET_TODAYCONDITION);
    // Three adverts are allowed, and the fourth is refused with the same code that a running
    // cooldown gives below.
    for (int i = 0; i < 3; ++i) Send(PacketId::GET_TODAYCONDITION, forAdvert);
    EXPECT_EQ(Refusal(PacketId::GET_TODAYCONDITION, forAdvert), LEAKAGE_AD);

    EXPECT_EQ(Send(PacketId::AD_REWARD, mailbox)["ad"]["list"][0]["remain_ts"].Int(), 1800);
    EXPECT_EQ(Refusal(PacketId::AD_REWARD, mailbox), LEAKAGE_AD);
    call.now += 1800;
    EXPECT_EQ(Refusal(PacketId::AD_REWARD, mailbox), SUCCESS);
}

} // namespace
} // namespace server
