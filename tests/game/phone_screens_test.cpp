/*
 * Plays visits to the phone as a player makes them: the scene opens at an event, buttons are
 * tapped, and the tests check screens, popups and the requests that were sent. Enter is the common
 * way in; it loads the templates, copies the scene and leaves the event in the model's DirectParam
 * before EnterContent starts the content. Answers are scripted before the step that asks for them,
 * and scripting the same packet again changes what the next request gets. Two tests open a popup
 * alone, without entering the phone.
 */
#include "engine/device/native_bridge.h"
#include "engine/input/input.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/core/core_services.h"
#include "game/app/system/defines.h"
#include "game/data/assets/asset_service.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/data_define.h"
#include "game/patch/lists/updater_factory.h"
#include "game/phone/feed/mobile_sns_write.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/sms/mobile_sms_past_list_ui.h"
#include "game/player/state/member.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/player/state/player_data_manager.h"
#include "game/sdk/session/bridge/class_loader.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/player/popup_intimacy_up.h"
#include "game/shared_ui/player/popup_mobile_reset.h"
#include "game/shared_ui/player/popup_mobile_result.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/shown_popup.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/find_object.h"
#include "tests/game/scripted_server.h"

namespace game {
namespace {

// The real phone over a scripted server.
struct PhoneScreens : ScriptedServer {
    // The ten gems exactly cover the reset value of ten, so PayForReset can go through.
    PhoneScreens() {
        SetTable("Configure", {"str_Type", "value_ID"}, {{"MOBILE_RESET_VALUE", "10"}, {"MOBILE_SMS_DIALTIME", "3"}});
        CDefines::LoadConfigure();
        TutorialManager::Instance().CurrentStep = TutorialSteps::Finished;
        CPlayer::Instance().Gem = 10;
    }

    // Loads the plain and the winter version of all three screens, six templates in turn, so that
    // Enter works the same with or without a theme.
    static Async<> LoadTemplates() {
        for (std::string name : {"MobileHUD", "MainUI", "SMSUI"}) {
            for (std::string path : {"UI/Mobile/Prefabs/" + name, "UI/Mobile_Theme/Prefabs/" + name + "_winter"})
                co_await CCoreServices::GetAssetService().AddStaticObjectToResourcePool(path, ResourcesFrom::INTERNAL);
        }
    }

    // Enters as an accepted notification of the event does.
    void Enter(MOBILE_TYPE type, long gdid = 7) {
        // The templates have to be in the pool before the scene opens its screens, hence the wait
        // after starting the load.
        model.RunWhileAlive(LoadTemplates());
        Play(0.3);
        root = Template::Load("UI/scenes/MobileUI")->Copy({}, "MobileUI");
        phone = root->Get<CMobileCanvasManager>();
        // Has to be set before EnterContent, which opens the screen of this event instead of the
        // home screen. The half second afterwards covers the first request and its answer.
        model.DirectParam =
            MobileParam{.mobiletype = type, .db = MobileGroupDB{.Type_ = type, .GroupID = gdid, .Member = MEMBER_TYPE::MEMBER_BEXO}};
        phone->EnterContent();
        Play(0.5);
    }

    void AnswerMobile(PACKET_ID packet, std::string record) { Answer(packet, R"({"mobile": )" + record + "}"); }

    // Searches below root, which a test may point at a popup instead of the phone.
    Ref<Object> At(std::string path) const { return FindObject(*root, path); }

    // Clicks the button itself instead of touching the screen, then allows time for a request and
    // its answer.
    void Tap(std::string path) {
        At(path)->Get<Button>()->Click();
        Play(0.3);
    }

    // Drags a list upward and lets go, twice.
    void PullTwice(const Object& list) {
        // The first drag should fetch the second page, which the tests script as the last. The
        // second drag must then send nothing, so a test expects two requests in all, counting the
        // one that opened the list. A frame passes between the inputs so that press and move are
        // seen separately.
        Vec2 from = list.GetWorldPosition(), to = from + Vec2(0, 100);
        for (int drag = 0; drag < 2; ++drag) {
            Input::Down(0, from);
            stage.Step();
            Input::Move(0, to);
            stage.Step();
            Input::Up(0, to);
            Play(1);
        }
    }

