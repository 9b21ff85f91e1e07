// Quieter music under an effect, a talk or a menu. The levels follow the volume that the player has chosen.
#pragma once
#include "engine/core/ref.h"

namespace game {
using namespace engine;

class COptionParameter;
class CSoundManager;

void LowerMusic();
void RestoreMusic();

// Keeps the music lowered while it lives.
class MusicLowered {
  public:
    [[nodiscard]] MusicLowered();
    MusicLowered(const MusicLowered&) = delete;
    ~MusicLowered();

  private:
    // When the game ends, these may go first.
    Ref<CSoundManager> sounds;
    Ref<COptionParameter> options;
};

// Pauses the music while it lives, so that whatever ends an effect or a film early does not leave it paused.
// The guards count: the music goes on when the last one has gone, and the end of an application pause does not resume it before.
struct MusicPaused {
    // Returns whether any such guard is alive.
    static bool IsInForce();

    [[nodiscard]] MusicPaused();
    MusicPaused(const MusicPaused&) = delete;
    ~MusicPaused();
};

} // namespace game
