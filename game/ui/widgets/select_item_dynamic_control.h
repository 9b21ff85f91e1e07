// Items that are made from a template, of which one is selected. Its owner gives each its look.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"

namespace game {
using namespace engine;

class SimpleContainer;

class SelectItemDynamicControl : public Component {
    COMPONENT(SelectItemDynamicControl)
  public:
    // Destroys all items.
    void Initialize();
    // Appends a copy of the template, which a tap selects.
    virtual Ref<Object> AddItem();
    virtual void Select(int index);
    // With isReverse, the first item follows the last.
    void SelectNext(bool isReverse);
    // Returns the first item that is shown, or null.
    Ref<Object> GetActiveObject() const;

    const std::vector<Ref<Object>>& GetItemList() const { return Item_List; }

    // This is -1 while nothing is selected.
    int CurrentIndex = -1;

    Event<int> OnSelectFunc;
    // Raised for the selected item and for every other one, to set their looks.
    Event<Ref<Object>> ItemEnableFunc, ItemDisableFunc;

  protected:
    int IndexOf(Ref<Object> item) const;
    // Returns false if the item is selected already.
    bool Switch(int index);

  private:
    // Null if the layout holds all items.
    Ref<SimpleContainer> Container;
    std::vector<Ref<Object>> Item_List;
};

} // namespace game
