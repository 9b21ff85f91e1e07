#include "engine/device/scripted_services.h"

namespace engine {

void ScriptedAdverts::RaiseEvent(AdvertNews news) {
    Stage::Post([me = Ref<ScriptedAdverts>(this), news] {
        if (me) me->News(news);
    });
}

void ScriptedAdverts::Start(std::string unit, std::string, std::string) {
    Calls.push_back("start " + unit);
    isReady = true;
    RaiseEvent({AdvertNews::Ready});
}

void ScriptedAdverts::Load(std::string unit) {
    Calls.push_back("load " + unit);
    if (!Failure.empty()) return RaiseEvent({AdvertNews::LoadFailed, unit, Failure});
    loaded.insert(unit);
    RaiseEvent({AdvertNews::Loaded, unit});
}

void ScriptedAdverts::Show(std::string unit, std::string player) {
    Calls.push_back("show " + unit + " " + player);
    if (!Failure.empty() || !loaded.erase(unit)) return RaiseEvent({AdvertNews::PlayFailed, unit, Failure});
    RaiseEvent({AdvertNews::Shown, unit});
    RaiseEvent({AdvertNews::Counted, unit, "film-" + std::to_string(++shownCount)});
    if (!ClosesEarly) RaiseEvent({AdvertNews::Rewarded, unit, "reward", 1});
    RaiseEvent({AdvertNews::Closed, unit});
}

void ScriptedAttribution::Send(std::string event, std::vector<std::string> arguments) {
    for (const std::string& argument : arguments) event += " " + argument;
    Events.push_back(event);
}

Async<bool> ScriptedGameCentre::SignIn() {
    Calls.push_back("sign in");
    co_await NextFrame();
    isSignedIn = AcceptsSignIn;
    co_return isSignedIn;
}

void ScriptedGameCentre::Report(std::string achievement, double percent) {
    Calls.push_back("report " + achievement + " " + std::to_string(int(percent)));
}

bool ScriptedGameCentre::Post(std::string leaderboard, std::int64_t score) {
    Calls.push_back("post " + leaderboard + " " + std::to_string(score));
    return true;
}

Async<bool> ScriptedSocialSignIn::Start() {
    Calls.push_back("start");
    co_await NextFrame();
    isStarted = true;
    co_return true;
}

Async<SocialAnswer> ScriptedSocialSignIn::SignIn(std::vector<std::string> permissions) {
    std::string call = "sign in";
    for (const std::string& permission : permissions) call += " " + permission;
    SocialAnswer answer = co_await Later(call);
    if (!answer.Cancelled && answer.Failure.empty()) {
        User = "player-1";
        Token = "token-1";
    }
    co_return answer;
}

Async<SocialAnswer> ScriptedSocialSignIn::Later(std::string call) {
    Calls.push_back(call);
    co_await NextFrame();
    co_return Answer;
}

} // namespace engine
