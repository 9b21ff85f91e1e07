// The state of one running game. It is for the engine's own modules; the game uses Stage.
#pragma once
#include "engine/core/stage.h"
#include <mutex>
#include <unordered_map>

namespace engine {

struct World {
    explicit World(StageSettings settings);

    StageSettings settings;

    // The coroutines that are being cancelled, the innermost last.
    struct Cancellation {
        const Frame* frame;
        // Once the coroutine is destroyed, its result, whose waiter is woken next. It is null if there is none.
        AsyncBase* result;
    };

    std::vector<Cancellation> cancellations;

    // Counts what is alive, so that tests can find leaks.
    struct {
        int targets = 0, coroutines = 0, handlers = 0, pictures = 0;
    } alive;

    // The targets of handles. A slot's generation grows when its target is destroyed, which makes old handles null.
    std::vector<RefTarget*> targets{nullptr};
    std::vector<unsigned> generations{0}, freeSlots;

    // The managers, in the order of their creation, and by the function that creates them.
    using Make = Host* (*)();
    std::vector<std::pair<Make, Host*>> managers;
    std::unordered_map<Make, Host*> managerOf;

    // Objects.
    std::vector<Object*> roots;
    // `touched` has changed since the last layout, and `redrawn` since the last picture.
    std::vector<Ref<Object>> dying, touched, redrawn;
    std::vector<Ref<Component>> resized;
    // Numbers the layout's measuring passes, to invalidate cached size hints.
    unsigned measuringPass = 0;
    bool isSettling = false;
    std::vector<Ref<Component>> starting, stepped;
    void StartNew();
    void StepFromNowOn(Component& component);
    void StepAll(bool Component::* wants, void (Component::*step)());
    void RemoveDying();
    // Returns whether objects or components wait to be started, destroyed or laid out.
    bool HasPendingChanges() const;
    void ApplyPendingChanges();
    // Visits every component that is awake and shown.
    template <class F> void Each(F visit);

    // The screen in canvas units, with the origin in its middle.
    Rect canvas{-540, -960, 1080, 1920};
    // The margins of the window that notches and rounded corners cover, in pixels.
    Edges covered;

    // Time.
    double real = 0, game = 0, frameSeconds = 0, smoothSeconds = 1.0 / Time::FramesPerSecond;
    // The time that no fixed step has covered yet.
    double unsteppedSeconds = 0;
    std::int64_t utcAtStart = 0;
    long frameNumber = 0;
    Value<int> timeStops;
    IntrusiveList<Wait> waits[5];
    // Holds the waits whose signals have been destroyed.
    IntrusiveList<Signal::Wait> orphans;
    void AdvanceTime(double seconds);
    void RunFixedSteps();
    // Resumes the coroutines whose time has come on this clock.
    void Wake(Clock clock);

    // Work that other threads queue for the main one. The mutex guards only this list.
    std::mutex mutex;
    std::vector<std::function<void()>> posted;
    // Its use count is 1, plus 1 for each UnderWay guard.
    std::shared_ptr<const int> underWay = std::make_shared<int>();
    void RunPosted();

    Event<LogLine> logged;
    int failures = 0;
    bool quitting = false, ending = false, isPaused = false;
    // Holds the components that have been told of the pause.
    std::vector<Ref<Component>> toResume;
};

// The running game's state, or null. It is the engine's only mutable static.
extern World* world;

// Logs the exception that is being handled, unless it is Cancelled. The owner may be null.
void LogFailure(const Host* owner);

template <class F> void World::Each(F visit) {
    auto visitAwake = [&visit](Component& component) {
        if (!component.awake) return;
        try {
            visit(component);
        } catch (...) {
            LogFailure(&component);
        }
    };
    for (Ref<Object> root : Stage::Roots())
        if (root) root->Each(false, visitAwake);
}

} // namespace engine
