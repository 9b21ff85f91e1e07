// A tour is a script that drives the real game as a player would, a step a line. docs/tours.md lists the steps.
// A step that fails ends the program and names its line. Distances are in canvas units; x points right and y points up.
#pragma once
#include "host/options.h"
#include "host/tour/finder.h"
#include "host/tour/frame_times.h"
#include "host/tour/script.h"
#include "host/tour/traffic.h"
#include "host/tour/watchdog.h"
#include <functional>
#include <optional>

namespace host {

class ServerProgram;

class Tour : public engine::Host {
  public:
    // Reads the whole script and checks every line. Throws TourFailed.
    Tour(const Options& options, ServerProgram* server);
    // Plays the script, then lets the stage quit.
    engine::Async<> Play();

    // Returns false if a step has failed, or if the game has ended before the last step.
    bool HasPassed() const;
    // Is set when the tour wants the program to start anew after this stage has ended.
    std::optional<ResumePoint> restart;
    FrameTimes times;

  private:
    struct StepKind;
    // Throws TourFailed if no step has this name and takes these arguments.
    static const StepKind& FindStepKind(const ScriptLine& line);
    static void CheckLine(const ScriptLine& line);
    engine::Async<> PlaySteps();
    engine::Async<> ShootFailure();
    engine::Async<> RunStep();
    const std::string& Word(size_t index) const;
    double Number(size_t index, double otherwise) const;

    // Waits until the function returns an empty text. After so many seconds, its last text is the failure.
    engine::Async<> Expect(std::function<std::string()> whyNot, double seconds);
    engine::Async<engine::Vec2> AwaitTappable(std::string path);
    engine::Ref<engine::Object> NeedShown(const std::string& path) const;
    ServerProgram& NeedServer() const;

    // The steps, by their names: tour/screen_steps.cpp.
    engine::Async<> Wait();
    engine::Async<> Gone();
    engine::Async<> Absent();
    engine::Async<> Text();
    engine::Async<> Picture();
    engine::Async<> Heard();
    engine::Async<> Tap();
    engine::Async<> TapUntil();
    engine::Async<> Touch();
    engine::Async<> Press();
    engine::Async<> Drag();
    engine::Async<> Scroll();
    engine::Async<> Pinch();
    engine::Async<> Type();
    engine::Async<> Key();
    engine::Async<> Back();
    engine::Async<> Shot();
    engine::Async<> DumpTree();
    engine::Async<> Call();
    // tour/world_steps.cpp.
    engine::Async<> Sleep();
    engine::Async<> Skip();
    engine::Async<> PauseOrResume();
    engine::Async<> RestartProgram();
    engine::Async<> Exits();
    engine::Async<> Server();
    engine::Async<> Fail();
    engine::Async<> Give();
    engine::Async<> Sent();
    engine::Async<> Unsent();
    engine::Async<> Called();
    engine::Async<> Agree();
    engine::Async<> Damage();
    engine::Async<> Plant();
    engine::Async<> Device();
    engine::Async<> Opened();
    engine::Async<> Shared();
    engine::Async<> Allow();
    engine::Async<> Measure();
    engine::Async<> EndMeasure();
    engine::Async<> MeasureMemory();
    engine::Async<> Chance();
    engine::Async<> Maybe();

    static constexpr double UsualPatience = 10;
    const Options& options;
    ServerProgram* server;
    std::vector<ScriptLine> lines;
    size_t next = 0;
    // The words of the running step.
    std::vector<std::string> words;
    // The seconds that a step waits if it names no time.
    double patience = UsualPatience;
    Finder finder;
    Traffic traffic;
    Watchdog watchdog;
    bool hasPassed = false, hasFailed = false;
};

// Saves the picture of this frame. Throws std::runtime_error.
engine::Async<> Shoot(std::string file);

} // namespace host
