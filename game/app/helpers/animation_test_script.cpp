/*
 * Plays the clip named in aniname, adding a ClipPlayer if the object has none.
 */
#include "game/app/helpers/animation_test_script.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"

namespace game {

DESCRIBE(animationtestscript, Component, FIELD(aniname));

void animationtestscript::OnEnable() { GetObject().GetOrAdd<ClipPlayer>()->Play(aniname); }

} // namespace game
