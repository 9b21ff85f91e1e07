// Linking channels, the questions that follow, and the game centre that relies on the Google channel.
#include "game/data/shared_parameter.h"
#include "game/publisher/play_game_center_manager.h"
#include "game/sdk/session/result.h"
#include "game/ui/canvas/network_loading.h"
#include "tests/game/publisher_fixture.h"

namespace game {
namespace {
using Bramo_Assets::PlayGameCenterManager;
using CorvaneS::Result;
using testing::ElementsAre;
using testing::IsEmpty;
using enum LAUNCHER_MGR_STATE;

constexpr const char *NetworkError = "Error_Network_Access_Fail", *AccountError = "Error_Account_Access_Fail";
// These are the values of "type" in the options that the SDK offers after a link: keep the current
// player, load the one already tied to the channel, or create a new one.
constexpr int CancelOption = 0, LoadOption = 2, CreateOption = 3;

// Stands for the screen that asked for a link or its removal. An empty told means that the awaited
// call has not returned, which several tests expect when the caller must not hear of a failure.
struct Caller : Host {
    Async<> Await(Async<bool> change) { told = co_await change ? "linked" : "unlinked"; }

    std::string told;
};

// Adds a session, a region and a small account server to the scripted publisher. A player listed
// in accounts gets that text as the "d" part of a successful answer, and others get error 111,
// which the code under test takes as having no saved game.
struct Channels : ScriptedPublisher {
    Channels() {
        CCorvaneSDK::CreateSession();
        Provide("Session", "qtx_session_getRegion", std::string("here"));
        // The handler looks into accounts when a packet arrives, so a test can fill the map after
        // the fixture has been built.
        server = [this](const Json& request) {
            auto account = accounts.find(request["pid"].Text());
            return account == accounts.end() ? R"({"e": 111, "a": 30})"
                                             : Format(R"({{"e": 0, "a": 30, "c": {{}}, "d": {0}}})", account->second);
        };
    }

    // Runs one link from the call to the SDK's answer and checks the loading indicator on the way.
    // It must be on while the SDK is asked and off afterwards, unless the answer led straight to a
    // selection that the test has yet to answer.
    void Connect(Json answer, int channel = Twitter) {
        caller->told = "";
        // The wait belongs to caller, so destroying caller ends the wait while the link itself
        // carries on.
        caller->RunWhileAlive(caller->Await(CCorvaneSDK::ConnectToChannel(channel)));
        EXPECT_TRUE(CStaticCanvas::IsNetworkLoading());
        Answer("connectToChannel", answer);
        Play();
        EXPECT_EQ(CStaticCanvas::IsNetworkLoading(), !CallsOf("selectChannelConnectOption").empty() && waitsForSelection);
    }

    // Builds a link answer that carries options. Each option names the region "there", while the
    // session's own region is "here", so a packet shows which of the two was used.
    static Json Offer(int code, std::vector<std::pair<int, const char*>> options) {
        Json list = Json::List();
        for (auto [type, player] : options)
            list.Add(
                Json::Object({{"type", type}, {"playerId", player}, {"channelCode", Twitter}, {"channelId", "c"}, {"region", "there"}}));
        Json answer = ResultOf(code);
        answer.Set("channelConnectOptionList", list);
        return answer;
    }

    // Holds two load options on purpose: the later one, "other", is the one that must be used.
    static Json UsedId() {
        return Offer(Result::CONNECT_CHANNEL_OPTION_USED_CHANNELID, {{LoadOption, "old"}, {CancelOption, "me"}, {LoadOption, "other"}});
    }

    static Json NewId() { return Offer(Result::CONNECT_CHANNEL_OPTION_NEW_CHANNELID, {{CreateOption, "new"}, {CancelOption, "me"}}); }

    // Reads the third argument of the latest selection. At least one selection must have been
    // made, since back() on an empty list is undefined.
    std::string SelectedPlayer() const { return std::get<std::string>(CallsOf("selectChannelConnectOption").back().arguments[2]); }

    static bool IsRestarting() { return CSharedParameter::Instance().isRestartApplication; }

