// A row of tabs, of which one is selected, perhaps with arrows to its neighbours.
#pragma once
#include "game/media/sound_effect_type.h"
#include "game/ui/widgets/select_item_dynamic_control.h"

namespace engine {
class Button;
}

namespace game {

class TabButtonControl;

class TabControl : public SelectItemDynamicControl {
    COMPONENT(TabControl)
  public:
    // Connects the tabs and arrows, with no tab selected. Only the first call does anything.
    void Init();
    Ref<Object> AddItem() override;
    void Select(int index) override;
    // This plays when another tab is tapped.
    SoundEffectType TabSoundId = SoundEffectType::NONE;
    // Hides an arrow when there is no tab in its direction.
    bool HideNextPrevButton = false;

  private:
    void Join(Ref<Object> tab);
    void OnSelect(Ref<TabButtonControl> tab);
    // Either arrow may be null.
    Ref<Button> LeftButton, RightButton;
    bool isInit = false;
};

} // namespace game
