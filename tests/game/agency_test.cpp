// The agency's screen and its popups.
#include "engine/device/notifications.h"
#include "engine/ui/image.h"
#include "game/agency/condition/popup_agency_member_condition.h"
#include "game/agency/countdowns.h"
#include "game/agency/schedule/schedule_reward_view.h"
#include "game/agency/stat/popup_agency_property_up.h"
#include "game/common/time_units.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/member_manager.h"
#include "game/settings/native_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/agency_popups.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/agency_fixture.h"
#include <gmock/gmock.h>

using namespace game;
using enum POPUP_TYPE;
using testing::ElementsAre;

namespace {

// The helpers reach a popup as a player would: they script the answers, open the screen and tap.
// Collect is the exception and shows its popup directly, so it works without a screen. Tests then
// let time pass with Play and look at the top popup, at the requests sent and at callbacks.
struct Agency : AgencyFixture {
    // The number in a slot's name is not the member's number: Bexo in slot (1) is member 1, but
    // Elvo in slot (4) is member 5.
    static constexpr const char *Tovik = "AgencyMemberSlot02", *Bexo = "AgencyMemberSlot02 (1)", *Pelun = "AgencyMemberSlot02 (2)",
                                *Elvo = "AgencyMemberSlot02 (4)", *Fenro = "AgencyMemberSlot02 (5)";

    void OpenSchedule(std::string line = R"("gdid": 1)") {
        OpenScreen(line);
        // The line's members go into this answer too, so that the check agrees with the screen.
        // Minimum and maximum are both 2: a start needs exactly two members. Bonuses are in
        // ten-thousandths, so 500 is 5 percent.
        Answer(AGENCY_FORCE_CHECK, R"({"agent": {"check": {"kind": 1, )" + line + R"(, "checkData": {"Exp": 199, "BonusExp_Step2": 500,
            "BonusExp_Step5": 2500, "Member_Min_Count": 2, "Member_Max_Count": 2, "Price_Gold": 300}}}})");
        Tap("Schedule1");
    }

    // The answer takes the first stat from level 3 with 80 of 100 to level 4 with 20 of 150.
    Ref<PopupAgencyPropertyUp> Collect(int intimacy) {
        // The answer is set before the popup is shown, because the popup sends the request itself.
        Answer(AGENCY_FINISH, "{}", R"({"uinfo": {"agent": [{"kind": 1, "lv": 4, "exp": 20, "exp_max": 150, "ability": 80}]}})");
        auto popup =
            AgencyPopups::ShowPopupAgencyPropertyUpEffect(AgencyScheduleData{.kind = AgencyScheduleType::SCHEDULE_1}, intimacy, false);
        popup->SetCallback([this] { ++callbacks; });
        return popup;
    }

    void OpenCondition(std::array<int, 3> owned) {
        // The counts are for items 51, 52 and 53 in this order. They are in the inventory before
        // the tap opens Elvo's popup.
        for (int grade = 0; grade < 3; ++grade)
            CInventoryManager::SetNormalInvenItem({.idx = std::to_string(51 + grade), .gdid = 51 + grade, .cnt = owned[grade]});
        OpenScreen();
        Tap(Elvo);
    }

    static auto Alarms(eNotiType type) { return engine::Notifications::Instance().List(int(type)); }

    int callbacks = 0;
};

TEST_F(Agency, AConditionOnALimitBelongsToTheLowerStep) {
    // Limits belong to the step that they end: 20 is still step 0 and 21 is step 1. A condition
    // above the last limit, such as 130, stays in the last step.
    for (auto [condition, step] : {std::pair(0, 0), {20, 0}, {21, 1}, {40, 1}, {80, 3}, {81, 4}, {130, 4}}) {
        AgencyMemberConditionData record{.member = MEMBER_TYPE::MEMBER_BEXO, .condition = condition};
        record.SetState();
        EXPECT_EQ(int(record.State), step) << condition;
    }
}

TEST_F(Agency, SkippingIsPricedByStartedMinutes) {
    // One started minute costs 2 gems, so 61 seconds count as two minutes and cost 4. At one gem
    // for ten minutes, the two started minutes of 90 seconds make no whole gem and the price is 0.
    // A rate of zero minutes gives no price instead of a division by zero.
    EXPECT_EQ(GemPriceOfSkipping(60), 2);
    EXPECT_EQ(GemPriceOfSkipping(61), 4);
    SetGemRate("10", "1");
    EXPECT_EQ(GemPriceOfSkipping(90), 0);
    SetGemRate("0", "1");
    EXPECT_EQ(GemPriceOfSkipping(90), std::nullopt);
}

