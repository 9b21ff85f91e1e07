/*
 * Plays the part of a phone's services for tests: requests are recorded as text, and the outcome
 * follows from fields that the test sets. Adverts answer through posted events, while the sign-ins
 * are coroutines that wait for a frame before they read or change their state.
 */
#include "engine/device/scripted_services.h"

namespace engine {

void ScriptedAdverts::RaiseEvent(AdvertNews news) {
    Stage::Post([me = Ref<ScriptedAdverts>(this), news] {
        if (me) me->news(news);
    });
}

void ScriptedAdverts::Start(std::string unit, std::string, std::string) {
    calls.push_back("start " + unit);
    isReady = true;
    RaiseEvent({AdvertNews::Ready});
}

void ScriptedAdverts::Load(std::string unit) {
    calls.push_back("load " + unit);
    if (!failure.empty()) return RaiseEvent({AdvertNews::LoadFailed, unit, failure});
    // The unit counts as loaded at once, before the listener hears of it.
    loaded.insert(unit);
    RaiseEvent({AdvertNews::Loaded, unit});
}

void ScriptedAdverts::Show(std::string unit, std::string player) {
    calls.push_back("show " + unit + " " + player);
    // The erase both checks and uses up the advert, so each Load allows one showing. A set failure
    // is tested first and leaves the unit loaded.
    if (!failure.empty() || !loaded.erase(unit)) return RaiseEvent({AdvertNews::PlayFailed, unit, failure});
    RaiseEvent({AdvertNews::Shown, unit});
    RaiseEvent({AdvertNews::Counted, unit, "film-" + std::to_string(++shownCount)});
    // The reward is posted ahead of Closed. With closesEarly, Closed follows the count directly.
    if (!closesEarly) RaiseEvent({AdvertNews::Rewarded, unit, "reward", 1});
    RaiseEvent({AdvertNews::Closed, unit});
}

void ScriptedAttribution::Send(std::string event, std::vector<std::string> arguments) {
    for (const std::string& argument : arguments) event += " " + argument;
    events.push_back(event);
}

Async<bool> ScriptedGameCentre::SignIn() {
    calls.push_back("sign in");
    co_await NextFrame();
    // The field is read after the wait, so a test can still change it until then. A refusal also
    // ends an earlier sign-in.
    isSignedIn = acceptsSignIn;
    co_return isSignedIn;
}

void ScriptedGameCentre::Report(std::string achievement, double percent) {
    // The fraction is cut off: 99.9 is recorded as 99.
    calls.push_back("report " + achievement + " " + std::to_string(int(percent)));
}

bool ScriptedGameCentre::Post(std::string leaderboard, std::int64_t score) {
    calls.push_back("post " + leaderboard + " " + std::to_string(score));
    return true;
}

Async<bool> ScriptedSocialSignIn::Start() {
    calls.push_back("start");
    co_await NextFrame();
    isStarted = true;
    co_return true;
}

Async<SocialAnswer> ScriptedSocialSignIn::SignIn(std::vector<std::string> permissions) {
    std::string call = "sign in";
    for (const std::string& permission : permissions) call += " " + permission;
    SocialAnswer given = co_await Later(call);
    // A cancelled or failed answer leaves the earlier user and token in place.
    if (!given.cancelled && given.failure.empty()) {
        user = "player-1";
        token = "token-1";
    }
    co_return given;
}

// Records the call before the wait and reads the answer after it, for SignIn, Refresh and Ask
// alike.
Async<SocialAnswer> ScriptedSocialSignIn::Later(std::string call) {
    calls.push_back(call);
    co_await NextFrame();
    co_return answer;
}

} // namespace engine
