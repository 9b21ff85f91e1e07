/*
 * Runs the mailbox and the friends screen on scripted server answers, mostly through their real
 * popups, lists and buttons, and checks what is shown and which page is asked for. Social loads
 * the settings and texts that both need, and the two fixtures built on it add a step that scripts
 * the first page and opens the screen. An answer or refusal has to be set before the action that
 * sends the request, and Play then gives it time to arrive.
 */
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/system/defines.h"
#include "game/data/resources/resource_manager.h"
#include "game/player/items/item_manager.h"
#include "game/sdk/session/configuration.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/social/deep_link_manager.h"
#include "game/social/friends/friend_canvas_manager.h"
#include "game/social/friends/friend_item.h"
#include "game/social/mail/mail_box_ad_slot.h"
#include "game/social/mail/mail_list_view_item.h"
#include "game/social/mail/popup_game_info.h"
#include "game/social/mail/popup_mail.h"
#include "game/ui/openers/social_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/scripted_server.h"

namespace game {
namespace {

struct Social : ScriptedServer {
    Social() {
        // Tests below rely on these values: 200 mails, 12 friends, and 30 as the highest number of
        // days shown since a player was seen.
        SetTable("Configure", {"str_Type", "value_ID"},
                 {{"MAILBOX_MAX_COUNT", "200"}, {"FRIEND_MAX_FRIEND", "12"}, {"FRIEND_NOT_CONNECT", "30"}});
        CDefines::LoadConfigure();
        CResourceManager::SetCurrentLang();
        SetTexts({{"Common_Info_Day_Ago", "{0}d"},
                  {"Common_Info_Hour_Ago", "{0}h"},
                  {"Common_Info_Min_Ago", "{0}m"},
                  {"Mail_Time_Remaining_Hour", "{0} hours"},
                  {"Mail_Time_Remaining_Day", "{0}d {1}h"},
                  {"Common_Notification_Remaining_Day", "{0} days"},
                  {"Friend_UI_007", "{0}?"},
                  {"MemberStory_UI_008", "{0} of {1}"},
                  {"Gift", "From {0} {1}"}});
    }

    // Builds a JSON list by writing 1, 2 and so on into the pattern. The outer braces are added
    // after Format, which would read them as its own. For a count of 2 and "idx": {0} the result
    // is [{"idx": 1}, {"idx": 2}]; for 0 it is [].
    static std::string Repeated(int count, std::string pattern) {
        std::string list;
        for (int i = 1; i <= count; ++i) list += (i > 1 ? ", {" : "{") + Format(pattern, i) + "}";
        return "[" + list + "]";
    }

