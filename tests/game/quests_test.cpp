/*
 * Runs the quest, achievement, main quest and daily condition code against scripted tables and
 * server answers. A test first sets its tables and answers, then starts a request or opens a
 * popup, and lets game time pass with Play so that the answer arrives. What it checks afterwards
 * is the managers' state, the packets sent, or the widgets of the real popup. The managers are
 * singletons shared with the popups, so data given to a manager directly also reaches an open
 * screen. Quests serves the lists and their screens, and Roulette brings the condition popup to
 * the point where the next touch draws.
 */
#include "engine/data/preferences.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/data/shared_parameter.h"
#include "game/player/state/member_manager.h"
#include "game/quests/achievement_manager.h"
#include "game/quests/main_quest_manager.h"
#include "game/quests/quest_manager.h"
#include "game/quests/screens/achieve_main_menu.h"
#include "game/quests/screens/achieve_widgets.h"
#include "game/quests/screens/new_achieve_list_ui.h"
#include "game/quests/screens/popup_daily_quest.h"
#include "game/quests/screens/quest_menu_ui.h"
#include "game/quests/todaycondition/popup_today_condition.h"
#include "game/quests/todaycondition/today_condition_reel.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/shared_ui/helpers/daily_reset.h"
#include "game/shared_ui/hud/hud_timer_manager.h"
#include "game/ui/openers/event_popups.h"
#include "tests/game/mainpage_fixture.h"
#include "tests/game/story_missions_fixture.h"
#include <gmock/gmock.h>

namespace game {

using testing::ElementsAre;

namespace {

using Ids = std::vector<int>;

// Knows quests 1, 2, 3 and 7 and missions 1 to 9, of which 4 and 5 are hidden. Id 99 has no row in
// either table, so tests use it for entries that must be dropped.
struct Quests : LobbyFixture {
    Quests() {
        SetTable("QuestData", {"ID"}, {{"1"}, {"2"}, {"3"}, {"7"}});
        SetTable("Achieve_Mission", {"Index", "AchieveMissionCategory", "AchieveMissionHide"},
                 {{"1", "1", "0"},
                  {"2", "1", "0"},
                  {"3", "1", "0"},
                  {"4", "1", "1"},
                  {"5", "1", "1"},
                  {"6", "1", "0"},
                  {"7", "1", "0"},
                  {"8", "1", "0"},
                  {"9", "1", "0"}});
        // The loaders read the tables set above, so they have to come after them.
        CQuestDataManager::LoadQuestData();
        CAchieveDataManager::LoadMissionData();
        // Category 1 has 3 completed and 2 rewarded, which leaves one to claim. Category 0 is
        // there to be left out of the category list.
        Answer(ACHIEVE_TOP, R"({"achiv": {"top": [{"cate": 0}, {"cate": 1, "completed": 3, "rewarded": 2, "total": 9}]}})");
    }

    // Turns a request with a result into one without, the form that Begin hands to the canvas. The
    // result itself is dropped.
    static Async<> Ignore(Async<bool> request) { co_await request; }

    // Only starts the request. Until time is played it stays in flight, which the tests of the
    // guards rely on, while Finish also waits for the answer.
    void Begin(Async<bool> request) { canvas->RunWhileAlive(Ignore(std::move(request))); }

    void Finish(Async<bool> request) {
        Begin(std::move(request));
        Play(0.3);
    }

    static Ids IdsOf(const std::vector<CAchievementManager::Achievement>& list) {
        Ids ids;
        for (const auto& info : list) ids.push_back(info->MissionAttr.Index);
        return ids;
    }

