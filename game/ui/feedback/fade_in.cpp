/*
 * Sets the graphic to the start alpha and tweens it to the end alpha; a call during a running fade
 * changes nothing.
 */
#include "game/ui/feedback/fade_in.h"
#include "engine/ui/graphic.h"

namespace game {

DESCRIBE(FadeIn, Component, FIELD(graphic, "."), FIELD(start), FIELD(end));

void FadeIn::StartFadeAnim() {
    if (playing.IsPlaying()) return;
    graphic->SetAlpha(start);
    playing = graphic->FadeTo(end, animTime, Ease::Linear);
}

} // namespace game
