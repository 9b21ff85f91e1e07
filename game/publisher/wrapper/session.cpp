// The wrapper's lifetime, the session and the sign-in.
#include "game/sdk/session/session.h"
#include "engine/device/social_sign_in.h"
#include "game/app/core/restart.h"
#include "game/publisher/corvane_sdk.h"
#include "game/publisher/wrapper/launcher_steps.h"
#include "game/publisher/wrapper/sdk_views.h"
#include "game/sdk/services/common_log.h"
#include "game/sdk/session/channels.h"
#include "game/sdk/session/kits/kit_settings.h"
#include "game/sdk/session/log.h"
#include <algorithm>

namespace game {
using CorvaneS::Result;
using CorvaneS::Session;

DESCRIBE(CCorvaneSDK, Component);

void CCorvaneSDK::OnStart() {
    isSelectChannelOption = false;
    SetDeepLinkDelegate();
}

// Clears what an earlier link has left on the wrapper, so that its options and nicknames cannot
// enter the next question.
void CCorvaneSDK::Prepare() {
    Ref<CCorvaneSDK> wrapper = Instance();
    wrapper->load_channel_connection_id.reset();
    wrapper->cancel_channel_connection_id.reset();
    wrapper->create_channel_connection_id.reset();
    wrapper->ForgetChannelAccounts();
    wrapper->isLeaderBoardConnecting = false;
}

void CCorvaneSDK::ForgetChannelAccounts() {
    str_load_channel_nickname.reset();
    str_load_channel_level.reset();
    str_cancel_channel_nickname.reset();
    str_cancel_channel_level.reset();
}

// May be called again: an existing session gives true and the delegates are not set a second time.
// They are set only once the session has been created, so a failed call can simply be repeated.
bool CCorvaneSDK::CreateSession() {
    if (isCreateSession()) return true;
    if (!Session::CreateSession()) return false;
    Session::SetChannelSignInDelegate([](Result result, int channelCode) {
        if (result.IsSuccess() && channelCode == CorvaneS::Google::CHANNEL_CODE) SetGoogleWelcomePopup();
    });
    SetTermsDelegate();
    return true;
}

bool CCorvaneSDK::isCreateSession() { return bool(Session::GetInstance()); }

// Inside the launcher every failure leads back to SignIn once the popup is closed, so the player
// can retry without end. The phase is read after the popup, because the launcher may have been
// left in the meantime.
static Async<> OnSignInFailure(Result result) {
    co_await ShowCodePopup(result.Code == Result::SERVICE ? "Error_Notification_2" : NetworkErrorKey, result);
    if (LauncherSteps::CurrentPhase() != LauncherSteps::Phase::NotInLauncher) CCorvaneSDK::SignIn();
}

Async<> CCorvaneSDK::FailSignInAfterTimeout() {
    co_await SdkTimeout();
    awaitsSignIn = false; // The popup's button signs in anew.
    // The popup runs on the wrapper and not in this coroutine, because the SignIn that follows it
    // assigns a new task to signInTimeout, the one that this code runs in.
    RunOnWrapper(OnSignInFailure(TimedOut()));
}

// The SDK refuses a second sign-in while the first is under way, and then answers the first. So an answer counts for the
// current attempt, whichever call it belongs to.
void CCorvaneSDK::SignIn() {
    Ref<CCorvaneSDK> wrapper = Instance();
    // The flag and the timeout are set before the SDK is called, so an answer that arrives during
    // the call already finds them.
    wrapper->awaitsSignIn = true;
    wrapper->signInTimeout = wrapper->FailSignInAfterTimeout();
    Session::SignIn([](Result result) { Instance()->OnSignInAnswer(result); });
}

// An answer that comes later finds the flag down and is ignored by OnSignInAnswer.
void CCorvaneSDK::ForgetSignIn() {
    awaitsSignIn = false;
    signInTimeout.Stop();
}

void CCorvaneSDK::OnSignInAnswer(const Result& result) {
    if (!awaitsSignIn || result.Code == Result::IN_PROGRESS) return; // The earlier attempt may never answer, so the timeout runs on.
    signInTimeout.Stop();
    // With these two codes a further answer is still to come. The time limit has been stopped, but
    // awaitsSignIn stays set, so that the later answer is not ignored.
    bool nativeHalfGoesOn = result.Code == Result::JSON_PARSING_FAIL || result.Code == Result::PLAYERID_MOVED;
    if (nativeHalfGoesOn) return;
    awaitsSignIn = false;
    if (result.IsSuccess()) LauncherSteps::CheckAccount();
    else RunOnWrapper(OnSignInFailure(result));
}

void CCorvaneSDK::ResetSession() { Session::ResetSession(); }

// Takes the getter as a pointer, so that it is not called while there is no session; the result is
// then an empty string.
static std::string OfSession(std::string (*getter)()) { return CCorvaneSDK::isCreateSession() ? getter() : ""; }

std::string CCorvaneSDK::GetPlayerID() { return OfSession(Session::GetPlayerID); }

std::string CCorvaneSDK::GetGameToken() { return OfSession(Session::GetGameToken); }

std::string CCorvaneSDK::GetRegion() { return OfSession(Session::GetRegion); }

std::string CCorvaneSDK::GetCountryCode() { return OfSession(Session::GetCountryCode); }

std::string CCorvaneSDK::GetJoinedCountryCode() { return OfSession(Session::GetJoinedCountryCode); }

std::string CCorvaneSDK::GetIPAddress() { return OfSession(Session::GetIPAddress); }

std::string CCorvaneSDK::GetGameCode() { return CorvaneS::CoreKitSetting::getInstance()->GameCode; }

// An empty id means that the channel is not linked. Without a session the answer is false for
// every channel.
bool CCorvaneSDK::IsExistChannelID(int channelCode) { return isCreateSession() && !Session::GetChannelID(channelCode).empty(); }

bool CCorvaneSDK::isChannelConnect() {
    using namespace CorvaneS;
    constexpr int Channels[] = {Google::CHANNEL_CODE, GameCenter::CHANNEL_CODE, EmailAuth::CHANNEL_CODE, Facebook::CHANNEL_CODE,
                                Twitter::CHANNEL_CODE};
    return std::ranges::any_of(Channels, IsExistChannelID);
}

// Goes by the server's list and not by the ids that isChannelConnect reads. Only the presence of a
// name counts, not its value: a list with "google" gives true, one with nothing but "apple" gives
// false.
bool CCorvaneSDK::GetConnectedChannelsByAuthServer() {
    constexpr const char* Names[] = {"facebook", "google", "mailUser", "twitter"};
    Json linked = Json::Parse(OfSession(Session::GetConnectedChannelsByAuthServer));
    return std::ranges::any_of(Names, [&linked](const char* name) { return linked.Has(name); });
}

void CCorvaneSDK::MoveServerCheck() { LauncherSteps::CheckServer(); }

// Does nothing outside the launcher's sign-in, so the ways out of a link can call it without
// knowing the phase.
void CCorvaneSDK::CheckLauncherStateCallback() {
    if (LauncherSteps::CurrentPhase() == LauncherSteps::Phase::SignIn) MoveServerCheck();
}

void CCorvaneSDK::RestartGame() { game::RestartGame(); }

void CCorvaneSDK::FacebookInitiailze() {
    // The SDK's own channel object may be null and is then skipped; the sign-in library below is
    // started regardless.
    if (Ref<CorvaneS::ZQFacebookObject> channel = CorvaneS::Facebook::facebookObject()) channel->Initialize();
    if (SocialSignIn::Instance().IsStarted()) SocialSignIn::Instance().ActivateApp();
    else RunOnWrapper(Instance()->StartFacebook());
}

Async<> CCorvaneSDK::StartFacebook() {
    // Bound before the start, so that no change is missed while the library starts.
    SocialSignIn::Instance().gameShown.Bind(this, &Self::OnFacebookShowsGame);
    co_await SocialSignIn::Instance().Start();
    InitDelegate();
}

void CCorvaneSDK::InitDelegate() {
    SocialSignIn& facebook = SocialSignIn::Instance();
    // The start may have ended without success, and then the library is left untouched.
    if (!facebook.IsStarted()) return;
    facebook.ActivateApp();
    facebook.logsAppEvents = true;
    facebook.collectsAdvertiserId = true;
}

// The member holds a value for as long as the game is covered. Two reports of a covered game in a
// row replace that value, so one report of a shown game is enough to clear it.
void CCorvaneSDK::OnFacebookShowsGame(bool isGameShown) {
    if (isGameShown) coveredByFacebook.reset();
    else coveredByFacebook.emplace();
}

// Each update of the common log is noted and then fetches the elements anew; their text reaches
// the debug log through the callback in GetElements.
void CCorvaneSDK::SetCommonLogUpdateEventDelegate() {
    CorvaneS::CommonLog::SetCommonLogUpdateEventDelegate([] {
        CorvaneS::Log::Debug("CommonLogUpdateEventDelegate");
        GetElements();
    });
}

void CCorvaneSDK::GetElements() {
    CorvaneS::CommonLog::GetElements([](std::string elements) { CorvaneS::Log::Debug("elements: " + elements); });
}

} // namespace game
