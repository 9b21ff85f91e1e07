// The player has reached a higher level.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class ProfileImageControl;

class PopupLevelUp : public Popup {
    POPUP(PopupLevelUp, LEVEL_UP)
  public:
    void Init(long currentLevel, long previousLevel);

  private:
    void OnWake() override;
    Async<> Celebrate();
    Ref<ProfileImageControl> ProfileImage;
    Ref<Text> BeforeLevelText, NextLevelText, FeatherMent, BeforeFeatherText, NextFeatherText, FeatherNotice;
    Ref<Object> FeatherArea;
    Ref<Button> TouchArea; // once everything has been shown
};

} // namespace game