    // Drags the list far upwards, and lets go.
    void PullUp(Ref<ListView> list) {
        // Starting from the last row, the drag goes past the end of the list, which is what asks
        // for the next page. A frame runs after each 100 units so that the list sees a movement
        // and not a jump.
        list->MoveTo(list->GetCount() - 1);
        stage.Step();
        Vec2 from = list->GetObject().GetWorldPosition();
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
    // The total is what the server claims and need not match the mails listed, which are numbered
    // from 1 and have 500 seconds left.
    void Open(int listed, int total = 100) {
        std::string mails = Repeated(listed, R"("idx": {0}, "expired_in_secs": 500)");
        Answer(MAIL_LIST, R"({"mail": {"total_page": 3, "total_cnt": )" + std::to_string(total) + R"(, "list": )" + mails + "}}");
        popup = SocialPopups::ShowMail(0);
        Play(0.5);
    }

    CMailManager& model = CMailManager::Instance();
    Ref<PopupMail> popup;
};

TEST_F(Mailbox, WritesTitlesAndRemainingTimes) {
    // The argument is put in as it stands, although Gift is also the key of a text, and a missing
    // second argument leaves its placeholder.
    EXPECT_EQ(MailListViewItem::GetMailAutoTitle({.subject = "Gift", .arguments = {"Gift"}}), "From Gift {1}");
    EXPECT_EQ(MailListViewItem::GetMailAutoTitle({.tag = 4, .arguments = {"Hello"}}), "Hello");
    // Whole days show no hours, and 183600 seconds are 2 days and 3 hours. Exactly one day is
    // still written in hours, 5400 seconds as a clock, and a negative rest as zero.
    std::pair<long, const char*> times[] = {
        {172800, "2 days"}, {183600, "2d 3h"}, {86400, "24 hours"}, {5400, "01:30:00"}, {-5, "00:00:00"}};
    for (auto [seconds, text] : times) EXPECT_EQ(MailListViewItem::RemainingTimeText(TimeSpan::FromSeconds(double(seconds))), text);
}

TEST_F(Mailbox, AsksForARefusedPageAgain) {
    Open(8);
    EXPECT_EQ(model.MailPer, 50);
    Ref<ListView> list = popup->Find<ListView>("Box/ScrollView");
    Refuse(MAIL_LIST, INVALID_ACTION);
    PullUp(list);
    CPopupManager::RemoveErrorPopup();
    CPopupManager::RemovePopupType(POPUP_TYPE::BASE_POPUP);
    // Mail 10 comes without an expiry time and counts as expired, so only mail 9 joins the 8 that
    // are listed. The page asked for is 1 again because the refused one was never received.
    Answer(MAIL_LIST, R"({"mail": {"total_page": 3, "total_cnt": 100, "list": [{"idx": 9, "expired_in_secs": 5}, {"idx": 10}]}})");
    Play(0.5);
    PullUp(list);
    EXPECT_EQ(bodies[MAIL_LIST]["page"].Int(), 1);
    EXPECT_EQ(list->GetCount(), 9) << "an expired mail is not listed";
}

TEST_F(Mailbox, SkipsNoMailAfterSomeWereReceived) {
    Open(50);
    Answer(MAIL_LIST,
           R"({"mail": {"total_page": 3, "total_cnt": 150, "list": )" + Repeated(50, R"("idx": 5{0:00}, "expired_in_secs": 500)") + "}}");
    auto loadNext = [&] {
        Async<bool> page = model.SendPacket_GetMailList(model.NextPage(), MailTab::SystemMail);
        page.Begin();
        Play(0.3);
        return bodies[MAIL_LIST]["page"].Int();
    };
    EXPECT_EQ(loadNext(), 1);
    // Of 100 mails 90 are left, and the server's pages have moved up by ten. 90 divided by 50
    // gives page 1 again; asking for 2 would skip ten mails.
    for (long idx = 1; idx <= 10; ++idx) model.DeleteMailData(idx);
    EXPECT_EQ(loadNext(), 1);
    EXPECT_EQ(CMailManager::GetMailDataList().size(), 90u) << "mails that are listed already are not repeated";
    EXPECT_EQ(loadNext(), 2) << "a page of known mails, as after new ones have come, does not end the list";
}

TEST_F(Mailbox, DropsTheAnswerOfATabThatWasLeft) {
    Open(2);
    EXPECT_EQ(SocialPopups::ShowMail(2), popup);
    // This request is still on its way when the first tab is chosen again. Its answer is dropped,
    // so the task ends with false and the first tab's 2 mails are what is listed.
    Async<bool> overtaken = model.SendPacket_GetMailList(1, MailTab::FriendMail);
    overtaken.Begin();
    SocialPopups::ShowMail(0);
    Play(0.5);
    EXPECT_FALSE(overtaken.await_resume());
    EXPECT_EQ(CMailManager::GetMailDataList().size(), 2u);
}

TEST_F(Mailbox, DropsAPageThatAReceiveAllHasOvertaken) {
    Open(2);
    Answer(MAIL_READ_ALL, R"({"mail": {"receive_cnt": 2}})");
    auto receiving = model.SendPacket_MailReadAll(MailTab::SystemMail);
    auto page = model.SendPacket_GetMailList(1, MailTab::SystemMail);
    // The receive-all goes out first, and the page's answer still lists the mails it has taken.
    // Adding that page would bring them back.
    receiving.Begin();
    page.Begin();
    Play(0.5);
    EXPECT_TRUE(CMailManager::GetMailDataList().empty());
}

TEST_F(Mailbox, AnExpiredMailLeavesTheList) {
    Open(2);
    // The answer returns mail 1 with no time left. It leaves the list, mail 2 moves up to index 0,
    // and index 1 finds nothing.
    Answer(MAIL_READ, R"({"mail": {"total_cnt": 1, "cur": {"idx": 1, "expired_in_secs": 0}}})");
    auto receiving = model.SendPacket_MailRead(MailTab::SystemMail, CMailManager::GetMailData(0), 0);
    receiving.Begin();
    Play(0.3);
    EXPECT_EQ(receiving.await_resume().message, "Mailbox_title16");
    EXPECT_EQ(CMailManager::GetMailData(0)->idx, 2);
    EXPECT_FALSE(CMailManager::GetMailData(1));
}

TEST_F(Mailbox, AReceiveAllWithoutRewardPagesIsConfirmedByANotice) {
    Open(2);
    // The answer counts 2 mails but names no rewards, so a notice takes the place of the reward
    // pages.
    Answer(MAIL_READ_ALL, R"({"mail": {"receive_cnt": 2}})");
    popup->Find<Button>("Box/ReceiveAllArea/OkBtn")->Click();
    Play(0.3);
    CPopupManager::GetCurrentPopup()->Find<Button>("Box/ButtonLayout/Btns/Btn3")->Click();
    Play(0.5);
    EXPECT_TRUE(popup->GetObject().Find("Box/EmptyList")->IsActive());
    ASSERT_EQ(CPopupManager::GetPopupStack().size(), 2u) << "the notice lies above the mailbox";
    CPopupManager::GetCurrentPopup()->OnBackKeyPress();
    Play(0.5);
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1u);
}

TEST_F(Mailbox, ReceiveAllIsOffWhileOnlyNoticesAreLeft) {
    // One notice out of one mail leaves nothing to receive. Of 51 mails 50 are not yet listed and
    // may hold rewards, so the button stays on.
    for (int total : {1, 51}) {
        std::string notice = R"("list": [{"idx": 1, "tag": 21, "expired_in_secs": 500}])";
        Answer(MAIL_LIST, R"({"mail": {"total_page": 2, "total_cnt": )" + std::to_string(total) + ", " + notice + "}}");
        popup = SocialPopups::ShowMail(0);
        Play(0.5);
        bool areAllListed = total == 1;
        EXPECT_EQ(popup->GetObject().Find("Box/ReceiveAllArea/OkBtn/Off")->IsActive(), areAllListed) << total;
    }
}

TEST_F(Mailbox, WarnsBrieflyIfItWasNearlyFullAtTheLastAnswer) {
    // 160 of 200 mails counts as nearly full. This opening cannot know that yet; the second one
    // warns because of this one's answer.
    Open(2, 160);
    EXPECT_FALSE(popup->GetObject().Find("Box/Ment")->IsActive());
    Open(2, 160);
    EXPECT_TRUE(popup->GetObject().Find("Box/Ment")->IsActive());
    Play(1.1);
    EXPECT_FALSE(popup->GetObject().Find("Box/Ment")->IsActive());
}

TEST_F(Mailbox, ARowThatExpiredWhileTheDeviceSleptHasNoTimeLeft) {
    Open(1);
    Ref<Text> time = popup->Find<ListView>("Box/ScrollView")->ShownRow(0)->Find("TimeText/Text")->Get<Text>();
    EXPECT_TRUE(time->GetText().starts_with("00:08:")) << time->GetText();
    // A single step of 600 seconds passes the 500 that were left, and the text must stop at zero,
    // not below.
    stage.Step(600);
    EXPECT_EQ(time->GetText(), "00:00:00");
}

TEST_F(Mailbox, ARowTellsTheListOfItsNewHeight) {
    Open(3);
    Ref<ListView> list = popup->Find<ListView>("Box/ScrollView");
    Ref<MailListViewItem> row = list->ShownRow(0)->Get<MailListViewItem>();
    row->SetHeight(true);
    Play(0.1);
    float below = list->PositionOf(1);
    row->SetHeight(false);
    Play(0.1);
    EXPECT_FLOAT_EQ(below - list->PositionOf(1), 298 - 276);
}

TEST_F(Mailbox, MergesCardPiecesAndPutsTheBestCardsFirst) {
    // Items 1 and 3 belong to card 101, so their 2 and 5 pieces merge into 7 under item 1. Item 2
    // leads with grade 5; items 4 and 1 share grade 3, and the 9 pieces come before the 7.
    SetTable("ItemData", {"ID", "ITEM_Type", "Item_SubType_ID", "Resource_ID", "Link_MemberCard"},
             {{"1", "2", "5", "70", "101"}, {"2", "2", "5", "71", "102"}, {"3", "2", "5", "70", "101"}, {"4", "2", "5", "72", "103"}});
    SetTable("MemberCard", {"Index", "MemberCard_Grade"}, {{"101", "3"}, {"102", "5"}, {"103", "3"}});
    CItemManager::LoadNormalItemData();
    CItemManager::LoadMemberCardItemData();
    model.SortRewardList(Json::Parse(R"({"gold": 500, "items": [{"gdid": 1, "cnt": 2}, {"gdid": 2, "cnt": 1}, {"gdid": 3, "cnt": 5},
                                                                {"gdid": 4, "cnt": 9}]})")
                             .As<RewardDB>());
    std::string merged;
    for (const CIntimacyReward& piece : MergeCardPieces(CMailManager::GetRewards().at(MailRewardPage::CardPiece_Item)))
        merged += Format("{0}x{1} ", piece.IntimacyReward, piece.IntimacyRewardVol);
    EXPECT_EQ(merged, "2x1 4x9 1x7 ");
}

