// The header: what the player is given shows when it has flown there, and the countdowns go on while the game sleeps.
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/system/defines.h"
#include "game/data/shared_parameter.h"
#include "game/net/packet/common_data.h"
#include "game/net/packet/packet_id.h"
#include "game/player/state/player.h"
#include "game/settings/native_manager.h"
#include "game/shared_ui/hud/hud_currency.h"
#include "game/shared_ui/hud/hud_main.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/hud/hud_sub.h"
#include "game/shared_ui/hud/hud_timer_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/game_screen.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// Watches the header of the lobby and the countdowns behind it. Headers gives the player a known
// state, copies the header from its template and reads its texts. A rise of a currency is held
// back until ActionIconAni reports that the icon has arrived, while a fall or a change of form
// shows the true amount at once or after a short count. Countdowns needs no header: it sets the
// player's points and timers and then steps the stage, often by one very long frame, as when the
// game has slept.
struct Headers : GameScreen {
    const CPlayer& player = CPlayer::Instance();
    Ref<HUDManager> hud;

    Headers() {
        // These values are set before the header is made and observes the player, so they are its
        // starting point and not gains that wait for an icon. 50 of 100 experience makes a gauge
        // that is half full.
        for (auto [status, value] : {std::pair{PLAYER_STATUS::LV, 3L},
                                     {PLAYER_STATUS::EXP, 50L},
                                     {PLAYER_STATUS::MAX_EXP, 100L},
                                     {PLAYER_STATUS::GAME_MONEY, 5000L},
                                     {PLAYER_STATUS::GEM, 7L},
                                     {PLAYER_STATUS::AP_MAX, 15L},
                                     {PLAYER_STATUS::AP, 10L},
                                     {PLAYER_STATUS::AP_LOOP_SEC, 300L}})
            CPlayer::SetStatusValue(status, value);
        hud = Template::Load("UI/Common/Prefabs/NewHUD")->Copy()->Get<HUDManager>();
        hud->InitObserve();
        Play(0.1);
    }

    // Returns the text of this value in the header that is on the screen.
    std::string Shown(std::string value) const {
        // The main and the sub header share the same paths below Layout, so a test can read a
        // value without knowing which form is active.
        return (hud->GetHUDMain()->GetObject().IsActive() ? hud->GetHUDMain()->GetObject() : hud->GetHUDSub()->GetObject())
            .Find("Layout/" + value)
            ->Get<Text>()
            ->GetText();
    }
};

TEST_F(Headers, WhatIsGivenCountsUpWhenItsIconArrives) {
    EXPECT_EQ(Shown("Gold/Value"), "5,000");
    // The rise to 6,000 is held for as long as no icon arrives. ActionIconAni then starts the
    // count: after 0.2 seconds the text is between the two amounts, after 1.2 it has reached the
    // new one.
    CPlayer::SetStatusValue(PLAYER_STATUS::GAME_MONEY, 6000L);
    Play(2);
    EXPECT_EQ(Shown("Gold/Value"), "5,000") << "it is still flying";
    hud->ActionIconAni(REWARD_TYPE::GOLD);
    Play(0.2);
    EXPECT_NE(Shown("Gold/Value"), "5,000");
    EXPECT_NE(Shown("Gold/Value"), "6,000");
    Play(1);
    EXPECT_EQ(Shown("Gold/Value"), "6,000");

    // The rise to 7,000 is held back, and the fall to 3,000 drops it. The icon that arrives later
    // finds nothing to release, so the text stays at 3,000.
    CPlayer::SetStatusValue(PLAYER_STATUS::GAME_MONEY, 7000L);
    CPlayer::SetStatusValue(PLAYER_STATUS::GAME_MONEY, 3000L);
    Play(1.1);
    EXPECT_EQ(Shown("Gold/Value"), "3,000") << "money that is spent before it arrives is not shown";
    hud->ActionIconAni(REWARD_TYPE::GOLD);
    Play(1.1);
    EXPECT_EQ(Shown("Gold/Value"), "3,000") << "no old number comes back";
}

