/*
 * Asks one question with one button, whose press locks a card's copies for a photo or frees them.
 * OpenUI keeps the photo and card ids and binds the button to the chosen direction. SendLock sends
 * them, stores the card that the server returns, and has the screens that depend on locks draw
 * themselves again. Leaving by the back button sends nothing.
 */
#include "game/collections/album/popup_album_lock.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/collections/album/list_view_object_ui.h"
#include "game/collections/album/photo_album_canvas_manager.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/album/popup_photo_album.h"
#include "game/collections/packets.h"
#include "game/common/records/card_db.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/ui/popup/popup_button_layout.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupAlbumLock::Kind = POPUP_TYPE::PHOTO_ALBUM_LOCK;
DESCRIBE(PopupAlbumLock, Popup, FIELD(_title, "Box/Title/Text"), FIELD(_dec, "Box/String1/Text"), FIELD(_cardInfo, "Box/String2/Text"),
         FIELD(lockNotice, "Box/String3"), FIELD(_uiCard), FIELD(_btnLayout, "Box/ButtonLayout"));

// Picks the screens by the present contents. In the album these are the list and the new marks,
// and nothing else is touched. Elsewhere the photo popup is refreshed if it is shown, and the card
// detail only within card management.
static void RefreshScreensThatShowLocks() {
    CONTENTS_TYPE contents = CSharedParameter::Instance().CurrentContents;
    if (contents == CONTENTS_TYPE::PHOTO_ALBUM) {
        if (Ref<ListViewObjectUI> list = ListViewObjectUI::Instance()) list->RefreshAllItem();
        // A locked card can complete a photo, or be missing from another one.
        if (Ref<PhotoAlbumCanvasManager> screen = PhotoAlbumCanvasManager::Instance()) screen->CheckViewIconNewMark();
        return;
    }
    if (Ref<PopupPhotoAlbum> popup = PopupPhotoAlbum::Shown()) popup->RefreshAllItem();
    Ref<ManagementCardInfoUI> detail = ManagementCardInfoUI::Instance();
    if (contents != CONTENTS_TYPE::CARD_MANAGERMENT || !detail) return;
    detail->InitCardInfo();
    detail->UpdateCardInfo();
    detail->UpdateSubUI();
}

void PopupAlbumLock::InitUI() { Find<Button>("Box/CloseBtn")->Bind(this, &Self::OnBackKeyPress); }

void PopupAlbumLock::OpenUI(bool isLockIn, long albumIdx, long cardId, int cardCount) {
    _albumIdx = albumIdx;
    _cardId = cardId;
    _uiCard->Init();
    _uiCard->SetData(CPhotoAlbumManager::GetShownCard(cardId), 0, false);
    _uiCard->SetCardCover(false);

    auto card = CItemManager::GetMemberCardData(CPhotoAlbumManager::GetCountedCard(cardId));
    _title->SetText(GetString(isLockIn ? "PhotoAlbum_Popup_LockIn_Title" : "PhotoAlbum_Popup_Unlock_Title"));
    _dec->SetText(GetString(isLockIn ? "PhotoAlbum_Popup_LockIn_Desc" : "PhotoAlbum_Popup_Unlock_Desc"));
    const char* info = isLockIn ? "PhotoAlbum_Popup_LockIn_Info" : "PhotoAlbum_Popup_Unlock_Info";
    // A card without member data gives an empty name instead of a null access.
    _cardInfo->SetText(GetStringFormat(info, card ? card->Name_ID : std::string(), cardCount));
    lockNotice->SetActive(isLockIn);

    _btnLayout->SetLayOutType(ButtonLayOutType::ONE);
    _btnLayout->SetButtonText("Common_OK");
    // The button carries the direction of this opening, while the ids are read from the members
    // when it is pressed.
    _btnLayout->Pressed.Bind(this, [this, isLockIn] { return SendLock(isLockIn); });
}

Async<> PopupAlbumLock::SendLock(bool isLockIn) {
    CS_ALBUM_LOCK request{.type = isLockIn, .album = _albumIdx, .card = _cardId};
    try {
        auto answer = co_await Send(request);
        // An answer without a changed card skips the update. Otherwise the inventory is written
        // first, so that it holds the new card by the time the screens refresh.
        if (Json changed = answer.Data["mcard"]) {
            CInventoryManager::SetMemberCardInvenItem(changed["result"].As<CARDDB>());
            RefreshScreensThatShowLocks();
        }
    } catch (const PacketException&) {
        // The player has been told, and the question is over either way.
    }
    Close();
}

void PopupAlbumLock::OnBackKeyPress() {
    CSoundManager::PlayTouchSound();
    Close();
}

} // namespace game
