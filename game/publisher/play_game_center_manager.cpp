/*
 * Signs the player in to the platform's game centre and opens its leaderboard or achievements once
 * the Google channel is linked as well. The wanted screen is kept in show_gamecenter_type across
 * the waits for sign-in and link, until ShowWaitingScreen takes it out and opens it.
 * ActivatePlatform raises Authenticating and SignInAndShow lowers it when the answer arrives, so
 * an activation has to be followed by a sign-in.
 */
#include "game/publisher/play_game_center_manager.h"
#include "engine/device/game_centre.h"
#include "game/app/system/debug.h"
#include "game/publisher/corvane_sdk.h"
#include "game/publisher/service_settings.h"
#include "game/publisher/wrapper/sdk_views.h"
#include "game/sdk/session/channels/google.h"
#include "game/ui/canvas/network_loading.h"
#include <utility>

namespace game {

DESCRIBE(CommunicateWithiOS, Component);

namespace Bramo_Assets {
using enum SHOW_GAMECENTER_TYPE;

static constexpr int GoogleChannel = CorvaneS::Google::CHANNEL_CODE;

std::string PlayGameCenterManager::leaderboardID() { return ServiceSettings::Get().leaderboardId; }

bool PlayGameCenterManager::Authenticated() { return GameCentre::Instance().IsSignedIn(); }

void PlayGameCenterManager::ActivatePlatform() {
    // Stays set until SignInAndShow has its answer. Without a sign-in after this, Authenticate
    // would turn away each later call as a repeat while the player is signed out.
    Authenticating = true;
    GameCentre& platform = GameCentre::Instance();
    platform.writesDebugLog = true;
    platform.Activate();
    platform.defaultLeaderboard = leaderboardID();
}

void PlayGameCenterManager::Authenticate() {
    if (Authenticated() || Instance().Authenticating) return Log(LogLevel::Warning, "Ignoring repeated call to Authenticate().");
    Instance().ActivatePlatform();
    SignIn(NONE);
}

void PlayGameCenterManager::SignIn(SHOW_GAMECENTER_TYPE screen, std::function<void(bool)> onSuccess) {
    Instance().RunWhileAlive(Instance().SignInAndShow(screen, std::move(onSuccess)));
}

Async<> PlayGameCenterManager::SignInAndShow(SHOW_GAMECENTER_TYPE screen, std::function<void(bool)> onSuccess) {
    show_gamecenter_type = screen;
    bool isSignedIn = co_await GameCentre::Instance().SignIn();
    // Cleared on failure as well, which ends the wait in Show and lets Authenticate try again.
    Authenticating = false;
    if (isSignedIn) {
        CCorvaneSDK::SetGoogleWelcomePopup();
        // Reads the field again and not the parameter, because Show may have reset it to NONE
        // after a timeout while the sign-in was still pending.
        if (show_gamecenter_type != NONE) ShowWaitingScreenOnceLinked();
    }
    if (onSuccess) onSuccess(isSignedIn);
}

void PlayGameCenterManager::UnlockAchievement(std::string achId, double progress) {
    // The id and the progress are captured by value, since the callback can run long after this
    // method has returned.
    auto report = [achId, progress](bool isSignedIn) {
        if (isSignedIn) GameCentre::Instance().Report(achId, progress);
    };
    if (Authenticated()) return report(true);
    Instance().ActivatePlatform();
    SignIn(NONE, report);
}

void PlayGameCenterManager::PostToLeaderboard(long score, std::string leaderboard) {
    if (!Authenticated()) return;
    bool isPosted = GameCentre::Instance().Post(leaderboard, score);
    CDebug::Log(CDebug::TAG::LEADER_BOARD, "Posted ? {0}", isPosted);
}

void PlayGameCenterManager::ShowLeaderboardUI() { Instance().RunWhileAlive(Instance().Show(LEADER_BOARD_UI)); }

void PlayGameCenterManager::ShowAchievementsUI() { Instance().RunWhileAlive(Instance().Show(ACHIEVEMENTS_UI)); }

Async<> PlayGameCenterManager::Show(SHOW_GAMECENTER_TYPE screen) {
    if (Authenticated()) {
        show_gamecenter_type = screen;
        co_return ShowWaitingScreenOnceLinked();
    }
    // Lives until this coroutine ends, and so for the whole wait below.
    NetworkLoading loading;
    ActivatePlatform();
    SignIn(screen);
    // Index 0 means that the sign-in was answered, whether it succeeded or failed; another index
    // means that the timeout came first.
    bool isAnswered = co_await FirstOf(Until([this] { return !Authenticating; }), SdkTimeout()) == 0;
    if (!isAnswered) show_gamecenter_type = NONE; // A late sign-in must not open the screen over whatever the player does by then.
}

void PlayGameCenterManager::ShowWaitingScreenOnceLinked() {
    if (CCorvaneSDK::IsExistChannelID(GoogleChannel)) ShowWaitingScreen();
    else RunWhileAlive(ConnectGoogle());
}

void PlayGameCenterManager::ShowWaitingScreen() {
    // The field is emptied before the screen opens, so one request opens one screen and a second
    // call finds NONE.
    switch (std::exchange(show_gamecenter_type, NONE)) {
        case LEADER_BOARD_UI: return GameCentre::Instance().ShowLeaderboard(leaderboardID());
        case ACHIEVEMENTS_UI: return GameCentre::Instance().ShowAchievements();
        case NONE: return;
    }
}

Async<> PlayGameCenterManager::ConnectGoogle() {
    CCorvaneSDK::Instance()->isLeaderBoardConnecting = true;
    // The link is awaited first, and its result is then passed to ConnectChannelCB.
    ConnectChannelCB(GoogleChannel, co_await CCorvaneSDK::ConnectToChannel(GoogleChannel));
}

void PlayGameCenterManager::ConnectChannelCB(int channelCode, bool bResult) {
    // A failed link neither uploads achievements nor opens the screen. After a successful one the
    // upload is called first, then the screen.
    if (!bResult) return;
    UploadAchievements(channelCode);
    ShowWaitingScreen();
}

static Async<> DisconnectGoogle() { co_await CCorvaneSDK::DisconnectFromChannel(GoogleChannel); }

void PlayGameCenterManager::CheckLeaderBoardLogOut() {
    if (!Authenticated()) Instance().RunWhileAlive(DisconnectGoogle());
}

} // namespace Bramo_Assets

} // namespace game
