// Announces the second season over the season selection. It closes for its play button, its skip buttons and the back key.
#pragma once
#include "engine/core/object.h"
#include "game/ui/popup/popup.h"

namespace game {

class PopupAnotherSeasonSelect;

class PopupAnotherSeasonTutorial : public Popup {
    POPUP(PopupAnotherSeasonTutorial, ANOTHER_SEASON_TUTORIAL)
  public:
    // Shows the first text.
    void Initialized();
    // Moves the selection to the second season, unlocks that, and points at its play button.
    Async<> StepAnother2Move(Ref<PopupAnotherSeasonSelect> selection);
    void HIdeAll();

    // The marker is a locked play button on the first page. The tutorial itself leaves it hidden.
    void SetActivePlayDeactive(bool show) { ObjPlayDeactive->SetActive(show); }

    void SetPositionPlayDeactive(Vec3 position) { ObjPlayDeactive->SetWorldPosition(position); }

  private:
    void ShowPage(Ref<Object> page, const char* key);
    Async<> StepGotoMagicShop(Ref<Object> playButton);

    Ref<Object> firstPage, secondPage, ObjPlayDeactive;
};

} // namespace game