    CQuestManager& quests = CQuestManager::Instance();
    CAchievementManager& achievements = CAchievementManager::Instance();
};

TEST_F(Quests, ListsClaimableFirstAndReceivedLast) {
    // Quest 7 is complete and claimable, since a rewarded value of 2 does not count as received,
    // while 1 does. Quests 2 and 3 are both half done and come out as 2, 3 although given as 3, 2.
    // Quest 99 has no row and vanishes.
    quests.SetQuestDatas({{.gdid = 1, .cur = 1, .tar = 1, .rewarded = 1},
                          {.gdid = 3, .cur = 1, .tar = 2},
                          {.gdid = 2, .cur = 2, .tar = 4},
                          {.gdid = 7, .cur = 5, .tar = 5, .rewarded = 2},
                          {.gdid = 99, .cur = 1, .tar = 1}});
    Ids order;
    for (const auto& quest : quests.GetQuestInfoList()) order.push_back(quest->QuestAttr->Index);
    EXPECT_EQ(order, (Ids{7, 2, 3, 1}));
    EXPECT_EQ(quests.GetAchieveCount(), 1);

    quests.SetQuestData({.gdid = 7, .cur = 6, .tar = 5});
    EXPECT_EQ(quests.GetAchieveCount(), 0) << "a count above the target is not complete";
}

TEST_F(Quests, KeepsTheFirstRowOfAHiddenChallenge) {
    // Both rows share index 1, so the values 31 and 71 of the second must not replace 30 and 70.
    // Hidden_Item3 and Hidden_Card7 fill the last places of their lists.
    SetTable("Hidden_Event", {"Index", "Hidden_Item3", "Hidden_Card7", "Hidden_Att"}, {{"1", "30", "70", "9"}, {"1", "31", "71", "9"}});
    CAchieveDataManager::LoadChallengeData();
    const ChallengeData* challenge = CAchieveDataManager::GetChallengeData(1);
    ASSERT_TRUE(challenge);
    EXPECT_EQ(challenge->Hidden_Item.back(), 30);
    EXPECT_EQ(challenge->Hidden_Card.back(), 70);
    EXPECT_EQ(challenge->Hidden_Att, 0) << "this column is not read";
}

TEST_F(Quests, SendsOneClaimAtATime) {
    // This claim is still in flight when the next one starts, so the claim for 2 is dropped
    // without being sent. Once the answer has arrived, the same claim goes through.
    Begin(quests.SendPacket_GetQuestReward(1));
    Finish(quests.SendPacket_GetQuestReward(2));
    EXPECT_THAT(sent, ElementsAre(QUEST_REWARD));
    Finish(quests.SendPacket_GetQuestReward(2));
    EXPECT_THAT(sent, ElementsAre(QUEST_REWARD, QUEST_REWARD)) << "an answer without quests opens the guard too";
}

TEST_F(Quests, AClaimIsShownThoughItsRowWasRefilledMeanwhile) {
    Answer(QUEST_LIST,
           R"({"dquest": {"list": {"daily": [{"idx": 1, "gdid": 1, "cur": 1, "tar": 1}, {"idx": 2, "gdid": 2, "cur": 1, "tar": 1}]}}})");
    Ref<PopupDailyQuest> popup = EventPopups::ShowPopupDailyQuest(0);
    Play(0.5);
    // Looks the row up anew at each call, because the list refills its rows and a button kept from
    // earlier could stand for another quest.
    auto claimButton = [list = popup->Find<ListView>("Box/DailyQuest/ScrollView")](int row) {
        return list->ShownRow(row)->Find("BTN/Receive")->Get<Button>();
    };
    // A list request from here on gets no quests, so the received state of quest 2 has to come
    // from the claim's own answer.
    Answer(QUEST_LIST, R"({"dquest": {"list": {}}})");
    Answer(QUEST_REWARD, R"({"dquest": {"result": {"idx": 2, "gdid": 2, "cur": 1, "tar": 1, "rewarded": 1}}})");
    claimButton(1)->Click();
    // While the claim for quest 2 is under way, quest 1 becomes received and sinks. Quest 2 moves
    // from row 1 to row 0, so the answer must be matched to the quest and not to the row that was
    // clicked.
    quests.SetQuestData({.idx = 1, .gdid = 1, .cur = 1, .tar = 1, .rewarded = 1});
    QuestMenuUI::Instance()->UpdateList(); // The second quest moves up.
    // The answer is not in yet, so the button and the tab's mark must still be there.
    EXPECT_TRUE(claimButton(0)->GetObject().IsActive());
    EXPECT_TRUE(popup->GetObject().Find("Box/Tabs/TabDaily/NewIcon")->IsActive());
    Play(0.5);
    EXPECT_FALSE(claimButton(0)->GetObject().IsActive());
    EXPECT_FALSE(popup->GetObject().Find("Box/Tabs/TabDaily/NewIcon")->IsActive()) << "nothing is left to claim";
}

TEST_F(Quests, ABadgeStaysUntilItsTabHasBeenOpened) {
    // Each round puts the badge on the tab that is not opened: achievements when tab 0 is open,
    // daily quests when tab 1 is. Clicking the open tab again and closing the popup must leave
    // that badge alone.
    for (int openedTab : {0, 1}) {
        CMainPageDataManager::SetBadgeInfo(MainPageBadgeInfo{.quest = openedTab == 1, .achiv = openedTab == 0});
        Ref<PopupDailyQuest> popup = EventPopups::ShowPopupDailyQuest(openedTab);
        Play(0.5);
        popup->OnClickTab(popup->CurrentTab());
        popup->PrepareToClose();
        EXPECT_EQ(popup->GetObject().Find("Box/Tabs/TabDaily/NewIcon")->IsActive(), openedTab == 1);
        EXPECT_EQ(CMainPageDataManager::CurrentBadges().achiv, openedTab == 0);
        popup->Close();
    }
}

TEST_F(Quests, NamesTheResetTimeInTheDevicesZone) {
    // The reset is at 05:00 UTC: +09:00 gives 14:00, and -08:00 goes back past midnight to 21:00.
    // Midnight itself is written as 24:00, half hours are kept, and an empty zone counts as UTC.
    std::pair<const char*, const char*> zones[] = {{"+09:00", "14:00"}, {"-05:00", "24:00"}, {"-08:00", "21:00"},
                                                   {"+05:30", "10:30"}, {"-03:30", "01:30"}, {"", "05:00"}};
    for (auto [zone, time] : zones) EXPECT_EQ(DailyResetText("{0}:{1}", zone), time) << zone;
}

TEST_F(Quests, SortsTheAchievementsOfACategory) {
    // Left out are 4 (hidden and unfinished), 6 (idx -1), 9 (another category) and 99 (no row).
    // Hidden 5 appears because it is complete, and a null rewarded leaves 2 claimable.
    Answer(ACHIEVE_LIST, R"({"achiv": {"list": [
        {"cate": 1, "gdid": 7, "cur": 5, "tar": 10}, {"cate": 1, "gdid": 3, "cur": 1, "tar": 2}, {"cate": 1, "gdid": 8, "cur": 9, "tar": 10},
        {"cate": 1, "gdid": 5, "cur": 1, "tar": 1}, {"cate": 1, "gdid": 2, "cur": 1, "tar": 1, "rewarded": null},
        {"cate": 1, "gdid": 4, "cur": 0, "tar": 1}, {"cate": 1, "gdid": 1, "cur": 1, "tar": 1, "rewarded": 1},
        {"cate": 1, "gdid": 6, "cur": 1, "tar": 1, "idx": -1}, {"cate": 2, "gdid": 9, "tar": 1}, {"cate": 1, "gdid": 99, "tar": 1}]}})");
    Finish(achievements.ReloadAchieveTop());
    Finish(achievements.SendPacket_GetAchieveList(1));
    EXPECT_EQ(achievements.achieveCategoryIDList, Ids{1});
    EXPECT_TRUE(achievements.NewMarkDic[1]);
    // The claimable 5 and 2 lead, then the share done decides: 8 has 90%, while 3 and 7 have 50%
    // each. 3 stands before 7 although its count of 1 is below 5. The received 1 is only in the
    // other list.
    EXPECT_EQ(IdsOf(achievements.GetOnGoingList(1)), (Ids{5, 2, 8, 3, 7}));
    EXPECT_EQ(IdsOf(achievements.GetAchievementList(1)), Ids{1});
}

