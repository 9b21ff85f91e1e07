/*
 * Gives one fixed sprite as the camera's picture when switched on.
 */
#include "host/still_camera.h"

using namespace engine;

namespace host {

void StillCamera::SetOn(bool on) {
    Sprite player;
    if (on && Parse("members/user_on_camera", player)) picture = player;
}

} // namespace host
