/*
 * Builds a square of slot copies around the board's centre, and shows it whole or zoomed by
 * scaling and moving the board object alone. CO_CreateSlot has to finish before the other methods
 * can rely on the grid, because it adds a slot a frame. SetSlotData then returns to the whole view
 * and restores the opened slots, while taps leave through the callback as slot indexes.
 */
#include "game/gacha/board/board_grid.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "game/gacha/board/board_slot.h"
#include <algorithm>

namespace game {

DESCRIBE(BoardGrid, Component, FIELD(board, "Board"), FIELD(slotTemplate, "Slot"));

// The zoomed view holds the centred slot and two rings around it, so that a slot at the board's edge is still in sight.
static constexpr int Margin = 2, SlotsInView = 2 * Margin + 1;
static constexpr float Zoom = 1.6f;

int BoardGrid::CentredSlot(int slot, int side) {
    // With a side of 9, slot 0 has row and column 0, both become 2, and slot 20 is centred. With
    // 5, every slot leads to slot 12. A smaller side would cross the bounds, which std::clamp does
    // not allow.
    auto inside = [side](int line) { return std::clamp(line, Margin, side - 1 - Margin); };
    return inside(slot / side) * side + inside(slot % side);
}

Async<> BoardGrid::CO_CreateSlot(int sideLength, ValueCallback<int> onTap) {
    // Set before the early return, so that a grid that is kept reports to the new caller too.
    tapped = onTap;
    if (int(_uiSlotList.size()) == sideLength * sideLength) co_return;
    for (Ref<stUISlot> slot : std::exchange(_uiSlotList, {})) slot->GetObject().DetachAndDestroy();

    side = sideLength;
    float pitch = board->GetPlacement().size.x / (SlotsInView * Zoom);
    // The pitch is the board's width / (5 * 1.6), an eighth of it, so five slots fill the view at
    // full zoom. The base scale is thus 8 / side: 1.6 for a side of 5, about 0.89 for 9.
    float baseScale = SlotsInView * Zoom / float(side);
    _vt3BaseScale = {baseScale, baseScale, 1};
    float scale = pitch / slotTemplate->GetPlacement().size.x;
    float middle = float(side - 1) / 2;
    for (int index = 0; index < side * side; ++index) {
        Ref<Object> slot = slotTemplate->Copy(board, Format("Slot{0}", index));
        slot->SetPosition({(float(index % side) - middle) * pitch, (middle - float(index / side)) * pitch});
        slot->SetScale({scale, scale, 1});
        slot->SetActive(true);
        slot->Get<Button>()->Bind(this, [this, index] { OnSlotTapped(index); }, MediumRest);
        _uiSlotList.push_back(slot->Get<stUISlot>());
        co_await NextFrame();
    }
}

void BoardGrid::OnSlotTapped(int index) { tapped(index); }

void BoardGrid::SetSlotData(const std::vector<GachaBoardSelection>& selections) {
    board->SetPosition({});
    board->SetScale(_vt3BaseScale);
    for (Ref<stUISlot> slot : _uiSlotList) slot->SetDefaultBG();
    for (const GachaBoardSelection& opened : selections) {
        Ref<stUISlot> slot = SlotAt(opened.position);
        if (slot && !slot->IsOpen()) slot->ShowSettled(GetRewardRes(opened.rw_t, opened.rw_i));
    }
}

Ref<stUISlot> BoardGrid::SlotAt(int index) const { return index >= 0 && index < int(_uiSlotList.size()) ? _uiSlotList[index] : nullptr; }

std::vector<int> BoardGrid::HiddenSlots() const {
    std::vector<int> hidden;
    for (int index = 0; index < int(_uiSlotList.size()); ++index)
        if (!_uiSlotList[index]->IsOpen()) hidden.push_back(index);
    return hidden;
}

Vec3 BoardGrid::GetTargetPosition(int slot) const { return SlotAt(CentredSlot(slot, side))->GetObject().GetPlacement().position; }

Async<> BoardGrid::UpdateMove(int slot) {
    constexpr float MoveSeconds = 0.3f;
    ScaleTo(*board, {Zoom, Zoom, 1}, MoveSeconds, Ease::Linear);
    // Slot positions are in unscaled board units, hence the factor. The scaling above is not
    // awaited and runs beside this move for the same time.
    co_await MoveTo(*board, GetTargetPosition(slot) * -Zoom, MoveSeconds, Ease::Linear);
}

Async<> BoardGrid::ZoomOut() {
    constexpr float MoveSeconds = 0.15f;
    ScaleTo(*board, _vt3BaseScale, MoveSeconds, Ease::Linear);
    co_await MoveTo(*board, {}, MoveSeconds, Ease::Linear);
}

} // namespace game
