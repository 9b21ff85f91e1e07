// The tutorial that reveals a member's first card on the story map.
#pragma once
#include "game/common/types/member_type.h"
#include "game/ui/popup/popup.h"

namespace game {

class MainStreamMapControl;

class TutorialGetCard : public Popup {
    POPUP(TutorialGetCard, TUTORIAL_CARD_GET)
  public:
    // The second member may be MEMBER_NONE.
    void StageMapCardGet(MEMBER_TYPE memberType, MEMBER_TYPE memberType2, Ref<MainStreamMapControl> mapControl);
};

} // namespace game
