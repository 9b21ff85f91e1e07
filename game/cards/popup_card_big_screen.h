// A member card, as large as the screen. Some are films.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class MediaPlayer;
}

namespace game {
using namespace engine;

class PopupCardBigScreen : public Popup {
    POPUP(PopupCardBigScreen, CARD_BIG_SCREEN)
  public:
    bool IsMovie() const { return false; }

    Ref<MediaPlayer> GetMediaPlayer() const; // none without a film
};

} // namespace game
