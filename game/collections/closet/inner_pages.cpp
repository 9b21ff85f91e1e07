// The closet's ways from the plain member page to the clothes lists and the stickers, and back.
#include "engine/anim/stored_tween.h"
#include "engine/ui/button.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/collections/closet/editor/cosmetic_speech_obj.h"
#include "game/collections/closet/editor/sticker_view_controller.h"
#include "game/collections/closet/menus/cosmetic_bot_menu.h"
#include "game/collections/closet/menus/cosmetic_tab.h"
#include "game/collections/closet/page/cosmetic_page_obj_info.h"
#include "game/player/state/member.h"
#include "game/ui/popup/popup_manager.h"
#include <utility>

namespace game {
using enum COSMETIC_ITEM_TYPE;
using enum CCosmeticManager::COSMETIC_STATE;
using PanelState = StickerViewController::StickerPanelState;

static CCosmeticManager& Model() { return CCosmeticManager::Instance(); }

// The clothes lists.

void CCosmeticCanvasManager::OnClickCloset(COSMETIC_TAB_TYPE tab) {
    Model().CosmeticState = CLOSET_EQUIP_PAGE;
    Model().OfferClothes(tab);
    _BackEvent = {};
    PlaySideMenuPanel();
    PlayHideDotGroupObject();
}

void CCosmeticCanvasManager::SetPreviewClothesPartsItems() {
    CCosmeticManager& model = Model();
    // The preview starts from what the member has equipped, and ReadPage then adds the stickers
    // and the bubble as they are on the page.
    for (COSMETIC_ITEM_TYPE slot : ClothesSlots) model.SetPreviewClothesPartsItemID(slot, model.CurrentMember()->GetEquipCosmeticID(slot));
    ReadPage();
}

// Puts the item on the page and into the preview. The other half of an outfit is read back only
// after UpdastePreViewClothesParts, because that call can change it; an earlier read would show
// the old half.
void CCosmeticCanvasManager::TryOn(COSMETIC_ITEM_TYPE slot, long itemId) {
    UpdateClothesPartsInClosetPage(slot, itemId);
    Model().UpdastePreViewClothesParts(slot, itemId);
    // A top or a bottom may have brought the other half back.
    if (slot == COSMETIC_TOP) UpdateClothesPartsInClosetPage(COSMETIC_BOTTOM, Model().GetPreviewClothesPartsItemID(COSMETIC_BOTTOM));
    if (slot == COSMETIC_BOTTOM) UpdateClothesPartsInClosetPage(COSMETIC_TOP, Model().GetPreviewClothesPartsItemID(COSMETIC_TOP));
    ChangeClothesButtonStatus(slot, itemId);
}

// The sticker page.

void CCosmeticCanvasManager::ReadPage() {
    Ref<CCosmeticPageObjInfo> page = GetCurrentCosmeticPage();
    // Without a page, the records of the last read stay in the model.
    if (!page) return;
    Model().change_sticker_Data = page->ReadStickers();
    // A bubble whose style this version lacks is not on the page, and its record stays as it is.
    if (Ref<CosmeticSpeechObj> bubble = page->GetBubble()) Model().change_speech_Data = bubble->Read();
}

bool CCosmeticCanvasManager::HasPendingChanges() {
    // The model knows the stickers on the page as of the last ReadPage, so newer edits would be
    // missed without this call. It also means that asking the question writes to the model.
    ReadPage();
    return Model().HasPendingChanges();
}

Ref<StickerViewController> CCosmeticCanvasManager::GetStickerViewController() const {
    // The component is added on the first request, and later calls find the same one. Without the
    // area, the result is null.
    return StickerViewArea ? StickerViewArea->GetOrAdd<StickerViewController>() : nullptr;
}

void CCosmeticCanvasManager::ShowStickerViewArea() {
    Model().CosmeticState = CLOSET_STICKER_PAGE;
    _BackEvent = {};
    SetCometicBotMenu(false, true);
    ChangePageScrolling(false);
    PlayHideDotGroupObject();
    Ref<StickerViewController> panel = GetStickerViewController();
    // NONE becomes STICKER, while a panel in speech mode stays there. SetTabMode returns early for
    // an unchanged mode, so coming back from the edit mode keeps the chosen set and the place in
    // the list.
    panel->SetTabMode(panel->eStickerPanelState == PanelState::SPEECH ? PanelState::SPEECH : PanelState::STICKER);
    PlayStickerMenuPanel();
    // Reads the flag and clears it in one step. If ReturnCosmeticSticker left with pending
    // changes, it called ActiveEnableButton(false) on the bubble, and the lines below undo that.
    if (!std::exchange(Model()._isRevertSaveMode, false)) return;
    Ref<CCosmeticPageObjInfo> page = GetCurrentCosmeticPage();
    if (page && page->GetBubble()) page->GetBubble()->ActiveEnableButton(true);
}

void CCosmeticCanvasManager::HideStickerViewArea() {
    CosmeticBotMenu->current_cosmetic_tab_type = COSMETIC_TAB_TYPE::NONE;
    RewindStickerMenuPanel();
    ShowCosmeticViewRootLayer();
    SetCometicBotMenu(true, false);
}

void CCosmeticCanvasManager::ShowStickerEditMode() {
    Model().CosmeticState = CLOSET_STICKER_EDIT_PAGE;
    // During editing, the way back leads to the sticker panel and not to the member page.
    _BackEvent = {this, &Self::ReturnCosmeticStickerPanel};
    HideMemberPageUI(true);
    editHint->SetActive(true);
    InactiveClothesSystemButton();
    RewindStickerMenuPanel();
}

void CCosmeticCanvasManager::HideStickerEditMode() {
    Model().CosmeticState = CLOSET_STICKER_PAGE;
    _BackEvent = {};
    ShowUI();
    editHint->SetActive(false);
    PlayStickerMenuPanel();
    // No sticker may stay selected after the edit mode, whether the player went back or deleted
    // the last one.
    GetStickerViewController()->AllStickerUndo();
    UpdateClothesSystemButton();
}

void CCosmeticCanvasManager::ShowStickerResetButton(bool isShown) {
    if (Ref<Object> button = StickerViewRootLayer->Find("StickerResetButton")) button->SetActive(isShown);
}

Async<> CCosmeticCanvasManager::SlideStickerPanelIn() {
    Ref<StoredTween> slide = StickerViewRootLayer->Get<StoredTween>();
    slide->Forwards();
    // The reset button appears only when the panel has finished its slide.
    co_await slide->End();
    ShowStickerResetButton(true);
}

void CCosmeticCanvasManager::PlayStickerMenuPanel() {
    StickerViewArea->SetActive(true);
    // The running slide is kept, so that RewindStickerMenuPanel can stop it.
    stickerPanelSlide = SlideStickerPanelIn();
}

void CCosmeticCanvasManager::RewindStickerMenuPanel() {
    // Stopping comes first. A slide that is still waiting for its end could otherwise show the
    // reset button again after it has been hidden here.
    stickerPanelSlide.Stop();
    StickerViewArea->SetActive(false);
    StickerViewRootLayer->Get<StoredTween>()->Rewind();
    ShowStickerResetButton(false);
}

// The ways back.

void CCosmeticCanvasManager::ReturnCosmeticSticker() {
    _BackEvent = {};
    CosmeticBotMenu->current_cosmetic_tab_type = COSMETIC_TAB_TYPE::NONE;
    // The answer decides between two ways back. Without changes, the member page is restored and
    // the sticker area is hidden. With changes, the menus return but CosmeticState stays as it is,
    // and the flag remains set for the next ShowStickerViewArea.
    Model()._isRevertSaveMode = HasPendingChanges();
    if (!Model()._isRevertSaveMode) {
        ReturnCosmeticMemberPage();
        return HideStickerViewArea();
    }
    Ref<CCosmeticPageObjInfo> page = GetCurrentCosmeticPage();
    if (page && page->GetBubble()) page->GetBubble()->ActiveEnableButton(false);
    ActivationClothesSystemButton();
    RewindCosmeticViewRootLayer();
    PlaySideMenuPanel();
    SetCometicBotMenu(true, false);
}

void CCosmeticCanvasManager::ReturnCosmeticStickerPanel() {
    HideStickerEditMode();
    ShowStickerViewArea();
}

void CCosmeticCanvasManager::ReturnCosmeticMemberPage() {
    Model().CosmeticState = CLOSET_MEMBER_PAGE;
    ShowUI();
    RestoreClothesParts();
    ReturnCosmeticMemberPageActiveState();
}

// Does the part of the return that leaves out ShowUI and RestoreClothesParts. It closes the
// popups, drops the preview and both flags, and lets the pages scroll again, so that the next
// visit to the closet's lists starts afresh.
void CCosmeticCanvasManager::ReturnCosmeticMemberPageActiveState() {
    CCosmeticManager& model = Model();
    model.CosmeticState = CLOSET_MEMBER_PAGE;
    model._isRevertSaveMode = model.isChangeClothes = false;
    CPopupManager::RemoveAllPopup();
    model.ResetPreviewClothesPartsDictionary();
    HideCosmeticViewRootLayer();
    _BackEvent = {};
    RewindSideMenuPanel(false);
    RewindHideDotGroupObject();
    EmptyClothesSlotList(false);
    CosmeticTab->SetOpenPartList(false);
    model.CheckClothPartsReddot();
    ChangePageScrolling(true);
}

} // namespace game