TEST_F(Mailbox, TheAdvertRowCountsWhatIsLeft) {
    SetTable("InAppReward", {"ID", "Advert_OnOff", "Contents_Type", "Advert_Limit_Type", "Limit_Value"}, {{"1", "1", "112", "2", "5"}});
    CInappAdsManager::LoadInappADTableData();
    Open(0);
    popup->SetScrollRectSize(true);
    Ref<MailBoxAdSlot> slot = popup->Find<MailBoxAdSlot>("Box/MailListAds");
    for (auto [watched, text, isOff] : {std::tuple(3, "2 of 5", false), std::tuple(5, "0 of 5", true)}) {
        slot->Init({.gdid = 1, .now_value = watched}, popup);
        EXPECT_EQ(slot->Find<Text>("BtnGroup/TimeText2/String")->GetText(), text);
        EXPECT_EQ(slot->GetObject().Find("BtnGroup/BtnGetReward/Box_Off")->IsActive(), isOff);
    }
}

TEST_F(Mailbox, TheInfoPanelRunsItsAction) {
    Ref<PopupGameInfo> panel = Template::Load("UI/Mail/GameInfo")->Copy({}, "Info")->Get<PopupGameInfo>();
    panel->Show("Hello", [panel] { panel->HIde(); });
    panel->Find<Button>("Button")->Click();
    EXPECT_FALSE(panel->GetObject().IsActive());
}

