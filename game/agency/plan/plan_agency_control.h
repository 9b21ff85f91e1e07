// The panel with the agency's level and experience.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Slider;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class PlanAgencyControl : public Component {
    COMPONENT(PlanAgencyControl)
  public:
    void ShowData();

  private:
    void OnEnable() override { ShowData(); }

    Ref<Text> NameText, LevelText, ExpText;
    Ref<Slider> GraphSlider;
};

} // namespace game
