// Quieter music under an effect, a talk or a menu, and none under a voice or a film.
#pragma once
#include "engine/core/ref.h"

namespace game {
using namespace engine;

class CSoundManager;

// Keeps the music lowered while it lives. The guards count: the music is back when the last one has gone.
class MusicLowered {
  public:
    [[nodiscard]] MusicLowered();
    MusicLowered(const MusicLowered&) = delete;
    ~MusicLowered();

  private:
    Ref<CSoundManager> sounds; // It may go first when the game ends.
};

// Keeps the music paused while it lives, and music that starts meanwhile, too. The end of an application pause does not resume it.
class MusicPaused {
  public:
    [[nodiscard]] MusicPaused();
    MusicPaused(const MusicPaused&) = delete;
    ~MusicPaused();

  private:
    Ref<CSoundManager> sounds;
};

} // namespace game
