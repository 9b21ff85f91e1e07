#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "game/app/core/core_services.h"
#include "game/app/system/defines.h"
#include "game/data/assets/asset_service.h"
#include "game/patch/lists/updater_factory.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/popups/popup_mobile_reset.h"
#include "game/phone/sms/mobile_sms_past_list_ui.h"
#include "game/player/state/player.h"
#include "game/settings/alram_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/find_object.h"
#include "tests/game/scripted_server.h"

namespace game {
namespace {

// The real phone over a scripted server.
struct PhoneScreens : ScriptedServer {
    PhoneScreens() {
        SetTable("Configure", {"str_Type", "value_ID"}, {{"MOBILE_RESET_VALUE", "10"}, {"MOBILE_SMS_DIALTIME", "3"}});
        CDefines::LoadConfigure();
        TutorialManager::Instance().CurrentStep = TutorialSteps::Finished;
        CPlayer::Instance().Gem = 10;
    }

    static Async<> LoadTemplates() {
        for (std::string name : {"MobileHUD", "MainUI", "SMSUI"})
            co_await CCoreServices::GetAssetService().AddStaticObjectToResourcePool("UI/Mobile/Prefabs/" + name, ResourcesFrom::INTERNAL);
    }

    // Enters as an accepted notification of event 7 does.
    void Enter(MOBILE_TYPE type) {
        model.Run(LoadTemplates());
        Play(0.3);
        root = Template::Load("UI/scenes/MobileUI")->Copy({}, "MobileUI");
        phone = root->Get<CMobileCanvasManager>();
        if (type != MOBILE_TYPE::SNS) CAlramManager::AddWaitCount();
        model.DirectParam =
            MobileParam{.mobiletype = type, .db = MobileGroupDB{.Type_ = type, .GroupID = 7, .Member = MEMBER_TYPE::MEMBER_BEXO}};
        phone->Initialize();
        Play(0.5);
    }

    void AnswerMobile(int packet, std::string record) { Answer(packet, R"({"mobile": )" + record + "}"); }

    Ref<Object> At(std::string path) const { return FindObject(*root, path); }

    void Tap(std::string path) {
        At(path)->Get<Button>()->Click();
        Play(0.3);
    }

    // Drags a list upward and lets go, twice.
    void PullTwice(const Object& list) {
        const Vec2 from = list.GetWorldPosition(), to = from + Vec2(0, 100);
        for (int drag = 0; drag < 2; ++drag) {
            Input::Down(0, from);
            stage.Step();
            Input::Move(0, to);
            stage.Step();
            Input::Up(0, to);
            Play(1);
        }
    }

    void PayForReset() {
        CPopupManager::FindShowPopup(POPUP_TYPE::MOBILE_RESET)->Find<Button>("Box/Buttons/BtnOk")->Click();
        Play(0.3);
    }

    static bool ShowsResult() { return bool(CPopupManager::FindShowPopup(POPUP_TYPE::MOBILE_RESULT)); }

    static int HeldBack() { return CAlramManager::Instance().WaitCount; }

    void TearDown() override { EXPECT_EQ(Stage::Failures(), 0); }

    CMobileManager& model = CMobileManager::Instance();
    Ref<Object> root;
    Ref<CMobileCanvasManager> phone;
};

TEST_F(PhoneScreens, ARefusedDirectEntryOpensTheHomeScreen) {
    Refuse(511, 100);
    Enter(MOBILE_TYPE::SMS);
    EXPECT_TRUE(At("Screens/MainUI")->IsActive());
    EXPECT_EQ(HeldBack(), 0);
}

TEST_F(PhoneScreens, AMissingPictureDoesNotStopTheConversation) {
    AnswerMobile(
        511, R"({"sms_result": {"list": [{"GroupID": 7, "Seq": 1, "Actor": 1, "AttachType": 1, "AttachFile": 404, "DelayTime": 10}]}})");
    AnswerMobile(512, R"({"sms_result": {"Done": 1}})");
    Enter(MOBILE_TYPE::SMS);
    EXPECT_TRUE(At("7_1_1/Info/Dots")->IsActive());
    Play(3.5);
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP));
    EXPECT_EQ(bodies[512]["branch"].Int(), -1);
    EXPECT_TRUE(ShowsResult());
}

TEST_F(PhoneScreens, TheWaitsOfOneConversationDoNotReachTheNext) {
    AnswerMobile(511, R"({"sms_result": {"list": [{"GroupID": 7, "Seq": 1, "Actor": 1}]}})");
    AnswerMobile(512, R"({"sms_result": {"Done": 1}})");
    Enter(MOBILE_TYPE::SMS);
    ASSERT_TRUE(bodies.contains(512)) << "the result is due in two seconds";
    phone->BackEventProcess();
    phone->Show(MOBILE_UI_TYPE::SMS, MobileParam{.gdid = 8, .btid = MEMBER_TYPE::MEMBER_PELUN});
    Play(3);
    EXPECT_FALSE(ShowsResult());
}

TEST_F(PhoneScreens, AResetWithoutDataClosesItsWaitScreen) {
    AnswerMobile(511, R"({"sms_result": {"Done": 1, "list": [{"GroupID": 7, "Seq": 1, "Actor": 1, "Read": 1}]}})");
    Enter(MOBILE_TYPE::SMS);
    Tap("SMSUI/Reset");
    PayForReset();
    ASSERT_TRUE(bodies.contains(509));
    EXPECT_EQ(model.CurrentSubUIType, MOBILE_POPUP_UI::NONE);
    EXPECT_EQ(model.mListSMSRead.size(), 1u);
}