    // Held by pointer so that a test can destroy the caller in the middle of a link.
    std::unique_ptr<Caller> caller = std::make_unique<Caller>();
    std::map<std::string, std::string> accounts;
    // Set by a test in which the selection is sent without a question, because Connect then finds
    // the indicator still on.
    bool waitsForSelection = false;
};

// Outside the launcher a link is logged and announced. At the launcher's sign-in there is no
// message, and the launcher simply goes on.
TEST_F(Channels, ASuccessIsLoggedAndAnnounced) {
    Provide("com.google.android.gms.auth.api.signin.GoogleSignIn", "getLastSignedInAccount", 7);
    Connect(ResultOf(0));
    EXPECT_EQ(caller->told, "linked");
    EXPECT_EQ(Message(), "Common_Launcher_Linked_Account");
    EXPECT_EQ(Logs(108, 101).at(0)["SocialType"].Int(), 5);
    EXPECT_THAT(CallsOf("setViewForPopups"), IsEmpty());
    // Closes the announcement, so that the empty message checked below belongs to the second link.
    Press();

    EnterLauncher(AUTH_ENTER);
    Connect(ResultOf(0), Google);
    EXPECT_EQ(Message(), "");
    EXPECT_TRUE(LauncherWentOn());
    // The Twitter link made no such call, so this single one comes from linking Google.
    EXPECT_EQ(CallsOf("setViewForPopups").size(), 1u);
}

// One row describes a failed link in three places, so the same table drives both tests below. An
// empty popup means no message, and an empty told means that the caller hears nothing.
struct Failure {
    int code, detailCode;
    // What shows and what the caller is told: outside the launcher, at its sign-in and on its title.
    const char *popup, *told, *signInPopup, *signInTold, *titlePopup;
};

// Code 4 appears twice because its detail code matters: the message is the same, but with -2021004
// the caller outside the launcher is told "unlinked" and with -1 it hears nothing.
constexpr Failure Failures[] = {{Result::USER_CANCELED, -1, "", "unlinked", "", "", ""},
                                {Result::TIMEOUT, -2021004, NetworkError, "", NetworkError, "", NetworkError},
                                {10002, -1, "", "unlinked", "", "unlinked", ""},
                                {4, -2021004, AccountError, "unlinked", AccountError, "", AccountError},
                                {4, -1, AccountError, "", AccountError, "", AccountError},
                                {Result::SERVICE, -1, AccountError, "", "", "", AccountError},
                                {Result::CONNECT_CHANNEL_OPTION_USED_CHANNELID, -1, AccountError, "", AccountError, "", AccountError},
                                {Result::CONNECT_CHANNEL_OPTION_NEW_CHANNELID, -1, AccountError, "", AccountError, "", AccountError}};

TEST_F(Channels, TellEachFailureOutsideTheLauncher) {
    for (const Failure& failure : Failures) {
        SCOPED_TRACE(failure.code);
        Connect(ResultOf(failure.code, failure.detailCode));
        EXPECT_EQ(Message(), failure.popup);
        Press();
        // Checked after the press, since a caller may be told once the message has been closed.
        EXPECT_EQ(caller->told, failure.told);
    }
    EXPECT_THAT(Logs(108, 101), IsEmpty());
}

// At the sign-in each failure must let the launcher go on after its message, or the player would
// be stuck there. On the title the same failures must not move it.
TEST_F(Channels, NoFailureKeepsTheLauncherAtItsSignIn) {
    for (const Failure& failure : Failures) {
        SCOPED_TRACE(failure.code);
        EnterLauncher(AUTH_ENTER);
        Connect(ResultOf(failure.code, failure.detailCode));
        EXPECT_EQ(Message(), failure.signInPopup);
        Press();
        EXPECT_EQ(caller->told, failure.signInTold);
        EXPECT_TRUE(LauncherWentOn());

        // Entering the launcher anew gives the second half a fresh state, so that progress made at
        // the sign-in is not counted here.
        EnterLauncher(MAIN_TITLE);
        Connect(ResultOf(failure.code, failure.detailCode));
        EXPECT_EQ(Message(), failure.titlePopup);
        Press();
        EXPECT_FALSE(LauncherWentOn());
    }
}

// A success tells "unlinked", and a timeout tells "linked" because the channel is still there. The
// two other codes leave the caller without an answer, yet the indicator goes off in all four
// cases.
TEST_F(Channels, UnlinkingTellsWhatIsLeft) {
    for (auto [code, told] :
         {std::pair{0, "unlinked"}, {Result::NOT_SUPPORTED, ""}, {Result::INVALID_PARAM, ""}, {Result::TIMEOUT, "linked"}}) {
        caller->told = "";
        caller->RunWhileAlive(caller->Await(CCorvaneSDK::DisconnectFromChannel(Google)));
        Answer("disconnectFromChannel", ResultOf(code));
        EXPECT_EQ(caller->told, told) << code;
        EXPECT_FALSE(CStaticCanvas::IsNetworkLoading()) << code;
    }
    // Four attempts leave one log entry, that of the success. The ASSERT protects the access to
    // element 0 below.
    ASSERT_EQ(Logs(108, 101).size(), 1u);
    EXPECT_EQ(Logs(108, 101)[0]["ConnectType"].Int(), 0);
}

// The channel's player has a game at level 12 and the current one has none, so the player is asked
// whether to load it. Refusing keeps the current player.
TEST_F(Channels, ASavedGameIsOfferedToAPlayerWithoutOne) {
    accounts["other"] = R"({"chk": {"nick": "", "lv": 12}})";
    EnterLauncher(AUTH_ENTER);
    Connect(UsedId());
    ASSERT_EQ(packets.size(), 2u);
    EXPECT_EQ(packets[0]["pid"].Text() + " " + packets[0]["region"].Text(), "other there") << "the later load option counts";
    // The current player is looked up in the session's region, not in the region "there" that its
    // option names.
    EXPECT_EQ(packets[1]["pid"].Text() + " " + packets[1]["region"].Text(), "me here");
    EXPECT_EQ(Message(), "Common_Launcher_Already_Link_Account");
    EXPECT_TRUE(CCorvaneSDK::Instance()->isSelectChannelOption);

    // The back key counts as a refusal: the flag is cleared at once and the cancel option, "me",
    // goes to the SDK. The launcher goes on when the SDK has confirmed it.
    CPopupManager::BackKeyEvent();
    EXPECT_FALSE(CCorvaneSDK::Instance()->isSelectChannelOption);
    EXPECT_EQ(SelectedPlayer(), "me");
    Answer("selectChannelConnectOption", ResultOf(0));
    EXPECT_TRUE(LauncherWentOn());
}

// Here the current player has a game and the other has none, so the question warns about a
// restart. The choice must be carried out even though the screen that began the link is gone.
TEST_F(Channels, LoadingAnotherPlayerRestartsEvenIfTheCallerHasGone) {
    accounts["me"] = R"({"chk": {"nick": "Comet", "lv": 3}})";
    EnterLauncher(MAIN_TITLE);
    Connect(UsedId());
    EXPECT_EQ(Message(), "Common_Launcher_Restart_Game");
    caller.reset();
    Press(ThirdButton);
    EXPECT_EQ(SelectedPlayer(), "other");
    // The restart waits for the SDK to accept the selection. Restarting earlier could bring the
    // old player back.
    EXPECT_FALSE(IsRestarting());
    Answer("selectChannelConnectOption", ResultOf(0));
    EXPECT_TRUE(IsRestarting());
}

// Neither player has an account, so nothing can be lost and the load option is selected without
// asking.
TEST_F(Channels, TwoPlayersWithoutGamesNeedNoQuestion) {
    EnterLauncher(AUTH_ENTER);
    waitsForSelection = true;
    Connect(UsedId());
    EXPECT_EQ(SelectedPlayer(), "other");
    // When the selection fails, the launcher stays where it is until the network message has been
    // closed.
    Answer("selectChannelConnectOption", ResultOf(Result::TIMEOUT));
    EXPECT_EQ(Message(), NetworkError);
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
    EXPECT_FALSE(LauncherWentOn()) << "the completion does not run";
    Press();
    EXPECT_TRUE(LauncherWentOn());
}

// The first check succeeds but its answer has no "chk" record. The process stops there, without
// looking up "me" or asking anything, and the launcher still goes on.
TEST_F(Channels, AnAccountCheckWithoutItsRecordEndsTheQuestion) {
    accounts["other"] = "{}";
    EnterLauncher(AUTH_ENTER);
    Connect(UsedId());
    EXPECT_EQ(packets.size(), 1u);
    EXPECT_EQ(Message(), "");
    EXPECT_TRUE(LauncherWentOn());
}

// Error 100 is a real refusal, unlike 111, so the error popup appears and the launcher waits
// behind it.
TEST_F(Channels, TheLauncherGoesOnOnceTheMessageOfARefusedCheckIsClosed) {
    server = [](const Json&) { return R"({"e": 100, "a": 30})"; };
    EnterLauncher(AUTH_ENTER);
    Connect(UsedId());
    EXPECT_TRUE(CPopupManager::HasErrorPopup());
    EXPECT_FALSE(LauncherWentOn());
    CPopupManager::RemoveErrorPopup();
    Play();
    EXPECT_TRUE(LauncherWentOn());
}

// An answer whose code is text instead of a number cannot end the wait by itself. The time limit
// has to switch the indicator off for each of the five operations.
TEST_F(Channels, AnUnreadableAnswerDoesNotLeaveTheIndicatorOn) {
    std::pair<const char*, std::function<void()>> waits[] = {
        {"connectToChannel", [&] { caller->RunWhileAlive(caller->Await(CCorvaneSDK::ConnectToChannel(Twitter))); }},
        {"disconnectFromChannel", [&] { caller->RunWhileAlive(caller->Await(CCorvaneSDK::DisconnectFromChannel(Twitter))); }},
        {"selectChannelConnectOption", [] { CCorvaneSDK::SetSelectChannelConnectOptionID(CorvaneS::ChannelConnectOption()); }},
        {"checkChinaRNAuth", [&] { caller->RunWhileAlive(CCorvaneSDK::ShowChinaRNAuthCheck()); }},
        {"uiview_show", [&] { caller->RunWhileAlive(CCorvaneSDK::ShowPromotion(15)); }}};
    for (const auto& [operation, begin] : waits) {
        SCOPED_TRACE(operation);
        begin();
        // One text serves all five, because it carries an unreadable value under each of the names
        // under which they expect their result.
        Answer(operation, Json::Parse(R"({"result": {"code": "x"}, "resultCode": "x", "uiviewState": "x"})"));
        EXPECT_TRUE(CStaticCanvas::IsNetworkLoading());
        Play(21);
        EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
    }
    EXPECT_THAT(Logs(108, 101), IsEmpty());
}

// Follows one sign-in through unreadable, unfinished and moved answers. Each silence ends in a
// network message whose button tries again, except after PLAYERID_MOVED.
TEST_F(Channels, ASignInWhoseAnswerIsNoJsonCanBeTriedAgain) {
    EnterLauncher(AUTH_ENTER);
    CCorvaneSDK::SignIn();
    // Sent over the bridge directly, because Answer takes JSON and this text is none.
    NativeBridge::Send("ZQGameObject", "Callback", "<html>");
    Play(21);
    EXPECT_EQ(Message(), NetworkError);
    Press();
    // The second call shows that closing the message started a new attempt.
    EXPECT_EQ(CallsOf("session_signIn").size(), 2);

    Answer("session_signIn", ResultOf(Result::IN_PROGRESS));
    EXPECT_EQ(Message(), "") << "the first attempt may still succeed";
    Play(21);
    EXPECT_EQ(Message(), NetworkError) << "it never answers, and the launcher must not wait for ever";
    Press();

    Answer("session_signIn", ResultOf(Result::PLAYERID_MOVED));
    Play(21);
    EXPECT_EQ(Message(), "") << "after this answer the native half goes on by itself";
}

// An answer to the first attempt may arrive while the retry is running and must then count for it.
// Once the age question has been shown, neither a late answer nor the time limit may raise a
// message.
TEST_F(Channels, ALateSignInCountsForItsRetryButNotAfterARestart) {
    EnterLauncher(AUTH_ENTER);
    CCorvaneSDK::SignIn();
    // Keeps the first attempt's call, so that putting it back further down lets Answer reply to
    // that attempt instead of the retry.
    std::vector<NativeCall> firstAttempt = calls;
    Play(21);
    Press();
    Answer("session_signIn", ResultOf(Result::IN_PROGRESS));
    calls = firstAttempt;
    Answer("session_signIn", ResultOf(Result::SERVICE));
    EXPECT_EQ(Message(), "Error_Notification_2");
    Press();

    CCorvaneSDK::ShowTermsOfServiceCOPPA();
    Answer("session_signIn", ResultOf(Result::SERVICE));
    Play(21);
    EXPECT_EQ(Message(), "") << "the player is signed in once the age question has been answered";
}

// The later SERVICE failure must not undo the success, and the time limit must have ended with it,
// which the 21 seconds check.
TEST_F(Channels, ASecondAnswerToASuccessfulSignInIsIgnored) {
    EnterLauncher(AUTH_ENTER);
    CCorvaneSDK::SignIn();
    Answer("session_signIn", ResultOf(Result::SUCCESS));
    Answer("session_signIn", ResultOf(Result::SERVICE));
    Play(21);
    EXPECT_EQ(Message(), "");
}

// Refusing a new game has to reach the SDK. The question stays open until that succeeds, so after
// a timeout the same button can be pressed again.
TEST_F(Channels, TheNewGameQuestionStandsUntilTheRefusalIsTaken) {
    Connect(NewId());
    Press(SecondButton);
    EXPECT_EQ(Message(), "Common_Launcher_Restart_Game") << "it stays open while the SDK is asked";
    Answer("selectChannelConnectOption", ResultOf(Result::TIMEOUT));
    EXPECT_EQ(Message(), "Common_Launcher_Restart_Game");
    // With the indicator off, the question that still stands can be answered again.
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
    Press(SecondButton);
    Answer("selectChannelConnectOption", ResultOf(0));
    EXPECT_EQ(Message(), "");
    EXPECT_EQ(caller->told, "unlinked");

    // The other answer, the third button, selects the player of the create option and restarts the
    // application after the SDK's success.
    EnterLauncher(MAIN_TITLE);
    Connect(NewId());
    Press(ThirdButton);
    EXPECT_EQ(SelectedPlayer(), "new");
    Answer("selectChannelConnectOption", ResultOf(0));
    EXPECT_TRUE(IsRestarting());
}

// Opening a screen signs in to the game centre and then links Google if that has not been done. A
// failed sign-in ends the attempt without leaving the indicator on.
TEST_F(Channels, AGameCentreScreenSignsInAndLinksGoogleFirst) {
    gameCentre->acceptsSignIn = false;
    PlayGameCenterManager::ShowAchievementsUI();
    EXPECT_TRUE(CStaticCanvas::IsNetworkLoading());
    Play();
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading()) << "a failed sign-in ends the wait";