    // Needs an open reset popup, since the result of the search is used unchecked.
    void PayForReset() {
        CPopupManager::FindShowPopup(POPUP_TYPE::MOBILE_RESET)->Find<Button>("Box/Buttons/BtnOk")->Click();
        Play(0.3);
    }

    static bool ShowsResult() { return bool(CPopupManager::FindShowPopup(POPUP_TYPE::MOBILE_RESULT)); }

    // The number of holds on alarms. It has to be back at 0 when the phone has finished, or events
    // would stay silent.
    static int HeldBack() { return CAlramManager::Instance().WaitCount; }

    // Makes each test also fail on failures that the stage recorded while time was played, even if
    // its own checks passed.
    void TearDown() override { EXPECT_EQ(Stage::Failures(), 0); }

    CMobileManager& model = CMobileManager::Instance();
    Ref<Object> root;
    Ref<CMobileCanvasManager> phone;
};

// The list of messages is refused, so there is no talk to show. The phone must fall back to its
// home screen and keep no hold on alarms.
TEST_F(PhoneScreens, ARefusedDirectEntryOpensTheHomeScreen) {
    Refuse(MOBILE_SMS_LAST, INVALID_ACTION);
    Enter(MOBILE_TYPE::SMS);
    EXPECT_TRUE(At("Screens/MainUI")->IsActive());
    EXPECT_EQ(HeldBack(), 0);
}

// The two requests counted at the end are the refused one and its repetition by the first tap. The
// second tap finds a list and sends nothing.
TEST_F(PhoneScreens, ATapOnTheOpenTabAsksAgainForARefusedList) {
    Refuse(MOBILE_SNS_LIST, INVALID_ACTION);
    Enter(MOBILE_TYPE::SNS);
    AnswerMobile(MOBILE_SNS_LIST, R"({"sns_list": [{"article": {"GroupID": 1}}]})");
    Tap("tab02/tab02");
    EXPECT_EQ(At("MainUI/Scroll View")->Get<ListView>()->GetCount(), 1);
    Tap("tab02/tab02");
    EXPECT_EQ(std::ranges::count(sent, MOBILE_SNS_LIST), 2) << "a list that has come is kept";
}

// No resource exists for attachment 404. The line first shows its typing dots, then a popup
// reports the problem, and the line is still reported as read. Branch -1 stands for reading on
// without a reply. As the answer says Done, the result follows too.
TEST_F(PhoneScreens, AMissingPictureDoesNotStopTheConversation) {
    AnswerMobile(
        MOBILE_SMS_LAST,
        R"({"sms_result": {"list": [{"GroupID": 7, "Seq": 1, "Actor": 1, "AttachType": 1, "AttachFile": 404, "DelayTime": 10}]}})");
    AnswerMobile(MOBILE_SMS_READ, R"({"sms_result": {"Done": 1}})");
    Enter(MOBILE_TYPE::SMS);
    EXPECT_TRUE(At("7_1_1/Info/Dots")->IsActive());
    Play(3.5);
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP));
    EXPECT_EQ(bodies[MOBILE_SMS_READ]["branch"].Int(), -1);
    EXPECT_TRUE(ShowsResult());
}

TEST_F(PhoneScreens, TheWaitsAndHeartsOfOneConversationDoNotReachTheNext) {
    AnswerMobile(MOBILE_SMS_LAST, R"({"sms_result": {"list": [{"GroupID": 7, "Seq": 1, "Actor": 1}]}})");
    AnswerMobile(MOBILE_SMS_READ, R"({"sms_result": {"Done": 1}, "sel_grade": 3})");
    Enter(MOBILE_TYPE::SMS);
    ASSERT_TRUE(At("Fx_MobileHeart01")) << "the result is due in two seconds";
    phone->BackEventProcess();
    // Another talk opens in the same phone object, so anything left running from the first would
    // show up here. Three seconds exceed the two after which the first result was due.
    phone->Show(MOBILE_UI_TYPE::SMS, MobileParam{.gdid = 8, .btid = MEMBER_TYPE::MEMBER_PELUN});
    Play(0.1);
    EXPECT_FALSE(At("Fx_MobileHeart01"));
    Play(3);
    EXPECT_FALSE(ShowsResult());
}

