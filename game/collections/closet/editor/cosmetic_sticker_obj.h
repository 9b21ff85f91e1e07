// One sticker on a member's page. A tap selects it; then it can be moved, scaled, turned and deleted.
#pragma once
#include "engine/input/pointer.h"
#include "game/collections/closet/editor/sticker_gesture.h"
#include "game/common/records/cosmetic_records.h"

namespace engine {
class Button;
class Image;
} // namespace engine

namespace game {

class CosmeticStickerObj : public Component {
    COMPONENT(CosmeticStickerObj)
  public:
    // Deselects the sticker, and switches its gestures off until it is tapped.
    void Initialized();
    // Shows a record. One of an unknown item shows nothing, but is kept, so that a save does not lose it.
    void SetData(const CosmeticStickerData& record);
    void Selected(bool isSelected);

    CosmeticStickerData _data;

  private:
    void OnWake() override;
    void OnFrame() override;
    void OnClosetStateChanged();
    void OnTapped();
    void OnDeleteTapped();
    void OnDrag(Touch touch);
    void OnEndDrag();
    void StorePosition();

    bool TakesGestures() const { return isToucuEnble && _isSelected; }

    // Moves the centre back onto the page. Beyond the edge, the sticker could not be selected any more.
    void KeepOnPage();
    void ShowScaleAndAngle();

    Ref<Image> stickerImg;
    Ref<Object> SelectedObj;
    Ref<Button> btn_Delete;
    StickerGesture gesture;
    bool isToucuEnble = false, _isSelected = false;
};

} // namespace game
