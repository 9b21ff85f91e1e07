// A bar of named tabs that publishes the selected index. A tapped tab ignores further taps for a moment.
#pragma once
#include "engine/core/value.h"
#include <string>

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class TabBtn : public Component {
    COMPONENT(TabBtn)
  public:
    void SetName(std::string_view key);
    void SetNewIcon(bool isOn);
    void Select();
    void Deselect();
    // Forgets its widgets. The tab cannot be used afterwards.
    void Release();
    Ref<Button> Btn;
    // The tab's position in its bar.
    int Index = 0;
    Value<bool> IsSelected;

  private:
    void OnWake() override { Show(); }

    // Applies the name and the mark, which may be set before the tab wakes.
    void Show();
    Ref<Object> OnObject, OffObject, NewIcon;
    // The label in each look. Either may be null.
    Ref<Text> BtnNameOn, BtnNameOff;
    std::string name;
    bool isNew = false;
};

class TabController : public Component {
    COMPONENT(TabController)
  public:
    static constexpr int NoTab = -1;

    void SelectTab(int index);
    // Takes a string key for each tab, in order.
    void SetTabName(const std::vector<std::string>& names);
    void SetUseTab(int index);
    void SetUnUseTab(int index);
    bool CheckTabActive(int index) const;
    // Releases and forgets every tab.
    void Release();
    // While this is NoTab, a tap on any tab is a change, even on the tab that looks selected.
    Value<int> SelectedTabIndex;
    std::vector<Ref<TabBtn>> TabBtnList;

  private:
    void OnStart() override { SetTabBtnAndObserve(); }

    void SetTabBtnAndObserve();
    void Press(int index);
};

} // namespace game
