#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/system/defines.h"
#include "game/data/resources/resource_manager.h"
#include "game/social/deep_link_manager.h"
#include "game/social/friends/friend_canvas_manager.h"
#include "game/social/friends/friend_item.h"
#include "game/social/mail/mail_list_view_item.h"
#include "game/social/mail/popup_mail.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/scripted_server.h"

namespace game {
namespace {

struct Social : ScriptedServer {
    Social() {
        SetTable("Configure", {"str_Type", "value_ID"},
                 {{"MAILBOX_MAX_COUNT", "200"}, {"FRIEND_MAX_FRIEND", "12"}, {"FRIEND_NOT_CONNECT", "30"}});
        CDefines::LoadConfigure();
        SetTable("MTF_String_String_EN", {"STR_KEY", "EN"},
                 {{"Common_Info_Day_Ago", "{0}d"},
                  {"Common_Info_Hour_Ago", "{0}h"},
                  {"Common_Info_Min_Ago", "{0}m"},
                  {"Mail_Time_Remaining_Hour", "{0} hours"},
                  {"Mail_Time_Remaining_Day", "{0}d {1}h"},
                  {"Common_Notification_Remaining_Day", "{0} days"},
                  {"Friend_UI_007", "{0}?"},
                  {"Gift", "From {0} {1}"}});
        CResourceManager::SetCurrentLang();
        CResourceManager::LoadStringData();
    }

    static std::string Repeated(int count, std::string pattern) {
        std::string list;
        for (int i = 1; i <= count; ++i) list += (i > 1 ? ", {" : "{") + Format(pattern, i) + "}";
        return "[" + list + "]";
    }

    // Drags the list far upwards, and lets go.
    void PullUp(Ref<ListView> list) {
        list->MoveTo(list->GetCount() - 1);
        stage.Step();
        const Vec2 from = list->GetObject().GetWorldPosition();
        Input::Down(0, from);
        for (float up = 0; up <= 600; up += 100) {
            Input::Move(0, from + Vec2(0, up));
            stage.Step();
        }
        Input::Up(0, from + Vec2(0, 600));
        Play(1);
    }

    void TearDown() override { EXPECT_EQ(Stage::Failures(), 0); }
};

struct Mailbox : Social {
    void Open(int listed, int total = 100) {
        const std::string mails = Repeated(listed, R"("idx": {0}, "expired_in_secs": 500)");
        Answer(130, R"({"mail": {"total_page": 3, "total_cnt": )" + std::to_string(total) + R"(, "list": )" + mails + "}}");
        popup = CPopupManager::ShowMail(0);
        Play(0.5);
    }

    CMailManager& model = CMailManager::Instance();
    Ref<PopupMail> popup;
};

TEST_F(Mailbox, WritesTitlesAndRemainingTimes) {
    EXPECT_EQ(MailListViewItem::GetMailAutoTitle({.subject = "Gift", .arguments = {"Gift"}}), "From Gift {1}");
    EXPECT_EQ(MailListViewItem::GetMailAutoTitle({.tag = 4, .arguments = {"Hello"}}), "Hello");
    const std::pair<long, const char*> times[] = {
        {172800, "2 days"}, {183600, "2d 3h"}, {86400, "24 hours"}, {5400, "01:30:00"}, {-5, "00:00:00"}};
    for (auto [seconds, text] : times) EXPECT_EQ(MailListViewItem::RemainingTimeText(TimeSpan::FromSeconds(double(seconds))), text);
}

TEST_F(Mailbox, AsksForARefusedPageAgain) {
    Open(8);
    EXPECT_EQ(model.MailPer, 50);
    Ref<ListView> list = popup->Find<ListView>("Box/ScrollView");
    Refuse(130, 100);
    PullUp(list);
    CPopupManager::RemoveErrorPopup();
    CPopupManager::RemovePopupType(POPUP_TYPE::BASE_POPUP);
    Answer(130, R"({"mail": {"total_page": 3, "total_cnt": 100, "list": [{"idx": 9, "expired_in_secs": 5}, {"idx": 10}]}})");
    Play(0.5);
    PullUp(list);
    EXPECT_EQ(bodies[130]["page"].Int(), 1);
    EXPECT_EQ(list->GetCount(), 9) << "an expired mail is not listed";
}

TEST_F(Mailbox, DropsTheAnswerOfATabThatWasLeft) {
    Open(2);
    EXPECT_EQ(CPopupManager::ShowMail(2), popup);
    Async<bool> overtaken = model.SendPacket_GetMailList(1, MailTab::FriendMail);
    overtaken.Begin();
    CPopupManager::ShowMail(0);
    Play(0.5);
    EXPECT_FALSE(overtaken.await_resume());
    EXPECT_EQ(CMailManager::GetMailDataList().size(), 2u);
}

TEST_F(Mailbox, AnExpiredMailLeavesTheList) {
    Open(2);
    Answer(131, R"({"mail": {"total_cnt": 1, "cur": {"idx": 1, "expired_in_secs": 0}}})");
    auto receiving = model.SendPacket_MailRead(MailTab::SystemMail, CMailManager::GetMailData(0), 0);
    receiving.Begin();
    Play(0.3);
    EXPECT_EQ(receiving.await_resume().message, "Mailbox_title16");
    EXPECT_EQ(CMailManager::GetMailData(0)->idx, 2);
    EXPECT_FALSE(CMailManager::GetMailData(1));
}

TEST_F(Mailbox, AReceiveAllWithoutRewardPagesOpensNothing) {
    Open(2);
    Answer(132, R"({"mail": {"receive_cnt": 2}})");
    popup->Find<Button>("Box/ReceiveAllArea/OkBtn")->Click();
    Play(0.3);
    CPopupManager::GetCurrentPopup()->Find<Button>("Box/ButtonLayout/Btns/Btn3")->Click();
    Play(0.5);
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1u);
    EXPECT_TRUE(popup->GetObject().Find("Box/EmptyList")->IsActive());
}

TEST_F(Mailbox, TheInfoPanelRunsItsAction) {
    Ref<PopupGameInfo> panel = Template::Load("UI/Mail/GameInfo")->Copy({}, "Info")->Get<PopupGameInfo>();
    panel->Show("Hello", [panel] { panel->HIde(); });
    panel->Find<Button>("Button")->Click();
    EXPECT_FALSE(panel->GetObject().IsActive());
}

struct Friends : Social {
    void Enter(const std::string& list, int next = 0) {
        Answer(800, R"({"friends": {"next": )" + std::to_string(next) + R"(, "list": )" + list + "}}");
        screen = Template::Load("UI/scenes/FriendUI")->Copy({}, "FriendUI")->Get<CFriendCanvasManager>();
        screen->Initialize();
        Play(0.3);
    }

