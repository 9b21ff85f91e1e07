// The device's own leaderboards and achievements.
#pragma once
#include <string>

namespace game::Bramo_Assets {

class PlayGameCenterManager {
  public:
    static void PostToLeaderboard(long score, std::string leaderboardId = ""); // when the player is signed in; "": the game's own
    static void ShowLeaderboardUI(); // here and below: signs in first
    static void ShowAchievementsUI();
};

} // namespace game::Bramo_Assets
