/*
 * Keeps a stage's world running: it advances the clocks, starts and steps components, runs work
 * posted from other threads, and creates and destroys managers. A new component waits in one list
 * until it is started, then joins the list that the steps walk through. Managers are found by the
 * function that makes them, and the order of their creation decides that of their destruction.
 */
#include "engine/core/stage.h"
#include "engine/core/worker.h"
#include "engine/core/world.h"
#include <algorithm>
#include <chrono>
#include <utility>

namespace engine {

// Returns the machine's wall clock, in milliseconds since 1970.
static std::int64_t MachineClock() {
    auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

World::World(StageSettings newSettings) : settings(std::move(newSettings)), utcAtStart(settings.now ? settings.now : MachineClock()) {}

Stage::~Stage() {
    world->quitting = true;
    world->ending = true; // From now on, no coroutine outlives its owner.
    // Components are told while all objects and managers still exist. Objects go next and managers
    // after them, so that a component being destroyed can still use its managers.
    world->Each([](Component& component) { component.OnQuit(); });
    for (Ref<Object> root : Roots()) root->Destroy();
    world->RemoveDying();
    while (!world->managers.empty()) { // Newest first. A manager's destructor may create another one, which is then the newest.
        auto newest = world->managers.back();
        auto [make, manager] = newest;
        // Waits on this manager's signals become orphans when it is deleted. They are woken below
        // with null, which cancels their coroutines.
        manager->EndAll();
        delete manager;
        // Erased by value, since the last entry may by now be a manager that the destructor
        // created.
        std::erase(world->managers, newest);
        world->managerOf.erase(make);
        while (Signal::Wait* orphan = world->orphans.First()) orphan->Wake(nullptr);
    }
    world->posted.clear();
    owned.reset();
    world = nullptr;
}

void World::AdvanceTime(double seconds) {
    constexpr int SmoothedFrames = 5;
    constexpr std::int64_t MillisecondsPerSecond = 1000, LargestClockLag = 1000;
    ++frameNumber;
    frameSeconds = seconds;
    // A fifth of the difference is taken over in each frame: from 0.03, a frame of 0.08 seconds
    // gives 0.04.
    smoothSeconds += (seconds - smoothSeconds) / SmoothedFrames;
    real += seconds;
    if (!Time::IsStopped()) game += seconds;
    if (settings.now) return;
    // No frames run while the device sleeps, but its wall clock goes on. The game's clock then catches up.
    std::int64_t elapsed = std::int64_t(real * MillisecondsPerSecond);
    // If the start was at 0, 10 seconds have run and the machine shows 70000, the start moves to
    // 59000 and the game's clock shows 69000, one second behind. A machine clock that is set back
    // changes nothing.
    utcAtStart = std::max(utcAtStart, MachineClock() - elapsed - LargestClockLag);
}

void World::RunFixedSteps() {
    unsteppedSeconds += frameSeconds;
    // A frame of 0.05 seconds runs two steps and leaves 0.01 for the next frame.
    while (unsteppedSeconds >= Time::Fixed) {
        StepAll(&Component::wantsFixed, &Component::OnFixed);
        Wake(Clock::FixedStep);
        unsteppedSeconds -= Time::Fixed;
    }
}

bool World::HasPendingChanges() const { return !starting.empty() || !dying.empty() || !touched.empty() || orphans.First(); }

void World::StartNew() {
    for (unsigned i = 0; i < starting.size(); ++i) { // OnStart may wake further components, which join the list.
        Component* component = starting[i].Get();
        if (!component || !component->running || component->started) continue;
        // Set before OnStart, so a component that is listed twice starts once.
        component->started = true;
        StepFromNowOn(*component);
        component->Call(&Component::OnStart);
    }
    starting.clear();
}

void World::StepFromNowOn(Component& component) {
    // A second entry would have the component called twice in a step.
    if (component.isStepped) return;
    component.isStepped = true;
    stepped.push_back(&component);
}

// A component that wants no callback leaves the list. One that joins meanwhile is first called in the next step.
void World::StepAll(bool Component::* wants, void (Component::*step)()) {
    size_t kept = 0, count = stepped.size();
    for (size_t i = 0; i < count; ++i) {
        // Copied, because a call may add components and so reallocate the list.
        Ref<Component> ref = stepped[i];
        Component* component = ref.Get();
        if (!component) continue;
        bool wantsAny = component->wantsFrame || component->wantsFixed || component->wantsLate;
        if (!component->running || !wantsAny) {
            component->isStepped = false;
            continue;
        }
        // Entries that stay move down over those that left. If two of five leave and one joins,
        // three are kept, two are erased and the newcomer follows them. The entry is stored before
        // the call, which may destroy the component.
        stepped[kept++] = ref;
        if (component->*wants) component->Call(step);
    }
    stepped.erase(stepped.begin() + kept, stepped.begin() + count);
}

void World::RunPosted() {
    std::vector<std::function<void()>> batch;
    {
        std::lock_guard lock(mutex);
        // The work runs outside the lock, so it may itself call Post. What it posts waits for the
        // next run.
        batch.swap(posted);
    }
    for (auto& work : batch) {
        try {
            work();
        } catch (...) {
            LogFailure(nullptr);
        }
    }
}

Host& Stage::Get(Host* (*make)()) {
    auto existing = world->managerOf.find(make);
    if (existing != world->managerOf.end()) return *existing->second;
    // The manager is constructed before it is listed. Those that its constructor asks for are
    // therefore listed earlier and outlive it, but it must not ask for itself.
    Use(make, make());
    return *world->managerOf[make];
}

void Stage::Use(Host* (*make)(), Host* manager) {
    Host*& current = world->managerOf[make];
    if (current) {
        current->EndAll();
        delete current;
        std::erase(world->managers, std::pair(make, current));
    }
    current = manager;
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

void Stage::Focus(bool focused) {
    world->Each([focused](Component& component) { component.OnFocus(focused); });
}

const Event<LogLine>& Stage::Logged() { return world->logged; }

int Stage::Failures() { return world->failures; }

// The world holds one reference itself, so a higher count means that others still hold copies.
bool Stage::IsBusy() { return world->underWay.use_count() > 1; }

void Stage::Post(std::function<void()> work) {
    std::lock_guard lock(world->mutex);
    world->posted.push_back(std::move(work));
}

} // namespace engine