    std::string Nicks() {
        std::string nicks;
        for (Ref<Object> row : List()->ShownRows())
            for (Ref<CFriendItem> cell : row->AllInChildren<CFriendItem>()) nicks += cell->Find<Text>("Text/Nick")->GetText();
        return nicks;
    }

    Ref<ListView> List() { return screen->Find<ListView>("FriendUIObject/List"); }

    Ref<CFriendCanvasManager> screen;
};

TEST_F(Friends, SortsFriendsDownwardsAndRequestsUpwards) {
    Enter(R"([{"t_nick": "A", "t_lv": 5}, {"t_nick": "B", "t_lv": 9}, {"t_nick": "C", "t_lv": 9}])");
    EXPECT_EQ(Nicks(), "BCA");
    screen->OnClickTab(FRIEND_TAB_TYPE::FRIEND_ACCEPT);
    Play(0.3);
    EXPECT_EQ(Nicks(), "ACB");
}

TEST_F(Friends, ShowsOtherPlayersMarkupLiterally) {
    Enter(R"([{"t_nick": "<b>A</b>"}])");
    EXPECT_EQ(List()->ShownRow(0)->FindDeep("Nick")->Get<Text>()->CharacterCount(), 8);
    screen->FriendDeletePopup("<b>A</b>", "1");
    Play(0.1);
    EXPECT_EQ(CPopupManager::GetCurrentPopup()->Find<Text>("Box/String2/Text")->CharacterCount(), 9);
}

TEST_F(Friends, PagesOnAfterARefusalAndThenStopsAtTheMaximum) {
    const std::string twelve = Repeated(12, R"("t_uid": "{0}")");
    Enter(twelve, 1);
    Refuse(800, 100);
    PullUp(List());
    CPopupManager::RemoveErrorPopup();
    CPopupManager::RemoveAllPopup();
    Answer(800, R"({"friends": {"next": 0, "list": )" + twelve + "}}");
    Play(0.5);
    PullUp(List());
    EXPECT_EQ(bodies[800]["page"].Int(), 1);
    EXPECT_EQ(List()->GetCount(), 8);

    sent.clear();
    screen->FriendRequestPopup("99");
    Play(0.3);
    EXPECT_TRUE(sent.empty());
}

TEST_F(Friends, CutsTheSearchTextAtACharacter) {
    Enter("[]");
    Answer(809, R"({"friends": {}})");
    screen->OnClickTab(FRIEND_TAB_TYPE::FRIEND_REQUEST);
    Ref<InputField> input = screen->Find<InputField>("FriendUIObject/Search_Ui/InputField");
    input->SetText(std::string(98, 'a') + "별");
    EXPECT_EQ(input->GetText(), std::string(98, 'a'));
}

TEST_F(Friends, SaysHowLongAgoAPlayerWasSeen) {
    const std::pair<long, const char*> times[] = {{59, "0m"},    {3600, "1h"},     {86400, "24 hours"},
                                                  {86401, "1d"}, {3456000, "30d"}, {-120, "2m"}};
    for (auto [seconds, text] : times) EXPECT_EQ(FriendCell::LastAccessText(seconds), text);
}

TEST_F(Friends, TheSocialNetworksCellSendsNoGift) {
    Ref<FriendFacebookItem> cell = Template::Load("UI/Friend/FriendFacebookItem")->Copy({}, "Cell")->Get<FriendFacebookItem>();
    cell->Setdata({{}, "7", "Ann"}, FRIEND_TAB_TYPE::FRIEND_FACEBOOK_LIST);
    cell->Find<Button>("Friend/GiveAp")->Click();
    Play(0.2);
    EXPECT_EQ(cell->Find<Text>("Text/FacebookName")->GetText(), "Ann");
    EXPECT_TRUE(cell->GetObject().Find("ApFx")->IsActive());
    EXPECT_TRUE(sent.empty());
}

TEST(InvitationLinks, KeepOnlyPiecesOfTwoParts) {
    using Values = std::map<std::string, std::string>;
    EXPECT_EQ(DeepLinkManager::Parse("Pid=12345&x=1=2&y&pid="), (Values{{"Pid", "12345"}, {"pid", ""}}));
}

} // namespace
} // namespace game
