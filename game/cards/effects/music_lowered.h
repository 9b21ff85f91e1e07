// A guard that keeps the music quieter while a card effect plays.
#pragma once
#include "engine/core/ref.h"

namespace game {
using namespace engine;

class COptionParameter;
class CSoundManager;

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

} // namespace game