// The answer to the read line ends the talk, so the result becomes due while the reset popup is
// open. Three seconds pass without it; declining with the back key lets it appear.
TEST_F(PhoneScreens, TheResultWaitsWhileThePlayerDecidesOnAReset) {
    AnswerMobile(MOBILE_SMS_LAST, R"({"sms_result": {"ResetCnt": 1, "list": [{"GroupID": 7, "Seq": 1, "Actor": 1}]}})");
    AnswerMobile(MOBILE_SMS_READ, R"({"sms_result": {"Done": 1}})");
    Enter(MOBILE_TYPE::SMS);
    Tap("SMSUI/Reset");
    Play(3);
    EXPECT_FALSE(ShowsResult());
    CPopupManager::BackKeyEvent();
    Play(0.3);
    EXPECT_TRUE(ShowsResult());
}

// No answer for MOBILE_RESET is scripted, so the reply has no record to start over from. The wait
// screen must close all the same and the line already read must stay.
TEST_F(PhoneScreens, AResetWithoutDataClosesItsWaitScreen) {
    AnswerMobile(MOBILE_SMS_LAST, R"({"sms_result": {"Done": 1, "list": [{"GroupID": 7, "Seq": 1, "Actor": 1, "Read": 1}]}})");
    Enter(MOBILE_TYPE::SMS);
    Tap("SMSUI/Reset");
    PayForReset();
    // Without this, the check on the wait screen would also pass if no reset had ever been sent.
    ASSERT_TRUE(bodies.contains(MOBILE_RESET));
    EXPECT_EQ(model.CurrentSubUIType, MOBILE_POPUP_UI::NONE);
    EXPECT_EQ(model.mListSMSRead.size(), 1u);
}

TEST_F(PhoneScreens, ACallFromANotificationGoesOnAfterItsReset) {
    // Both answers bring the same line, first as a finished call and then, without Done, as one to
    // be played again. Its voice file 404 does not exist, so the line must go on as text for the
    // tap to lead to MOBILE_CALL_ACTION.
    std::string line = R"("list": [{"GroupID": 7, "Seq": 1, "Actor": 1, "StringKey": "a", "AttachFile": 404}])";
    AnswerMobile(MOBILE_CALL_ENTER, R"({"call_result": {"Done": 1, "BranchCnt": 1, )" + line + "}}");
    AnswerMobile(MOBILE_RESET, R"({"call_result": {"ResetCnt": 1, )" + line + "}}");
    Enter(MOBILE_TYPE::VOICE_CALL);
    Tap("VoiceCall/UI/BtnReset");
    PayForReset();
    EXPECT_EQ(model.CurrentUIType, MOBILE_UI_TYPE::CALL);
    Play(0.5);
    Tap("VoiceCall/UI/TouchArea");
    EXPECT_TRUE(bodies.contains(MOBILE_CALL_ACTION)) << "a line whose voice is missing is played as text";
}

TEST_F(PhoneScreens, ACommentReleasesThePhoneHoweverItsResultGoes) {
    AnswerMobile(
        MOBILE_SNS_LIST,
        R"({"sns_list": [{"article": {"GroupID": 7, "Actor": 1}, "branches": {"GroupID": 7, "seq": 2, "Branch": [{"Short": "a"}]}}]})");
    AnswerMobile(MOBILE_SNS_COMMENT, R"({"sns_result": {"article": {"GroupID": 7, "Actor": 1}, "replies": [{"Actor": 9}]}})");
    Enter(MOBILE_TYPE::SNS);
    // The field opens the choices, the first one is picked and Ok sends it. Until the result is
    // closed, isCompleteLoad stays false.
    for (const char* button : {"7/CommentBox/Field", "7/CommentArea/Choices/Choice0", "7/CommentBox/Buttons/Ok"}) Tap(button);
    EXPECT_FALSE(phone->isCompleteLoad);
    Play(2);
    ASSERT_TRUE(ShowsResult());
    // Closes the result from outside instead of with its own button. The phone still has to
    // notice, make the feed scrollable again and give up its hold on alarms.
    CPopupManager::RemoveAllPopup();
    Play(0.1);
    EXPECT_TRUE(phone->isCompleteLoad);
    EXPECT_TRUE(At("MainUI/Scroll View")->Get<ListView>()->scrollable);
    EXPECT_EQ(HeldBack(), 0);
}

