// A short list that comes to rest with one row in its middle.
#pragma once
#include "game/ui/widgets/simple_scroll_script.h"

namespace game {

class SimpleVerticalScrollCenterSorted : public SimpleScrollScript {
    COMPONENT(SimpleVerticalScrollCenterSorted)
  public:
    void AddItem(Ref<Object> row) override;
    void SetCenterPositionIndex(int index); // no such row: the middle one

    int CenterPositionIndex() const { return centerPositionIndex; }

    Event<Ref<Object>> centerItemAction, otherItemAction; // the look of the row in the middle, and of each other

  private:
    void OnWake() override;
    void MakeRoom();
    void SnapArrange();
    void CheckCenterItem();
    float OffsetOf(int row) const; // of the list, with this row in the middle
    int centerPositionIndex = -1; // none
};

} // namespace game
