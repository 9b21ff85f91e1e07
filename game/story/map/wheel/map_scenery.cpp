/*
 * Switches the map's backdrop with the story and the chapter, and bends a straight strip of props
 * around the wheel's hub. The first two classes react to values in CSharedParameter. MapScenery
 * instead reads the wheel's angle every frame and works out each prop's place afresh from the
 * layout, so no error builds up.
 */
#include "game/story/map/wheel/map_scenery.h"
#include "game/data/shared_parameter.h"
#include "game/story/map/main_stream_map_control.h"
#include "game/story/map/wheel/circle_scroll_view_control.h"
#include <algorithm>
#include <cmath>
#include <numbers>

namespace game {

DESCRIBE(MapStoryLook, Component);
DESCRIBE(MapThemePicker, Component);
DESCRIBE(MapScenery, Component, FIELD(radius), FIELD(loopLength));

void MapStoryLook::OnWake() { CSharedParameter::Instance().IsMainStream.Bind(this, &Self::Show); }

void MapStoryLook::Show(bool isGroupStory) {
    GetObject().Child(0)->SetActive(isGroupStory);
    GetObject().Child(1)->SetActive(!isGroupStory);
}

void MapThemePicker::OnWake() { CSharedParameter::Instance().CurrentMissionChapterNumber.Bind(this, &Self::Show); }

void MapThemePicker::Show(int chapterNumber) {
    int count = GetObject().ChildCount();
    // Chapters count from 1 and the themes repeat. With four children, chapters 1 and 5 both show
    // the first, and a number below 1 also falls back to it.
    for (int theme = 0; theme < count; ++theme) GetObject().Child(theme)->SetActive(theme == std::max(chapterNumber - 1, 0) % count);
}

void MapScenery::OnWake() {
    // The layout is copied once, before OnLate overwrites the positions. The index ties each place
    // to its child, so children must not be removed or reordered later.
    for (Ref<Object> prop : GetObject().Children()) straightPlaces.push_back(prop->GetPlacement().position);
    if (Ref<MainStreamMapControl> map = GetObject().InParents<MainStreamMapControl>())
        wheel = map->GetObject().InChildren<CircleScrollViewControl>(true)->GetContainer();
}

void MapScenery::OnLate() {
    float turned = wheel ? wheel->GetPlacement().angles.z * std::numbers::pi_v<float> / 180 : 0;
    for (int prop = 0; prop < int(straightPlaces.size()); ++prop) {
        Vec3 place = straightPlaces[prop];
        // The remainder wraps the way along the road to half a loop on either side of the origin.
        // With a loop of 3000 and a wheel at rest, a prop at y 2000 appears at -1000.
        float angle = std::remainder(place.y + turned * radius, loopLength) / radius;
        float distance = radius + place.x;
        // The hub lies one radius to the left of the origin. A prop at x 100 and y 0 is radius +
        // 100 away from it and so stays at x 100 while the wheel is at rest.
        GetObject().Child(prop)->SetPosition({distance * std::cos(angle) - radius, distance * std::sin(angle), 0});
    }
}

} // namespace game
