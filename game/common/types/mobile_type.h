// The kinds of phone events.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum class MOBILE_TYPE { NONE = 0, SMS = 1, VOICE_CALL = 2, VIDEO_CALL = 3, SNS = 4 };
const EnumName* NamesOf(MOBILE_TYPE);

} // namespace game
