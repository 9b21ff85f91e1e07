// Rows that are made from a template, one by one. Long lists are a ListView.
#pragma once
#include "engine/core/object.h"

namespace game {
using namespace engine;

class SimpleContainer : public Component {
    COMPONENT(SimpleContainer)
  public:
    virtual void AddItem(Ref<Object> row); // at the end, once
    virtual void Init(); // none is left
    virtual void Release(); // nor the template: its screen is left
    Ref<Object> CreateAndGetNewItem() const; // not in the list yet

    const std::vector<Ref<Object>>& GetItemList() const { return ObjectList; }

    Ref<Object> GetContainer() const { return ContentContainer; }

    Ref<Object> GetCopyItem() const { return CopyItem; }

  protected:
    void OnWake() override;
    Ref<Object> CopyItem; // none where all rows stand in the layout
    Ref<Object> ContentContainer;
    std::vector<Ref<Object>> ObjectList;
};

} // namespace game