TEST_F(Headers, HidingOrAnotherFormDropsWhatWasHeldBack) {
    long gold = 5000;
    for (HUD_TYPE form : {HUD_TYPE::MAIN, HUD_TYPE::SUB}) {
        // Two rises are held in each round: 5,100 and 5,200 in the first, 5,300 and 5,400 in the
        // second.
        CPlayer::SetStatusValue(PLAYER_STATUS::GAME_MONEY, gold += 100);
        CPlayer::SetStatusValue(PLAYER_STATUS::GAME_MONEY, gold += 100);
        // The second round leaves this out, because a change of form alone must drop the held
        // amounts too.
        if (form == HUD_TYPE::MAIN) hud->Hide();
        hud->Show(form);
        hud->ActionIconAni(REWARD_TYPE::GOLD);
        // After 0.2 seconds a count would still be under way, so a text that is already final
        // shows that none was started by the icon.
        Play(0.2);
        EXPECT_EQ(Shown("Gold/Value"), form == HUD_TYPE::MAIN ? "5,200" : "5,400") << "it counts from a stale amount";
    }
}

TEST_F(Headers, ARiseWithoutAnIconDoesNotLeaveItOneRewardBehind) {
    CPlayer::SetStatusValue(PLAYER_STATUS::GAME_MONEY, 6000L);
    CPlayer::SetStatusValue(PLAYER_STATUS::GAME_MONEY, 7000L);
    // Two rises but one icon: it has to release both. Otherwise the header would stop at 6,000 and
    // lag behind with every later reward.
    hud->ActionIconAni(REWARD_TYPE::GOLD);
    Play(1.1);
    EXPECT_EQ(Shown("Gold/Value"), "7,000");
}

TEST_F(Headers, OnlyARewardWaitsForItsIcon) {
    PacketAnswer answer{PACKET_ID::QUEST_REWARD};
    // Both values are new, but only the gold is listed under rw as a reward. So the points go to
    // 13 without an icon, and the gold stays at 5,000.
    ResponseCommonProcess(answer, Json::Parse(R"({"uinfo": {"ap": 13, "gold": 6000}, "rw": {"gold": 1000}})"));
    Play(1.1);
    EXPECT_EQ(Shown("AP/Points/Value"), "13") << "they have come back since the last answer";
    EXPECT_EQ(Shown("Gold/Value"), "5,000");
}

TEST_F(Headers, ALevelBringsItsPointsAtOnceAndManyAreShortened) {
    CPlayer::SetStatusValue(PLAYER_STATUS::LV, 4L);
    // The points are above the maximum of 15 and rise together with the level; they wait for no
    // icon.
    CPlayer::SetStatusValue(PLAYER_STATUS::AP, 12000L);
    Play(1.1);
    EXPECT_EQ(Shown("AP/Points/Value"), "9,999+");
    hud->Show(HUD_TYPE::SUB, "Story");
    EXPECT_EQ(Shown("AP/Points/Value"), "9,999+");
    EXPECT_EQ(hud->GetIconPosition(REWARD_TYPE::GOLD), hud->GetHUDSub()->Currency(REWARD_TYPE::GOLD)->Icon);
    // The header has no place for this reward, so there is no icon to fly to and the result is
    // empty.
    EXPECT_FALSE(hud->GetIconPosition(REWARD_TYPE::CLOUD));
    // The rise is held back when the form changes, and the new form shows 9,000 without a count.
    CPlayer::SetStatusValue(PLAYER_STATUS::GAME_MONEY, 9000L);
    hud->Show(HUD_TYPE::MAIN);
    EXPECT_EQ(Shown("Gold/Value"), "9,000") << "another form shows what the player has";
}