// The first page announces another one with sns_list_next. The second does not and so is the last:
// the feed ends with two posts after two requests.
TEST_F(PhoneScreens, ADragAtTheFeedsEndLoadsPagesUntilTheLast) {
    AnswerMobile(MOBILE_SNS_LIST, R"({"sns_list": [{"article": {"GroupID": 1}}], "sns_list_next": true})");
    Enter(MOBILE_TYPE::SNS);
    AnswerMobile(MOBILE_SNS_LIST, R"({"sns_list": [{"article": {"GroupID": 2}}]})");
    PullTwice(*At("MainUI/Scroll View"));
    EXPECT_EQ(std::ranges::count(sent, MOBILE_SNS_LIST), 2);
    EXPECT_EQ(bodies[MOBILE_SNS_LIST]["last"].Text(), "1");
    EXPECT_EQ(At("MainUI/Scroll View")->Get<ListView>()->GetCount(), 2);
}

TEST_F(PhoneScreens, APullAtTheCallListsEndLoadsPagesUntilTheLast) {
    UpdaterFactory::InitializeUpdater("1", "1");
    AnswerMobile(MOBILE_CALL_LIST, R"({"call_groups": [{"GroupID": 1}], "call_groups_next": true})");
    Enter(MOBILE_TYPE::SNS);
    // The phone opened at the feed, so this tap is what first asks for the calls. Feed and calls
    // use the same scroll view, which is why its path does not change.
    Tap("tab01/tab01");
    AnswerMobile(MOBILE_CALL_LIST, R"({"call_groups": [{"GroupID": 2}]})");
    PullTwice(*At("MainUI/Scroll View"));
    EXPECT_EQ(std::ranges::count(sent, MOBILE_CALL_LIST), 2);
    EXPECT_EQ(bodies[MOBILE_CALL_LIST]["last"].Text(), "1");
    EXPECT_EQ(At("MainUI/Scroll View")->Get<ListView>()->GetCount(), 2);
}

TEST_F(PhoneScreens, ADragOfThePastTalksLoadsPagesUntilTheLast) {
    AnswerMobile(MOBILE_SMS_LAST,
                 R"({"sms_prev": {"count": 2}, "sms_result": {"Done": 1, "list": [{"GroupID": 7, "Seq": 1, "Actor": 1, "Read": 1}]}})");
    AnswerMobile(MOBILE_SMS_PAST_LIST, R"({"sms_groups": [{"GroupID": 7}], "sms_groups_next": true})");
    Enter(MOBILE_TYPE::SMS);
    // Opens the panel and asks for the first page, whose answer was scripted before Enter. The
    // answer for the second page may be set only after this.
    root->FindDeep("BtnPastSMS")->Get<Button>()->Click();
    Play(1);
    AnswerMobile(MOBILE_SMS_PAST_LIST, R"({"sms_groups": [{"GroupID": 6}]})");
    Ref<ListView> list = root->InChildren<MobileSMSPastListUI>()->Find<ListView>("Panel/List");
    PullTwice(list->GetObject());
    EXPECT_EQ(std::ranges::count(sent, MOBILE_SMS_PAST_LIST), 2);
    // The group on the first page has the id 7, so the value sent as last is not the id of that
    // group.
    EXPECT_EQ(bodies[MOBILE_SMS_PAST_LIST]["last"].Text(), "1");
    EXPECT_EQ(list->GetCount(), 2);
}

