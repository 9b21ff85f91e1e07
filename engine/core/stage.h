// One running game, with all that changes while it runs. Managers are made when they are first asked for and destroyed
// in reverse order, so one process can run many games, one after another: each test case has its own.
#pragma once
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/time.h"
#include <functional>
#include <memory>
#include <vector>

namespace engine {

struct World;

struct StageSettings { // what differs from one run to another; nothing else reads the machine it runs on
    std::string content; // the folder of layouts and built-in assets
    std::string data; // the persistent data folder
    std::string server; // the address of the game server, where the settings of the build are not to count
    int width = 1080, height = 1920;
    bool draws = false; // a test that looks at no picture needs no drawing
    bool sounds = false; // unheard ones take their time by the stage's clock, however fast it runs
    std::int64_t now = 0; // the wall clock at the start, in milliseconds since 1970; 0: the machine's own
    int zoneMinutes = 0;
    std::string language = "en"; // of the device
    unsigned seed = 1;
};

struct LogLine {
    LogLevel Level;
    std::string Text;
};

class Stage {
  public:
    explicit Stage(StageSettings settings = {});
    Stage(const Stage&) = delete;
    ~Stage();
    void Step(double seconds = 1.0 / Time::FramesPerSecond); // one frame

    template <class T> static T& Get() { return static_cast<T&>(Get(&Make<T>)); } // the manager of this class

    template <class T> static void Use(std::unique_ptr<T> manager) { Use(&Make<T>, manager.release()); } // instead of the usual one

    template <class T> static Ref<T> Find(bool inactiveToo = false) {
        return static_cast<T*>(Find(T::Type(), inactiveToo));
    } // in the loaded scenes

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
    static void Quit(); // after this frame
    static void Pause(bool paused); // told to every component that is shown; whoever was paused resumes
    static void Focus(bool focused);
    static const Event<LogLine>& Logged();
    static int Failures(); // handlers that ended with one
    static bool IsBusy(); // work is under way on other threads
    static void Post(std::function<void()> work); // from any thread: runs on the main thread, in order

  private:
    template <class T> static Host* Make() {
        if constexpr (requires { T::Create(); }) return T::Create().release(); // one that stands behind an interface
        else return new T;
    }

    static Host& Get(Host* (*make)());
    static void Use(Host* (*make)(), Host* manager);
    static Component* Find(const TypeInfo& type, bool inactiveToo);
    std::unique_ptr<World> owned;
};

// A manager. Its instance holds its state and belongs to the stage; its static functions are the short way in.
template <class T> class Singleton : public Host {
  public:
    static T& Instance() { return Stage::Get<T>(); }
};

} // namespace engine
