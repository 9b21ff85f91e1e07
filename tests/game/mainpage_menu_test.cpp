// The lobby's bars, its drawer and its banner strip.
#include "engine/data/preferences.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/system/global_timer.h"
#include "game/events/attendance_data_manager.h"
#include "game/mainpage/banner/banner_item.h"
#include "game/mainpage/banner/hot_time_slot.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/mainpage/menu/main_page_menu_top.h"
#include "game/mainpage/menu/main_quest_btn_controller.h"
#include "game/mainpage/menu/menu_button.h"
#include "game/media/sound_manager.h"
#include "game/settings/option_parameter.h"
#include "game/shop/screen/shop_canvas_manager.h"
#include "tests/game/mainpage_fixture.h"

namespace game {
namespace {

using enum CHECK_TYPES;

struct LobbyMenus : LobbyFixture {
    // Returns the names of the buttons whose badge dot is switched on.
    std::string Dots() const {
        // Hidden buttons are included and only the dot's own switch is asked, so the drawer's
        // buttons count while the drawer is closed. Each name is followed by a space, as the
        // expected strings have it.
        std::string names;
        for (Ref<AMenuButton> button : root->AllInChildren<AMenuButton>(true))
            if (Ref<Object> dot = button->GetObject().Find("NewIcon"); dot && dot->IsActiveSelf())
                names += button->GetObject().GetName() + " ";
        return names;
    }

