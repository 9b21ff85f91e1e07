// A row that holds several items side by side, as its layout has them.
#pragma once
#include "engine/core/object.h"

namespace game {
using namespace engine;

class ListItemContainer : public Component {
    COMPONENT(ListItemContainer)
  public:
    const std::vector<Ref<Object>>& ItemList() const { return _itemList; }

  private:
    void OnWake() override { _itemList = GetObject().Children(); }

    std::vector<Ref<Object>> _itemList;
};

} // namespace game
