// The phone's sheet of pictures, and the members' faces on it.
#pragma once
#include "engine/render/sprite.h"
#include "game/common/types/member_type.h"
#include <string>

namespace game {
using namespace engine;

// Returns a sprite of the phone's sheet.
Sprite MobileSprite(std::string name);
Sprite MobileMemberSprite(MEMBER_TYPE member);

} // namespace game