TEST_F(Agency, ARefusedTopKeepsTheScreenHidden) {
    Refuse(AGENCY_TOP, LEAKAGE_GAMEMONEY);
    root = Template::Load("UI/scenes/PlanUI")->Copy({}, "PlanUI");
    CAgencyCanvasManager::Instance()->EnterContent();
    Play(0.3);
    EXPECT_FALSE(root->Find("AgencyMain")->IsActive());
}

TEST_F(Agency, ARunEndsOnTheScreenWithoutARequest) {
    workplaces = {1, 0, 0, 0, 0, 2, 0};
    OpenScreen(R"("last": 2)");
    EXPECT_TRUE(Shows("Schedule1/Memberlist/Bexo"));
    EXPECT_FALSE(Shows("Schedule1/Memberlist/Fenro"));
    Play(2.1);
    EXPECT_TRUE(Shows("Schedule1/Info/Complete"));
    // The one request is that of the opening; the countdown completes the line on the screen by
    // itself.
    EXPECT_THAT(sent, ElementsAre(AGENCY_TOP));
}

TEST_F(Agency, ANewRecordEndsTheOldCountdownAndItsNotification) {
    OpenScreen(R"("last": 2)");
    // The same run arrives again, and its notification has to be replaced, not added to.
    Reload(R"("last": 2)");
    EXPECT_EQ(Alarms(eNotiType::SCHEDULE_1).size(), 1u);
    Reload(R"("gdid": 2)");
    EXPECT_TRUE(Alarms(eNotiType::SCHEDULE_1).empty());
    // Three seconds outlast the old countdown of two. If it were still running, it would turn the
    // new offer into a completed one.
    Play(3);
    EXPECT_TRUE(Shows("Schedule1/Info/Arrow"));
}

TEST_F(Agency, AnUrgentScheduleWarnsFiveMinutesAheadAndReloadsAtItsEnd) {
    // With 300 seconds left the moment of the warning, five minutes before the end, is already
    // reached, so none is planned. With 301 it lies one second ahead.
    OpenScreen(R"("urgent": 1, "delay_ts": 300)");
    EXPECT_TRUE(Alarms(eNotiType::EMERGENCY_1).empty());
    Reload(R"("urgent": 1, "delay_ts": 301)");
    EXPECT_EQ(Alarms(eNotiType::EMERGENCY_1).size(), 1u);
    Reload(R"("urgent": 1, "delay_ts": 1)");
    Answer(AGENCY_TOP, "{}");
    Play(1.5);
    // The four are the opening, the two reloads and the request that the screen sends when the
    // last second runs out.
    EXPECT_EQ(Sent(AGENCY_TOP), 4);
    EXPECT_FALSE(Shows("Schedule1/emergency"));
}

TEST_F(Agency, AnUrgentOfferThatAReloadWithdrawsLosesItsWarningAndIsAnnouncedOnce) {
    OpenSchedule(R"("urgent": 1, "delay_ts": 900)");
    // An offer that is still urgent after a reload counts as the same one, so the open popup is
    // left alone.
    Reload(R"("urgent": 1, "delay_ts": 899)");
    EXPECT_FALSE(IsOpen(AGENCY_EMERGENCY_SCHEDULE_CLOSED));
    Reload(R"("gdid": 2)");
    EXPECT_TRUE(Alarms(eNotiType::EMERGENCY_1).empty());
    EXPECT_TRUE(IsOpen(AGENCY_EMERGENCY_SCHEDULE_CLOSED));
    CPopupManager::BackKeyEvent();
    Reload(R"("gdid": 2)");
    EXPECT_FALSE(IsOpen(AGENCY_EMERGENCY_SCHEDULE_CLOSED));
}

