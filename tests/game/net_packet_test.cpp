// Requests and answers, against a server that is a function.
#include "engine/device/notifications.h"
#include "engine/device/scripted_device.h"
#include "engine/net/scripted_http.h"
#include "engine/ui/text.h"
#include "game/common/server_time_mgr.h"
#include "game/data/shared_parameter.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/net/packet/packet_define.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/player/state/player.h"
#include "game/quests/packets.h"
#include "game/sdk/desktop/panel.h"
#include "game/settings/native_manager.h"
#include "game/shop/packets.h"
#include "game/shop/shop_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/game_screen.h"
#include <gtest/gtest.h>

namespace game {
namespace {

// The smallest answer that these tests count as a success: without "e", "a", "c" or "d",
// EndOnceWhateverTheAnswerIs expects the code 999. It has no "n" and no "ts", so the packet
// counter stays as it was.
constexpr const char* Empty = R"({"e": 0, "a": 410, "c": {}, "d": {}})";

// Records what a feature sees of a request.
struct Caller : Host {
    // A count, where a flag would do for one end, also shows a request that ends twice. 0 means
    // that it was dropped or still waits.
    int ends = 0, code = 0;
    Json data;
    RewardDB reward;

    // A success fills data and reward, a refusal fills code, and both go on to ++ends. Work that
    // is dropped while it waits at co_await reaches neither, which is how
    // OfAnEarlierStartAreForgotten tells a dropped packet from a failed one.
    Async<> Ask(PACKET_ID id, Indicator indicator) {
        try {
            auto answer = co_await Send(id, CS_BaseSendData2(), indicator);
            data = answer.Data;
            reward = answer.Reward;
        } catch (const PacketException& refusal) {
            code = int(refusal.ErrorCode);
        }
        ++ends;
    }
};

// Runs the game with its clock at 1,700,000,000,000 ms and with the function in server in place of
// a network. A test sets server, sends through Ask, then looks at the requests, the Caller and the
// popups.
struct Packets : GameScreen {
    explicit Packets(std::string data = "")
        : GameScreen({.content = "content", .data = std::move(data), .server = "http://here", .now = 1'700'000'000'000}) {
        // Looks server up at each request, so a test can change the behaviour between a packet's
        // first try and its next. It must be set by then, because calling an empty std::function
        // throws.
        auto http = std::make_unique<ScriptedHttp>([this](const HttpRequest& request) { return server(request); });
        // Has to come before the move, which leaves http null. The object itself stays where it
        // is, so the pointer holds as long as the stage keeps this Http.
        requests = &http->requests;
        Stage::Use<Http>(std::move(http));
    }

    // The status is 200 for refusals too, since a refusal is told by "e" inside the text.
    void Answer(std::string text) {
        server = [text](const HttpRequest&) { return HttpResponse{.status = 200, .text = text}; };
    }

    // The Caller is on the heap because its coroutine may still write to it after this method
    // returns. The 0.2 seconds are enough for a scripted answer but not for a second try, so a
    // packet that failed is still waiting when the test gets its Caller.
    std::unique_ptr<Caller> Ask(PACKET_ID id = PACKET_ID::QUEST_LIST, Indicator indicator = Indicator::Shown) {
        auto caller = std::make_unique<Caller>();
        caller->RunWhileAlive(caller->Ask(id, indicator));
        Play(0.2);
        return caller;
    }

    // A part whose parent is inactive counts as "", so a popup with a hidden title reads
    // "|message|button" in Shown.
    static std::string TextOf(Ref<Popup> popup, const char* part) {
        Ref<Text> text = popup->Find<Text>(part);
        return text->GetObject().Parent().IsActive() ? text->GetText() : "";
    }

    static std::string Shown() { // "title|message|button" of the popup that was opened last; none: ""
        std::vector<Ref<Popup>> popups = CPopupManager::GetPopupStack();
        if (popups.empty()) return "";
        return TextOf(popups.back(), "Box/Title/Text") + "|" + TextOf(popups.back(), "Box/String2/Text") + "|" +
               popups.back()->Find<Text>("Box/ButtonLayout/Btn1/Text")->GetText();
    }

