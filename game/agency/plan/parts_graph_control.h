// A bar of segments that light up between a minimum and a maximum.
#pragma once
#include "engine/core/component.h"
#include <vector>

namespace game {
using namespace engine;

class PartsGraphControl : public Component {
    COMPONENT(PartsGraphControl)
  public:
    void SetMinxMax(long minimum, long maximum);
    void SetValue(long value);
    // Shows the segments that this fraction of the bar covers completely.
    void ApplyGraph(float fraction);

    std::vector<Ref<Object>> Object_List;

  private:
    long MinValue = 0, MaxValue = 0;
};

} // namespace game
