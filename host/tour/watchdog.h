// Notices what no step asks about: error lines in the log, placeholder pictures, text keys shown in place of their texts,
// texts that do not fit, and taps that sound twice.
#pragma once
#include "engine/core/stage.h"

namespace host {

class Watchdog : public engine::Host {
  public:
    Watchdog();
    // From now on, a problem whose description holds this text is no failure.
    void Allow(std::string text);
    void Report(std::string problem);
    // Looks at the screen, and throws std::runtime_error if there has been a problem.
    void Check();

  private:
    void OnLogLine(engine::LogLine line);
    void OnTapSound();
    void OnInputHandled();
    std::vector<std::string> allowed;
    std::string problems;
    // The taps with a sound in this frame, and how many such sounds there were before them.
    long taps = 0, soundsBeforeTaps = 0;
};

} // namespace host
