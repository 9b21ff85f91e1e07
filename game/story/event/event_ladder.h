// The ladder of rewards for the event money gathered: a slider with one marker for each step.
#pragma once
#include "engine/core/component.h"
#include "game/common/records/event_records.h"

namespace engine {
class ScrollView;
class Slider;
} // namespace engine

namespace game {
using namespace engine;

class EventLadder : public Component {
    COMPONENT(EventLadder)
  public:
    using Steps = std::vector<MissionEventStage::Achieve>;

    // Rebuilds all markers. An empty ladder changes nothing.
    void SetAccumulateSlider(const Steps& steps, long accumulated);
    void ShowState(const MissionEventStage::Achieve& step, int index);

    // Returns the slider's value, on a scale up to the last target. The markers are evenly spaced, whatever their targets.
    static float SliderValue(const Steps& steps, long accumulated);
    // Returns the scroll position, from 0 to 1, that shows the first claimable step, or nothing if the view is to stay.
    static std::optional<float> ScrollPosition(const Steps& steps);

    // Raised with the index of the tapped step.
    Event<int> StepTapped;

  private:
    void Widen(float extraWidth);
    void AddMarker(const MissionEventStage::Achieve& step, float x);
    void OnMarkerTapped(int index);

    Ref<Object> m_obj_RewardAccumulate, m_Image_SliderEndPosition, m_Image_Slider_BG, m_Image_Slider_Fill, content;
    Ref<Slider> m_Slider_Accumulate;
    Ref<ScrollView> m_ScrollRect;
    std::vector<Ref<Object>> m_obj_AccumulateList;
    float addedWidth = 0;
};

} // namespace game
