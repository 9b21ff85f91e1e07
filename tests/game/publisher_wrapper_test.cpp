// The sign-in, the age question and the terms, the real-name check, and the publisher's pages.
#include "game/data/shared_parameter.h"
#include "game/launcher/login/auth_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/publisher/marketing_manager.h"
#include "game/sdk/services/views/ui_view.h"
#include "game/sdk/session/result.h"
#include "game/settings/alram_manager.h"
#include "tests/game/publisher_fixture.h"

namespace game {
namespace {
using CorvaneS::Result;
using testing::ElementsAre;
using testing::IsEmpty;
using enum CorvaneS::UIViewState;

// The two values only need to differ, so that ShownViews can tell which of the two views was asked
// for.
constexpr int AgeView = 71, TermsView = 72;

// Counts the awaited calls that ran to their end. A test that finds ends unchanged knows that its
// call is still waiting.
struct Caller : Host {
    // The work is taken by value so that the coroutine's own frame keeps it until it has ended.
    Async<> Await(Async<> work) {
        co_await work;
        ++ends;
    }

    int ends = 0;
};

struct Wrapper : ScriptedPublisher {
    Wrapper() {
        Provide("TermsOfService", "qtx_terms_of_service_get_coppa", AgeView);
        Provide("TermsOfService", "qtx_terms_of_service_get_terms_of_service", TermsView);
        CCorvaneSDK::CreateSession();
    }

    // The wait belongs to the caller, so resetting caller abandons the wait while the shown view
    // itself stays open.
    void Run(Async<> work) { caller->RunWhileAlive(caller->Await(std::move(work))); }

    void NativeView(CorvaneS::UIViewState state) { Answer("qtx_uiview_show", Json::Object({{"uiviewState", int(state)}})); }

    void WebView(CorvaneS::UIViewState state) { Answer("qtx_webView_show", Json::Object({{"webViewState", int(state)}})); }

    void TellAge(int status) {
        Answer("setTermsOfServiceListener",
               Json::Object({{"responseType", 2}, {"responseDictionary", Json::Object({{"coppaStatus", status}})}}));
    }

    // The data travels as text inside the answer and has to be parsed a second time, so tests can
    // pass text that is empty, null or of the wrong shape.
    void TellRealName(int code, std::string data) { Answer("checkChinaRNAuth", Json::Object({{"resultCode", code}, {"data", data}})); }

    // Gives one entry for each show call in call order, so a view that is shown again after a
    // failure appears twice.
    std::vector<int> ShownViews() const {
        std::vector<int> locations;
        for (const NativeCall& call : CallsOf("qtx_uiview_show")) locations.push_back(std::get<int>(call.arguments[0]));
        return locations;
    }

    // Returns the last real-name log as its state, its entry status, its trace id and its text.
    std::string LastRealNameLog() const {
        Json log = Logs(1, 40).back();
        // std::size counts the literal's closing null: 22 characters make 23, which also drops the
        // space after the colons. An empty trace id leaves two spaces in a row, as in "FF
        // authData == Null".
        return Format("{0}{1} {2} {3}", log["ChinaRNAuthState"].Text(), log["EntryStatus"].Text(), log["TraceId"].Text(),
                      log["ChinaRNAuthInfo"].Text().substr(std::size("CheckAuthentication ::")));
    }

    // Asking has an effect: when marketing is on, the probe leaves its own login event in
    // marketing->events, and an event recorded earlier makes the result true as well.
    bool MarketingIsOn() {
        CCorvaneMarketingManager::SendEvents(MARKETING_KEY::LOGIN);
        return !marketing->events.empty();
    }