    // Needs an open popup, as back() of an empty vector is undefined.
    static void Press() { CPopupManager::GetPopupStack().back()->Close(FirstButton); }

    std::function<HttpResponse(const HttpRequest&)> server;
    // Grows in the order of sending and counts retries too, so sizes and indexes run from the
    // start of the test.
    std::vector<HttpRequest>* requests;
};

// The ids 98 and 100 show both paths: 98 goes below /at/, 100 below /pt/.
TEST_F(Packets, GoToTheServerOfTheirId) {
    Answer(Empty);
    Ask(PACKET_ID::TOP);
    Ask(PACKET_ID::DAILYPWD);
    EXPECT_EQ((*requests)[0].url, "http://here/pt/100/");
    EXPECT_EQ((*requests)[1].url, "http://here/at/98/");
    EXPECT_EQ((*requests)[0].bodyType, "application/json");
    // The counter goes out as text, "0", though it is a number in CS_BaseSendData2.
    EXPECT_EQ((*requests)[0].body, R"({"n":"0"})");
    EXPECT_EQ((*requests)[0].headers[0].name, "Game-Clock") << "the local server takes its time from the game's clock";

    // The check of an account that lives elsewhere.
    CDNConfigManager::Instance().curServerData =
        Json::Parse(R"({"regionSetting": {"data": [{"region": "EU", "loginServerAddress": "http://there"}]}})").As<ServerListData>();
    // EU has an entry in the list and goes to that address; US has none and, like a request
    // without a region, falls back to the game's own server.
    for (const char* region : {"EU", "US", ""}) {
        CS_AUTH_CHECK request{.pid = "7", .region = region};
        auto sent = Send(request);
        // Begin alone puts the request on the list, before a frame is played. The checks below
        // rely on this, as each request object is gone at the end of its turn.
        sent.Begin();
    }
    EXPECT_EQ((*requests)[2].url, "http://there/at/30/");
    EXPECT_EQ((*requests)[3].url, "http://here/at/30/");
    EXPECT_EQ((*requests)[4].url, "http://here/at/30/");
    Play(0.2);
}

// "n" is the last number used, so the next packet carries 41 + 1 = 42. "ts" is in seconds, while
// the game's clock counts milliseconds.
TEST_F(Packets, AnswersSetTheClockAndTheCounter) {
    Answer(R"({"e": 0, "a": 410, "n": 41, "ts": 1699999700, "c": {}, "d": {"dquest": 5}})");
    auto caller = Ask();
    EXPECT_EQ(caller->ends, 1);
    EXPECT_EQ(caller->data["dquest"].Int(), 5);
    EXPECT_EQ(CS_BaseSendData2().n, 42);
    // 1,700,000,000,000 - 1,699,999,700 * 1000 = 300,000 ms. The margin of 100 ms leaves room for
    // the time that passes until the answer is taken.
    EXPECT_NEAR(double(Time::Utc() - ServerTimeMgr::GetInterpolationTime()), 300'000, 100) << "the player's clock is 5 minutes fast";
    EXPECT_NEAR(double(ServerTimeMgr::ChangeServerTime2ClientTime(1699999700)), 1'700'000'000'000, 100);
    // 0 is not converted like other times, which would give a moment in 1970, but stands for the
    // present.
    EXPECT_EQ(ServerTimeMgr::ChangeServerTime2ClientTime(0), Time::Utc());

    // The error code may come as text. The 90 of a refused answer is not taken over, so the
    // counter stays at 42.
    Answer(R"({"e": "105", "a": 410, "n": 90, "ts": 5})");
    EXPECT_EQ(Ask()->code, 105) << "the feature hears of a refusal that it explains itself";
    EXPECT_EQ(CS_BaseSendData2().n, 42);
    Answer(Empty);
    Ask();
    EXPECT_EQ(CS_BaseSendData2().n, 42);
}

// Each number here would overflow in plain arithmetic: 2147483647 + 1 does not fit an int, and the
// largest long cannot be turned from seconds into milliseconds. The answer still counts as a
// success; just the impossible values are put aside.
TEST_F(Packets, NumbersOutOfRangeAreRefusedOrClamped) {
    Answer(R"({"e": 0, "a": 410, "n": 2147483647, "ts": 9223372036854775807, "d": {},
        "c": {"uinfo": {"ap": 1, "ap_max": 60, "ap_leave_secs": 9223372036854775807, "ap_loop_secs": 9223372036854775807}}})");
    EXPECT_EQ(Ask()->code, 0);
    EXPECT_GT(CS_BaseSendData2().n, 0);
    // Equal times mean that the impossible "ts" has left no offset between server and player.
    EXPECT_EQ(ServerTimeMgr::GetInterpolationTime(), Time::Utc());
    EXPECT_EQ(CPlayer::Instance().AP_LEAVE_SEC, 0);
    EXPECT_EQ(CPlayer::Instance().AP_LOOP_SEC, 0);
}

// On Linux /dev/full is a device and not a folder, so nothing can be created below it and saving
// to the data folder fails.
struct PacketsOnAFullDisk : Packets {
    PacketsOnAFullDisk() : Packets("/dev/full/data") {}
};

// 1 of 60 is below the maximum, so a reminder is due. It has to be in the list even though writing
// it down failed, and the failure must not turn the answer into an error.
TEST_F(PacketsOnAFullDisk, AreTakenThoughTheirReminderCannotBeSaved) {
    Answer(R"({"e": 0, "a": 410, "c": {"uinfo": {"ap": 1, "ap_max": 60, "ap_leave_secs": 100, "ap_loop_secs": 300}}, "d": {}})");
    EXPECT_EQ(Ask()->code, 0);
    EXPECT_EQ(Notifications::Instance().List(int(eNotiType::FEATHER)).size(), 1u);
}

TEST_F(PacketsOnAFullDisk, AskForFreeStorageWhenTheServerCannotSave) {
    auto device = std::make_unique<ScriptedDevice>();
    // Set before Ask, because the refusal is handled while Ask plays its frames.
    device->megabytes = 0;
    Stage::Use<Device>(std::move(device));
    Answer(R"({"e": 99, "a": 410})");
    Ask();
    EXPECT_EQ(Shown(), "Download_UI_009|Download_UI_010|Common_OK");
}

TEST(PacketLogs, TellWhatWasGotAndUsed) {
    // count is the change and owned is what the player has after it, so the amount before is owned
    // - count.
    auto item = [](long id, int count, int owned) {
        return RewardDB::itemReward{.gdid = id, .cnt = count, .inven = {.gdid = id, .cnt = owned}};
    };
    Packet::Items items{item(1, 3, 10), item(2, -4, 6), item(3, 0, 5)};
    // Without the flag just gains are listed: -4 and 0 are left out. With it, each item appears
    // with the amount now owned.
    EXPECT_EQ(Packet::Log_GetItemIdx(items), "1-3");
    EXPECT_EQ(Packet::Log_GetItemIdx(items, true), "1-10,2-6,3-5");
    // Losses alone, written without their sign.
    EXPECT_EQ(Packet::Log_UseItemIdx(items), "2-4");
    // Undoes the change: 10 - 3 = 7, 6 + 4 = 10 and 5 - 0 = 5.
    EXPECT_EQ(Packet::Log_BefItemIdx(items), "1-7,2-10,3-5");
    std::vector<MailDB> mails{{.idx = 8, .att_type = 5, .att_id = 6, .att_cnt = 7}, {.idx = 9}};
    // true lists the mails' own numbers, false their attachments as type-id-count. A mail without
    // an attachment keeps its place as 0-0-0.
    EXPECT_EQ(Packet::Log_GeMailIdx(mails, true), "8,9");
    EXPECT_EQ(Packet::Log_GeMailIdx(mails, false), "5-6-7,0-0-0");
}

// "c" updates the player and the shared state, while its "rw" also reaches the caller as the
// reward. "d" may be JSON packed into a text, which is unpacked before the caller sees it, and an
// unknown member of "c" does no harm.
TEST_F(Packets, CommonDataComesBeforeTheAnswer) {
    Answer(R"({"e": 0, "a": 109, "c": {"tkn": {"new": "secret"}, "uinfo": {"uid": "12", "gold": 70}, "theme": "winter", "unknown": 1,
        "rw": {"gold": 20}}, "d": "{\"main\": {}}"})");
    auto caller = Ask();
    EXPECT_TRUE(caller->data.Has("main"));
    EXPECT_EQ(caller->reward.gold, 20);
    // 70 is the new total. The reward of 20 is not added to it.
    EXPECT_EQ(CPlayer::Instance().GameMoney, 70);
    EXPECT_EQ(CSharedParameter::Instance().UITheme, "winter");
    EXPECT_EQ(CS_BaseSendData2().token, "secret");
    EXPECT_EQ(CS_BaseSendData2().uid, "12");
    Answer(R"({"e": 0, "a": 410, "c": {"theme": null}, "d": {}})");
    Ask();
    // null clears the theme; a member that is left out would be another case.
    EXPECT_EQ(CSharedParameter::Instance().UITheme, "");
}

TEST_F(Packets, EndOnceWhateverTheAnswerIs) {
    // The texts are no JSON, no object, or lack or damage one member. 4294967296 is 2^32, which
    // would become 0, a success, if it were cut to 32 bits.
    for (const char* text :
         {"<html>502 Bad Gateway</html>", "", "[]", "5", R"({"a": 410, "c": {}, "d": {}})", R"({"e": 0, "c": {}, "d": {}})",
          R"({"e": 0, "a": 410, "d": {}})", R"({"e": 0, "a": 410, "c": 5, "d": {}})", R"({"e": 4294967296, "a": 410, "c": {}, "d": {}})",
          R"({"e": 0, "a": 410, "c": {}})", R"({"e": 0, "a": 410, "c": {"cdate": "today", "uinfo": 5}, "d": {}})"}) {
        SCOPED_TRACE(text);
        Answer(text);
        auto caller = Ask();
        // Long enough for a second try to show up in requests, as WithoutAnAnswerAreSentAgain gets
        // through three within 3.4 seconds.
        Play(5);
        EXPECT_EQ(caller->ends, 1);
        EXPECT_EQ(caller->code, 999);
    }
    EXPECT_EQ(requests->size(), 11u) << "the server may have acted, so no request is sent again";
    EXPECT_EQ(CPlayer::GetStatusLoginValue(PLAYER_STATUS::JOIN_TIME), "today") << "what came before the damaged member counts";
}

TEST_F(Packets, WithoutAnAnswerAreSentAgain) {
    int failures = 3;
    server = [&](const HttpRequest&) {
        // failures has already gone down when it is compared, so the tries end in Error, TimedOut
        // and Error, and the fourth succeeds. Both kinds of failure lead to another try.
        if (failures-- > 0) return HttpResponse{.state = failures == 1 ? HttpState::TimedOut : HttpState::Error};
        return HttpResponse{.status = 200, .text = Empty};
    };
    auto caller = Ask(PACKET_ID::QUEST_LIST, Indicator::Hidden);
    EXPECT_EQ(requests->size(), 1u);
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
    Play(1);
    EXPECT_EQ(requests->size(), 2u);
    EXPECT_TRUE(CStaticCanvas::IsNetworkLoading()) << "a retry shows the indicator";
    Play(2.2);
    EXPECT_EQ(requests->size(), 4u);
    EXPECT_EQ(caller->ends, 1);
    // A retry repeats the body unchanged, with the same counter.
    EXPECT_EQ((*requests)[0].body, (*requests)[3].body);
}

TEST_F(Packets, OfAnEarlierStartAreForgotten) {
    const char* old = R"({"e": 0, "a": 410, "c": {"tkn": {"new": "old"}}, "d": {}})";
    Answer(old);
    Caller answered;
    // Does not use the fixture's Ask, which would play frames and let the answer in before the
    // restart.
    answered.RunWhileAlive(answered.Ask(PACKET_ID::QUEST_LIST, Indicator::Shown));
    SessionEnds::Instance().Restarted(true);

    server = [](const HttpRequest&) { return HttpResponse{.state = HttpState::Error}; };
    auto failed = Ask();
    SessionEnds::Instance().Restarted(true);
    // From here on a retry would succeed and set the token to "old", so the checks below would
    // notice a packet that outlived the restart.
    Answer(old);
    Play(5);
    EXPECT_EQ(requests->size(), 2u);
    EXPECT_EQ(answered.ends, 0) << "an answer that was on its way is dropped";
    EXPECT_EQ(failed->ends, 0) << "a packet that waited for its next try is dropped";
    EXPECT_EQ(CS_BaseSendData2().token, "");
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
}

// The packet is refused before it is sent, so there are neither retries nor a question to the
// player.
TEST_F(Packets, WithoutAServerFailAtOnce) {
    PacketDefine::Instance().HOST_NAME_GAME = "";
    EXPECT_EQ(Ask()->code, 999);
    EXPECT_TRUE(requests->empty());
}

// Each packet is tried four times in silence, which makes 8 requests for two. Each of the three
// questions adds one try per packet: 10, 12 and 14. Both packets share one popup.
TEST_F(Packets, AskThePlayerOnceForAllOfThem) {
    server = [](const HttpRequest&) { return HttpResponse{.state = HttpState::Error}; };
    auto first = Ask(), second = Ask(PACKET_ID::TOP);
    // After the silent tries, the player is asked three times.
    for (size_t sent : {8u, 10u, 12u}) {
        Play(4);
        EXPECT_EQ(requests->size(), sent);
        EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1u);
        EXPECT_EQ(Shown(), "|Common_Server_Error_002|Common_Server_Error_BTN_001");
        EXPECT_TRUE(CStaticCanvas::IsNetworkLoading());
        // Another error's popup may close the question, which sends the packets again, too.
        sent == 10 ? CPopupManager::RemoveErrorPopup() : Press();
    }
    Play(1);
    EXPECT_EQ(requests->size(), 14u);
    // The last message offers no further try: its button restarts the game, and the callers never
    // hear of an end.
    EXPECT_EQ(Shown(), "|Common_Server_Error_006|Common_Server_Error_BTN_0002");
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
    Press();
    Play(9);
    EXPECT_TRUE(CSharedParameter::Instance().isRestartApplication);
    EXPECT_EQ(requests->size(), 14u);
    EXPECT_EQ(first->ends + second->ends, 0);
}

