// The effect that leads into the last story of a member.
#pragma once

namespace game {
using namespace engine;

// Pauses the music while it lives, so that whatever ends the effect early does not leave it paused.
struct MusicPaused {
    [[nodiscard]] MusicPaused();
    MusicPaused(const MusicPaused&) = delete;
    ~MusicPaused();
};

// Types the member's line into a copy of the effect's template, plays the effect, and notes on the device that it has been seen.
Async<> PlayMemberEnding(Ref<Object> copy);

} // namespace game
