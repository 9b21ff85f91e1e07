// The caller behind a ringing or running call.
#pragma once
#include "engine/core/object.h"
#include "game/common/types/member_type.h"

namespace game {
using namespace engine;

// Fills the parent with a copy of the closet's page and draws the member on it. Returns false if there is no such member.
bool PlaceDressedMember(MEMBER_TYPE member, Ref<Object> page, Ref<Object> parent);

} // namespace game