TEST_F(PhoneScreens, ACallFromANotificationGoesOnAfterItsReset) {
    const std::string line = R"("list": [{"GroupID": 7, "Seq": 1, "Actor": 1, "StringKey": "a", "AttachFile": 404}])";
    AnswerMobile(531, R"({"call_result": {"Done": 1, "BranchCnt": 1, )" + line + "}}");
    AnswerMobile(509, R"({"call_result": {"ResetCnt": 1, )" + line + "}}");
    Enter(MOBILE_TYPE::VOICE_CALL);
    Tap("VoiceCall/UI/BtnReset");
    PayForReset();
    EXPECT_EQ(model.CurrentUIType, MOBILE_UI_TYPE::CALL);
    Play(0.5);
    Tap("VoiceCall/UI/TouchArea");
    EXPECT_TRUE(bodies.contains(532)) << "a line whose voice is missing is played as text";
}

TEST_F(PhoneScreens, ACommentReleasesThePhoneHoweverItsResultGoes) {
    AnswerMobile(
        520,
        R"({"sns_list": [{"article": {"GroupID": 7, "Actor": 1}, "branches": {"GroupID": 7, "seq": 2, "Branch": [{"Short": "a"}]}}]})");
    AnswerMobile(522, R"({"sns_result": {"article": {"GroupID": 7, "Actor": 1}, "replies": [{"Actor": 9}]}})");
    Enter(MOBILE_TYPE::SNS);
    for (const char* button : {"7/CommentBox/Field", "7/CommentArea/Choices/Choice0", "7/CommentBox/Buttons/Ok"}) Tap(button);
    EXPECT_FALSE(phone->isCompleteLoad);
    Play(2);
    ASSERT_TRUE(ShowsResult());
    CPopupManager::RemoveAllPopup();
    Play(0.1);
    EXPECT_TRUE(phone->isCompleteLoad);
    EXPECT_TRUE(At("MainUI/Scroll View")->Get<ListView>()->scrollable);
    EXPECT_EQ(HeldBack(), 0);
}

TEST_F(PhoneScreens, ADragAtTheFeedsEndLoadsPagesUntilTheLast) {
    AnswerMobile(520, R"({"sns_list": [{"article": {"GroupID": 1}}], "sns_list_next": true})");
    Enter(MOBILE_TYPE::SNS);
    AnswerMobile(520, R"({"sns_list": [{"article": {"GroupID": 2}}]})");
    PullTwice(*At("MainUI/Scroll View"));
    EXPECT_EQ(std::ranges::count(sent, 520), 2);
    EXPECT_EQ(bodies[520]["last"].Text(), "1");
    EXPECT_EQ(At("MainUI/Scroll View")->Get<ListView>()->GetCount(), 2);
}

TEST_F(PhoneScreens, APullAtTheCallListsEndLoadsPagesUntilTheLast) {
    UpdaterFactory::InitializeUpdater("1", "1");
    AnswerMobile(530, R"({"call_groups": [{"GroupID": 1}], "call_groups_next": true})");
    Enter(MOBILE_TYPE::SNS);
    Tap("tab01/tab01");
    AnswerMobile(530, R"({"call_groups": [{"GroupID": 2}]})");
    PullTwice(*At("MainUI/Scroll View"));
    EXPECT_EQ(std::ranges::count(sent, 530), 2);
    EXPECT_EQ(bodies[530]["last"].Text(), "1");
    EXPECT_EQ(At("MainUI/Scroll View")->Get<ListView>()->GetCount(), 2);
}

TEST_F(PhoneScreens, ADragOfThePastTalksLoadsPagesUntilTheLast) {
    AnswerMobile(511,
                 R"({"sms_prev": {"count": 2}, "sms_result": {"Done": 1, "list": [{"GroupID": 7, "Seq": 1, "Actor": 1, "Read": 1}]}})");
    AnswerMobile(510, R"({"sms_groups": [{"GroupID": 7}], "sms_groups_next": true})");
    Enter(MOBILE_TYPE::SMS);
    root->FindDeep("BtnPastSMS")->Get<Button>()->Click();
    Play(1);
    AnswerMobile(510, R"({"sms_groups": [{"GroupID": 6}]})");
    Ref<ListView> list = root->InChildren<MobileSMSPastListUI>()->Find<ListView>("Panel/List");
    PullTwice(list->GetObject());
    EXPECT_EQ(std::ranges::count(sent, 510), 2);
    EXPECT_EQ(bodies[510]["last"].Text(), "1");
    EXPECT_EQ(list->GetCount(), 2);
}

TEST_F(PhoneScreens, TheNextNotificationFollowsTheBackKeyAndTheCountdown) {
    MobileAlarm alarm;
    for (long id : {1, 2, 3}) alarm.sms.push_back({.Type_ = MOBILE_TYPE::SMS, .GroupID = id, .Member = MEMBER_TYPE::MEMBER_BEXO});
    model.Run(CAlramManager::SetMobileprocess(alarm));
    Play(0.3);
    CPopupManager::BackKeyEvent();
    Play(2.8);
    EXPECT_EQ(bodies[508]["gdid"].Int(), 2);
    Play(0.8);
    EXPECT_EQ(bodies[508]["gdid"].Int(), 3);
}

TEST_F(PhoneScreens, TheResetPopupStaysWhileThePlayerCannotPay) {
    for (auto [price, stays] : {std::pair{10, false}, {-1, false}, {11, true}}) {
        Ref<PopupMobileReset> popup = CPopupManager::ShowPopupMobileReset(CURRENCY_TYPE::GEM, price);
        PayForReset();
        EXPECT_EQ(bool(popup), stays) << price;
    }
}

} // namespace
} // namespace game
