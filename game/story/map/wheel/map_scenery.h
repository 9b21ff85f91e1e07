// The landscape around the wheel of markers. These classes only serve the look of the map's template.
#pragma once
#include "engine/core/object.h"

namespace game {
using namespace engine;

// Shows its first child on the group's map and its second on a member's.
class MapStoryLook : public Component {
    COMPONENT(MapStoryLook)
  private:
    void OnWake() override;
    void Show(bool isGroupStory);
};

// Shows one of its children for each chapter in turn.
class MapThemePicker : public Component {
    COMPONENT(MapThemePicker)
  private:
    void OnWake() override;
    void Show(int chapterNumber);
};

// Carries its children along as the wheel turns. The layout places them beside a straight road that runs up through the origin;
// this bends the road around the wheel's hub and repeats it without end. The children stay upright.
class MapScenery : public Component {
    COMPONENT(MapScenery)
  private:
    void OnWake() override;
    void OnLate() override;

    float radius = 1900, loopLength = 3000;
    Ref<Object> wheel;
    std::vector<Vec3> straightPlaces;
};

} // namespace game
