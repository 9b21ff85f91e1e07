// Rows that are made from a template, one by one. Long lists are a ListView.
#pragma once
#include "engine/core/object.h"

namespace game {
using namespace engine;

class SimpleContainer : public Component {
    COMPONENT(SimpleContainer)
  public:
    // Appends the row, unless it is listed already.
    virtual void AddItem(Ref<Object> row);
    // Destroys all rows.
    virtual void Init();
    // Destroys the rows, their parent and the template.
    virtual void Release();
    // Returns a copy of the template, to be passed to AddItem.
    Ref<Object> CreateAndGetNewItem() const;

    const std::vector<Ref<Object>>& GetItemList() const { return ObjectList; }

    Ref<Object> GetContainer() const { return ContentContainer; }

    Ref<Object> GetCopyItem() const { return CopyItem; }

  protected:
    void OnWake() override;
    // Null if the layout holds all rows.
    Ref<Object> CopyItem;
    Ref<Object> ContentContainer;
    std::vector<Ref<Object>> ObjectList;
};

} // namespace game