TEST_F(Agency, AnOfferThatEndsDuringItsStartIsAnnouncedOnlyIfTheStartIsRefused) {
    // The record without the urgent mark is set after the confirmation but before time passes. The
    // offer is thus gone while the start still waits for its answer.
    auto startAsTheOfferEnds = [this] {
        Tap("OkBtn");
        CPopupManager::GetCurrentPopup()->Close(ThirdButton); // Members at the highest intimacy level gain none.
        CAgencyManager::SetMyScheduleData({{.kind = AgencyScheduleType::SCHEDULE_1}});
        Play(0.5);
    };
    OpenSchedule(R"("urgent": 1, "delay_ts": 900)");
    Tap(Pelun);
    Tap(Bexo);
    // This start is not refused, so the player has got the schedule and needs no word about the
    // offer's end.
    startAsTheOfferEnds();
    EXPECT_EQ(Sent(AGENCY_FORCE), 1);
    EXPECT_FALSE(CPopupManager::HasSomePopup());

    Reload(R"("urgent": 1, "delay_ts": 900)");
    Tap("Schedule1");
    Tap(Pelun);
    Tap(Bexo);
    Refuse(AGENCY_FORCE, CONDITION_RESET);
    startAsTheOfferEnds();
    EXPECT_TRUE(IsOpen(AGENCY_EMERGENCY_SCHEDULE_CLOSED));
}

TEST_F(Agency, ALineThatTheCheckReportsAsCompleteOpensNoPopup) {
    OpenScreen(R"("last": 9)");
    // The screen still counts down from 9 seconds, but the server already calls the line finished,
    // and the server's word decides.
    Answer(AGENCY_FORCE_CHECK, R"({"agent": {"check": {"kind": 1, "finish": 1}}})");
    Tap("Schedule1");
    EXPECT_EQ(Sent(AGENCY_FORCE_CHECK), 1);
    EXPECT_FALSE(CPopupManager::HasSomePopup());
}

TEST_F(Agency, TheTutorialsRunStandsStillAndIsFreeToFinish) {
    TutorialManager::Instance().CurrentStep = 1700;
    // The line has 1 second left, yet the two seconds below do not end it. The time shown stays at
    // the 600 seconds of first_ts.
    OpenSchedule(R"("last": 1, "first_ts": 600)");
    Play(2);
    EXPECT_EQ(TextAt("Schedule1/Info/Time/TimeText"), "10: 00");
    EXPECT_EQ(TextAt("BtnArea/Time/TimeText"), "10: 00");
    EXPECT_EQ(TextAt("CompleteBtn/On/Gem/Value"), "0");
    EXPECT_TRUE(Alarms(eNotiType::SCHEDULE_1).empty());
}

TEST_F(Agency, NothingIsRefreshedWhileEveryLineIsTaken) {
    OpenScreen();
    // After this refresh each line is either running or finished, and the wait for the next
    // refresh is one second. The button stays dim even when that wait is over, and a tap then
    // explains itself in a popup instead of sending a request.
    Answer(AGENCY_SCHEDULE_REFRESH,
           R"({"agent": {"refresh_delay": 1, "info": [{"kind": 1, "last": 9}, {"kind": 2, "finish": 1}, {"kind": 3, "last": 9},
                                                            {"kind": 4, "last": 9}]}})");
    Tap("RefreshButton", 0.6);
    EXPECT_TRUE(Shows("RefreshButton/Refresh/Dim"));
    Play(1);
    EXPECT_TRUE(Shows("RefreshButton/Refresh_On/Dim"));
    Tap("RefreshButton");
    EXPECT_TRUE(IsOpen(BASE_POPUP));
    EXPECT_EQ(Sent(AGENCY_SCHEDULE_REFRESH), 1);
}

TEST_F(Agency, APaidRefreshIsNoLongerOfferedOnceItIsFree) {
    OpenScreen();
    // The tap uses 0.3 of the two seconds, so the offer to pay is open when the wait ends. It has
    // to close by itself, or the player would pay for something free.
    CAgencyManager::SetScheduleRefreshCooltime(2);
    Tap("RefreshButton");
    EXPECT_TRUE(IsOpen(POPUP_TYPE::MOBILE_RESET));
    Play(2);
    EXPECT_FALSE(CPopupManager::HasSomePopup());
    EXPECT_TRUE(Shows("RefreshButton/Refresh_On"));
}

