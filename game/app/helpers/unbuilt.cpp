/*
 * Each function hands its own name to NotBuilt, and the sprite lookup has an empty sprite as its
 * result.
 */
#include "game/app/core/not_built.h"
#include "game/app/helpers/utility.h"

namespace game {

void Utility::RestartGame() { NotBuilt("Utility.RestartGame"); }
void Utility::QualityControl(bool) { NotBuilt("Utility.QualityControl"); }
Sprite Utility::GetSprite(long) { return NotBuilt("Utility.GetSprite"), Sprite(); }

} // namespace game