struct Friends : Social {
    void Enter(const std::string& list, int next = 0) {
        Answer(FRIEND_LIST, R"({"friends": {"next": )" + std::to_string(next) + R"(, "list": )" + list + "}}");
        screen = Template::Load("UI/scenes/FriendUI")->Copy({}, "FriendUI")->Get<CFriendCanvasManager>();
        screen->EnterContent();
        Play(0.3);
    }

    // Reads the cells row by row, so the text gives the order on the screen.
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
    // The friends go from the highest level down, and B and C, both level 9, keep the answer's
    // order. The requests below come out exactly reversed, ties included.
    EXPECT_EQ(Nicks(), "BCA");
    screen->OnClickTab(FRIEND_TAB_TYPE::FRIEND_ACCEPT);
    Play(0.3);
    EXPECT_EQ(Nicks(), "ACB");
}

TEST_F(Friends, AGiftThatIsAnsweredDuringAReloadLeavesNoEmptyNotice) {
    Enter(R"([{"t_uid": "1"}])");
    Answer(FRIEND_AP, R"({"friends": {"list": [{"t_uid": "1"}]}})");
    // The gift and both tab changes start before time moves on, so the gift's answer has to cope
    // with a list that is being loaded.
    screen->FriendApGive("1");
    screen->OnClickTab(FRIEND_TAB_TYPE::FRIEND_ACCEPT);
    screen->OnClickTab(FRIEND_TAB_TYPE::FRIEND_LIST);
    Play(0.5);
    EXPECT_EQ(List()->GetCount(), 1);
    EXPECT_FALSE(screen->GetObject().Find("FriendUIObject/Text_NoFriend")->IsActive());
}

