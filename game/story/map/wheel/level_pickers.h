// Two pickers of a difficulty level. The map's template uses neither.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"

namespace engine {
class Button;
}

namespace game {
using namespace engine;

class SelectItemControl;

// Easy, normal and hard, in a fold-out list.
class LevelOfDetailPanelControl : public Component {
    COMPONENT(LevelOfDetailPanelControl)
  public:
    void ShowPanel() { ListPanel->SetActive(true); }

    void OnSelect(int) { ListPanel->SetActive(false); }

    Event<int> OnSectLevelFunc;

  private:
    void OnStart() override;

    Ref<Object> ListPanel;
    Ref<Button> EasyButton, NormalButton, HardButton;
    Ref<SelectItemControl> CurrentLevel;
};

// A switch between normal and hard, which refuses hard until the group's story has passed chapter 5.
class LevelOfDifficultPanelControl : public Component {
    COMPONENT(LevelOfDifficultPanelControl)
  public:
    int CurrentLevel() const;
    void ChangeLevel();

    // Carries the index of the new level.
    Event<int> OnSectLevelFunc;

  private:
    void OnStart() override;

    Ref<SelectItemControl> CurrentLevelPanel;
};

} // namespace game
