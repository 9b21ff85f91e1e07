// A member card, as large as the screen. Some are films.
#pragma once
#include "engine/core/component.h"

namespace engine {
class MediaPlayer;
}

namespace game {
using namespace engine;

class PopupCardBigScreen : public Component {
    COMPONENT(PopupCardBigScreen)
  public:
    bool IsMovie() const { return false; }
    Ref<MediaPlayer> GetMediaPlayer() const; // none without a film
};

} // namespace game
