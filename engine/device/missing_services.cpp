// Stand-ins for the services that phones have and a desktop lacks. Each request fails, but only after the call, so that every wait ends.
#include "engine/device/adverts.h"
#include "engine/device/attribution.h"
#include "engine/device/front_camera.h"
#include "engine/device/game_centre.h"
#include "engine/device/social_sign_in.h"

namespace engine {

namespace {

// Has stays false for each unit even after Start has reported Ready, so a caller that asks first
// finds nothing to show. One that calls Load or Show anyway gets LoadFailed or PlayFailed for the
// same unit.
class NoAdverts : public Adverts {
    void Start(std::string, std::string, std::string) override {
        // The flag changes at once, while the Ready event is only posted, so IsReady can be true
        // before a listener hears of it.
        isReady = true;
        RaiseEvent({AdvertNews::Ready});
    }

    bool IsReady() const override { return isReady; }

    void Load(std::string unit) override { RaiseEvent({AdvertNews::LoadFailed, unit, "there are no films on this device"}); }

    bool Has(const std::string&) const override { return false; }

    void Show(std::string unit, std::string) override { RaiseEvent({AdvertNews::PlayFailed, unit, "there are no films on this device"}); }

    void RaiseEvent(AdvertNews news) {
        // The posted work runs after the call, when this service may be gone. It therefore holds a
        // Ref, which it tests before use, and its own copy of the news.
        Stage::Post([me = Ref<NoAdverts>(this), news] {
            if (me) me->news(news);
        });
    }

    bool isReady = false;
};

class NoAttribution : public Attribution {
    void Start(std::string, std::string) override {}

    void Send(std::string, std::vector<std::string>) override {}
};

class NoFrontCamera : public FrontCamera {
    bool IsThere() const override { return false; }

    void SetOn(bool) override {}
};

class NoGameCentre : public GameCentre {
    Async<bool> SignIn() override {
        // The base class promises an answer that comes later, so the refusal waits for a frame.
        co_await NextFrame();
        co_return false;
    }

    bool IsSignedIn() const override { return false; }

    void Report(std::string, double) override {}

    // False tells the caller that the score has not been taken.
    bool Post(std::string, std::int64_t) override { return false; }

    void ShowAchievements() override {}

    void ShowLeaderboard(std::string) override {}
};

class NoSocialSignIn : public SocialSignIn {
    Async<bool> Start() override {
        co_await NextFrame();
        co_return false;
    }

    bool IsStarted() const override { return false; }

    Async<SocialAnswer> SignIn(std::vector<std::string>) override { return Fail(); }

    Async<SocialAnswer> Refresh() override { return Fail(); }

    Async<SocialAnswer> Ask(std::string) override { return Fail(); }

    void SignOut() override {}

    // Serves SignIn, Refresh and Ask. Only the failure is set: cancelled stays false, so the
    // caller sees an error and not a player who changed their mind.
    Async<SocialAnswer> Fail() {
        co_await NextFrame();
        co_return SocialAnswer{.failure = "there is no social network on this device"};
    }
};

} // namespace

// Callers get the interface alone, which lets the classes stay in the unnamed namespace.
std::unique_ptr<Adverts> Adverts::Create() { return std::make_unique<NoAdverts>(); }

std::unique_ptr<Attribution> Attribution::Create() { return std::make_unique<NoAttribution>(); }

std::unique_ptr<FrontCamera> FrontCamera::Create() { return std::make_unique<NoFrontCamera>(); }

std::unique_ptr<GameCentre> GameCentre::Create() { return std::make_unique<NoGameCentre>(); }

std::unique_ptr<SocialSignIn> SocialSignIn::Create() { return std::make_unique<NoSocialSignIn>(); }

} // namespace engine
