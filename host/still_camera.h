// The front camera of a desktop, which always sees the player of the demo world.
#pragma once
#include "engine/device/front_camera.h"

namespace host {

class StillCamera : public engine::FrontCamera {
  public:
    StillCamera() { angle = 270; }

    bool IsThere() const override { return true; }

    void SetOn(bool on) override;
};

} // namespace host
