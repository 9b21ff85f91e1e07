/*
 * Holds the set of one album tab and hands it to the slot that shows it: opening looks the set up
 * by tab, an update passes the same set again, and after a release an update does nothing.
 */
#include "game/collections/album/photo_view_object_ui.h"
#include "engine/core/describe.h"
#include "game/collections/album/photo_set_slot.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

DESCRIBE(PhotoViewObjectUI, Component, FIELD(_uiSetSlot, "BasePhotoSet"));

bool IsAlbumTutorialAhead() {
    const TutorialManager& tutorial = TutorialManager::Instance();
    return tutorial.IsTutorial && tutorial.CurrentStep < TutorialSteps::Finished;
}

void PhotoViewObjectUI::OpenUI(int tab) {
    _albumSetData = CPhotoAlbumManager::GetAlbumSetData(tab);
    if (!_albumSetData) return;
    SetActive(true);
    UpdateUI();
}

void PhotoViewObjectUI::UpdateUI() {
    if (_albumSetData) _uiSetSlot->SetData(_albumSetData);
}

void PhotoViewObjectUI::Release() {
    if (_uiSetSlot) _uiSetSlot->Release();
    _albumSetData = nullptr;
}

} // namespace game