TEST_F(PhoneScreens, AThemeBringsItsOwnScreens) {
    // Has to be set before Enter, so that the screens are created from the winter templates. The
    // talk and the home screen reached with the back button are both checked, each by a colour of
    // its own.
    CSharedParameter::Instance().UITheme = "winter";
    AnswerMobile(MOBILE_SMS_LAST, R"({"sms_result": {"Done": 1, "list": [{"GroupID": 7, "Seq": 1, "Actor": 1, "Read": 1}]}})");
    Enter(MOBILE_TYPE::SMS);
    EXPECT_EQ(At("SMSUI/Header")->Get<Image>()->GetColor(), StyleColor("grape"));
    EXPECT_TRUE(At("7_1_1")->IsActive());
    Tap("base/btnBack");
    EXPECT_TRUE(At("Screens/MainUI")->IsActive());
    EXPECT_EQ(At("MainUI/Background")->Get<Image>()->GetColor(), StyleColor("ice"));
}

TEST_F(PhoneScreens, ARefusedReplyIsOfferedAgainAndAnUnmovedOneIsNotTypedTwice) {
    AnswerMobile(MOBILE_SMS_LAST, R"({"sms_result": {"list": [{"GroupID": 7, "Seq": 1, "Actor": 1, "Read": 1, "DelayTime": 50}],
                                         "branches": {"GroupID": 7, "seq": 2, "Branch": [{"Short": "a"}]}}})");
    Enter(MOBILE_TYPE::SMS);
    Refuse(MOBILE_SMS_READ, INVALID_ACTION);
    // The first attempt is refused, the second gets an empty result that moves the talk nowhere.
    // The same three taps must work both times, so the reply has to be offered again after the
    // refusal.
    for (int attempt = 1; attempt <= 2; ++attempt) {
        for (const char* button : {"Sheet/Bar/Field", "Sheet/Replies/Button0", "Sheet/Bar/Send"}) Tap(button);
        Play(1);
        EXPECT_EQ(std::ranges::count(sent, MOBILE_SMS_READ), attempt);
        AnswerMobile(MOBILE_SMS_READ, R"({"sms_result": {}})");
    }
    EXPECT_FALSE(At("7_1_1/Info/Dots")->IsActive());
}

TEST_F(PhoneScreens, PublishingNothingSendsNothing) {
    AnswerMobile(MOBILE_SNS_LIST, R"({"sns_articles": [{"GroupID": 5, "Actor": 9}]})");
    Enter(MOBILE_TYPE::SNS);
    Tap("bot/btnWirte");
    // Chooses no draft, so nothing may be sent. The draft's own Write button afterwards proves
    // that publishing works: it sends id 5 and leaves no sub screen open.
    root->InChildren<MobileSNSWrite>()->Chosen(-1);
    Play(0.3);
    EXPECT_FALSE(bodies.contains(MOBILE_SNS_WIRTE));
    root->InChildren<MobileScrollWirteItem>()->Find<Button>("Top/Write")->Click();
    Play(0.3);
    EXPECT_EQ(bodies[MOBILE_SNS_WIRTE]["gdid"].Int(), 5);
    EXPECT_EQ(model.CurrentSubUIType, MOBILE_POPUP_UI::NONE);
}

// From 60 at level 3 to 50 at level 5 takes 40 to fill level 3, all 150 of level 4 and 50 more,
// which gives the 240 passed to the popup.
TEST_F(PhoneScreens, AResultWithALevelUpFillsTheGaugeTwice) {
    SetTable(EDataDefine::DATA_TABLE_INTIMACY_EXP, {"Lv", "Intimacy_Exp"}, {{"3", "100"}, {"4", "150"}, {"5", "200"}});
    CPlayerDataManager::LoadIntimacyData();
    Ref<CMember> member = CMemberManager::GetMemberData(MEMBER_TYPE::MEMBER_BEXO);
    std::tie(member->preIntimacyLevel, member->preIntimacy) = std::tuple(3, 60);
    std::tie(member->IntimacyLevel, member->Intimacy, member->Intimacy_Max) = std::tuple(5, 50L, 200);
    // From here At searches the popup instead of the phone.
    root = &PhonePopups::ShowPopupMobileResult(MEMBER_TYPE::MEMBER_BEXO, member, "", 240)->GetObject();
    Ref<Slider> gauge = At("SlotMemberIntimacy/Slider")->Get<Slider>();
    Ref<Text> level = At("FriendlyLevelInfo/LevelCount")->Get<Text>();
    EXPECT_TRUE(ShownPopup<PopupIntimacyUp>());
    // The gauge starts at 60 of 100 and is nearly full for the first time, with the old level
    // still shown. After the second filling it rests at 50 of 200, which is 0.25, and the text
    // jumps to 5.
    Play(0.9);
    EXPECT_GT(gauge->value, 0.9f);
    EXPECT_EQ(level->GetText(), "3");
    Play(1.3);
    EXPECT_FLOAT_EQ(gauge->value, 0.25f);
    EXPECT_EQ(level->GetText(), "5");
}

