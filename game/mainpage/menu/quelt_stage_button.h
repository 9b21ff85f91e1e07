// A lobby button that tells where the group's story stands.
#pragma once
#include "game/mainpage/menu/menu_button.h"

namespace game {

class QueltStageButton : public AMenuButton {
    COMPONENT(QueltStageButton)
  public:
    void SetMissionData();

  private:
    Ref<Text> ChapterMission;
};

} // namespace game
