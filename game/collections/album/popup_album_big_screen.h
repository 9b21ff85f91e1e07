// A photo or film of the album, as large as the screen.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class PopupAlbumBigScreen : public Component {
    COMPONENT(PopupAlbumBigScreen)
  public:
    bool IsMovie() const { return false; }
    void OnPause(bool paused) override; // the film's
};

} // namespace game
