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
    // Selects the first item, or none for -1.
    void Init(int defaultsel = 0);
    // Replaces the layout's items and selects the first.
    void Init(std::vector<Ref<Object>> items);
    void Select(int index);
    // With isReverse, the first item follows the last.
    void SelectNext(bool isReverse);
    void SelectAll();
    void DeselectAll();
    // Destroys the items.
    void Release();

    // Returns the first item that is shown, or null.
    Ref<Object> GetActiveObject() const;
    // Returns the index of the first item that is shown, or -1.
    int GetActiveIndex() const;

    const std::vector<Ref<Object>>& GetObjectAll() const { return Item_List; }

    // This is -1 after DeselectAll.
    int CurrentIndex = 0;

    // Raised when an item's own button is tapped, unless that button has another handler.
    Event<int> OnCLickFunc;
    // Raised when a selector button is tapped.
    Event<int> OnSelectFunc;

  private:
    void OnWake() override;
    void Bind();
    // Shows the items from `from` up to, but not including, `to`, and hides the others.
    void Show(int from, int to);
    std::vector<Ref<Object>> Item_List;
    std::vector<Ref<Button>> Button_List;
    // Selects the first item when the component wakes.
    bool Auto = true;
    // If this is false, selecting only records the index.
    bool IsRemoveDeselect = true;
};

} // namespace game