TEST_F(Friends, ShowsOtherPlayersMarkupLiterally) {
    Enter(R"([{"t_nick": "<b>A</b>"}])");
    // Read as markup the name would have 1 character; shown literally it has 8. The question's
    // text adds a question mark, hence 9 below.
    EXPECT_EQ(List()->ShownRow(0)->FindDeep("Nick")->Get<Text>()->CharacterCount(), 8);
    screen->FriendDeletePopup("<b>A</b>", "1");
    Play(0.1);
    EXPECT_EQ(CPopupManager::GetCurrentPopup()->Find<Text>("Box/String2/Text")->CharacterCount(), 9);
}

TEST_F(Friends, ShowsTheMarkupOfAProfileLiterally) {
    Enter("[]");
    Answer(FRIEND_INTIMACY, R"({"friends": {"detail": {"nick": "<b>A</b>", "comment": "<i>Hi</i>"}}})");
    screen->SendPacket_Intimacy("1", "");
    Play(0.5);
    Ref<Popup> profile = CPopupManager::GetCurrentPopup();
    EXPECT_EQ(profile->Find<Text>("Box/Top/About/Name")->CharacterCount(), 8);
    EXPECT_EQ(profile->Find<Text>("Box/Words/Text")->CharacterCount(), 9);
}

TEST_F(Friends, PagesOnAfterARefusalAndThenStopsAtTheMaximum) {
    std::string twelve = Repeated(12, R"("t_uid": "{0}")");
    Enter(twelve, 1);
    Refuse(FRIEND_LIST, INVALID_ACTION);
    PullUp(List());
    CPopupManager::RemoveErrorPopup();
    CPopupManager::RemoveAllPopup();
    Answer(FRIEND_LIST, R"({"friends": {"next": 0, "list": )" + Repeated(12, R"("t_uid": "later {0}")") + "}}");
    Play(0.5);
    PullUp(List());
    EXPECT_EQ(bodies[FRIEND_LIST]["page"].Int(), 1);
    // The 24 friends fill 8 rows of three. They are past the maximum of 12, so the request below
    // must be stopped before it reaches the server.
    EXPECT_EQ(List()->GetCount(), 8);

    sent.clear();
    screen->FriendRequestPopup("99");
    Play(0.3);
    EXPECT_TRUE(sent.empty());
}

