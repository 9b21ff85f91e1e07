// All that changes while a game runs. For the engine's own modules; the game sees Stage.
#pragma once
#include "engine/core/stage.h"
#include <mutex>
#include <unordered_map>

namespace engine {

struct World {
    StageSettings settings;

    struct { // what is there at the moment: a screen that has closed leaves none of it behind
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
    std::vector<Ref<Object>> dying, touched, redrawn; // touched: since the last layout; redrawn: since the last picture
    std::vector<Ref<Component>> resized;
    unsigned asking = 0; // each question of the layout has its own number
    bool isSettling = false;
    std::vector<Ref<Component>> starting, stepped;
    void StartNew();
    void StepFromNowOn(Component& component);
    void StepAll(bool Component::* wants, void (Component::*step)());
    void RemoveDying();
    bool HasNews() const;
    template <class F> void Each(F visit); // every component that is awake and shown

    Rect canvas{-540, -960, 1080, 1920}; // in canvas units, around the middle of the screen
    Edges covered; // of the window, by notches and rounded corners; in pixels

    // Time.
    double real = 0, game = 0, fixedDue = 0, frameSeconds = 0, smoothSeconds = 1.0 / Time::FramesPerSecond;
    std::int64_t utcAtStart = 0;
    long frameNumber = 0;
    Value<int> timeStops;
    IntrusiveList<Wait> waits[5];
    IntrusiveList<Signal::Wait> orphans; // their signals have gone
    void Sleep(Wait& wait);
    void Wake(Clock clock);

    // What other threads hand to the main one.
    std::mutex mutex;
    std::vector<std::function<void()>> posted;
    std::shared_ptr<const int> underWay = std::make_shared<int>(); // one share for each piece of work under way
    void RunPosted();

    Event<LogLine> logged;
    int failures = 0;
    bool quitting = false, ending = false, isPaused = false;
    std::vector<Ref<Component>> toResume; // who has been told of the pause
};

extern World* world; // the one static that changes

void LogFailure(const Host* place); // the exception that is being handled

} // namespace engine
