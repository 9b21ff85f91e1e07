// Mirrors achievements and the account level to the platform's game centre, and opens its two screens.
#pragma once
#include "engine/core/stage.h"
#include "game/common/singleton.h"
#include <functional>

namespace game {
using namespace engine;

// A counterpart for another platform; here it does nothing.
class CommunicateWithiOS : public Component {
    COMPONENT(CommunicateWithiOS)
  public:
    // Returns null if no loaded scene has one.
    static Ref<CommunicateWithiOS> GetInstance() { return Stage::Find<CommunicateWithiOS>(); }

    void ShowReview() {}
};

namespace Bramo_Assets {

enum class SHOW_GAMECENTER_TYPE { NONE = 0, LEADER_BOARD_UI = 1, ACHIEVEMENTS_UI = 2 };

class PlayGameCenterManager : public Singleton<PlayGameCenterManager, Forgets::Nothing> {
  public:
    // Returns the id of the game's one leaderboard.
    static std::string leaderboardID();
    static bool Authenticated();
    // Signs in without opening a screen, unless the player is signed in or being signed in.
    static void Authenticate();
    // Signs in and then opens the screen. The callback gets the outcome of the sign-in.
    static void SignIn(SHOW_GAMECENTER_TYPE screen, std::function<void(bool)> onSuccess = {});

    // Signs in first if need be; if that fails, nothing is reported.
    static void UnlockAchievement(std::string achId, double progress);
    // Drops the score while the player is not signed in.
    static void PostToLeaderboard(long score, std::string leaderboard = leaderboardID());
    // These two sign in and link the Google channel first, if need be.
    static void ShowLeaderboardUI();
    static void ShowAchievementsUI();
    // Unlinks the Google channel if the player is not signed in to the platform.
    static void CheckLeaderBoardLogOut();

    static void ResetAchievements() {}

    // A sign-in that this manager has started is under way.
    bool Authenticating = false;
    // The screen that waits for the sign-in or for the link.
    SHOW_GAMECENTER_TYPE show_gamecenter_type = SHOW_GAMECENTER_TYPE::NONE;

  private:
    // Defined in wiring/publisher/pages.cpp.
    static void UploadAchievements(int channelCode);

    void ActivatePlatform();
    Async<> SignInAndShow(SHOW_GAMECENTER_TYPE screen, std::function<void(bool)> onSuccess);
    Async<> Show(SHOW_GAMECENTER_TYPE screen);
    void ShowWaitingScreenOnceLinked();
    void ShowWaitingScreen();
    Async<> ConnectGoogle();
    void ConnectChannelCB(int channelCode, bool bResult);
};

} // namespace Bramo_Assets

} // namespace game