    // Sets the stored record as well as the one handed to the lobby, so both agree, and steps once
    // for the buttons to follow.
    void ShowBadges(MainPageBadgeInfo badge) {
        data.Badge = badge;
        lobby->SetBadgeInfo(badge);
        stage.Step();
    }
};

TEST_F(LobbyMenus, BadgesFollowTheRecord) {
    AnswerTop(R"({"challenge": {"evt_idx": 1}})");
    Enter();
    // Each record replaces the one before it, so a case also proves that the last dot has gone
    // out. A dot in the drawer lights the one on More too. The last case has two values set that
    // light no dot.
    std::pair<MainPageBadgeInfo, const char*> cases[] = {
        {{.mail = 1}, "Mail "},     {{.shop = 1}, "Shop "},           {{.gacha = 1}, "Gacha "},
        {{.quest = 1}, "Quest "},   {{.achiv = 1}, "Quest "},         {{.friendship = 1}, "More FRIEND "},
        {{.memcard = 1}, "Card "},  {{.agent = 1}, "Agency "},        {{.costume = 1}, "More COSTUME "},
        {{.chall_l = 1}, "Bingo "}, {{.cond = 1}, "TodayCondition "}, {{.scn = 1, .noti = 1}, ""}};
    for (auto [badge, dots] : cases) {
        ShowBadges(badge);
        EXPECT_EQ(Dots(), dots);
    }
    // The check-in dot depends on the board as well as on the record. Once the board is marked as
    // received, the dot goes out at the next step, although the record still says 1.
    AttendanceDataManager::SetAttendanceDB({{.id = 1, .receive = 0}});
    ShowBadges({.att = 1});
    EXPECT_EQ(Dots(), "More ATTENDENCE ");
    AttendanceDataManager::FindBoard(1)->receive = 1;
    stage.Step();
    EXPECT_FALSE(Shows("More/NewIcon")) << "the check-in has been done";
    // Event achievements switch on an icon of their own on the quest button, and an empty record
    // has to switch it off again.
    ShowBadges({.e_achiv = 1});
    EXPECT_TRUE(Shows("Quest/EventIcon"));
    ShowBadges({});
    EXPECT_FALSE(Shows("Quest/EventIcon"));
}

TEST_F(LobbyMenus, ALockedButtonTakesNoTapAndNoBadgeFromTheRecord) {
    // Step 1650 lies before 1700, so whatever opens there is still locked. The server's record
    // cannot light the dot of a locked button, but the manual control can.
    Enter(1650);
    ShowBadges({.agent = 1});
    EXPECT_EQ(Dots(), "");
    EXPECT_FALSE(At("Agency")->Get<Button>()->CanBeTapped());
    manager->MainPageRedDotManualControl(AGENCY, true);
    EXPECT_EQ(Dots(), "Agency ");
}

TEST_F(LobbyMenus, ADoubleTapOpensOnceAndClearsTheMailDot) {
    Enter();
    ShowBadges({.mail = 1});
    int opened = 0;
    // The button's action is replaced by a counter, so no screen opens and a second call would be
    // noticed. The dot goes out through the tap alone, as no new record is sent.
    At("Mail")->Get<AMenuButton>()->SetCallback(menus.Get(), [&opened] { ++opened; });
    Tap("Mail");
    Tap("Mail");
    EXPECT_EQ(opened, 1);
    EXPECT_EQ(Dots(), "");
}

TEST_F(LobbyMenus, TheBingoAndHotTimeButtonsComeAndGo) {
    Enter(1800);
    // The dot is set while there is no challenge and so no button. It must be remembered until a
    // challenge with an index other than 0 brings the button.
    manager->MainPageRedDotManualControl(BINGO, true);
    menus->SetChallenge(Challenge{.evt_idx = 0});
    EXPECT_FALSE(Shows("Bingo"));
    menus->SetChallenge(Challenge{.evt_idx = 3});
    EXPECT_TRUE(Shows("Bingo/NewIcon")) << "the dot was set while the button was hidden";
    Tap("Bingo");
    Play(0.3);
    EXPECT_EQ(sent.back(), BINGO_CHOISE);
    // The same kind of challenge as before is given again, so only the step, now one short of
    // 1800, can hide the button.
    CPlayer::Instance().TutorialStep = 1799;
    menus->SetChallenge(Challenge{.evt_idx = 3});
    EXPECT_FALSE(Shows("Bingo"));

    // One entry that ends later is enough to show the button, even next to one that is over. An
    // end of 0 counts as over as well.
    menus->SetHotTimeMenu({{.end_ts = Now - 1}, {.end_ts = Now + 60}});
    EXPECT_TRUE(Shows("HotTime"));
    menus->SetHotTimeMenu({{.end_ts = Now - 1}, {.end_ts = 0}});
    EXPECT_FALSE(Shows("HotTime"));
}

TEST_F(LobbyMenus, TheMainQuestButtonFollowsItsState) {
    using enum MainQuestBtnController::MAINQUEST_STATE;
    // The button needs step 1600. The same state is given one step before and at that step, and
    // only the second call shows it.
    Enter(1599);
    Ref<MainQuestBtnController> quest = menus->GetTopMenu()->GetMainQuestBtnController();
    quest->SetBadgeDataChangeState(3);
    EXPECT_FALSE(Shows("MainQuest"));
    CPlayer::Instance().TutorialStep = 1600;
    quest->SetBadgeDataChangeState(3);
    EXPECT_TRUE(Shows("MainQuest/IconNew"));
    menus->SetActive(false);
    menus->SetActive(true);
    Play(0.1);
    EXPECT_TRUE(Shows("Gift")) << "the effect goes on when the lobby is shown again";

    Answer(MAINQUEST_INFO, R"({"mquest": {"cur": {"cur": 4, "tar": 5}}})");
    sent.clear();
    // The tap already sends a request. The direct call follows while that one is still unanswered
    // and must not send another.
    Tap("MainQuest");
    quest->SendQuestInfo();
    Play(0.3);
    EXPECT_EQ(sent.size(), 1u) << "one request at a time";
    EXPECT_TRUE(Shows("MainQuest/Icon"));

    // Asks through the manager as the menu does, waits for the answer and returns the state that
    // came of it.
    auto ask = [&] {
        manager->MenuBtnCallback(MAIN_QUEST);
        Play(0.3);
        return quest->mainQuestState();
    };
    // A refused request ends in QUEST_ING. Then 5 of 5 counts as complete, and an answer without a
    // current quest hides the button.
    Refuse(MAINQUEST_INFO, DB_ERROR);
    EXPECT_EQ(ask(), QUEST_ING);
    Answer(MAINQUEST_INFO, R"({"mquest": {"cur": {"cur": 5, "tar": 5}}})");
    EXPECT_EQ(ask(), QUEST_COMPLETE);
    Answer(MAINQUEST_INFO, R"({"mquest": {}})");
    EXPECT_EQ(ask(), NONE);
    EXPECT_FALSE(Shows("MainQuest"));

    // With this preference set, the same value 3 gives QUEST_OPEN, without a request to the
    // server.
    Preferences::Set("SHOW_OPEN_MAIN_QUEST", 1);
    quest->SetInfoData(3);
    EXPECT_EQ(quest->mainQuestState(), QUEST_OPEN);
}

TEST_F(LobbyMenus, TheDrawerOpensOverTheCardButtonAndLowersTheMusic) {
    Enter();
    CSoundManager::InitSoundSystem();
    COptionParameter::SetSoundVolume(SOUND_TYPE::BGM, 50);
    // The lobby has been entered already, so this second entry would double the drawer's buttons
    // if they were simply added again.
    lobby->EnterContent();
    Play(0.5);
    EXPECT_EQ(At("MoreMenu/ButtonContainer")->ChildCount(), 5) << "a second entry makes no second buttons";

    Tap("More");
    // The buttons cannot be tapped until the opening movement is over, which the 0.6 seconds below
    // allow for.
    EXPECT_FALSE(At("OPTION")->Get<Button>()->CanBeTapped());
    EXPECT_EQ(At("COSTUME/NewIcon")->Get<Image>()->GetColor().a, 0) << "a badge flies ahead of its button";
    Play(0.6);
    EXPECT_TRUE(At("OPTION")->Get<Button>()->CanBeTapped());
    EXPECT_NEAR(At("COSTUME")->GetWorldPosition().x, At("Card")->GetWorldPosition().x, 0.01);
    EXPECT_NEAR(At("FRIEND")->GetWorldPosition().x - At("COSTUME")->GetWorldPosition().x, At("FRIEND")->GetSize().x + 30, 0.01);
    // The volume is read while the drawer is open, so it can be compared with the full volume
    // below.
    float lowered = CSoundManager::GetVolumeBySoundType(SOUND_TYPE::BGM);

    // Closing gives the music its full volume back at once, so the next line can check that the
    // open drawer had lowered it to 0.6 of that.
    MainPageMenuBottom::FoldingState() = false;
    EXPECT_NEAR(lowered, 0.6 * CSoundManager::GetVolumeBySoundType(SOUND_TYPE::BGM), 0.001);
    Play(0.2);
    // Opens again 0.2 seconds into the closing. A closing that went on in the background would
    // hide the drawer within the next second or leave its buttons small.
    MainPageMenuBottom::FoldingState() = true;
    Play(1);
    EXPECT_TRUE(Shows("MoreMenu")) << "opening has stopped the closing";
    EXPECT_EQ(At("OPTION")->GetPlacement().scale, Vec3(1, 1, 1));
    Tap("Card");
    Play(0.6);
    EXPECT_FALSE(Shows("MoreMenu"));
}

TEST_F(LobbyMenus, AChildHasNoFriendsButton) {
    // Must be set before Enter, which builds the buttons. The drawer's button is then not made at
    // all, while the other one exists but is switched off.
    CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, COPPA_STATUS::NONE);
    Enter();
    EXPECT_FALSE(At("FRIEND"));
    EXPECT_FALSE(At("Friends")->IsActiveSelf());
}

struct LobbyBanners : LobbyFixture {
    // Gives the strip banners that do nothing at a tap, and are told apart by their values.
    void Fill(int count) {
        std::vector<ScrollBanner> banners;
        for (int i = 0; i < count; ++i) banners.push_back({.resource_id = "1", .event_type = 1, .event_value = std::to_string(i)});
        menus->SetBannerItems(banners);
    }