TEST_F(Headers, TheGaugeFillsAndBeginsAnewWithALevel) {
    Ref<Image> gauge = hud->GetHUDMain()->Find<Image>("ProfileImage/ProfileExpGaugeBG/ExpGauge");
    // Returns the highest fill seen in 45 frames, because the end value alone cannot show that the
    // gauge ran up to the top before it began anew.
    auto gain = [&](long level, long exp, long most) {
        CPlayer::SetStatusValue(PLAYER_STATUS::LV, level);
        CPlayer::SetStatusValue(PLAYER_STATUS::EXP, exp);
        CPlayer::SetStatusValue(PLAYER_STATUS::MAX_EXP, most);
        float highest = 0;
        for (int frame = 0; frame < 45; ++frame) {
            stage.Step();
            highest = std::max(highest, gauge->fill);
        }
        return highest;
    };
    EXPECT_FLOAT_EQ(gauge->fill, 0.5f);
    EXPECT_FLOAT_EQ(gain(3, 80, 100), 0.8f) << "the first gain is no new level";
    // With a new level the gauge first fills past 0.9, then starts again and ends at 50 of 200,
    // which is 0.25.
    EXPECT_GT(gain(4, 50, 200), 0.9f);
    EXPECT_FLOAT_EQ(gauge->fill, 0.25f);
    gain(5, 0, 200);
    EXPECT_FLOAT_EQ(gauge->fill, 0);
    // A maximum of 0 means that there is no next level: the gauge is full, and nothing is divided
    // by 0.
    gain(6, 0, 0);
    EXPECT_FLOAT_EQ(gauge->fill, 1) << "the last level's gauge is full";
}

TEST_F(Headers, TheWayBackStaysWhenTheRestGoes) {
    hud->Show(HUD_TYPE::SUB);
    EXPECT_TRUE(hud->GetHUDSub()->trBackButton()->IsActive());
    float place = hud->GetObject().GetWorldPosition().y;
    hud->HideAnimation();
    Play(0.5);
    EXPECT_GT(hud->GetObject().GetWorldPosition().y, place + 268);
    hud->ShowAnimation();
    // No frame is played before this, so ShowAnimation has to put the header back at once.
    EXPECT_FLOAT_EQ(hud->GetObject().GetWorldPosition().y, place);
    // This hides the currencies and leaves the back button, so the player can still get out of the
    // screen.
    hud->GetHUDSub()->HideLayout(false);
    EXPECT_FALSE(hud->GetHUDSub()->Currency(REWARD_TYPE::GEM)->GetObject().IsActive());
    EXPECT_TRUE(hud->GetHUDSub()->trBackButton()->IsActive());
    HUDManager::Destroy();
    stage.Step();
    EXPECT_FALSE(HUDManager::Instance());
}

TEST_F(Headers, TheWaysToTheLeaderboardUnfold) {
    CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, COPPA_STATUS::ADULT);
    // The header is made again so that the status is already in place when it is built.
    hud->GetObject().Destroy();
    hud = Template::Load("UI/Common/Prefabs/NewHUD")->Copy()->Get<HUDManager>();
    Play(0.1);
    Object& links = *hud->GetHUDMain()->GetObject().Find("Buttons/LinkIcon");
    Ref<Object> board = links.Find("ReaderBoard"), button = links.Find("GooglePlay");
    // The same button opens the board, shuts it and opens it again; 0.4 seconds are enough for
    // each move.
    for (bool isOpen : {true, false, true}) {
        button->Get<Button>()->Click();
        Play(0.4);
        EXPECT_EQ(board->IsActive(), isOpen);
    }
}

struct Countdowns : testing::Test {
    Stage stage{{.content = "content"}};
    HUDTimerManager& timers = HUDTimerManager::Instance();
    const CPlayer& player = CPlayer::Instance();

    // The loop is the number of seconds that one point takes; 0 stands for a length that is not
    // known.
    void Give(long points, long most, long loop) {
        CPlayer::SetStatusValue(PLAYER_STATUS::AP_MAX, most);
        CPlayer::SetStatusValue(PLAYER_STATUS::AP, points);
        CPlayer::SetStatusValue(PLAYER_STATUS::AP_LOOP_SEC, loop);
    }
};

