// Reads the sensor that measures how the device is tilted and shaken.
#pragma once
#include "engine/core/geometry.h"
#include "engine/core/stage.h"
#include <optional>

namespace engine {

class Accelerometer : public Singleton<Accelerometer> {
  public:
    // Returns the latest reading in units of gravity: an upright device at rest reads (0, -1, 0). It is empty on a device without
    // the sensor. The sensor costs power, so it stays off until the first call.
    std::optional<Vec3> Read() {
        isWanted = true;
        return reading;
    }

    bool IsWanted() const { return isWanted; }

    // Called by the window with each reading of the sensor.
    void Report(Vec3 acceleration) { reading = acceleration; }

  private:
    std::optional<Vec3> reading;
    bool isWanted = false;
};

} // namespace engine
