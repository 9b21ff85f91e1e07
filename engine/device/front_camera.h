// The camera on the screen's side, which sees the player. Without one that the program installs, there is none.
#pragma once
#include "engine/core/stage.h"
#include "engine/render/sprite.h"

namespace engine {

class FrontCamera : public Singleton<FrontCamera> {
  public:
    static std::unique_ptr<FrontCamera> Create();
    virtual bool IsThere() const = 0;
    // Switches the camera on or off. The player must have granted the permission before.
    virtual void SetOn(bool on) = 0;
    // Holds the latest picture. It is null until the camera has been on.
    Value<Sprite> picture;
    // Rotating the picture clockwise by so many degrees makes it upright.
    int angle = 0;
    // Says whether the picture is flipped vertically.
    bool isMirrored = false;
};

} // namespace engine
