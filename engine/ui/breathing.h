// Makes a standing figure breathe: its object and all below it grow a little from the lower edge, and shrink again. That is done while
// drawing, so neither the layout nor touches notice it.
#pragma once
#include "engine/ui/widget.h"

namespace engine {

class Breathing : public Widget {
    COMPONENT(Breathing)
  public:
    // How much of its height the figure gains.
    float depth = 0.01f;
    // The length of a breath, in seconds.
    float period = 3.6f;

  private:
    void OnWake() override;
    void OnFrame() override;
    void ApplyTo(DrawState& drawState) const override;

    // The moment of its first breath, as a fraction of the period.
    float beginning = 0;
    // How much of its height the figure has gained.
    float gain = 0;
};

} // namespace engine
