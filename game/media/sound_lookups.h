// From a resource id to a loaded sound.
#pragma once

namespace game {

enum class SoundCategory;

struct SoundLookups {
    // Loads the sound and hands it to the sound manager. A negative id clears the category's clips instead.
    static bool GetSound(long resourceId, SoundCategory category);
    // Takes the sound out of the asset service's pool.
    static bool DeleteSound(long resourceId);
};

} // namespace game
