// Asks whether to leave the game. It answers when the player stays. Films wait behind it.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class MediaPlayer;
} // namespace engine

namespace game {

class Popup_Exit : public Popup {
    POPUP(Popup_Exit)
  public:
    // Returns the open question, or null.
    static Ref<Popup_Exit> Shown();
    static void ExitGame();

  private:
    void OnWake() override;
    void OnDestroy() override;

    Ref<Button> exit, stay, close;
    std::vector<Ref<MediaPlayer>> heldFilms;
};

} // namespace game
