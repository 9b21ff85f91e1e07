// Countdowns and tuning values.
#include "game/app/system/defines.h"
#include "game/app/system/global_timer.h"
#include "game/app/system/sys_defines.h"
#include "game/data/tables/data_manager.h"
#include "tests/game/data_table_bytes.h"
#include <gtest/gtest.h>

using namespace game;
using enum TimeStreamType;

namespace {

// Keeps the latest report of a timer and counts the reports, so a test can tell what a listener
// heard last and whether it still hears anything.
struct Listener : Host {
    void OnTick(TimeStreamData data) {
        last = data;
        ++ticks;
    }

    TimeStreamData last;
    int ticks = 0;
};

TEST(GlobalTimer, CountsDownOverDaysWithoutFallingBehind) {
    Stage stage;
    Listener bingo;
    constexpr double Days = 30 * 86400;
    Ref<TimeStream> timer = GlobalTimer::GetTimeStream("BingoRemainTime");
    timer->SetTime(Days, 0, DECREASE)->OnTimeStreamObservable.Bind(&bingo, &Listener::OnTick);
    // 600 steps of 0.1 seconds make one minute. The tolerance of 0.11 allows the report to be one
    // step behind, but no error that grows with the steps.
    for (int i = 0; i < 10 * 60; ++i) stage.Step(0.1);
    EXPECT_NEAR(bingo.last.RealCurrentTime, Days - 60, 0.11);
    EXPECT_GT(bingo.ticks, 500);
    stage.Step(86400); // The game slept for a day.
    EXPECT_NEAR(bingo.last.RealCurrentTime, Days - 86400 - 60, 0.11);

    // The listener is not bound again: the StartTime of 60 seen below shows that a timer set anew
    // under its name keeps those who listen to it.
    GlobalTimer::GetTimeStream("BingoRemainTime")->SetTime(60, 0, DECREASE); // This sets the same timer anew.
    stage.Step(59);
    EXPECT_EQ(bingo.last.StartTime, 60);
    EXPECT_FALSE(bingo.last.IsEnd);
    EXPECT_TRUE(timer);
    // 59 + 1 seconds reach the end exactly. The last report says IsEnd, and by then the name is
    // free again.
    stage.Step(1);
    EXPECT_TRUE(bingo.last.IsEnd);
    EXPECT_FALSE(GlobalTimer::HasTimeStream("BingoRemainTime"));
    // The count must stand still from here, since an ended timer reports no more. Even the
    // reference held since the start turns empty.
    int ticks = bingo.ticks;
    stage.Step(1);
    stage.Step(1);
    EXPECT_EQ(bingo.ticks, ticks);
    EXPECT_FALSE(timer);
}

TEST(GlobalTimer, StreamsEndEachInTheirWay) {
    Stage stage;
    Listener up, endless, again, removed;
    GlobalTimer::GetTimeStream("up")->SetTime(0, 2, INCREASE)->OnTimeStreamObservable.Bind(&up, &Listener::OnTick);
    GlobalTimer::GetTimeStream("endless")->SetTimeInfinite(5, INCREASE)->OnTimeStreamObservable.Bind(&endless, &Listener::OnTick);
    GlobalTimer::GetTimeStream("again")->SetTime(1, 0, DECREASE, true)->OnTimeStreamObservable.Bind(&again, &Listener::OnTick);
    // This listener removes another timer from inside a tick, while the streams are being stepped,
    // so the step must cope with a stream that vanishes midway.
    GlobalTimer::GetTimeStream("removed")->SetTime(9, 0, DECREASE)->OnTimeStreamObservable.Bind(&removed, [] {
        GlobalTimer::RemoveTimeStream("again");
    });
    GlobalTimer::RemoveTimeStream("unknown");
    stage.Step(0.5);
    // CurrentTime holds whole seconds and RealCurrentTime the exact value, so half a second shows
    // in the second alone.
    EXPECT_EQ(up.last.CurrentTime, 0);
    EXPECT_EQ(up.last.RealCurrentTime, 0.5);
    EXPECT_FALSE(up.last.IsEnd);
    EXPECT_FALSE(GlobalTimer::HasTimeStream("again")) << "somebody who heard of a tick has removed it";
    // The old stream is held past its removal while a new one takes its name. Its second Remove
    // must look at which stream owns the name, or it would remove the new one.
    Ref<TimeStream> spent = GlobalTimer::GetTimeStream("removed");
    spent->Remove();
    GlobalTimer::GetTimeStream("removed")->SetTime(9, 0, DECREASE);
    spent->Remove();
    EXPECT_TRUE(GlobalTimer::HasTimeStream("removed")) << "the name is another's by now";

    GlobalTimer::GetTimeStream("again")->SetTime(1, 0, DECREASE, true)->OnTimeStreamObservable.Bind(&again, &Listener::OnTick);
    // With the 0.5 from before this makes 2 seconds, just the end of "up".
    stage.Step(1.5);
    EXPECT_TRUE(up.last.IsEnd);
    EXPECT_FALSE(GlobalTimer::HasTimeStream("up"));
    stage.Step(1000);
    EXPECT_TRUE(again.last.IsEnd);
    // The extra true lets the stream run on below its end: 1 - 1.5 - 1000 = -1000.5. It reports
    // IsEnd and still keeps its name.
    EXPECT_TRUE(again.last.RealCurrentTime < -1000);
    EXPECT_TRUE(GlobalTimer::HasTimeStream("again"));
    EXPECT_FALSE(endless.last.IsEnd);
    // It started at 5 and has seen 0.5 + 1.5 + 1000 seconds.
    EXPECT_EQ(endless.last.CurrentTime, 1007);
}

TEST(Defines, TheFirstRowOfATypeCounts) {
    Stage stage;
    // Of the two rows for FRIEND_MAX_FRIEND the first wins, so 40 and not 50. "mobile_sns_tag" is
    // not matched, as case counts, and a number in place of a name is passed over.
    SetTable(EDataDefine::DATA_TABLE_CONFIGURE, {"str_Type", "value_ID", "str_value"},
             {{"FRIEND_MAX_FRIEND", "40", ""},
              {"FRIEND_MAX_FRIEND", "50", ""},
              {"mobile_sns_tag", "1", "night"},
              {"96", "1", "a number is no name"},
              {"MAX_LV", "60", "sixty"},
              {"CONFIGURE_DEV_FIRST", "1", ""}});
    CDefines::LoadConfigure();
    EXPECT_EQ(CDefines::GetConfigureValue(CONFIGURE_TYPE::FRIEND_MAX_FRIEND), 40);
    // The text comes from the MAX_LV row: both names stand for one value, and that row comes
    // first, so the later row's empty text is not used.
    EXPECT_EQ(CDefines::GetConfigureString(CONFIGURE_TYPE::CONFIGURE_DEV_FIRST), "sixty");
    EXPECT_EQ(CDefines::GetConfigureString(CONFIGURE_TYPE::MOBILE_SNS_TAG), "");
    // A type without a row reads as 0, not as an error.
    EXPECT_EQ(CDefines::GetConfigureValue(CONFIGURE_TYPE::MAGICSHOP_REFRESH_PRICE_VALUE), 0);
}

TEST(Defines, RewardsHaveNamesAndIcons) {
    using enum REWARD_TYPE;
    EXPECT_EQ(CSysDefines::GetRewardTypeStringID(INTIMACY_EXP, MEMBER_TYPE::MEMBER_ELVO), "Common_Elvo_Intimacy_Exp");
    EXPECT_EQ(CSysDefines::GetRewardTypeStringID(INTIMACY_EXP, MEMBER_TYPE::MEMBER_QUELT), "");
    EXPECT_EQ(CSysDefines::GetRewardTypeIconID(INTIMACY_EXP, MEMBER_TYPE::MEMBER_GAVRO), 420000048);
    EXPECT_EQ(CSysDefines::GetRewardTypeIconID(GOLD), 420000050);
    EXPECT_EQ(CSysDefines::GetRewardTypeName(GEM), "ToolTip_Cash_Title");
    EXPECT_TRUE(CSysDefines::GetRewardTypeStringID(PICTURE).empty());
    // A value outside the enum gives no icon, that is 0.
    EXPECT_FALSE(CSysDefines::GetRewardTypeIconID(REWARD_TYPE(99)));
}

} // namespace
