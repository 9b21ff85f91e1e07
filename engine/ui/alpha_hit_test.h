// Decides how opaque an image must be where it is touched.
#pragma once
#include "engine/core/object.h"

namespace engine {

class AlphaHitTest : public Component {
    COMPONENT(AlphaHitTest)
  public:
    // Touches ignore the pixels of this object's image whose alpha, from 0 to 1, is below this.
    float AlphaThreshold = 0.1f;
};

} // namespace engine
