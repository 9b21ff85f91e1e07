// The game's one entry point to the publisher's SDK. It decides which SDK result becomes which popup, launcher step and game log.
// Its subjects have a file each in wrapper/; the pages are defined in wiring/publisher/pages.cpp.
#pragma once
#include "game/app/core/callback.h"
#include "game/app/core/singleton_mono.h"
#include "game/sdk/services/views/contents.h"
#include "game/sdk/session/session.h"

namespace game {

enum class COPPA_STATUS;

class CCorvaneSDK : public SingletonMono<CCorvaneSDK, Forgets::Nothing> {
    COMPONENT(CCorvaneSDK)
  public:
    using ConnectOption = std::optional<CorvaneS::ChannelConnectOption>;
    // Hears whether a channel is linked after an attempt to link it.
    using ChannelConnectingCallback = std::function<void(int channelCode, bool isLinked)>;

    // Forgets the options and accounts of the last channel question.
    static void Prepare();

    // Creates the SDK's session, which lasts for the rest of the process. Returns whether one exists afterwards.
    static bool CreateSession();
    static bool isCreateSession();
    // Starts the sign-in. It ends in the launcher's account check, or in a popup whose button tries again.
    static void SignIn();
    // Makes the SDK forget the signed-in player. The caller then restarts the game.
    static void ResetSession();
    // These six return what the session knows, or an empty text if there is no session.
    static std::string GetPlayerID();
    static std::string GetGameToken();
    static std::string GetRegion();
    static std::string GetCountryCode();
    static std::string GetJoinedCountryCode();
    static std::string GetIPAddress();
    // Returns the code under which the publisher knows this game.
    static std::string GetGameCode();
    // Returns whether the channel is linked to the account.
    static bool IsExistChannelID(int channelCode);
    // Returns whether any channel but Sign in with Apple is linked.
    static bool isChannelConnect();
    // Returns whether the authentication server knows a Facebook, Google, e-mail or Twitter link.
    static bool GetConnectedChannelsByAuthServer();
    // Starts the social SDK, or reports the activation of the app if it has been started.
    static void FacebookInitiailze();
    // Has the common log's elements written to the debug log whenever they change.
    static void SetCommonLogUpdateEventDelegate();
    static void GetElements();

    // Moves the launcher on to its server check, whatever its state.
    static void MoveServerCheck();
    // Does the same, but only while the launcher waits at its sign-in.
    static void CheckLauncherStateCallback();
    static void RestartGame();

    // Asks the player's age. For an adult or an allowed child the terms follow, and then the sign-in.
    static void ShowTermsOfServiceCOPPA();
    // Asks the SDK for the outcome of the age question, which then goes to CheckCoppa.
    static void getCoppaStatus();
    // Shows the terms to an adult or an allowed child, and does nothing for anyone else.
    static void CheckCoppa(COPPA_STATUS status);
    static void ShowTermsOfService();
    // Runs the real-name check. It ends when the login may go on, which it also does after every failure.
    static Async<> ShowChinaRNAuthCheck();
    // Opens the real-name page, and ends when it has closed, failed or granted its reward.
    static Async<> ShowChinaRNAuth(std::string authData);

    // These two return whether the channel is linked afterwards. They show the network indicator themselves and may
    // open popups, so the caller must not hold it. An outcome that the caller need not act on cancels it.
    static Async<bool> ConnectToChannel(int channelCode);
    static Async<bool> DisconnectFromChannel(int channelCode);
    // Sends the player's choice to the SDK. The completion runs one frame after a success; a failure shows a popup.
    static void SetSelectChannelConnectOptionID(ConnectOption option, Callback completion = {});

