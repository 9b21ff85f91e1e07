// The square grid of a gacha board's slots, which zooms in on the selected one.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/value_callback.h"
#include "game/common/records/gacha_records.h"

namespace game {

class stUISlot;

class BoardGrid : public Component {
    COMPONENT(BoardGrid)
  public:
    static constexpr int LeastSide = 5, LargestSide = 9;

    // Returns the slot to centre when this one is selected: the board never centres one of its two outer rings.
    static int CentredSlot(int slot, int side);

    // Makes the slots, one a frame. A grid that has this side length already keeps its slots.
    Async<> CO_CreateSlot(int sideLength, ValueCallback<int> onTap);
    // Shows these slots as opened, all others as hidden, and the whole board. Of two selections of one slot the first counts.
    void SetSlotData(const std::vector<GachaBoardSelection>& selections);
    // Returns the slot, or null.
    Ref<stUISlot> SlotAt(int index) const;
    // Returns the indexes of the slots that have not been opened.
    std::vector<int> HiddenSlots() const;
    // Pans and zooms to a slot.
    Async<> UpdateMove(int slot);
    // Shows the whole board again.
    Async<> ZoomOut();

  private:
    // Returns the point of the board that is centred when this slot is selected.
    Vec3 GetTargetPosition(int slot) const;
    void OnSlotTapped(int index);

    Ref<Object> board, slotTemplate;
    std::vector<Ref<stUISlot>> _uiSlotList;
    ValueCallback<int> tapped;
    int side = 0;
    // At this scale the whole board fills the view.
    Vec3 _vt3BaseScale{1, 1, 1};
};

} // namespace game
