/*
 * Acts as an advert service: Load marks a unit as loaded, Show uses up that mark and plays a spot
 * in a panel, and listeners hear of each step through posted news. The spot runs beside the wait
 * for the player's choice and sets wasWatched at its end, which decides whether closing the panel
 * brings a reward.
 */
#include "game/sdk/desktop/demo_adverts.h"
#include "engine/ui/slider.h"
#include "game/sdk/desktop/native_half.h"
#include "game/sdk/desktop/panel.h"

namespace CorvaneS::Desktop {

static constexpr double SpotSeconds = 6;

void DemoAdverts::RaiseLater(AdvertNews news) {
    // Posting lets the caller finish before the listener is told. The reference is tested because
    // the adverts may be gone by then.
    Stage::Post([adverts = Ref(this), news] {
        if (adverts) adverts->news(news);
    });
}

void DemoAdverts::Start(std::string, std::string, std::string) {
    isReady = true;
    RaiseLater({AdvertNews::Ready});
}

void DemoAdverts::Load(std::string unit) {
    loaded.insert(unit);
    RaiseLater({AdvertNews::Loaded, unit});
}

void DemoAdverts::Show(std::string unit, std::string) {
    if (isPlaying) return RaiseLater({AdvertNews::PlayFailed, unit, "another advert is playing"});
    // Erasing both tests and uses up the load, so each showing needs a new one. A request refused
    // above, during another advert, keeps its load.
    if (!loaded.erase(unit)) return RaiseLater({AdvertNews::PlayFailed, unit, "no advert is loaded"});
    RunWhileAlive(Play(unit));
}

Async<> DemoAdverts::Play(std::string unit) {
    // The flag is cleared when Play ends. As Closed is only posted, a listener can show the next
    // advert in response to it.
    ScopedValue playing(isPlaying, true, false);
    wasWatched = false;
    Ref<Panel> panel = Panel::Open("SdkAdvert");
    RaiseLater({AdvertNews::Shown, unit});
    RaiseLater({AdvertNews::Counted, unit, NewId()});

    Routine shots;
    // The spot is not awaited, so the player can close the panel before it is over.
    shots = PlayShots(panel);
    co_await panel->Choice();
    if (wasWatched) RaiseLater({AdvertNews::Rewarded, unit, "reward", 1});
    RaiseLater({AdvertNews::Closed, unit});
}

Async<> DemoAdverts::PlayShots(Ref<Panel> panel) {
    Ref<Object> shots = panel->GetObject().Find("Box/Shots");
    Ref<Slider> progress = panel->Find<Slider>("Box/Footer/Waiting/Progress");
    for (double played = 0; played < SpotSeconds; played += Time::RealFrame()) {
        // With four shots, 3 of 6 seconds gives 3 / 6 * 4 = 2, the third shot. As played stays
        // below SpotSeconds, the index stays below the number of shots. Earlier shots are left
        // active.
        shots->Child(int(played / SpotSeconds * shots->ChildCount()))->SetActive(true);
        progress->SetValue(float(played / SpotSeconds));
        co_await NextFrame();
    }
    wasWatched = true;
    panel->GetObject().Find("Box/Footer/Waiting")->SetActive(false);
    panel->GetObject().Find("Box/Footer/Collect")->SetActive(true);
}

} // namespace CorvaneS::Desktop
