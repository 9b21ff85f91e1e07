// A short list that comes to rest with one row in its middle. The program does not use it.
#pragma once
#include "game/ui/widgets/simple_scroll_script.h"

namespace game {

class SimpleVerticalScrollCenterSorted : public SimpleScrollScript {
    COMPONENT(SimpleVerticalScrollCenterSorted)
  public:
    void AddItem(Ref<Object> row) override;
    // Centres this row, or the middle row if the index is out of range.
    void SetCenterPositionIndex(int index);

    int CenterPositionIndex() const { return centerPositionIndex; }

    // Raised for the centred row and for every other one, to set their looks.
    Event<Ref<Object>> centerItemAction, otherItemAction;

  private:
    void OnWake() override;
    void MakeRoom();
    void SnapArrange();
    void CheckCenterItem();
    // Returns the scroll offset that centres this row.
    float OffsetOf(int row) const;
    // This is -1 for an empty list.
    int centerPositionIndex = -1;
};

} // namespace game