    // Joins the values of the banners that are showing, or of all if hiddenToo is set. One digit
    // means that a single banner shows.
    std::string Values(bool hiddenToo = false) const {
        std::string values;
        for (Ref<BannerItem> banner : At("Banner/Items")->AllInChildren<BannerItem>(hiddenToo)) values += banner->m_EventValue;
        return values;
    }

    std::string ValuesAfter(double seconds) {
        Play(seconds);
        return Values();
    }
};

TEST_F(LobbyBanners, UnusableBannersAreLeftOut) {
    Enter(1800);
    // The first is dropped for its resource, the second for its type, and the third for its
    // target, which is not open at step 1800. At 1810 the third is usable as well, and it comes
    // before the fourth.
    std::vector<ScrollBanner> banners = {{"x", "", 4, "1"}, {"1", "", 0, "2"}, {"1", "", 4, "9"}, {"1", "", 4, "3"}};
    menus->SetBannerItems(banners);
    EXPECT_EQ(Values(true), "3");
    CPlayer::Instance().TutorialStep = 1810;
    menus->SetBannerItems(banners);
    EXPECT_EQ(Values(true), "93");
    // Of thirteen banners the strip takes the first twelve, with the values 0 to 11.
    Fill(13);
    EXPECT_EQ(Values(true), "01234567891011");
}

TEST_F(LobbyBanners, TheStripRollsAndATapStartsItOver) {
    Enter();
    Fill(3);
    // The waits add up, so the strip is looked at after 3.8, 5.8, 8.8, 11.8 and 14.8 seconds. It
    // wraps from 2 to 0.
    EXPECT_EQ(ValuesAfter(3.8), "0");
    EXPECT_EQ(ValuesAfter(2), "1");
    EXPECT_EQ(ValuesAfter(3), "2");
    EXPECT_EQ(ValuesAfter(3), "0");
    EXPECT_EQ(ValuesAfter(3), "1");
    // After the tap, banner 1 stays for as long as the first one did after filling. Then comes 0
    // and not 2, so the round begins from the front.
    Tap("Banner");
    EXPECT_EQ(ValuesAfter(3.8), "1");
    EXPECT_EQ(ValuesAfter(2), "0");
    // Hiding the lobby must also end the timer, which would otherwise go on without the strip.
    root->SetActive(false);
    EXPECT_FALSE(GlobalTimer::HasTimeStream("BannerTime"));
}

TEST_F(LobbyBanners, ASwipePagesButDoesNotWrap) {
    Enter();
    Fill(3);
    // The cases continue from each other. A swipe back on the first banner does nothing, 50 is too
    // short, and the third swipe forward stops at banner 2. From there the last three lead to 1, 2
    // and 1.
    std::pair<std::vector<float>, const char*> cases[] = {{{150}, "0"}, {{-50}, "0"}, {{-150, -150, -150}, "2"}, {{150, -150, 150}, "1"}};
    for (const auto& [swipes, shown] : cases) {
        for (float swipe : swipes) Drag("Banner", swipe);
        EXPECT_EQ(ValuesAfter(0.7), shown);
    }
}

TEST_F(LobbyBanners, QuickSwipesNeverLeaveTheStripBlank) {
    Enter();
    Fill(3);
    Play(0.1);
    // The second swipe arrives before the first page change has settled. At least one banner must
    // still be more than half visible, and both swipes have to count in the end.
    Drag("Banner", -150);
    Drag("Banner", -150);
    float mostVisible = 0;
    for (Ref<BannerItem> banner : At("Banner/Items")->AllInChildren<BannerItem>())
        mostVisible = std::max(mostVisible, banner->m_image->GetColor().Alpha());
    EXPECT_GT(mostVisible, 0.5);
    EXPECT_EQ(ValuesAfter(0.7), "2");
}

TEST_F(LobbyBanners, ATapFollowsTheLink) {
    Enter();
    menus->SetBannerItems({{"1", "", 4, "22"}});
    Tap("Banner");
    EXPECT_FALSE(CPopupManager::HasSomePopup());
    menus->SetBannerItems({{"1", "", 4, "12"}});
    // A movement of 8 is small enough to pass as a tap, so the banner still opens its link.
    Drag("Banner", 8);
    EXPECT_EQ(int(ShopCanvasManager::TabKind()), 2);
}

TEST_F(LobbyBanners, AHotTimeRowCountsDownAndHidesItself) {
    Enter();
    Ref<HotTimeSlot> row = Template::Load("UI/Main/Prefabs/HotTimeSlot")->Copy()->Get<HotTimeSlot>();
    // The row ends five seconds from now. The text must be lower after 1.1 seconds, and after 6.1
    // in all the row has hidden itself without being told.
    row->SetData("", "Gold +20%", Now, Now + 5);
    std::string first = row->Find<Text>("TimeCount/Time")->GetText();
    Play(1.1);
    EXPECT_LT(row->Find<Text>("TimeCount/Time")->GetText(), first);
    Play(5);
    EXPECT_FALSE(row->GetObject().IsActive());
}

} // namespace
} // namespace game
