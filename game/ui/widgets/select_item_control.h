// Several objects in one place, of which one is shown; perhaps with a button for each.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"

namespace engine {
class Button;
}

namespace game {
using namespace engine;

class SelectItemControl : public Component {
    COMPONENT(SelectItemControl)
  public:
    void Init(int defaultsel = 0); // the first is shown; -1: none is
    void Init(std::vector<Ref<Object>> items); // others than the layout's; the first is shown
    void Select(int index);
    void SelectNext(bool isReverse); // true: after the last comes the first
    void SelectAll();
    void DeselectAll();
    void Release(); // the items go

    Ref<Object> GetActiveObject() const; // the first that is shown; none: none is
    int GetActiveIndex() const; // -1: none

    const std::vector<Ref<Object>>& GetObjectAll() const { return Item_List; }

    int CurrentIndex = 0; // -1: none

    Event<int> OnCLickFunc; // an item's own button was tapped, which has nothing else to do
    Event<int> OnSelectFunc; // so was the button that selects it

  private:
    void OnWake() override;
    void Bind();
    void Show(int from, int to); // hides the others
    std::vector<Ref<Object>> Item_List;
    std::vector<Ref<Button>> Button_List;
    bool Auto = true; // the first is selected at the start
    bool IsRemoveDeselect = true; // false: the items look the same all the time
};

} // namespace game