    gameCentre->acceptsSignIn = true;
    PlayGameCenterManager::ShowAchievementsUI();
    Play();
    Answer("connectToChannel", ResultOf(0));
    // The link is just a step on the way to the achievements, so it is not announced.
    EXPECT_NE(Message(), "Common_Launcher_Linked_Account");
    EXPECT_FALSE(CCorvaneSDK::Instance()->isLeaderBoardConnecting);

    // With a channel id the session counts as linked, so the leaderboard opens at once without
    // another sign-in or link. The two sign-ins in the list are the failed one and the successful
    // one.
    Provide("Session", "qtx_session_getChannelId", std::string("g1"));
    PlayGameCenterManager::ShowLeaderboardUI();
    EXPECT_THAT(gameCentre->calls, ElementsAre("sign in", "sign in", "achievements", "leaderboard account_level"));
}

TEST_F(Channels, AServiceThatNeverAnswersFreesTheScreen) {
    // A game centre whose sign-in waits on a condition that is always false, so that nothing but
    // the time limit can end it.
    struct SilentGameCentre : ScriptedGameCentre {
        Async<bool> SignIn() override {
            co_await Until([] { return false; });
            co_return false;
        }
    };

    Stage::Use<GameCentre>(std::make_unique<SilentGameCentre>());
    PlayGameCenterManager::ShowLeaderboardUI();
    // The indicator is still on after 19 seconds and off after 21, so the limit lies between them.
    // The email page below is held to the same limit.
    Play(19);
    EXPECT_TRUE(CStaticCanvas::IsNetworkLoading());
    Play(2);
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());

