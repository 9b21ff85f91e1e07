// Paces the frames by the machine's clock.
#pragma once
#include "engine/core/stage.h"

namespace engine {

class FrameClock : public Singleton<FrameClock> {
  public:
    // Returns the time that one frame stands for, in seconds.
    double FrameLength() const { return 1.0 / targetFrameRate; }

    // Sleeps until the next frame is due. At speed 1, time that no frame makes up for is added to Time::Real: the device slept, the
    // program was stopped, or frames take too long.
    void WaitForNextFrame(double speed = 1);

    int targetFrameRate = Time::FramesPerSecond;

  private:
    // Returns the seconds since the machine has started.
    static double MachineTime();

    double nextFrameTime = MachineTime();
};

} // namespace engine