TEST_F(Agency, AFullChoiceLocksTheOthersAndPreviewsItsBonus) {
    workplaces[5] = 2;
    OpenSchedule();
    Tap(Tovik);
    EXPECT_FALSE(CanTap("OkBtn"));
    // The longer time lets the bonus count up to its final value.
    Tap(Bexo, 1.2);
    EXPECT_TRUE(CanTap("OkBtn"));
    EXPECT_FALSE(CanTap(Pelun));
    // Tovik at 90 is in step 5 and Bexo at 30 in step 2, which makes 2500 + 500 = 3000, or 30
    // percent of 199: 59.7, cut to 59. The shares are added before cutting; cut one by one they
    // would give 49 + 9 = 58.
    EXPECT_EQ(TextAt("Reward01/Bonus"), "+ 59");
    Tap(Tovik);
    EXPECT_TRUE(CanTap(Pelun));
    EXPECT_FALSE(CanTap(Elvo)) << "too tired";
    EXPECT_FALSE(CanTap(Fenro)) << "at work";

    Tap(Tovik);
    // The new conditions count once Reload has delivered them. Bexo rises to step 5, so the bonus
    // is twice 2500: half of 199, cut to 99.
    conditions[0] = 100;
    conditions[4] = 60;
    Reload(R"("gdid": 1)");
    EXPECT_FALSE(CanTap(Elvo)) << "the choice is full again";
    Play(1);
    EXPECT_EQ(TextAt("Reward01/Bonus"), "+ 99") << "Bexo has recovered as well";
    Tap(Tovik);
    EXPECT_TRUE(CanTap(Elvo)) << "recovered while the popup was open";
}

TEST_F(Agency, ACappedStatAsksFirstAndARefusedStartKeepsTheChoice) {
    // Level 5 is also the player's level, so the stat is capped and a start has to be confirmed.
    SetStatLevel(5);
    OpenSchedule();
    Tap(Pelun);
    Tap(Bexo, 1.2);
    EXPECT_EQ(TextAt("Reward01/StatValue"), "+ 0");
    Tap("OkBtn");
    // The second button declines, and no start is sent. The third button, used below, goes on with
    // it.
    CPopupManager::GetCurrentPopup()->Close(SecondButton);
    Play(0.3);
    EXPECT_EQ(Sent(AGENCY_FORCE), 0);

    Refuse(AGENCY_FORCE, CONDITION_RESET);
    Tap("OkBtn");
    CPopupManager::GetCurrentPopup()->Close(ThirdButton);
    Play(0.6);
    // The numbers are in the order of the taps: Pelun is 2 and Bexo is 1.
    EXPECT_EQ(bodies[AGENCY_FORCE]["members"].Text(), "2,1");
    EXPECT_TRUE(IsOpen(AGENCY_SCHEDULE_SELECT));
}

TEST_F(Agency, MissingGoldIsShownAndNothingIsSent) {
    // The schedule costs 300 gold, so 200 are missing.
    CPlayer::Instance().GameMoney = 100;
    OpenSchedule();
    Tap(Pelun);
    Tap(Bexo);
    Tap("OkBtn");
    EXPECT_EQ(TextAt("Missing/Gold/Text"), "200");
    EXPECT_EQ(Sent(AGENCY_FORCE), 0);
}

TEST_F(Agency, ARunningSchedulesPopupSurvivesAReloadAndClosesWithItsOffer) {
    // The popup opens with 61 seconds, which would cost 4 gems to skip. After the reload 3 seconds
    // are left, one started minute, and the open popup has to show the new price of 2.
    OpenSchedule(R"("last": 61)");
    conditions[4] = 60;
    Reload(R"("last": 3)");
    EXPECT_FLOAT_EQ(At(std::string(Elvo) + "/Gauge/Fill")->Get<Image>()->fill, 0.6f) << "recovered while the popup was open";
    EXPECT_EQ(TextAt("CompleteBtn/On/Gem/Value"), "2");
    Tap("CompleteBtn");
    EXPECT_TRUE(IsOpen(POPUP_TYPE::MOBILE_RESET));
    // When the run ends there is nothing left to skip, so both the question and the schedule's
    // popup close.
    Play(3);
    EXPECT_FALSE(CPopupManager::HasSomePopup());
}

