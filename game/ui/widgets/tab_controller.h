// A bar of tabs with names. It tells which is selected; a tap on one keeps that tab dead for a moment.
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
    Ref<Button> Btn;
    int Index = 0; // in its bar
    Value<bool> IsSelected;

  private:
    void OnWake() override { Show(); }

    void Show(); // what was said before it woke, too
    Ref<Object> OnObject, OffObject, NewIcon;
    Ref<Text> BtnNameOn, BtnNameOff; // the name in each look
    std::string name;
    bool isNew = false;
};

class TabController : public Component {
    COMPONENT(TabController)
  public:
    void SelectTab(int index);
    void SetTabName(const std::vector<std::string>& names); // a string key for each, in their order
    void SetUseTab(int index);
    void SetUnUseTab(int index);
    bool CheckTabActive(int index) const;
    void Release(); // lets its tabs go
    Value<int> SelectedTabIndex;
    std::vector<Ref<TabBtn>> TabBtnList;

  private:
    void OnStart() override { SetTabBtnAndObserve(); }

    void SetTabBtnAndObserve();
    Async<> Press(int index);
};

} // namespace game
