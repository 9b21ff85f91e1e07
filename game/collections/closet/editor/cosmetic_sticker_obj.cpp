/*
 * Shows one placed sticker and lets the player select, move, scale, turn and delete it. The record
 * in _data is the source for scale and angle, and gestures write their results back to it and set
 * the model's isChangeStickersInfo. Dragging comes through pointer events, while pinching is
 * worked out in OnFrame, and the gesture's state keeps the two apart. Selection and deletion go
 * through the open sticker panel.
 */
#include "game/collections/closet/editor/cosmetic_sticker_obj.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/collections/closet/editor/sticker_view_controller.h"
#include "game/player/items/item_manager.h"
#include <cmath>

namespace game {

DESCRIBE(CosmeticStickerObj, Component, FIELD(stickerImg, "Image"), FIELD(SelectedObj, "Frame"), FIELD(btn_Delete, "Frame/Delete"));

void CosmeticStickerObj::OnWake() {
    stickerImg->GetObject().Get<Button>()->Bind(this, &Self::OnTapped, ShortRest);
    btn_Delete->Bind(this, &Self::OnDeleteTapped, ShortRest);
    Ref<PointerEvents> drags = GetObject().GetOrAdd<PointerEvents>();
    drags->dragged.Bind(this, &Self::OnDrag);
    drags->dragEnded.Bind(this, &Self::OnEndDrag);
    CCosmeticManager::Instance().CosmeticState.Bind(this, &Self::OnClosetStateChanged);
}

void CosmeticStickerObj::OnClosetStateChanged() {
    bool isDecorating = CCosmeticManager::Instance().IsDecorating();
    stickerImg->SetTouchable(isDecorating);
    if (isDecorating) KeepOnPage(); // It may have been placed on a wider screen.
}

void CosmeticStickerObj::Initialized() {
    isToucuEnble = false;
    _isSelected = false;
    // The gesture starts from the record's scale, so SetData must store the record before it calls
    // this.
    gesture.ResetControlState(_data.scale.x);
}

void CosmeticStickerObj::SetData(const CosmeticStickerData& record) {
    _data = record;
    Initialized();
    auto item = CItemManager::GetCosmeticData(record.gdid);
    // Without a picture the record is kept, but the object is not placed, as its size comes from
    // the sprite.
    if (!ResourceLookups::GetSprite(item ? item->ResourceID : 0, stickerImg)) return;
    GetObject().SetPosition({record.position.x, record.position.y});
    ShowScaleAndAngle();
}

// Only the image is scaled. The frame follows by its size, so that its line and its delete button keep theirs.
void CosmeticStickerObj::ShowScaleAndAngle() {
    Vec2 scale{_data.scale.x, _data.scale.y};
    stickerImg->GetObject().SetScale({scale.x, scale.y, 1});
    // A sprite of 100 by 80 at scale 1.5 gives a frame of 150 by 120.
    GetObject().SetSize(stickerImg->GetSprite().Size() * scale);
    GetObject().SetAngles({0, 0, _data.rotation});
    btn_Delete->GetObject().SetAngles({0, 0, -_data.rotation}); // A turned cross would read as a plus.
}

void CosmeticStickerObj::KeepOnPage() {
    if (GetObject().IsRoot()) return; // It has just been deleted.
    Vec3 position = GetObject().GetPlacement().position;
    Vec2 page = GetObject().Parent().GetSize();
    // Positions count from the page's middle, so a page 1000 wide allows -500 to 500. Only the
    // sticker's own position is limited, so its edges may stick out. The record is not changed
    // here.
    GetObject().SetPosition({Clamp(position.x, -page.x / 2, page.x / 2), Clamp(position.y, -page.y / 2, page.y / 2)});
}

void CosmeticStickerObj::Selected(bool isSelected) {
    _isSelected = isSelected;
    // The delete button is part of the frame and disappears with it.
    SelectedObj->SetActive(isSelected);
}

void CosmeticStickerObj::OnTapped() {
    CCosmeticManager& model = CCosmeticManager::Instance();
    Ref<StickerViewController> panel = StickerViewController::Current();
    // While changes from the sticker page wait to be saved or restored, a tap does nothing.
    if (panel && model.IsDecorating() && !model._isRevertSaveMode) {
        isToucuEnble = true;
        StickerViewController::EnterEditMode();
        panel->ClickStickerSelected(this);
        // This comes after the panel's call, so the sticker ends up selected whatever that does to
        // the selection.
        Selected(true);
    }
}

void CosmeticStickerObj::OnDeleteTapped() {
    if (Ref<StickerViewController> panel = StickerViewController::Current()) panel->DeleteSticker(this);
}

void CosmeticStickerObj::OnFrame() {
    constexpr float FullTurn = 360;
    if (!TakesGestures()) return;
    // The state is read before Step, which may end the pinch. The frame hidden during scaling can
    // then be shown again.
    bool wasScaling = gesture.GetState() == StickerGesture::State::Scaling;
    std::optional<StickerGesture::Pinch> pinch = gesture.Step(Input::Fingers(), _data.scale.x);
    if (!pinch) {
        if (wasScaling) SelectedObj->SetActive(true);
        return;
    }
    _data.scale = {pinch->scale, pinch->scale};
    // Adding a full turn keeps small negative results in range: 5 and a turn of -10 give 355,
    // while 350 and 20 give 10.
    _data.rotation = std::fmod(_data.rotation + pinch->turn + FullTurn, FullTurn);
    ShowScaleAndAngle();
    CCosmeticManager::Instance().isChangeStickersInfo = true;
    SelectedObj->SetActive(false);
}

void CosmeticStickerObj::OnDrag(Touch touch) {
    // A drag with a second finger down belongs to the pinch and must not move the sticker too.
    if (!TakesGestures() || gesture.GetState() != StickerGesture::State::OneFinger) return;
    GetObject().SetWorldPosition(touch.position);
    // This must come before StorePosition, so that the record gets the limited position.
    KeepOnPage();
    StorePosition(); // The back key can end the editing before the finger is lifted.
    SelectedObj->SetActive(false);
}

void CosmeticStickerObj::OnEndDrag() {
    if (!TakesGestures()) return;
    StorePosition();
    SelectedObj->SetActive(true);
}

void CosmeticStickerObj::StorePosition() {
    Vec3 position = GetObject().GetPlacement().position;
    // This is the position relative to the parent, the same kind that SetData puts back.
    _data.position = {position.x, position.y};
    CCosmeticManager::Instance().isChangeStickersInfo = true;
}

} // namespace game