TEST_F(Agency, ALevelUpFillsTheGaugeTwiceAndThenCallsBack) {
    Collect(0);
    // The gauge first runs from 80 to 100 while the old level is still shown. It then starts again
    // from zero under level 4 and stops at 20 of 150, which is 0.1333. The button and the callback
    // come only after this second run.
    Play(0.85);
    EXPECT_EQ(TextAt("Stat1/Info/Level/Text"), "3");
    EXPECT_FALSE(Shows("OkBtn"));
    Play(0.4);
    EXPECT_EQ(TextAt("Stat1/Info/Level/Text"), "4");
    EXPECT_EQ(callbacks, 0);
    Play(0.6);
    EXPECT_NEAR(At("Stat1/GaugeBG/GaugeFill")->Get<Image>()->fill, 0.1333, 0.001);
    EXPECT_EQ(TextAt("Stat1/Value"), "80");
    EXPECT_TRUE(Shows("OkBtn"));
    EXPECT_EQ(callbacks, 1);
}

TEST_F(Agency, IntimacyIsShownMemberByMemberBeforeTheCallback) {
    Collect(30);
    // With intimacy gained the stat popup closes by itself and hands over to the members, instead
    // of calling back as it does without intimacy.
    Play(1.9);
    EXPECT_FALSE(IsOpen(AGENCY_PROPERTY_GAUGE_UP));
    Ref<CMember> gavro = CMemberManager::GetMemberData(MEMBER_TYPE::MEMBER_GAVRO);
    // The display runs from the "pre" values to the current ones: from level 3 with 60 of 100 to
    // level 4 with 20 of 150.
    std::tie(gavro->preIntimacyLevel, gavro->preIntimacy, gavro->preIntimacyMax) = std::tuple(3, 60, 100);
    std::tie(gavro->IntimacyLevel, gavro->Intimacy, gavro->Intimacy_Max) = std::tuple(4, 20L, 150);
    Play(2.1);
    EXPECT_TRUE(Shows("OkBtn"));
    EXPECT_EQ(TextAt("Gavro/Level/Text"), "3");
    Play(1.2);
    EXPECT_EQ(TextAt("Gavro/Level/Text") + " " + TextAt("Gavro/Info/Line/Value") + TextAt("Gavro/Info/Line/Max"), "4 20/150");
    EXPECT_EQ(callbacks, 0);
    // Here the callback waits until the player closes the popup.
    CPopupManager::BackKeyEvent();
    EXPECT_EQ(callbacks, 1);
}

TEST_F(Agency, AnAbandonedFinishIsAppliedWithoutTheCallback) {
    OpenScreen(R"("finish": 1)");
    Ref<PopupAgencyPropertyUp> popup = Collect(30);
    // No time has passed since the request, so the popup is left before its answer arrives. The
    // answer must still reach the stats, which the screen shows as level 4.
    popup->OnBackKeyPress();
    Play(3);
    EXPECT_EQ(TextAt("Schedule1/Level/Text"), "4");
    EXPECT_FALSE(CPopupManager::HasSomePopup());
    EXPECT_EQ(callbacks, 0);
}

TEST_F(Agency, InTheTutorialTheBackKeyWorksOnlyAfterARefusal) {
    TutorialManager::Instance().IsTutorial = true;
    TutorialManager::Instance().CurrentStep = 1700;
    Refuse(AGENCY_FINISH, CONDITION_RESET);
    auto popup = AgencyPopups::ShowPopupAgencyPropertyUpEffect(AgencyForceCheckData(), true, true);
    // The first press comes while the answer is still outstanding and is ignored. Once the refusal
    // has arrived, the same press closes the popup, so the player is not stuck.
    popup->OnBackKeyPress();
    EXPECT_TRUE(IsOpen(AGENCY_PROPERTY_GAUGE_UP));
    Play(0.3);
    popup->OnBackKeyPress();
    EXPECT_FALSE(IsOpen(AGENCY_PROPERTY_GAUGE_UP));
}

