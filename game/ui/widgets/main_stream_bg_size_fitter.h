// Enlarges a background that was drawn for the reference screen, so that it fills a taller one.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class MainStream_BGSizeFitter : public Component {
    COMPONENT(MainStream_BGSizeFitter)
  public:
    // Returns the scale for the present safe area, which is never below 1.
    static float GetRatio();
    static float GetFullHeightByRatio();

  private:
    void OnEnable() override;
};

} // namespace game
