// The bars of the card popup: one for each part that the concept marks with the weight 1.
#pragma once
#include "engine/core/object.h"
#include "engine/tween/tween.h"
#include "game/story/missions/mission_concept_data.h"

namespace engine {
class Slider;
} // namespace engine

namespace game {
using namespace engine;

class MissionParameterControl : public Component {
    COMPONENT(MissionParameterControl)
  public:
    void InitValue() { CurrentValue = 0; }

    void SetMaxValue(long maximum) { MaxValue = maximum; }

    // Does nothing while the maximum is 0.
    void AddValue(long amount);
    // The value changes at once, and the bar follows within a second.
    void SetValue(long value);

    long GetValue() const { return CurrentValue; }

  private:
    Ref<Slider> SliderGraph;
    long MaxValue = 0, CurrentValue = 0;
    Tween moving;
};

class MissionParametersPanelControl : public Component {
    COMPONENT(MissionParametersPanelControl)
  public:
    using Values = std::array<long, PartCount>;

    void InitParametersCurrentMission();
    // Adds the agency's four stats.
    void ApplyParameterBaseValues();
    void IncreasePlanPartValue(int part, long amount);
    void SetParameterValues(const Values& values);
    void SetParameterValues(long maximum, const Values& values);

  private:
    // Returns the top score, shared among the bars that are shown.
    long BarMaximum() const;

    std::vector<Ref<MissionParameterControl>> Parameter_List;
    int ApplyCnt = 0;
};

} // namespace game