TEST_F(Quests, TheSummaryWaitsForTheRequestInFlight) {
    Begin(achievements.SendPacket_GetAchieveList(1)); // Its answer lacks the list.
    // Dropped, because the list request still holds the guard. The summary differs: it waits for
    // its turn and is sent afterwards, so only two packets go out.
    Begin(achievements.SendPacket_GetAchieveReward(1));
    Finish(achievements.ReloadAchieveTop());
    EXPECT_THAT(sent, ElementsAre(ACHIEVE_LIST, ACHIEVE_TOP));
    EXPECT_EQ(achievements.GetCount(1).totalCount, 9);
}

TEST_F(Quests, AchievementTitlesTakeTheArgumentsOfTheirForm) {
    AchieveMissionInfo info;
    // Form 601 shows its first value in hundredths, so 150 becomes 1.5, and its second value as it
    // stands.
    info.MissionAttr = {.AchieveMissionOpenType = 601,
                        .AchieveMissionOpenTypeValue1 = 150,
                        .AchieveMissionOpenTypeValue2 = 3,
                        .AchieveMissionName = "{0} x {1}"};
    EXPECT_EQ(AchieveListItem::TitleOf(info), "1.5 x 3");
    // The hidden mark outweighs the form: the name and its values give way to the common text.
    info.MissionAttr.AchieveMissionHide = 1;
    EXPECT_EQ(AchieveListItem::TitleOf(info), "Common_Info_Hidden_Trophy");
}