    struct EmailPage : Host {
        static Async<> Open() {
            // The indicator is tied to this object's lifetime, so it goes off when the awaited
            // call returns and the coroutine ends.
            NetworkLoading loading;
            co_await CCorvaneSDK::SettingEmailAccount();
        }
    } page;

    // The native call itself returns, but no answer is ever sent for it.
    Provide("EmailAuth", "qtx_emailauth_execute", 0);
    page.RunWhileAlive(EmailPage::Open());
    Play(19);
    EXPECT_TRUE(CStaticCanvas::IsNetworkLoading());
    Play(2);
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
}

// A score posted before any sign-in is dropped without asking the player to sign in, while an
// achievement does start a sign-in.
TEST_F(Channels, AchievementsSignInAndScoresDoNot) {
    PlayGameCenterManager::PostToLeaderboard(3);
    gameCentre->acceptsSignIn = false;
    PlayGameCenterManager::UnlockAchievement("lost", 100);
    // Comes while the sign-in for "lost" is still under way and shares it, which is why the list
    // below holds one "sign in" for both. That attempt fails, so "lost" is not reported.
    PlayGameCenterManager::Authenticate();
    Play();
    gameCentre->acceptsSignIn = true;
    PlayGameCenterManager::UnlockAchievement("first", 100);
    Play();
    // The sign-in made for "first" still holds, so this report and the score after it go out at
    // once, with no frame played in between.
    PlayGameCenterManager::UnlockAchievement("second", 100);
    PlayGameCenterManager::PostToLeaderboard(4);
    EXPECT_THAT(gameCentre->calls, ElementsAre("sign in", "sign in", "report first 100", "report second 100", "post account_level 4"));
}

} // namespace
} // namespace game
