#include "engine/core/stage.h"
#include "engine/anim/tweens.h"
#include "engine/core/worker.h"
#include "engine/core/world.h"
#include "engine/data/preferences.h"
#include "engine/input/input.h"
#include "engine/ui/layout.h"
#include "engine/ui/screen.h"
#include <algorithm>
#include <chrono>
#include <utility>

namespace engine {

static std::int64_t MachineClock() {
    auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

Stage::Stage(StageSettings settings) : owned(std::make_unique<World>()) {
    world = owned.get();
    world->settings = std::move(settings);
    world->utcAtStart = world->settings.now;
    if (!world->utcAtStart) world->utcAtStart = MachineClock();
    Screen::Resize(world->settings.width, world->settings.height);
}

Stage::~Stage() {
    world->quitting = world->ending = true; // From now on, no coroutine outlives its owner.
    world->Each([](Component& component) { component.OnQuit(); });
    for (Ref<Object> root : Roots()) root->Destroy();
    world->RemoveDying();
    while (!world->managers.empty()) { // The newest goes first. A manager that another one creates at its end goes next.
        auto last = world->managers.back();
        last.second->EndAll();
        delete last.second;
        std::erase(world->managers, last);
        world->managerOf.erase(last.first);
        while (Signal::Wait* orphan = world->orphans.First()) orphan->Wake(nullptr);
    }
    world->posted.clear();
    owned.reset();
    world = nullptr;
}

// One frame, from its input to its picture.
void Stage::Step(double seconds) {
    World& w = *world;
    ++w.frameNumber;
    w.frameSeconds = seconds;
    w.smoothSeconds += (seconds - w.smoothSeconds) / 5;
    w.real += seconds;
    if (!Time::IsStopped()) w.game += seconds;
    if (!w.settings.now) // No frames run while the device sleeps, but the wall clock goes on.
        w.utcAtStart = std::max(w.utcAtStart, MachineClock() - std::int64_t(w.real * 1000) - 1000);

    Input::Instance().Step();
    w.RunPosted();
    for (w.fixedDue += seconds; w.fixedDue >= Time::Fixed; w.fixedDue -= Time::Fixed) {
        w.StepAll(&Component::wantsFixed, &Component::OnFixed);
        w.Wake(Clock::FixedStep);
    }
    w.StartNew();
    w.StepAll(&Component::wantsFrame, &Component::OnFrame);
    w.Wake(Clock::NextFrame);
    w.Wake(Clock::Game);
    w.Wake(Clock::Real);
    Tweens::Instance().Step();
    w.StepAll(&Component::wantsLate, &Component::OnLate);

    // Nothing is drawn that has not started, and nothing that has gone.
    for (int round = 0; round < 8 && w.HasNews(); ++round) {
        w.StartNew();
        w.RemoveDying();
        Layout::Settle();
    }
    if (w.settings.draws) Screen::Instance().Step();
    w.Wake(Clock::EndOfFrame);
}

bool World::HasNews() const { return !starting.empty() || !dying.empty() || !touched.empty() || orphans.First(); }

void World::StartNew() {
    for (unsigned i = 0; i < starting.size(); ++i) { // Starting one may wake others.
        Component* component = starting[i].Get();
        if (!component || !component->running || component->started) continue;
        component->started = true;
        StepFromNowOn(*component);
        component->Call(&Component::OnStart);
    }
    starting.clear();
}

void World::StepFromNowOn(Component& component) {
    if (component.isStepped) return;
    component.isStepped = true;
    stepped.push_back(&component);
}

// Who wants no step at all leaves the list; who joins meanwhile waits for the next one.
void World::StepAll(bool Component::* wants, void (Component::*step)()) {
    size_t kept = 0, count = stepped.size();
    for (size_t i = 0; i < count; ++i) {
        Ref<Component> ref = stepped[i];
        Component* component = ref.Get();
        if (!component) continue;
        bool any = component->wantsFrame || component->wantsFixed || component->wantsLate;
        if (!component->running || !any) {
            component->isStepped = false;
            continue;
        }
        stepped[kept++] = ref;
        if (component->*wants) component->Call(step);
    }
    stepped.erase(stepped.begin() + kept, stepped.begin() + count);
}

void World::RunPosted() {
    std::vector<std::function<void()>> due;
    {
        std::lock_guard lock(mutex);
        due.swap(posted);
    }
    for (auto& work : due) {
        try {
            work();
        } catch (...) {
            LogFailure(nullptr);
        }
    }
}

template <class F> void World::Each(F visit) {
    for (Ref<Object> root : Stage::Roots())
        if (root)
            root->Each(false, [&](Component& component) {
                if (!component.awake) return;
                try {
                    visit(component);
                } catch (...) {
                    LogFailure(&component);
                }
            });
}

Host& Stage::Get(Host* (*make)()) {
    auto made = world->managerOf.find(make);
    if (made != world->managerOf.end()) return *made->second;
    Use(make, make());
    return *world->managerOf[make];
}

void Stage::Use(Host* (*make)(), Host* manager) {
    Host*& there = world->managerOf[make];
    if (there) {
        there->EndAll();
        delete there;
        std::erase(world->managers, std::pair(make, there));
    }
    there = manager;
    world->managers.push_back({make, manager});
}

Component* Stage::Find(const TypeInfo& type, bool inactiveToo) {
    for (Object* root : world->roots)
        if (Component* found = root->InChildren(type, inactiveToo)) return found;
    return nullptr;
}

std::vector<Ref<Object>> Stage::Roots() { return {world->roots.begin(), world->roots.end()}; }

const StageSettings& Stage::Settings() { return world->settings; }

bool Stage::IsQuitting() { return world->quitting; }

void Stage::Quit() { world->quitting = true; }

void Stage::Pause(bool paused) {
    if (paused == world->isPaused) return;
    world->isPaused = paused;
    if (paused) {
        world->Each([](Component& component) {
            world->toResume.push_back(&component);
            component.OnPause(true);
        });
        return Preferences::Save(); // The system may end a game in the background without notice.
    }
    for (Ref<Component> component : std::exchange(world->toResume, {})) { // This includes components that have been hidden meanwhile.
        try {
            if (component) component->OnPause(false);
        } catch (...) {
            LogFailure(component.Get());
        }
    }
}

void Stage::Focus(bool focused) {
    world->Each([focused](Component& component) { component.OnFocus(focused); });
}

const Event<LogLine>& Stage::Logged() { return world->logged; }

int Stage::Failures() { return world->failures; }

bool Stage::IsBusy() { return world->underWay.use_count() > 1; }

void Stage::Post(std::function<void()> work) {
    std::lock_guard lock(world->mutex);
    world->posted.push_back(std::move(work));
}

} // namespace engine
