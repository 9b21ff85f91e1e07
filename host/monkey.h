// An impatient player, by chance: he taps before he reads, has several fingers, leaves in the middle of everything and comes
// back in a tunnel, on a device that is full. Whenever he rests, the game must be as good as new.
#pragma once
#include "engine/core/stage.h"
#include <optional>
#include <string>

namespace host {

class ServerProgram;

class Monkey : public engine::Host {
  public:
    explicit Monkey(ServerProgram& server);
    engine::Async<> Play(double seconds); // on the title; throws std::runtime_error with all that was wrong when he rested

    // The area of the title that takes the touch to log in. It is shown once the launch is complete.
    static constexpr const char* TitleTouchArea = "/LauncherUI/Title/Auth/Touch";

  private:
    engine::Async<> Act(); // one thing, by chance
    static bool CanTap();
    // Returns whether a login has led on from the title. Only a restart leads back.
    static bool IsInGame();
    // Returns whether the title cannot be touched yet.
    static bool IsLaunching();
    engine::Async<> Tap();
    engine::Async<> TapAnywhere();
    engine::Async<> Fingers();
    engine::Async<> Back();
    engine::Async<> Type();
    engine::Async<> Leave();
    engine::Async<> Serve();
    engine::Async<> Open();
    engine::Async<> Rehearse();
    engine::Async<> Close();
    engine::Async<> Travel();
    engine::Async<> Restart();
    engine::Async<> Speak();
    engine::Async<> StopTime();
    engine::Async<> FillDevice();

    engine::Async<> Calm(); // what he has switched off is on again, and he answers what is asked
    engine::Async<> Check(); // of what must always hold
    void Complain(std::string what);
    void Hear(engine::LogLine line);

    ServerProgram& server;
    std::optional<engine::TimeStopped> timeStopped;
    std::string complaints, errors;
    int refusals = 0;
    int things = 0, coroutines = 0; // alive when he first rested
};

} // namespace host
