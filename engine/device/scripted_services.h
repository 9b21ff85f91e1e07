// A phone's services, whose answers a test sets. They answer with the next frame, and record what they were asked to do.
#pragma once
#include "engine/device/adverts.h"
#include "engine/device/attribution.h"
#include "engine/device/game_centre.h"
#include "engine/device/social_sign_in.h"
#include <set>

namespace engine {

class ScriptedAdverts : public Adverts {
  public:
    // Records the calls, such as "load unit-1".
    std::vector<std::string> calls;
    // If it is empty, every advert loads, plays and gives its reward.
    std::string failure;
    // Makes the viewer close every advert before its reward.
    bool closesEarly = false;
    void RaiseEvent(AdvertNews news);

  private:
    void Start(std::string unit, std::string network, std::string zones) override;

    bool IsReady() const override { return isReady; }

    void Load(std::string unit) override;

    bool Has(const std::string& unit) const override { return loaded.contains(unit); }

    void Show(std::string unit, std::string player) override;
    std::set<std::string> loaded;
    bool isReady = false;
    int shownCount = 0;
};

class ScriptedAttribution : public Attribution {
  public:
    // Records the events, such as "level_achieved level 5".
    std::vector<std::string> events;

  private:
    void Start(std::string, std::string) override {}

    void Send(std::string event, std::vector<std::string> arguments) override;
};

class ScriptedGameCentre : public GameCentre {
  public:
    // Says whether signing in succeeds.
    bool acceptsSignIn = true;
    std::vector<std::string> calls;

  private:
    Async<bool> SignIn() override;

    bool IsSignedIn() const override { return isSignedIn; }

    void Report(std::string achievement, double percent) override;
    bool Post(std::string leaderboard, std::int64_t score) override;

    void ShowAchievements() override { calls.push_back("achievements"); }

    void ShowLeaderboard(std::string leaderboard) override { calls.push_back("leaderboard " + leaderboard); }

    bool isSignedIn = false;
};

class ScriptedSocialSignIn : public SocialSignIn {
  public:
    // Answers every request.
    SocialAnswer answer;
    std::vector<std::string> calls;

  private:
    Async<bool> Start() override;

    bool IsStarted() const override { return isStarted; }

    Async<SocialAnswer> SignIn(std::vector<std::string> permissions) override;

    Async<SocialAnswer> Refresh() override { return Later("refresh"); }

    Async<SocialAnswer> Ask(std::string path) override { return Later("ask " + path); }

    void SignOut() override {
        calls.push_back("sign out");
        user = token = "";
    }

    void ActivateApp() override { calls.push_back("activate"); }

    Async<SocialAnswer> Later(std::string call);
    bool isStarted = false;
};

} // namespace engine
