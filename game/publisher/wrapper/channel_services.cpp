// What single channels offer besides the link: the game center, Google's pop-ups and the e-mail account.
#include "engine/core/together.h"
#include "engine/device/device.h"
#include "engine/device/native_bridge.h"
#include "engine/text/format.h"
#include "game/publisher/corvane_sdk.h"
#include "game/publisher/wrapper/sdk_views.h"
#include "game/sdk/session/channels.h"
#include "game/sdk/session/log.h"
#include "game/sdk/session/reply.h"
#include "game/ui/canvas/network_loading.h"

namespace game {
using CorvaneS::EmailAuth;
using CorvaneS::EmailAuthResponse;
using CorvaneS::GameCenter;
using CorvaneS::Reply;
using CorvaneS::Result;

// A code has a meaning only within its domain, so the domain is tested first. Code 2 counts as a
// refusal from the game center but not from the SDK itself, while NOT_AUTHENTICATED counts from
// both.
static bool PlayerHasDeclined(const Result& result) {
    constexpr int GameCenterCancelled = 2;
    if (result.Domain == Result::APPLE_GAMECENTER_DOMAIN)
        return result.Code == Result::NOT_AUTHENTICATED || result.Code == GameCenterCancelled;
    return result.Domain == Result::CORVANES_DOMAIN && result.Code == Result::NOT_AUTHENTICATED;
}

static Async<Result> SignInToGameCenter() {
    Reply<Result> reply;
    GameCenter::Authenticate(reply);
    co_await FirstOf(reply, SdkTimeout());
    co_return reply.AnswerOr(TimedOut());
}

// A player who declines is left in peace, as nobody pressed a button for this sign-in. Other
// failures, a timeout included, show the network text.
static Async<> SignInToGameCenterQuietly() {
    Result result = co_await SignInToGameCenter();
    if (!result.IsSuccess() && !PlayerHasDeclined(result)) co_await ShowCodePopup(NetworkErrorKey, result);
}

// The callback is called only after a sign-in that succeeded and a link that gave an answer. A
// refusal or a failed sign-in shows a message instead, and the callback stays silent.
static Async<> ConnectGameCenter(CCorvaneSDK::ChannelConnectingCallback callback) {
    Result result = Result::Success();
    if (!GameCenter::IsAuthenticated()) {
        // The indicator ends with this block, before the link starts, because ConnectToChannel
        // shows one of its own.
        NetworkLoading loading;
        result = co_await SignInToGameCenter();
    }
    if (result.IsSuccess()) callback(GameCenter::CHANNEL_CODE, co_await CCorvaneSDK::ConnectToChannel(GameCenter::CHANNEL_CODE));
    else if (PlayerHasDeclined(result)) GameCenter::ShowAuthenticationTryAlertView();
    else co_await ShowCodePopup(NetworkErrorKey, result);
}

// The result data holds the access token and stays out of the log.
static void LogEmailResponse(const EmailAuthResponse& response, const char* success, const char* failure) {
    if (response.ResultCode == EmailAuth::SUCCESS) return CorvaneS::Log::Debug(success);
    CorvaneS::Log::Debug(failure);
    CorvaneS::Log::Debug(Format("ResultCode: {0}, ResultMessage: {1}", response.ResultCode, response.ResultMessage));
}

void CCorvaneSDK::AuthenticateGameCenter() {
    if (Device::Instance().isDistributedBuild && !GameCenter::IsAuthenticated()) RunOnWrapper(SignInToGameCenterQuietly());
}

void CCorvaneSDK::GameCenterConnectFromSettingButton(ChannelConnectingCallback callback) {
    // ConnectGameCenter calls the callback without testing it, so an empty one is replaced here.
    if (!callback) callback = ReAuthenticateGameCenter;
    RunOnWrapper(ConnectGameCenter(std::move(callback)));
}

void CCorvaneSDK::AuthenticateGoogle() {
    CorvaneS::Google::Authenticate([](Result) {});
}

// The bridge passes a native object as a handle, and 0 for null. A call on an object takes its handle first.
void CCorvaneSDK::SetGoogleWelcomePopup() {
    int activity = NativeBridge::CurrentActivity();
    int account = NativeBridge::Call<int>("com.google.android.gms.auth.api.signin.GoogleSignIn", "getLastSignedInAccount", {activity});
    // Without a signed-in account there is no games client to ask for, so the pop-ups keep their
    // view.
    if (account == 0) return;
    // The path leads from the activity to its window and to that window's root view, in which the
    // games client then shows its pop-ups.
    int window = NativeBridge::Call<int>("android.app.Activity", "getWindow", {activity});
    int view = NativeBridge::Call<int>("android.view.Window", "getDecorView", {window});
    int client = NativeBridge::Call<int>("com.google.android.gms.games.Games", "getGamesClient", {activity, account});
    NativeBridge::Call("com.google.android.gms.games.GamesClient", "setViewForPopups", {client, view});
}

void CCorvaneSDK::AuthenticateEmail() {
    auto log = [](EmailAuthResponse response) { LogEmailResponse(response, "Authenticate Success.", "Authenticate Fail."); };
    EmailAuth::Execute(CorvaneS::EmailAuthRequest{.Action = EmailAuth::AUTHENTICATE, .Callback = log});
}

// Gives the caller the SDK's result code, whether it means success or failure. If the view could
// not be started or no answer came in time, the caller gets nothing.
Async<int> CCorvaneSDK::SettingEmailAccount() {
    Reply<EmailAuthResponse> reply;
    int status = EmailAuth::Execute(CorvaneS::EmailAuthRequest{.Action = EmailAuth::ACCOUNT_SETTING, .Callback = reply});
    // FirstOf returns the index of the winner, so 0 means that the reply came first. A status of
    // -1 skips the wait altogether; a status of 0 with a timeout gives index 1 and also counts as
    // unanswered.
    bool isAnswered = status >= 0 && co_await FirstOf(reply, SdkTimeout()) == 0;
    if (!isAnswered) co_await End();
    // The reply has already won the race, so this takes its answer without a further wait.
    EmailAuthResponse response = co_await reply;
    LogEmailResponse(response, "AccountSetting close.", "AccountSetting Fail.");
    co_return response.ResultCode;
}

} // namespace game