    std::unique_ptr<Caller> caller = std::make_unique<Caller>();
};

// The fixture's constructor has already created the session, so this second call must succeed
// without reaching the native side again.
TEST_F(Wrapper, TheSessionIsCreatedOnce) {
    EXPECT_TRUE(CCorvaneSDK::CreateSession());
    EXPECT_EQ(CallsOf("createSession").size(), 1u);
    EXPECT_EQ(CallsOf("setChannelSignIn").size(), 1u);
}

TEST_F(Wrapper, OnlySomeChannelsCountAsLinked) {
    // Only channel 26 has an id here. It exists for IsExistChannelID, yet isChannelConnect does
    // not count it.
    NativeBridge::Instance().Provide("Session", "qtx_session_getChannelId",
                                     [](const NativeCall& call) { return std::string(call.arguments[0] == NativeValue(26) ? "id" : ""); });
    EXPECT_TRUE(CCorvaneSDK::IsExistChannelID(26));
    EXPECT_FALSE(CCorvaneSDK::isChannelConnect());
    // Empty or broken text counts as not linked instead of failing, and an apple entry alone is
    // not enough, while a mailUser entry is.
    for (auto [text, isLinked] : {std::pair{"", false}, {"{", false}, {R"({"apple": "a"})", false}, {R"({"mailUser": "m"})", true}}) {
        Provide("Session", "qtx_session_getConnectedChannelsByAuthServer", std::string(text));
        EXPECT_EQ(CCorvaneSDK::GetConnectedChannelsByAuthServer(), isLinked) << text;
    }
}

TEST_F(Wrapper, OnlyTheLauncherRetriesAFailedSignIn) {
    CCorvaneSDK::SignIn();
    Answer("signIn", ResultOf(Result::SERVICE));
    EXPECT_EQ(Message(), "Error_Notification_2");
    Press();
    EXPECT_EQ(CallsOf("signIn").size(), 1u);

    EnterLauncher(LAUNCHER_MGR_STATE::AUTH_ENTER);
    CCorvaneSDK::SignIn();
    // These three codes bring no popup even in the launcher, so no button is offered for them.
    for (int code : {Result::IN_PROGRESS, Result::JSON_PARSING_FAIL, Result::PLAYERID_MOVED}) {
        Answer("signIn", ResultOf(code));
        EXPECT_EQ(Message(), "") << code;
    }
    Answer("signIn", Json::Object());
    EXPECT_EQ(Message(), "Error_Network_Access_Fail") << "an answer without a result signs nobody in";
    Answer("signIn", ResultOf(Result::SUCCESS));
    EXPECT_FALSE(LauncherWentOn()) << "the popup's button signs in anew";
    Press();
    // One sign-in was made outside the launcher, one inside it, and the third comes from the
    // popup's button. The late success answer in between did not move the launcher on.
    EXPECT_EQ(CallsOf("signIn").size(), 3u);
}

TEST_F(Wrapper, TheAgeQuestionLeadsAnAdultToTheTerms) {
    CCorvaneSDK::ShowTermsOfServiceCOPPA();
    // A failed view is shown again, which gives the second AgeView below. Opening does nothing
    // more, and only closing executes the terms of service.
    NativeView(FAILED);
    NativeView(OPENED);
    EXPECT_THAT(CallsOf("terms_of_service_execute"), IsEmpty());
    NativeView(CLOSED);
    EXPECT_EQ(CallsOf("terms_of_service_execute").size(), 1u);
    EXPECT_TRUE(facebook->collectsAdvertiserId);
    // Status 2 leads on to the terms view. Its failure repeats it too, so the four shown views are
    // 71, 71, 72, 72.
    TellAge(2);
    NativeView(FAILED);
    NativeView(CLOSED);
    EXPECT_THAT(ShownViews(), ElementsAre(AgeView, AgeView, TermsView, TermsView));
    EXPECT_THAT(facebook->calls, ElementsAre("start", "activate", "activate"));
    EXPECT_TRUE(MarketingIsOn());

    // The callback given to facebook tells whether the game is visible: false stops the game's
    // time and true lets it run again.
    facebook->gameShown(false);
    EXPECT_TRUE(Time::IsStopped());
    facebook->gameShown(true);
    EXPECT_FALSE(Time::IsStopped());
}

TEST_F(Wrapper, AChildGetsNoMarketingAndNoTermsUntilAllowed) {
    // The server data is optional and must exist before its flag can be set. With the flag on,
    // status 3 settles marketing as off, and neither 4 nor 2 turns it on later.
    CDNConfigManager::Instance().curServerData.emplace().notAllowMarketingSDKWhoCOPPAChild = true;
    TellAge(3);
    EXPECT_THAT(ShownViews(), IsEmpty());
    TellAge(4);
    EXPECT_THAT(ShownViews(), ElementsAre(TermsView));
    EXPECT_EQ(CCorvaneSDK::Instance()->CoppaStatus, 4);
    TellAge(2);
    EXPECT_FALSE(MarketingIsOn()) << "the first answer has settled it";
}

TEST_F(Wrapper, OnlyTheResetLinkResetsTheSession) {
    EnterLauncher(LAUNCHER_MGR_STATE::MAIN_TITLE);
    // None of these may reset: no path, a query behind the last part, capitals, or coppa standing
    // as the host instead of in the path.
    for (const char* uri : {"", "game://a/", "game://a/coppa/resetsession?a=1", "game://a/COPPA/resetsession", "game://coppa/resetsession"})
        Answer("setDeepLinkDelegate", Json::Object({{"uri", uri}}));
    EXPECT_THAT(CallsOf("resetSession"), IsEmpty());
    // Scheme and host do not matter, and neither do the doubled slash, the extra part in the
    // middle or the slash at the end.
    Answer("setDeepLinkDelegate", Json::Object({{"uri", "https://any//coppa/x/resetsession/"}}));
    EXPECT_EQ(CallsOf("resetSession").size(), 1u);
    EXPECT_TRUE(CSharedParameter::Instance().isRestartApplication);
}

TEST_F(Wrapper, ARealNameCheckWithNothingToShowLogsWhyAndEnds) {
    constexpr const char* Data = R"({"traceId": "t", "instructions": [{"type": 1}]})";
    // Each row holds the result code, the data and the expected log. The first five use code 1,
    // which means a verified name when the data is usable, so here the data alone makes them fail.
    // Codes 3 and 0 with a type 1 instruction still give T as entry status.
    std::tuple<int, const char*, const char*> cases[] = {{1, "", "FF  !result.IsSuccess()"},
                                                         {1, "null", "FF  authData == Null"},
                                                         {1, "[1]", "FF  resultJsonData == Null"},
                                                         {1, R"({"traceId": "t"})", "FF t resultJsonData[instructions] == null"},
                                                         {1, R"({"instructions": []})", "FF  resultJsonData[instructions].Count <= 0"},
                                                         {3, Data, "FT t resultCode : [3]."},
                                                         {4, Data, "FF t resultCode : [4]"},
                                                         {-1, Data, "FF t resultCode : [-1]"},
                                                         {0, R"({"instructions": [{}]})", "FF  instructions[type] == null"},
                                                         {0, Data, "FT t resultCode == 0, type : [1]"}};
    for (auto [code, data, log] : cases) {
        // The caller serves all rows, so its count starts anew for each one. Every row must end
        // the wait and take the loading sign away, or the player would be stuck.
        caller->ends = 0;
        Run(CCorvaneSDK::ShowChinaRNAuthCheck());
        TellRealName(code, data);
        EXPECT_EQ(LastRealNameLog(), log);
        EXPECT_EQ(caller->ends, 1) << log;
        EXPECT_FALSE(CStaticCanvas::IsNetworkLoading()) << log;
    }
}

TEST_F(Wrapper, AVerifiedNameIsToldToTheServerOnce) {
    // The server's answers build on each other: error 111 leaves the name untold, so the next
    // check sends it again. After the accepted packet the third check needs no server and logs the
    // user as already successful.
    std::pair<const char*, const char*> rounds[] = {{R"({"e": 111, "a": 32})", "TF  resultCode : [1], Packet ErrorID : [111]"},
                                                    {R"({"e": 0, "a": 32, "c": {}, "d": {}})", "TT  resultCode : [1], Packet Success"},
                                                    {"", "TT  resultCode : [1], Successful User of ChinaRNAuth"}};
    for (auto [answer, log] : rounds) {
        server = [answer](const Json&) { return answer; };
        Run(CCorvaneSDK::ShowChinaRNAuthCheck());
        TellRealName(1, R"({"instructions": [{}]})");
        EXPECT_EQ(LastRealNameLog(), log);
    }
    EXPECT_EQ(caller->ends, 3);
    // Three checks make two packets, because only the refused one is repeated.
    ASSERT_EQ(packets.size(), 2u);
    EXPECT_EQ(packets[1]["flag"].Int(), 1);
}

TEST_F(Wrapper, OnlyAModalRealNameViewIsCheckedAgain) {
    for (auto [modal, checks] : {std::pair{7, 1u}, {1, 2u}}) {
        calls.clear();
        caller->ends = 0;
        Run(CCorvaneSDK::ShowChinaRNAuthCheck());
        // Doubled braces come out of Format as single ones, so the first round sends
        // {"instructions": [{"type": 3, "modal": 7}]}.
        TellRealName(0, Format(R"({{"instructions": [{{"type": 3, "modal": {0}}}]}})", modal));
        EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
        WebView(OPENED);
        EXPECT_EQ(caller->ends, 0);
        WebView(REWARDED);
        EXPECT_EQ(caller->ends, 1);
        // The caller has already been released by REWARDED. The extra time lets a second check
        // happen, which modal 1 brings and modal 7 does not.
        Play(5);
        EXPECT_EQ(CallsOf("checkChinaRNAuth").size(), checks);
    }
}

TEST_F(Wrapper, APageHoldsTheAlarmsBackExactlyWhileItIsOpen) {
    // A reference, so each later look at held reads the manager's current count.
    const int& held = CAlramManager::Instance().WaitCount;
    // With a foreign hold the count rests at 1 instead of 0, so a page that released twice would
    // show up as 0.
    AlarmsHeldBack bySomebodyElse;
    Run(CCorvaneSDK::ShowCustomerSupport());
    EXPECT_EQ(held, 2);
    WebView(FAILED);
    EXPECT_EQ(held, 1);
    EXPECT_EQ(caller->ends, 1);

    Run(CCorvaneSDK::ShowCoupon());
    WebView(REWARDED);
    WebView(CLOSED);
    EXPECT_EQ(held, 1) << "one release for one view";

    CCorvaneMarketingManager::Initialize(true);
    Run(CCorvaneSDK::ShowUIView());
    // Without its caller nothing awaits the view any more, so the release has to come from the
    // view's own closing. Unlike the web view above, REWARDED does not end this hold.
    caller.reset();
    NativeView(REWARDED);
    EXPECT_EQ(held, 2) << "the view outlives its caller";
    NativeView(CLOSED);
    EXPECT_EQ(held, 1);
    EXPECT_THAT(marketing->events, ElementsAre("rated"));
}

TEST_F(Wrapper, TheLobbyShowsNoticeAndPromotionOnceARun) {
    // The lobby has loaded its data, so the check-in asks no server.
    CMainPageDataManager::Instance().MainTopDB.emplace();
    CMainPageDataManager::Instance().Badge.emplace();
    CDNConfigManager::Instance().isFakeAdIOS = true;
    Run(CCorvaneSDK::SetWebViewAndStuffSequence());
    EXPECT_EQ(caller->ends, 1);

    CDNConfigManager::Instance().isFakeAdIOS = false;
    // Building the sequence already claims the notices, before it has run. The second one
    // therefore ends without showing a page, although it runs first.
    Async<> first = CCorvaneSDK::SetWebViewAndStuffSequence();
    Run(CCorvaneSDK::SetWebViewAndStuffSequence());
    Play();
    EXPECT_EQ(caller->ends, 2);
    EXPECT_THAT(CallsOf("qtx_webView_show"), IsEmpty()) << "the notices belong to the sequence that was built first";

    Run(std::move(first));
    // A notice that fails does not stop the sequence: it goes on to the promotion, keeps the
    // loading sign until that view opens, and ends when it closes.
    WebView(FAILED);
    EXPECT_TRUE(CStaticCanvas::IsNetworkLoading());
    NativeView(OPENED);
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
    EXPECT_EQ(caller->ends, 2);
    NativeView(CLOSED);
    EXPECT_EQ(caller->ends, 3);
}

} // namespace
} // namespace game
