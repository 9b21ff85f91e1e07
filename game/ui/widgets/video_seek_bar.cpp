/*
 * Leaves the main value to the slider and shows the second one by moving an anchor of handleRect.
 */
#include "game/ui/widgets/video_seek_bar.h"
#include "engine/ui/slider.h"

namespace game {

DESCRIBE(VideoSeekBar, Component, FIELD(handleRect), FIELD(secondaryValue), FIELD(mainSlider, "."));

void VideoSeekBar::SetValue(float value) { mainSlider->SetValue(value); }

float VideoSeekBar::GetValue() const { return mainSlider->now; }

void VideoSeekBar::SetSecondaryValue(float value) {
    secondaryValue = value;
    Placement place = handleRect->GetPlacement();
    // At 0.4 the right anchor sits at 40% of the parent's width.
    place.anchorMax = {value, 1};
    handleRect->Place(place);
}

} // namespace game