    // Signs in to the game center in the background. Only a distributed build does.
    static void AuthenticateGameCenter();
    // Signs in to the game center if need be, and links it. A null callback stands for ReAuthenticateGameCenter.
    static void GameCenterConnectFromSettingButton(ChannelConnectingCallback callback = {});
    // Refreshes the open account screen. Defined in wiring/publisher/launcher.cpp.
    static void ReAuthenticateGameCenter(int channelCode, bool isLinked);
    static void AuthenticateGoogle();
    // Lets Google Play Games show its pop-ups over the game.
    static void SetGoogleWelcomePopup();
    static void AuthenticateEmail();
    // Opens the settings of the e-mail account. Returns the SDK's result code; 0 is success.
    static Async<int> SettingEmailAccount();

    // These open a page. Each ends when its view has closed or failed, and holds back the alarms until then even if its caller has gone.
    static Async<> ShowWebView(std::string address);
    static Async<> ShowChannerlConnectRewardLink();
    static Async<> ShowPromotion(int location);
    static Async<> ShowCustomerSupport(CorvaneS::Contents::CustomerSupport page = CorvaneS::Contents::CustomerSupport::Home());
    static Async<> ShowGameGuide(std::string menuId = "");
    // Asks for a review in the store.
    static Async<> ShowUIView();
    static Async<> ShowCoupon();
    static Async<> ShowForumWebView();

    // Returns the lobby's sequence of notices and offers, which begins when it is awaited. The intro notice and the main
    // promotion belong to the first sequence that a process builds, even if that one never runs.
    static Async<> SetWebViewAndStuffSequence();
    // These four are the steps of that sequence. They do not hold back the alarms.
    static Async<> ShowNoticeIntro();
    static Async<> ShowPromotionAsObservable(int location);
    static Async<> AttendanceAsObservable();
    static Async<> ShowOpenMainQuestAsObservable();

    // The SDK's last answer to the age question, as a COPPA_STATUS.
    int CoppaStatus = 0;
    // While this is set, a successful link shows no popup. Every outcome of a link clears it.
    bool isLeaderBoardConnecting = false;
    // The player is being asked which saved game to keep.
    bool isSelectChannelOption = false;
    ConnectOption load_channel_connection_id, cancel_channel_connection_id, create_channel_connection_id;
    // The game accounts behind the load and the cancel option. They are absent for a player who has no account.
    std::optional<std::string> str_load_channel_nickname, str_load_channel_level;
    std::optional<std::string> str_cancel_channel_nickname, str_cancel_channel_level;

  private:
    void OnStart() override;
    void ForgetChannelAccounts();
    static void SetDeepLinkDelegate();
    static void SetTermsDelegate();
    Async<> FailSignInAfterTimeout();
    void OnSignInAnswer(const CorvaneS::Result& result);
    // Ignores a sign-in that is under way, because the player must answer the age question first.
    void ForgetSignIn();
    Async<> StartFacebook();
    static void InitDelegate();
    void OnFacebookShowsGame(bool isGameShown);

    // These return whether the channel is linked, or no value if the caller is not to be told.
    Async<std::optional<bool>> Connect(int channelCode);
    Async<std::optional<bool>> StartNewGameSelection(CorvaneS::Result result, CorvaneS::ChannelConnectOptions options);
    Async<std::optional<bool>> ShowPopupNewSelection(std::string message);

    Async<> SelectChannelOptionOfConnectionAccount(CorvaneS::Result result, CorvaneS::ChannelConnectOptions options);
    // These two return false if the question cannot go on.
    Async<bool> CheckLoadChannelConnectOptionStatus(CorvaneS::ChannelConnectOption option);
    Async<bool> CheckCancelChannelConnectOptionStatus(CorvaneS::ChannelConnectOption option);
    Async<> ShowSelectChannelOptionPopup();
    Async<> AskToLoad(std::string message, std::string loadButton, Callback afterCancel);

    // Waits for the age question or the terms. A view outlives a restart of the game, and only the latest request may lead on.
    Routine consentView;
    Routine signInTimeout;
    bool awaitsSignIn = false;
    std::optional<TimeStopped> coveredByFacebook;
};

} // namespace game
