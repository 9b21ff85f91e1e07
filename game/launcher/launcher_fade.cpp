/*
 * Moves the alpha of one image between 0 and 1 frame by frame, then runs the callback that was
 * given last.
 */
#include "game/launcher/launcher_fade.h"
#include "engine/ui/image.h"

namespace game {

DESCRIBE(CLauncherFade, Component, FIELD(animTime), FIELD(fadeImage, "."));

void CLauncherFade::StartFadeAnim(FADE_STATUS status, Callback callback) {
    _action_callback = callback;
    if (isPlaying) return;
    if (status == FADE_STATUS::FADE_IN) return RunWhileAlive(Fade(1, 0));
    if (status == FADE_STATUS::FADE_OUT) return RunWhileAlive(Fade(0, 1));
    fadeImage->SetAlpha(0);
    _action_callback();
}

Async<> CLauncherFade::Fade(float start, float end) {
    isPlaying = true;
    for (float time = 0; time < 1;) {
        // With an animTime of 0.5 and frames of 0.1 seconds, each turn adds 0.2. An animTime of
        // zero or less finishes in one turn.
        time = animTime > 0 ? time + Time::Frame() / animTime : 1;
        fadeImage->SetAlpha(Lerp(start, end, time));
        co_await NextFrame();
    }
    // Cleared before the callback, so that the callback can start the next fade.
    isPlaying = false;
    _action_callback();
}

} // namespace game
