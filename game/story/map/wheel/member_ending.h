// The effect that leads into the last story of a member.
#pragma once

namespace game {
using namespace engine;

// Types the member's line into a copy of the effect's template, plays the effect, and notes on the device that it has been seen.
Async<> PlayMemberEnding(Ref<Object> copy);

} // namespace game
