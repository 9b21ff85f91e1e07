// All that changes while a game runs. For the engine's own modules; the game sees Stage.
#pragma once
#include "engine/core/stage.h"
#include <mutex>
#include <unordered_map>

namespace engine {

struct World {
    StageSettings settings;

    // Counts what is alive, so that tests can find leaks.
    struct {
        int things = 0, coroutines = 0, handlers = 0, pictures = 0;
    } alive;

    // Handles.
    std::vector<RefTarget*> things{nullptr};
    std::vector<unsigned> generations{0}, freeSlots;

    // Managers, in the order of their making, and by what makes them.
    using Make = Host* (*)();
    std::vector<std::pair<Make, Host*>> managers;
    std::unordered_map<Make, Host*> managerOf;

    // Objects.
    std::vector<Object*> roots;
    // `touched` has changed since the last layout, and `redrawn` since the last picture.
    std::vector<Ref<Object>> dying, touched, redrawn;
    std::vector<Ref<Component>> resized;
    // Numbers the layout's measuring passes, to invalidate cached size hints.
    unsigned asking = 0;
    bool isSettling = false;
    std::vector<Ref<Component>> starting, stepped;
    void StartNew();
    void StepFromNowOn(Component& component);
    void StepAll(bool Component::* wants, void (Component::*step)());
    void RemoveDying();
    bool HasNews() const;
    // Visits every component that is awake and shown.
    template <class F> void Each(F visit);

    // This is the screen in canvas units, with the origin in its middle.
    Rect canvas{-540, -960, 1080, 1920};
    // This is the part of the window that notches and rounded corners cover, in pixels.
    Edges covered;

    // Time.
    double real = 0, game = 0, fixedDue = 0, frameSeconds = 0, smoothSeconds = 1.0 / Time::FramesPerSecond;
    std::int64_t utcAtStart = 0;
    long frameNumber = 0;
    Value<int> timeStops;
    IntrusiveList<Wait> waits[5];
    // Holds the waits whose signals have been destroyed.
    IntrusiveList<Signal::Wait> orphans;
    void Sleep(Wait& wait);
    void Wake(Clock clock);

    // What other threads hand to the main one.
    std::mutex mutex;
    std::vector<std::function<void()>> posted;
    // This has one further owner for each piece of work under way.
    std::shared_ptr<const int> underWay = std::make_shared<int>();
    void RunPosted();

    Event<LogLine> logged;
    int failures = 0;
    bool quitting = false, ending = false, isPaused = false;
    // Holds the components that have been told of the pause.
    std::vector<Ref<Component>> toResume;
};

// This is the engine's only mutable static.
extern World* world;

// Logs the exception that is being handled.
void LogFailure(const Host* place);

} // namespace engine