TEST_F(Packets, ShowTheIndicatorUntilTheLastAnswer) {
    server = [](const HttpRequest& request) {
        // The server never answers this packet.
        if (request.url.ends_with("/100/")) return HttpResponse{.state = HttpState::Processing};
        return HttpResponse{.status = 200, .text = Empty};
    };
    Ask(PACKET_ID::QUEST_LIST, Indicator::Hidden);
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
    // The quick packet ends while the slow one still waits, so the indicator must depend on the
    // packets under way and not on the latest answer.
    auto slow = Ask(PACKET_ID::TOP), quick = Ask();
    EXPECT_EQ(quick->ends, 1);
    EXPECT_TRUE(CStaticCanvas::IsNetworkLoading());
    SessionEnds::Instance().Restarted(true);
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading()) << "a restart waits for no answer";
}

// "e" picks the message, and for some codes "f" or the packet's number "a" refines it: 200 with an
// "f" of 5 or 6 has a text of its own, with 7 it falls back to the general one that names both
// numbers.
TEST_F(Packets, TellThePlayerWhyTheServerRefuses) {
    // Answer is the inside of a JSON object, and the loop adds the braces. An empty Shown means
    // that no popup may open; Restarts is what the flag must be once the popup is closed.
    struct {
        const char *Answer, *Shown;
        bool Restarts = false;
    } cases[] = {
        {R"("e": 88, "a": 410)", "|Common_Server_Error_006|Common_OK", true},
        {R"("e": 88)", "|Common_Server_Error_006|Common_OK", true},
        {R"("e": 101, "a": 410)", "|Error_Game_Disconnect_Try_Login|Common_OK"},
        {R"("e": 105, "a": 410)", ""},
        // Nobody was signed in, so no session has ended.
        {R"("e": 110, "a": 410)", ""},
        {R"("e": 116, "a": 410)", "Playstopguide_title|Service_block_01|Common_OK", true},
        {R"("e": 200, "a": 410, "f": 5)", "|Account_Not_Enough_Money|Common_OK"},
        {R"("e": 200, "a": 410, "f": 6)", "|Shop_Crystal_Limit|Common_OK"},
        {R"("e": 200, "a": 410, "f": 7)", "|PACKET ID : [410]\nERROR CODE : [200]|Common_OK"},
        {R"("e": 250, "a": 150)", "Common_Info_Push|Popup_Error_Abusing_RewardMail|Common_OK"},
        {R"("e": 250, "a": 151)", "Common_Info_Push|Popup_Error_Abusing|Setting_Service_Center", true},
        {R"("e": 502, "a": 910)", "|shop_purchase_fail|Common_OK"},
        {R"("e": 999, "a": 410)", "|PACKET ID : [410]\nERROR CODE : [999]|Common_OK"},
    };

    for (const auto& one : cases) {
        SCOPED_TRACE(one.Answer);
        // The flag outlasts a case, so without this a restart would count for the cases after it.
        CSharedParameter::Instance().isRestartApplication = false;
        Answer("{" + std::string(one.Answer) + "}");
        EXPECT_EQ(Ask()->ends, 1);
        EXPECT_EQ(Shown(), one.Shown);
        EXPECT_EQ(CPopupManager::GetPopupStack().size(), *one.Shown ? 1u : 0u);
        if (*one.Shown) Press();
        Play(0.2);
        // Where the button has opened a panel, it is answered here and given time before the flag
        // is checked.
        if (auto supportPage = Stage::Find<CorvaneS::Desktop::Panel>()) supportPage->Choose("");
        Play(0.2);
        EXPECT_EQ(CSharedParameter::Instance().isRestartApplication, one.Restarts);
        EXPECT_EQ(Shown(), "");
    }

    Answer(R"({"e": 501, "a": 410})");
    Ask();
    Answer(R"({"e": 101, "a": 410})");
    Ask();
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 2u);
    Press();
    Play(0.1);
    EXPECT_EQ(Shown(), "") << "one tap closes the messages of all refused requests";
    EXPECT_TRUE(ShopManager::Instance().ForceUpdateShopListObserver) << "what the hidden message leads to is done as well";

    // The same code 110 showed nothing in the table above, where no session was on.
    CSharedParameter::Instance().IsSessionOn = true;
    Answer(R"({"e": 110, "a": 410})");
    Ask();
    Ask();
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1u) << "a lost session is told once";
    EXPECT_EQ(Shown(), "|Error_Disconnect_Relogin|Common_OK");
    CPopupManager::RemoveErrorPopup();
    Play(0.1);
    EXPECT_TRUE(CSharedParameter::Instance().isRestartApplication)
        << "the game restarts even if another refusal's popup closes the message";
}

