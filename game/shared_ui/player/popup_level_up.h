// Celebrates a new level of the player, with the raised maximum of action points.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class ClipPlayer;
class Text;
} // namespace engine

namespace game {

class PopupLevelUp : public Popup {
    POPUP(PopupLevelUp)
  public:
    void Init(long currentLevel, long previousLevel);

  private:
    void OnWake() override;
    Async<> Celebrate();
    // The feathers stand for the maximum of action points.
    Ref<Text> BeforeLevelText, NextLevelText, BeforeFeatherText, NextFeatherText;
    Ref<ClipPlayer> Entrance;
    // Covers the screen once the entrance has been played.
    Ref<Button> TouchArea;
};

} // namespace game
