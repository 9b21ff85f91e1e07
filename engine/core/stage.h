// One running game with all its state. Managers are created when they are first used and destroyed in reverse order, so
// one process can run many games, one after another: each test case has its own.
#pragma once
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/time.h"
#include <functional>
#include <memory>
#include <vector>

namespace engine {

struct World;

// Holds what differs from one run to another. Nothing else in the engine reads the machine's settings.
struct StageSettings {
    // The folder of layouts and built-in assets.
    std::string content;
    // The folder for persistent data. If it is empty, preferences live in memory only.
    std::string data;
    // The game server's address, or empty for the one in the build's settings.
    std::string server;
    int width = 1080, height = 1920;
    // Switches drawing on. A test that looks at no picture leaves it off.
    bool draws = false;
    // Switches sound output on. Without it, sounds take their time by the stage's clock, however fast that runs.
    bool sounds = false;
    // The wall clock at the start, in milliseconds since 1970. With 0, the machine's clock is used.
    std::int64_t now = 0;
    // The offset of the player's time zone from UTC.
    int zoneMinutes = 0;
    // The device's language.
    std::string language = "en";
    unsigned seed = 1;
};

struct LogLine {
    LogLevel level;
    std::string text;
};

class Stage {
  public:
    explicit Stage(StageSettings settings = {});
    Stage(const Stage&) = delete;
    ~Stage();
    // Runs one frame.
    void Step(double seconds = 1.0 / Time::FramesPerSecond);

    // Returns the manager of this class, creating it on first use.
    template <class T> static T& Get() { return static_cast<T&>(Get(&Make<T>)); }

    // Installs a manager in place of the default one.
    template <class T> static void Use(std::unique_ptr<T> manager) { Use(&Make<T>, manager.release()); }

    // Returns the first component of a class in the loaded scenes, or null.
    template <class T> static Ref<T> Find(bool inactiveToo = false) { return static_cast<T*>(Find(T::Type(), inactiveToo)); }

    // Returns all components of a class in the loaded scenes, in the order of the tree.
    template <class T> static std::vector<Ref<T>> FindAll(bool inactiveToo = false) {
        std::vector<Ref<T>> all;
        for (Ref<Object> root : Roots())
            for (Ref<T> found : root->AllInChildren<T>(inactiveToo)) all.push_back(found);
        return all;
    }

    static std::vector<Ref<Object>> Roots();

    static const StageSettings& Settings();
    static bool IsQuitting();
    // Ends the game after this frame.
    static void Quit();
    // Pauses or resumes. Every shown component is told of a pause, and exactly those are told of the resume.
    static void Pause(bool paused);
    static void Focus(bool focused);
    static const Event<LogLine>& Logged();
    // Returns how many handlers have ended with an exception.
    static int Failures();
    // Returns whether work is under way on other threads.
    static bool IsBusy();
    // Queues work for the main thread, in order. It may be called from any thread.
    static void Post(std::function<void()> work);

  private:
    template <class T> static Host* Make() {
        if constexpr (requires { T::Create(); }) return T::Create().release(); // T is an interface, which creates its implementation.
        else return new T;
    }

    static Host& Get(Host* (*make)());
    static void Use(Host* (*make)(), Host* manager);
    static Component* Find(const TypeInfo& type, bool inactiveToo);
    std::unique_ptr<World> owned;
};

// The base of a manager. The stage owns its one instance, which holds the manager's state.
template <class T> class Singleton : public Host {
  public:
    static T& Instance() { return Stage::Get<T>(); }
};

} // namespace engine