using AchievementTitles = MissionsFixture;

TEST_F(AchievementTitles, NameAMembersMissionOrAGroup) {
    AchieveMissionInfo info;
    // Form 159 looks up 42 in the story mission data of this fixture, which yields the member and
    // the 1-2. The group fields with 5 and 6 are ignored until the form changes to 700, and both
    // forms end with the mission value 3.
    info.MissionAttr = {.AchieveMissionOpenType = 159,
                        .AchieveMissionOpenTypeValue1 = 42,
                        .AchieveMissionName = "{0}: {1}-{2} x{3}",
                        .AchieveMissionValue = 3,
                        .GroupDesc_0 = "Gala",
                        .GroupDesc_1 = 5,
                        .GroupDesc_2 = 6};
    EXPECT_EQ(AchieveListItem::TitleOf(info), CMemberManager::ConvertToMemberName(MEMBER_TYPE::MEMBER_TOVIK) + ": 1-2 x3");
    info.MissionAttr.AchieveMissionOpenType = 700;
    EXPECT_EQ(AchieveListItem::TitleOf(info), "Gala: 5-6 x3");
}

TEST_F(Quests, ACategoryRowShowsItsExactPercentage) {
    Ref<AchieveMainMenu> row = Template::Load("UI/Quest/AchievementsSlot")->Copy({}, "Row")->Get<AchieveMainMenu>();
    // Percentages are cut, not rounded, so 2 of 3 gives 66%. The 53 guards against float error:
    // 0.53 as a float times 100 lands just below 53 and would be cut to 52. A total of 0 must not
    // be divided by.
    for (auto [completed, total, text] : {std::tuple(53, 100, "53%"), std::tuple(2, 3, "66%"), std::tuple(0, 0, "0%")}) {
        row->SetData({.completed = completed, .total = total}, {});
        EXPECT_EQ(row->Find<Text>("Slider/PercentText")->GetText(), text);
    }
}

TEST_F(Quests, TheLevelPanelFollowsThePlayerAndSelectsOneTab) {
    Ref<AchieveInfoUI> panel = Template::Load("UI/Quest/AchieveLevelPanel")->Copy({}, "Panel")->Get<AchieveInfoUI>();
    // The values change after the panel was made and nothing refreshes it by hand, so its level
    // and gauge must follow the player by themselves.
    CPlayer::Instance().AchieveLevel = 4;
    CPlayer::Instance().AchieveExp = 25;
    CPlayer::Instance().AchieveMaxExp = 100;
    EXPECT_EQ(panel->Find<Text>("Level")->GetText(), "Lv.4");
    EXPECT_EQ(panel->Find<Image>("Track/Gauge")->fill, 0.25f);
    panel->Find<Button>("Tabs/AllTab")->Click();
    panel->Find<Button>("Tabs/GoldTab")->Click();
    EXPECT_FALSE(panel->GetObject().Find("Tabs/AllTab/TabBG")->IsActive());
    EXPECT_TRUE(panel->GetObject().Find("Tabs/GoldTab/TabBG")->IsActive());
}

TEST_F(Quests, TheLobbyGoesOnWhenTheMainQuestsOpeningIsRemoved) {
    AnswerTop("{}", R"({"mquest": 1})");
    Enter();
    // The test keeps the opening itself instead of handing it to a host, so that it can ask
    // whether it has ended.
    Async<> opening = CMainQuestManager::CheckShowOpenMainQuest();
    opening.Begin();
    EXPECT_FALSE(opening.Ended());
    EXPECT_EQ(Preferences::Int("SHOW_OPEN_MAIN_QUEST"), 0);
    // The popup is taken away from outside instead of being closed by the player. The opening must
    // end all the same, or whoever awaits it would hang.
    CPopupManager::RemoveAllPopup();
    Play(0.2);
    EXPECT_TRUE(opening.Ended());
}

