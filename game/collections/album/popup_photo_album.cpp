/*
 * Keeps a vector of the photos that need one card and feeds it to the list by index. SetData
 * starts ListPhotos, which waits for the server, fills the vector and sets the row count; the list
 * then asks RowAt for its rows. A tapped row calls GoToPhoto through its ActButton.
 */
#include "game/collections/album/popup_photo_album.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/album/photo_list_slot.h"
#include "game/net/packet/is_granted.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/shown_popup.h"

namespace game {
using Album = CPhotoAlbumManager;

const POPUP_TYPE PopupPhotoAlbum::Kind = POPUP_TYPE::PHOTO_ALBUM;
DESCRIBE(PopupPhotoAlbum, Popup, FIELD(closeButton, "Box/Btn_Close"), FIELD(list, "Box/List/Scroll View"));

Ref<PopupPhotoAlbum> PopupPhotoAlbum::Shown() { return ShownPopup<Self>(); }

void PopupPhotoAlbum::Init() {
    closeButton->Bind(this, &Self::OnBackKeyPress);
    list->Bind(this, &Self::RowAt);
}

void PopupPhotoAlbum::SetData(long newCard) {
    card = newCard;
    RunWhileAlive(ListPhotos());
}

Async<> PopupPhotoAlbum::ListPhotos() {
    if (!co_await IsGranted(Album::SendPacket_Album_Top())) co_return;
    // Cleared only after the grant, so a refusal leaves the list as it was. Nothing suspends
    // between here and SetCount, so the vector and the count change together.
    photos.clear();
    for (long id : Album::GetPhotoAlbumToMemberCard(card)) {
        Album::Photo photo = Album::GetAlbumData(id);
        Album::Set set = Album::GetAlbumSetData(Album::GetAlbumTabIndexForPhoto(id));
        // An id without photo data or set data gets no row, so the count comes from the vector and
        // not from the ids.
        if (photo && set) photos.push_back({set->Index, photo});
    }
    list->SetCount(int(photos.size()));
}

Component* PopupPhotoAlbum::RowAt(int index) {
    auto* row = list->Take<PhotoListSlot>("Popup_PhotoAlbumListSlot");
    row->SetData(photos[index]);
    row->ActButton = {this, &Self::GoToPhoto};
    return row;
}

void PopupPhotoAlbum::RefreshAllItem() { list->Refresh(); }

void PopupPhotoAlbum::GoToPhoto(long photoId) {
    Album::Instance().NaviShowPhotoIdx = Album::GetAlbumTabIndexForPhoto(photoId);
    NavigationManager::GotoContent(CUIId::PHOTO_ALBUM);
    Close();
}

} // namespace game