// Closing one popup opens the next. The list runs 1, 2, 9, 3, and it stops at 9, so 3 gets no
// popup either.
TEST_F(Packets, ShowGainedIntimacyOneByOne) {
    Answer(R"({"e": 0, "a": 410, "d": {},
        "c": {"rw": {"intimacy": [{"btid": 1, "amount": 5}, {"btid": 2, "amount": 3}, {"btid": 9, "amount": 1}, {"btid": 3, "amount": 1}]}}})");
    EXPECT_EQ(Ask()->ends, 1) << "the request ends without waiting for the popups";
    for (int member : {1, 2}) {
        Ref<Popup> popup = CPopupManager::FindShowPopup(POPUP_TYPE::INTIMACY_MEMBER_POPUP);
        ASSERT_TRUE(popup) << member;
        EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1u);
        popup->Close();
        Play(0.1);
    }
    EXPECT_FALSE(CPopupManager::HasSomePopup()); // 9 is no member, and ends it

    // During these contents the same answer opens no popup, not even the first.
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::AGENCY;
    Ask();
    EXPECT_FALSE(CPopupManager::HasSomePopup());
}

// A purchase that timed out may have gone through, so unlike a quest list it is not sent again: it
// fails at once, with a message.
TEST_F(Packets, AreNeverBoughtTwice) {
    server = [](const HttpRequest&) { return HttpResponse{.state = HttpState::TimedOut}; };
    auto caller = Ask(PACKET_ID::SHOP_BUY);
    Play(5);
    EXPECT_EQ(requests->size(), 1u);
    EXPECT_EQ(caller->ends, 1);
    EXPECT_NE(caller->code, 0);
    EXPECT_EQ(Shown(), "|shop_purchase_fail|Common_OK");
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
}

} // namespace
} // namespace game