TEST_F(Friends, SkipsNobodyAfterSomeWereDeleted) {
    std::string thirty = Repeated(30, R"("t_uid": "{0}")");
    CFriendaManager lists;
    auto load = [&](int next, const std::string& page) {
        Answer(FRIEND_LIST, R"({"friends": {"next": )" + std::to_string(next) + R"(, "list": )" + page + "}}");
        lists.RunWhileAlive(lists.LoadNextPage(FRIEND_TAB_TYPE::FRIEND_LIST));
        Play(0.3);
    };
    load(1, thirty);
    // 18 of 30 friends go. The 12 left fill no whole page of 30, so page 0 is loaded again and
    // adds only the 18 not listed.
    Answer(FRIEND_DEL, R"({"friends": {"list": )" + Repeated(18, R"("t_uid": "{0}")") + "}}");
    lists.RunWhileAlive(lists.Delete("1"));
    Play(0.3);
    EXPECT_EQ(lists.m_MyFriendList.size(), 12u);
    load(1, thirty);
    EXPECT_EQ(bodies[FRIEND_LIST]["page"].Int(), 0);
    EXPECT_EQ(lists.m_MyFriendList.size(), 30u) << "the twelve that were listed are not repeated";
    // The server's next counts from the page asked for: page 1 with a next of 3 leads to page 4.
    load(3, Repeated(3, R"("t_uid": "later {0}")"));
    EXPECT_EQ(bodies[FRIEND_LIST]["page"].Int(), 1);
    load(0, "[]");
    EXPECT_EQ(bodies[FRIEND_LIST]["page"].Int(), 4) << "the server may skip pages";
}

TEST_F(Friends, AFailedLinkServiceLeavesTheQuestionOpen) {
    Enter("[]");
    sent.clear();
    screen->OnClickTab(FRIEND_TAB_TYPE::FRIEND_FACEBOOK_LIST);
    CorvaneS::Configuration::SetZone("sandbox"); // This zone has no link service.
    screen->Find<Button>("FriendUIObject/Facebook/Button_InviteFacebookFriends")->Click();
    Play(0.3);
    Ref<Popup> question = CPopupManager::GetCurrentPopup();
    // Btn3 tries the link service, which fails here, so the question has to survive the tap. Btn2
    // then closes it, and the handle turns false because its popup is gone.
    question->Find<Button>("Box/ButtonLayout/Btns/Btn3")->Click();
    Play(0.5);
    ASSERT_TRUE(question);
    question->Find<Button>("Box/ButtonLayout/Btns/Btn2")->Click();
    Play(0.5);
    EXPECT_FALSE(question);
    EXPECT_TRUE(sent.empty()) << "the Facebook tab loads nothing";
}

TEST_F(Friends, RemovesTheEntryThatWasConvertedLast) {
    CFriendaManager lists;
    for (const char* id : {"1", "2"}) lists.SetFriendItem({.t_uid = id}, FRIEND_TAB_TYPE::FRIEND_ACCEPT);
    // No id is passed: the list goes by the entry that SetFriendItem took last, here 2.
    lists.FriendItemRemove(FRIEND_TAB_TYPE::FRIEND_ACCEPT);
    EXPECT_EQ(lists.AllIdsOf(FRIEND_TAB_TYPE::FRIEND_ACCEPT), "1");
}

TEST_F(Friends, CutsTheSearchTextAtACharacter) {
    Enter("[]");
    Answer(FRIEND_SUGGEST, R"({"friends": {}})");
    screen->OnClickTab(FRIEND_TAB_TYPE::FRIEND_REQUEST);
    Ref<InputField> input = screen->Find<InputField>("FriendUIObject/Search_Ui/InputField");
    // The last character takes three bytes in UTF-8. If the limit falls inside it, it has to go as
    // a whole, since one or two of its bytes would be broken text.
    input->SetText(std::string(98, 'a') + "별");
    EXPECT_EQ(input->GetText(), std::string(98, 'a'));
}

TEST_F(Friends, SaysHowLongAgoAPlayerWasSeen) {
    // 59 seconds are 0 full minutes, and hours turn into days only after 86400. 3456000 seconds
    // are 40 days, shown as the configured 30, and a negative time loses its sign.
    std::pair<long, const char*> times[] = {{59, "0m"}, {3600, "1h"}, {86400, "24 hours"}, {86401, "1d"}, {3456000, "30d"}, {-120, "2m"}};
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
    // x=1=2 has three parts and y only one, so both are dropped. An empty value still counts as a
    // part, and Pid and pid are different keys.
    EXPECT_EQ(DeepLinkManager::Parse("Pid=12345&x=1=2&y&pid="), (Values{{"Pid", "12345"}, {"pid", ""}}));
}

} // namespace
} // namespace game
