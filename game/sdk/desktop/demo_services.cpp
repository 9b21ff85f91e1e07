/*
 * Implements social sign-in, a game centre and attribution on the local machine, and installs them
 * on the stage together with the demo adverts. The sign-ins succeed after a frame. The social
 * session lives in memory and ends with the run, while game centre progress and its sign-in are
 * kept in the preferences. Attribution only appends its events to a log.
 */
#include "game/sdk/desktop/demo_services.h"
#include "engine/data/preferences.h"
#include "engine/device/attribution.h"
#include "engine/device/game_centre.h"
#include "engine/device/social_sign_in.h"
#include "engine/text/format.h"
#include "engine/text/texts.h"
#include "game/sdk/desktop/demo_adverts.h"
#include "game/sdk/desktop/event_log.h"
#include "game/sdk/desktop/native_half.h"
#include "game/sdk/desktop/panel.h"
#include "game/sdk/session/bridge/utils.h"

namespace CorvaneS::Desktop {

namespace {

// Signs in to the machine's own account. The desktop half has asked the player by then.
class DemoSocialSignIn : public SocialSignIn {
    Async<bool> Start() override {
        // Waiting a frame keeps the answer from arriving inside the call itself.
        co_await NextFrame();
        isStarted = true;
        co_return true;
    }

    bool IsStarted() const override { return isStarted; }

    Async<SocialAnswer> SignIn(std::vector<std::string>) override {
        co_await NextFrame();
        user = "local-user";
        // The user is the same at each sign-in but the token is new. A token that is not empty is
        // what counts as being signed in.
        token = NewId();
        co_return SocialAnswer();
    }

    // Confirms the session without renewing the token.
    Async<SocialAnswer> Refresh() override { return AnswerIfSignedIn(""); }

    // Whatever is asked, the answer is an empty list under "data".
    Async<SocialAnswer> Ask(std::string) override { return AnswerIfSignedIn(R"({"data":[]})"); }

    void SignOut() override {
        user.clear();
        token.clear();
    }

    Async<SocialAnswer> AnswerIfSignedIn(std::string text) {
        co_await NextFrame();
        // The token is tested after the wait, so signing out during that frame makes the request
        // fail.
        if (token.empty()) co_return SocialAnswer{.failure = "nobody is signed in"};
        co_return SocialAnswer{.text = text};
    }

    bool isStarted = false;
};

// Keeps the best progress of each achievement and the best score of each leaderboard in the preferences. The player stays
// signed in from one run to the next, as on a phone.
class DemoGameCentre : public GameCentre {
    static constexpr const char *AchievementsKey = "demo_achievements", *ScoresKey = "demo_scores", *SignedInKey = "demo_signed_in";
    static constexpr double Complete = 100;

    // A key that was never written reads as an empty object, so the first report needs no special
    // case.
    static Json Stored(const char* key) { return Json::Parse(Preferences::Text(key, "{}")); }

    static void KeepBest(const char* key, const std::string& name, Json value) {
        Json best = Stored(key);
        // Equal or lower values change nothing: with 80 stored, 60 is dropped and 95 replaces it.
        if (best.Has(name) && best[name].Number() >= value.Number()) return;
        best.Set(name, value);
        Preferences::Set(key, best.Print());
    }

    void ShowFigure(const std::string& textKey, long figure) const {
        Texts& texts = Texts::Instance();
        // A figure of zero or less shows the "_Empty" text, which needs no number. For
        // "Sdk_Achievements" the keys are "Sdk_Achievements_Title", "_Text" and "_Empty".
        std::string text = figure > 0 ? Format(texts.Find(textKey + "_Text"), figure) : texts.Find(textKey + "_Empty");
        RunWhileAlive(Panel::ShowMessage(texts.Find(textKey + "_Title"), text));
    }

    Async<bool> SignIn() override {
        co_await NextFrame();
        isSignedIn = true;
        Remember(SignedInKey, 1);
        co_return true;
    }

    bool IsSignedIn() const override { return isSignedIn; }

    // Progress reported while signed out is dropped, not kept for later.
    void Report(std::string achievement, double percent) override {
        if (isSignedIn) KeepBest(AchievementsKey, achievement, percent);
    }

    bool Post(std::string leaderboard, std::int64_t score) override {
        if (isSignedIn) KeepBest(ScoresKey, leaderboard, long(score));
        // True means that the player is signed in, not that the score was a new best.
        return isSignedIn;
    }

    void ShowAchievements() override {
        Json achievements = Stored(AchievementsKey);
        long unlocked = 0;
        // Each comparison adds 0 or 1, so stored values of 100, 40 and 100 count as 2 unlocked.
        for (int i = 0; i < achievements.Size(); ++i) unlocked += achievements[i].Number() >= Complete;
        ShowFigure("Sdk_Achievements", unlocked);
    }

    void ShowLeaderboard(std::string leaderboard) override {
        // An empty name means the default leaderboard. One without a score gives 0 and so shows
        // the empty text.
        ShowFigure("Sdk_Leaderboard", Stored(ScoresKey)[leaderboard.empty() ? defaultLeaderboard : leaderboard].Int(0));
    }

    // The presence of the key decides, not its value, and nothing in this class removes it.
    bool isSignedIn = Preferences::Has(SignedInKey);
};

class DemoAttribution : public Attribution {
    void Start(std::string, std::string) override {}

    void Send(std::string event, std::vector<std::string> arguments) override {
        // The arguments are kept as a list in the order in which they were given.
        AppendEvent("marketing", Json::Object({{"event", event}, {"arguments", Internal::Utils::ListOf(arguments)}}));
    }
};

} // namespace

void UseDemoServices() {
    Stage::Use<Adverts>(std::make_unique<DemoAdverts>());
    Stage::Use<SocialSignIn>(std::make_unique<DemoSocialSignIn>());
    // Making the game centre reads the stored sign-in, so the preferences have to be usable by
    // now.
    Stage::Use<GameCentre>(std::make_unique<DemoGameCentre>());
    Stage::Use<Attribution>(std::make_unique<DemoAttribution>());
}

} // namespace CorvaneS::Desktop