TEST_F(PhoneScreens, OnlyAnAdultIsAskedForAReviewAndOnlyAfterTheOneCall) {
    struct Case {
        long gdid;
        COPPA_STATUS age;
        bool hasBrowsedCalls;
        int reviews;
    };

    constexpr long ReviewCall = 12040110;
    // Shared, because the callback stays in the native bridge after the test has ended and must
    // not refer to a local variable that is gone.
    auto reviews = std::make_shared<int>();
    CorvaneS::Internal::ClassLoader::SetPlatform(CorvaneS::Internal::Platform::Android);
    NativeBridge::Instance().called = [reviews](const NativeCall& call) { *reviews += call.operation.ends_with("qtx_uiview_show"); };
    UpdaterFactory::InitializeUpdater("1", "1");
    AnswerMobile(MOBILE_CALL_ENTER, R"({"call_result": {"list": [{"Seq": 1, "Actor": 1, "StringKey": "a"}]}})");
    // Each of the first three cases breaks one condition: another call, no adult, or a list of
    // calls already opened. The last one meets them all and is the only one that counts.
    for (Case each : {Case{7, COPPA_STATUS::ADULT, false, 0},
                      {ReviewCall, COPPA_STATUS::NONE, false, 0},
                      {ReviewCall, COPPA_STATUS::ADULT, true, 0},
                      {ReviewCall, COPPA_STATUS::ADULT, false, 1}}) {
        CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, each.age);
        Enter(MOBILE_TYPE::VOICE_CALL, each.gdid);
        // The list counts as browsed as soon as it exists, even without entries. It is set after
        // Enter, during the visit that it is meant for.
        if (each.hasBrowsedCalls) model.mListCall.emplace();
        Tap("VoiceCall/UI/EndButton");
        EXPECT_EQ(model.CurrentUIType, MOBILE_UI_TYPE::MAIN);
        // Reads the counter and sets it back to 0, so that each case counts only its own calls.
        EXPECT_EQ(std::exchange(*reviews, 0), each.reviews) << each.gdid << " " << int(each.age) << " " << each.hasBrowsedCalls;
        // The next round copies a new scene, so the old phone has to be gone first.
        root->Destroy();
        Play(0.1);
    }
}

TEST_F(PhoneScreens, TheResetPopupStaysWhileThePlayerCannotPay) {
    // The player has ten gems: a price of 10 can be paid and closes the popup, as does -1, while
    // 11 is too much. The price that leaves its popup open comes last, because that popup is
    // needed below.
    for (auto [price, stays] : {std::pair{10, false}, {-1, false}, {11, true}}) {
        Ref<PopupMobileReset> popup = PhonePopups::ShowPopupMobileReset(CURRENCY_TYPE::GEM, price);
        PayForReset();
        EXPECT_EQ(bool(popup), stays) << price;
    }
    // No time is played between the change and the check, so the open popup has to show the new
    // amount at once.
    CPlayer::Instance().Gem_FREE = 1500;
    EXPECT_EQ(ShownPopup<PopupMobileReset>()->Find<Text>("Box/Gems/Free/Count")->GetText(), "1,500") << "crystals were bought meanwhile";
}

} // namespace
} // namespace game
