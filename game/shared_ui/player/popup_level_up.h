// The player has reached a higher level.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class ClipPlayer;
class Text;
} // namespace engine

namespace game {

class PopupLevelUp : public Popup {
    POPUP(PopupLevelUp, LEVEL_UP)
  public:
    void Init(long currentLevel, long previousLevel);

  private:
    void OnWake() override;
    Async<> Celebrate();
    Ref<Text> BeforeLevelText, NextLevelText, BeforeFeatherText, NextFeatherText; // feathers: the most action points
    Ref<ClipPlayer> Entrance;
    Ref<Button> TouchArea; // everywhere, once all has been shown
};

} // namespace game
