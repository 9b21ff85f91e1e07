// Sprites that are known by their sheet and their name.
#pragma once
#include "engine/render/sprite.h"
#include <string>

namespace game {

// Returns a sprite of a sheet in the content packages.
engine::Sprite SheetSprite(std::string sheet, std::string name);

} // namespace game