// Opens the popup and touches it once, which leaves it in ANIMATION. The condition is drawn by the
// next touch, so a test can still replace the server's answer before that.
struct Roulette : ScriptedServer {
    using enum PopupTodayCondition::UI_STATE;

    Roulette() {
        std::vector<std::vector<std::string>> slots;
        // Ids fall from 9 to 6 while the effects rise from 0 to 3, so code that mixed up the two
        // would pick a wrong slot. The drawn effect 3 belongs to id 6.
        for (int stat = 0; stat < 4; ++stat) slots.push_back({std::to_string(9 - stat), "2", std::to_string(stat)});
        SetTable("TodayCondition_Slot", {"ID", "SlotType", "Effect_Type"}, slots);
        CTodayConditionDataManager::LoadTodayConditionSlotTable();
        Answer(GET_TODAYCONDITION,
               R"({"main": {"condition": {"gdid": 1, "remain_time": 600, "state": {"slot_type": 2, "effect_type": 3}}}})");
        popup = EventPopups::ShowPopupTodayCondition();
        Play(0.3);
        Touch();
        Play(1.6);
    }

    void Touch() { popup->Find<Button>("Box/ClockBox/TouchBtn")->Click(); }

    Ref<PopupTodayCondition> popup;
};

TEST_F(Roulette, AReelStopsWithTheResultBetweenItsNeighbours) {
    Touch();
    Play(1.5);
    std::vector<float> heights;
    // Inactive items are skipped, so the fifth one adds no height.
    for (Ref<Object> item : popup->GetObject().FindDeep("Roulette")->Find("Property")->Children())
        if (item->IsActive()) heights.push_back(item->GetPlacement().position.y);
    // Effect 3 was drawn and rests at the centre, with effect 2 before it. The reel wraps round,
    // so effect 0 comes after it, and effect 1 is parked out of the way.
    constexpr float Away = 465, Before = -5, Centre = -150, After = -295;
    EXPECT_EQ(heights, (std::vector{After, Away, Before, Centre})) << "the fifth item has no slot row";
}

TEST_F(Roulette, AnAnswerWithoutAConditionLeadsBackToTheClock) {
    Answer(GET_TODAYCONDITION, R"({"main": {}})");
    EXPECT_EQ(popup->State(), ANIMATION);
    Touch();
    Play(0.3);
    EXPECT_EQ(popup->State(), START);
}

TEST_F(Roulette, TheAdvertIsOfferedAgainAfterItsCooldown) {
    SetTable("InAppReward", {"ID", "Advert_OnOff", "Contents_Type", "Advert_Limit_Type"}, {{"2", "1", "501", "1"}});
    CInappAdsManager::LoadInappADTableData();
    CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, COPPA_STATUS::ADULT);
    // The advert's gdid 2 matches the id in the reward table, and its cooldown has 3 seconds left.
    Answer(CHECK_TODAYCONDITION,
           R"({"main": {"condition": {"gdid": 1, "remain_time": 600}}, "ad": {"list": [{"gdid": 2, "remain_ts": 3}]}})");
    // The fixture's popup was opened before this table and answer were set, so it is closed and
    // opened afresh.
    popup->OnBackKeyPress();
    Play(0.5);
    popup = EventPopups::ShowPopupTodayCondition();
    Play(0.5);
    Ref<Object> cover = popup->GetObject().Find("Box/ButtonLayout/AdsBtn/Dim");
    EXPECT_TRUE(cover->IsActive());
    // Half a second has passed since the popup was asked for, so the cover is still on. Four more
    // seconds take it past the cooldown of 3.
    Play(4);
    EXPECT_FALSE(cover->IsActive());
    EXPECT_FALSE(popup->GetObject().Find("Box/ButtonLayout/Adstime2")->IsActive()) << "an advert that is ready shows no time";
}

TEST_F(Roulette, ADrawCountsThoughThePopupHasClosed) {
    Touch();
    // Closes the popup while its draw is still in flight. The answer must reach the shared state
    // without the popup, whose reference is empty once it has gone.
    popup->OnBackKeyPress();
    Play(0.5);
    EXPECT_FALSE(popup);
    EXPECT_EQ(CSharedParameter::Instance().CurrentTodayConditionInfo.value().gdid, 1);
    // The condition starts with 600 seconds and has been running down since the answer, so the
    // check leaves some room.
    EXPECT_GT(HUDTimerManager::Instance().TodayConditionTime, 590);
}

} // namespace
} // namespace game
