// The camera that looks at the player. A desktop has a painted face in front of it.
#pragma once
#include "engine/core/stage.h"
#include "engine/render/sprite.h"

namespace engine {

class FrontCamera : public Singleton<FrontCamera> {
  public:
    static std::unique_ptr<FrontCamera> Create();
    virtual bool IsThere() const = 0;
    virtual void SetOn(bool on) = 0; // whoever may use it has asked the player before
    Value<Sprite> Picture; // the latest; none: it has not been on yet
    int Angle = 0; // in degrees, with the clock: turned by it, the picture stands upright
    bool IsMirrored = false; // from top to bottom
};

} // namespace engine
