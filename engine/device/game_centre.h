// Reports achievements and scores to the platform, and shows its achievements and leaderboards.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace engine {

class GameCentre : public Singleton<GameCentre> {
  public:
    static std::unique_ptr<GameCentre> Create();

    // Prepares the platform with its default configuration; it comes before a sign-in.
    virtual void Activate() {}

    // Always completes later, even when it fails.
    virtual Async<bool> SignIn() = 0;
    virtual bool IsSignedIn() const = 0;
    virtual void Report(std::string achievement, double percent) = 0;
    // Returns whether the platform has taken the score.
    virtual bool Post(std::string leaderboard, std::int64_t score) = 0;
    virtual void ShowAchievements() = 0;
    virtual void ShowLeaderboard(std::string leaderboard) = 0;

    bool writesDebugLog = false;
    std::string defaultLeaderboard;
};

} // namespace engine
