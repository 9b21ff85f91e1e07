// The second season's own parts of the mission pages, as far as the shared pages call them.
#pragma once
#include "engine/core/stage.h"
#include "game/app/core/callback.h"
#include "game/ui/popup/popup.h"

namespace game {

class AnotherTwoMissionMemberCardSelectControl : public Component {
    COMPONENT(AnotherTwoMissionMemberCardSelectControl)
  public:
    static Ref<AnotherTwoMissionMemberCardSelectControl> Instance() { return Stage::Find<Self>(true); }

    void AllMatchObjectEffectOff();
};

class AnotherTwoMissionStaffDialogueControl : public Component {
    COMPONENT(AnotherTwoMissionStaffDialogueControl)
  public:
    void SetDataCloseMent();

    Callback NextButtonFunc;
};

class PopupAnotherTwoMissionTutorial : public Popup {
    POPUP(PopupAnotherTwoMissionTutorial, ANOTHER_TWO_MISSION_TUTORIAL)
  public:
    // Advances the tutorial to its next step.
    void ChangeCardSelect();
    // Stops the tutorial and closes it.
    void Remove();
};

} // namespace game
