// What the player reads when the server refuses a request. A few refusals are left to whoever has asked.
// Defined in wiring/packets/refusals.cpp.
#pragma once
#include "engine/data/json.h"
#include "game/common/errors/error_code.h"

namespace game {
using namespace engine;

void ShowErrorPopup(int answeringId, ERROR_CODE code, const Json& answer);

} // namespace game
