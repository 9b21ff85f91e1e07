/*
 * Checks the phone's events: reading and answering a talk, replaying it, and how new events are
 * announced. Each test starts with one talk and 100 gems from SetUp, and the helpers send the
 * packets. Some results stand in the answer itself and others in call.common, which the helpers
 * read right after the packet that fills it.
 */
#include "server/goods.h"
#include "tests/server/account_fixture.h"

namespace server {
namespace {

// Tovik's first message: a line, the choice at 2, two options with their answers, and the last line at 7.
constexpr long Talk = 170000001;

struct PhoneRules : AccountFixture {
    // A branch of -1 goes with a line that offers no choice, such as the last one.
    Json Read(long seq, long branch) {
        return Send(PacketId::MOBILE_SMS_READ, Json::Object({{"gdid", Talk}, {"seq", seq}, {"branch", branch}}))["mobile"];
    }

    // Plays the talk to its end, and returns the friendship that it gives.
    long PlayTalk(long branch) {
        Read(2, branch);
        Read(7, -1);
        // A talk that gives no friendship has no such entry, and the default turns that into 0.
        return Json(call.common)["rw"]["intimacy"][0]["amount"].Int(0);
    }

    void Reset() { Send(PacketId::MOBILE_RESET, Json::Object({{"gdid", Talk}})); }

    // Adds up the three kinds of events, so that a test need not know which kind a table row
    // belongs to.
    int AnnouncedAtTop() {
        Send(PacketId::TOP);
        Json alarm = Json(call.common)["alarm"]["mobile"];
        return alarm["sms"].Size() + alarm["call"].Size() + alarm["sns"].Size();
    }

    // The gems are there for the tests that reset the talk, which costs 10.
    void SetUp() override { Give(call, {{GoodsType::MOBILE_EVENT, Talk, 1}, {GoodsType::GEM, 0, 100}}); }
};

TEST_F(PhoneRules, ATalkCannotBeReadPastItsChoiceOrAnsweredTwice) {
    EXPECT_EQ(Read(7, -1)["sms_result"]["Done"].Int(), 0);
    // The talk has two options, so 3 is out of range. The refusal leaves the choice open for the
    // next read.
    EXPECT_EQ(RefusalOf([&] { Read(2, 3); }), INVALID_ARGUMENT);
    Json first = Read(2, 1);
    EXPECT_EQ(first["sel_grade"].Int(), 3);
    EXPECT_EQ(first["sms_result"]["list"].Size(), 3);
    EXPECT_EQ(Read(2, 1).Print(), first.Print()) << "a lost answer is asked for again";
    // Repeating the same reply returns the same answer, but a different reply is refused once one
    // is given.
    EXPECT_EQ(RefusalOf([&] { Read(2, 2); }), INVALID_ACTION);
}

TEST_F(PhoneRules, TheAnswerThatCompletesATalkLogsItsChoices) {
    PlayTalk(2);
    Json context = call.LogContext();
    EXPECT_EQ(context["MobileSelectEvent"].Print(), Json::List({Json::Object({{"gdid", Talk}, {"seq", 2}, {"sel", 2}})}).Print());
    EXPECT_EQ(context["MyIntimacy"][0]["btid"].Int(), 4);
}

TEST_F(PhoneRules, TheEventOfAClaimedRewardIsLeftForTheClientToDownload) {
    constexpr long RareCard = 303100501, PhoneReward = 2, ItsMessage = 170000103;
    constexpr long PhotoSet = 1, Photo = 101, ItsPost = 170000061;
    Give(call, {{GoodsType::MEMBER_CARD, RareCard, 1}});
    for (long needed : {301100007, 303100005, 304100004}) Give(call, {{GoodsType::MEMBER_CARD, needed, 2}});
    Json photo = Json::Object({{"gdid", PhotoSet}, {"idx", Photo}});
    Send(PacketId::ALBUM_SNAPSHOT, photo);

    Json ofCard = Send(PacketId::CARD_LVUP_REWARD, Json::Object({{"gdid", RareCard}, {"type", PhoneReward}, {"feel", 1}}));
    EXPECT_EQ(ofCard["alarm"]["mobile"]["sms"][0]["GroupID"].Int(), ItsMessage);
    EXPECT_FALSE(Json(call.common)["alarm"]["mobile"]) << "the common data would announce it at once";
    Json ofPhoto = Send(PacketId::ALBUM_REWARD, photo);
    EXPECT_EQ(ofPhoto["alarm"]["mobile"]["sns"][0]["GroupID"].Int(), ItsPost);
    EXPECT_FALSE(Json(call.common)["alarm"]["mobile"]);
}

TEST_F(PhoneRules, AReplayIsPaidOnceAndRewardsOnlyNewReplies) {
    EXPECT_EQ(PlayTalk(1), 25);
    long gems = Owned(call, GoodsType::GEM);
    Reset();
    // The second reset finds nothing to undo and is free: both together take 10 gems, not 20.
    Reset();
    EXPECT_EQ(Owned(call, GoodsType::GEM), gems - 10);
    EXPECT_EQ(PlayTalk(1), 0);
    Reset();
    // The first option has been paid for with 25 and now gives 0, while the option not chosen
    // before still gives 10.
    EXPECT_EQ(PlayTalk(2), 10);
}

TEST_F(PhoneRules, AnEventIsAnnouncedUntilItsNotificationIsConfirmed) {
    EXPECT_EQ(AnnouncedAtTop(), 1);
    Send(PacketId::MOBILE_NOTIFICATION_CONFIRM, Json::Object({{"gdid", Talk}}));
    EXPECT_EQ(AnnouncedAtTop(), 0);
}

TEST_F(PhoneRules, EachVisitingDayAfterTheFirstDrawBringsItsEventsOnce) {
    call.Info()["tutorial"] = 1600;
    // The 1 is the talk from SetUp, which is still announced beside the events of the first day.
    size_t first = 1 + tables.Get("Mobile").Where("Day", 1).size(), second = tables.Get("Mobile").Where("Day", 2).size();
    // The first visit brings the events, and the second on the same day must not bring them again.
    AnnouncedAtTop();
    EXPECT_EQ(AnnouncedAtTop(), first);
    // Ten days pass, but only the events of day 2 arrive, because the days are counted by visits
    // and not by the calendar.
    call.now += 10 * 86400;
    EXPECT_EQ(AnnouncedAtTop(), first + second);
}

} // namespace
} // namespace server
