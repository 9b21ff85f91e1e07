// A row of tabs, of which one is chosen. Each is a Button with a look for "On" and one for "Off"; they stand in the layout or
// are made from its template.
#pragma once
#include "engine/core/value.h"
#include "game/media/sound_effect_type.h"
#include "game/ui/widgets/simple_container.h"

namespace engine {
class Button;
}

namespace game {

class TabControl : public SimpleContainer {
    COMPONENT(TabControl)
  public:
    void Init() override; // none is left
    void AddItem(Ref<Object> tab) override;
    void Select(int index);
    void SelectNext(bool isReverse);                    // true: after the last comes the first
    Value<int> CurrentIndex = -1;                       // -1: none
    SoundEffectType TabSoundId = SoundEffectType::NONE; // of a tap on another tab

  protected:
    void OnWake() override;

  private:
    void OnTab(int index);
    void ShowArrows();
    Ref<Button> LeftButton, RightButton; // to the neighbours; either may be none
    bool HideNextPrevButton = false;     // where there is no neighbour
};

class TabController : public TabControl { // a bar of them, with names; the first one is chosen at the start
    COMPONENT(TabController)
  public:
    void SetTabName(const std::vector<std::string>& keys); // a string key for each, in their order
    void SetUseTab(int index) { ObjectList.at(index)->SetActive(true); }
    void SetUnUseTab(int index) { ObjectList.at(index)->SetActive(false); }
    bool CheckTabActive(int index) const { return ObjectList.at(index)->IsActive(); }

  private:
    void OnWake() override;
};

} // namespace game