TEST_F(Agency, TheAutomaticChoiceSpendsTheHighestGradeFirst) {
    // Elvo starts at 0 and needs 100: two of 30 make 60, three of 10 make 90, and two of 5 fill
    // the rest. Three of the smallest items stay unused.
    OpenCondition({5, 3, 2});
    Refuse(AGENCY_MEMBER_CONDITION_UP, CONDITION_RESET);
    Tap("AutoBtn");
    Tap("OkBtn");
    EXPECT_EQ(bodies[AGENCY_MEMBER_CONDITION_UP]["item3_cnt"].Int(), 2);
    EXPECT_EQ(bodies[AGENCY_MEMBER_CONDITION_UP]["item2_cnt"].Int(), 3);
    EXPECT_EQ(bodies[AGENCY_MEMBER_CONDITION_UP]["item1_cnt"].Int(), 2);
    // The popup is looked up by its type because At searches just the top popup, and this check
    // should not depend on which one that is.
    auto popup = CPopupManager::FindShowPopup(AGENCY_CONDITION);
    EXPECT_TRUE(popup->GetObject().Find("Box/BtnArea/OkBtn/On")->IsActive()) << "a refusal keeps the choice";
}

TEST_F(Agency, ANightAwayTakesBackTheTreatsForWhoeverHasRecovered) {
    OpenCondition({5, 3, 2});
    Tap("AutoBtn");
    conditions[4] = 100;
    // The answer is built after the change above, so it holds Elvo's full condition. It has to be
    // ready before the step that makes the game ask for it.
    Answer(AGENCY_TOP, Top());
    // The eight hours pass in a single step, as after a long absence, and cause one reload. The
    // chosen items no longer have a use, so the button is off.
    stage.Step(SecondsPerHour * 8);
    Play(0.5);
    EXPECT_EQ(Sent(AGENCY_TOP), 2);
    EXPECT_TRUE(Shows("OkBtn/Off"));
}

TEST_F(Agency, AStatAtItsLastLevelGainsNothing) {
    EXPECT_FALSE(ScheduleRewardView::IsStatCapped(AgencyScheduleType::SCHEDULE_1));
    // A gauge that is full without a rise in level means that the stat has no further level, even
    // at level 3 below the player's 5.
    CAgencyManager::SetMyStatData({{.kind = AgencyStatType::STAT_1, .exp = 100, .exp_max = 100, .lv = 3}});
    EXPECT_TRUE(ScheduleRewardView::IsStatCapped(AgencyScheduleType::SCHEDULE_1)) << "although the player's level is higher";
}

TEST_F(Agency, NoUnitIsTakenBeyondTheStockOrAFullCondition) {
    // This has to come before OpenCondition, which builds the answer from it. Elvo now lacks 15
    // points.
    conditions[4] = 85;
    OpenCondition({5, 1, 0});
    // The first tap on the ten-point item leads to 95, and the second finds no more in stock. The
    // first tap on the five-point item leads to 100, and the second has nothing left to fill.
    for (const char* row : {"AgencyMemberConditionItemSlot (1)/Box", "AgencyMemberConditionItemSlot/Box"}) {
        Tap(row);
        Tap(row);
    }
    Answer(AGENCY_MEMBER_CONDITION_UP, R"({"agent": {"member": {"member": 5, "condition": 100}}})");
    Tap("OkBtn", 0.8);
    EXPECT_EQ(bodies[AGENCY_MEMBER_CONDITION_UP]["item1_cnt"].Int(), 1);
    EXPECT_EQ(bodies[AGENCY_MEMBER_CONDITION_UP]["item2_cnt"].Int(), 1);
    // A grade of which nothing is taken is sent with 0 as its gdid.
    EXPECT_EQ(bodies[AGENCY_MEMBER_CONDITION_UP]["item3_gdid"].Int(), 0);
    EXPECT_TRUE(Shows("GaugeInfo/Max"));
    EXPECT_TRUE(Shows("OkBtn/Off"));
}

TEST_F(Agency, AWorkingMemberTakesNoItems) {
    workplaces[4] = 3;
    OpenCondition({5, 0, 0});
    // Tap asserts that a button can be tapped, so these three stay enabled for a working member;
    // they just have no effect on the items.
    for (const char* button : {"AgencyMemberConditionItemSlot/Box", "AutoBtn", "OkBtn"}) Tap(button);
    EXPECT_TRUE(Shows("Working"));
    EXPECT_EQ(Sent(AGENCY_MEMBER_CONDITION_UP), 0);
    // None of this item is owned, and its details open even while the member works.
    Tap("AgencyMemberConditionItemSlot (2)/Box");
    EXPECT_TRUE(IsOpen(ITEM_DETAIL_INFO));
}

} // namespace
