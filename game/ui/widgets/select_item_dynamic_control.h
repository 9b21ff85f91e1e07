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
    void Initialize(); // none is left
    virtual Ref<Object> AddItem(); // a new one, at the end; a tap selects it
    virtual void Select(int index);
    void SelectNext(bool isReverse); // true: after the last comes the first
    Ref<Object> GetActiveObject() const; // the first that is shown; none: none is

    const std::vector<Ref<Object>>& GetItemList() const { return Item_List; }

    int CurrentIndex = -1; // none

    Event<int> OnSelectFunc;
    Event<Ref<Object>> ItemEnableFunc, ItemDisableFunc; // the look of the selected one, and of each other

  protected:
    int IndexOf(Ref<Object> item) const;
    bool Switch(int index); // false: it is selected already

  private:
    Ref<SimpleContainer> Container; // none where all items stand in the layout
    std::vector<Ref<Object>> Item_List;
};

} // namespace game
