// A photo or film of the album, as large as the screen.
#pragma once
#include "game/ui/popup/popup.h"

namespace game {
using namespace engine;

class PopupAlbumBigScreen : public Popup {
    POPUP(PopupAlbumBigScreen, PHOTO_ALBUM_BIG_SCREEN)
  public:
    bool IsMovie() const { return false; }

    void SetPaused(bool paused); // its film
};

} // namespace game
