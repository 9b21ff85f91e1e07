// The order of a frame, and the other functions of Stage that reach every part of the engine.
#include "engine/core/world.h"
#include "engine/data/preferences.h"
#include "engine/input/input.h"
#include "engine/tween/tweens.h"
#include "engine/ui/layout.h"
#include "engine/ui/screen.h"
#include <utility>

namespace engine {

Stage::Stage(StageSettings settings) : owned(std::make_unique<World>(std::move(settings))) {
    world = owned.get();
    Screen::Resize(world->settings.width, world->settings.height);
}

// Starts, destroys and lays out until nothing is left to do, so that the picture shows only what has started and still exists.
void World::ApplyPendingChanges() {
    constexpr int MaxRounds = 8; // Components that change each other for ever must not hold up the frame.
    for (int round = 0; round < MaxRounds && HasPendingChanges(); ++round) {
        StartNew();
        RemoveDying();
        Layout::Settle();
    }
}

// Runs one frame, from its input to its picture.
void Stage::Step(double seconds) {
    World& w = *world;
    w.AdvanceTime(seconds);
    w.RunPosted(); // Before the input: the answer to its requests would come in this frame or the next, by chance.
    Input::Instance().Step();
    w.RunFixedSteps();
    w.StartNew();
    w.StepAll(&Component::wantsFrame, &Component::OnFrame);
    w.Wake(Clock::NextFrame);
    w.Wake(Clock::Game);
    w.Wake(Clock::Real);
    Tweens::Instance().Step();
    w.StepAll(&Component::wantsLate, &Component::OnLate);
    w.ApplyPendingChanges();
    if (w.settings.draws) Screen::Instance().Step();
    w.Wake(Clock::EndOfFrame);
}

void Stage::Pause(bool paused) {
    if (paused == world->isPaused) return;
    world->isPaused = paused;
    if (paused) {
        world->Each([](Component& component) {
            world->toResume.push_back(&component);
            component.OnPause(true);
        });
        Preferences::Save(); // The system may end a game in the background without notice.
        return;
    }
    // Components that have been hidden since the pause are told as well.
    for (Ref<Component> component : std::exchange(world->toResume, {})) {
        try {
            if (component) component->OnPause(false);
        } catch (...) {
            LogFailure(component.Get());
        }
    }
}

} // namespace engine
