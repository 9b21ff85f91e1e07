// A line that begins at its object's pivot and runs along its x axis.
#pragma once
#include "engine/core/object.h"
#include "engine/tween/tween.h"

namespace engine {
class Image;
}

namespace game {
using namespace engine;

class LineObjectControl : public Component {
    COMPONENT(LineObjectControl)
  public:
    void SetLineLength(float length);
    void LookAt(Ref<Object> target);
    // Draws the line out from nothing to its length, in a second.
    Tween LineEffect();

  private:
    void SetWidth(double width);

    Ref<Image> LineImage;
    float lineLength = 0;
};

// Only marks an object of a map's template.
class MapScenarioObjectControl : public Component {
    COMPONENT(MapScenarioObjectControl)
};

} // namespace game
