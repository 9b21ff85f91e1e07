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
    void Init(); // once, when its tabs are there: none is selected
    Ref<Object> AddItem() override;
    void Select(int index) override;
    SoundEffectType TabSoundId = SoundEffectType::NONE; // of a tap on another tab
    bool HideNextPrevButton = false; // an arrow goes where there is no neighbour

  private:
    void Join(Ref<Object> tab);
    void OnSelect(Ref<TabButtonControl> tab);
    Ref<Button> LeftButton, RightButton; // either may be none
    bool isInit = false;
};

} // namespace game