TEST_F(Countdowns, PointsComeWhileTheGameSleeps) {
    // The table has to be in place before LoadConfigure reads it.
    SetTable(EDataDefine::DATA_TABLE_CONFIGURE, {"str_Type", "value_ID", "str_value"}, {{"AP_CHARGING_MIMUTE", "0", "1"}});
    CDefines::LoadConfigure();
    Give(10, 1000, 300);
    HUDTimerManager::SetAPChargeTimer(100);
    // 100 less 1.05 leaves 98.95, and the countdown shows whole seconds rounded down, so 98.
    stage.Step(1.05);
    EXPECT_EQ(timers.APTime, 98);
    EXPECT_EQ(player.AP_LEAVE_SEC, 98);
    // One frame brings the time to 1,500 seconds. The first point comes after 100 and the others
    // every 300, at 400, 700, 1,000 and 1,300, which makes 15. The next is due at 1,600, so about
    // 100 seconds are left.
    stage.Step(1500 - 1.05);
    EXPECT_EQ(player.AP, 15);
    stage.Step(0.2);
    EXPECT_NEAR(timers.APTime, 100, 2);

    Give(14, 15, 300);
    HUDTimerManager::SetAPChargeTimer(1);
    // 259,200 seconds would be enough for more than 860 points, but the count stops at the maximum
    // of 15 and the timer goes back to its idle value.
    stage.Step(3 * 86400);
    EXPECT_EQ(player.AP, 15) << "three days fill the points up to their maximum";
    EXPECT_EQ(timers.APTime, HUDTimerManager::AP_MAX_TIME);

    // With a loop of 0 the number of periods slept through cannot be worked out, so the end of the
    // running countdown brings a single point.
    Give(3, 15, 0);
    HUDTimerManager::SetAPChargeTimer(1);
    stage.Step(2);
    EXPECT_EQ(player.AP, 4) << "without the length of a period, only one point comes";
    EXPECT_EQ(timers.APTime, HUDTimerManager::AP_MAX_TIME);
}

TEST_F(Countdowns, PointsComeNoEarlierThanOnTheServer) {
    constexpr double Frame = 0.7;
    Give(0, 1000, 300);
    HUDTimerManager::SetAPChargeTimer(300);
    // The loop plays about 2,999.5 seconds in frames that do not fit evenly into 300. The tenth
    // point is due at 3,000, so a tenth here would mean that the rounding of single frames had
    // made the countdown run fast.
    for (double played = Frame; played < 10 * 300; played += Frame) stage.Step(Frame);
    EXPECT_EQ(player.AP, 9);
}

TEST_F(Countdowns, TheDeviceTellsWhenAllPointsAreThere) {
    auto waiting = [] { return CNativeManager::GetAlarmList(eNotiType::FEATHER).size(); };
    Give(10, 15, 300);
    HUDTimerManager::SetAPChargeTimer(120);
    // A new time replaces the alarm that is waiting and adds no second one; a time of 0 takes it
    // away.
    HUDTimerManager::SetAPChargeTimer(110);
    EXPECT_EQ(waiting(), 1u);
    HUDTimerManager::SetAPChargeTimer(0);
    EXPECT_EQ(waiting(), 0u);
}

TEST_F(Countdowns, TodaysConditionEnds) {
    HUDTimerManager::SetTodayConditionTimer(90);
    stage.Step(0.5);
    // 89.5 seconds are left, rounded down to 89.
    EXPECT_EQ(timers.TodayConditionTime, 89);
    EXPECT_FALSE(timers.IsTodayconditionTimeOut);
    stage.Step(100);
    // The countdown stops at 0 even when a frame goes far past its end.
    EXPECT_EQ(timers.TodayConditionTime, 0);
    EXPECT_TRUE(timers.IsTodayconditionTimeOut);
    HUDTimerManager::SetTodayConditionTimer(5);
    stage.Step(0.5);
    // A new countdown takes back the time-out. Setting 0 brings it on at once, without a frame.
    EXPECT_FALSE(timers.IsTodayconditionTimeOut);
    HUDTimerManager::SetTodayConditionTimer(0);
    EXPECT_TRUE(timers.IsTodayconditionTimeOut);
}

} // namespace
