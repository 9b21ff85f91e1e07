#include "game/collections/album/popup_photo_album.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/album/photo_list_slot.h"
#include "game/net/packet/is_granted.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/shown_popup.h"

namespace game {
using Album = CPhotoAlbumManager;

const POPUP_TYPE PopupPhotoAlbum::Kind = POPUP_TYPE::PHOTO_ALBUM;
DESCRIBE(PopupPhotoAlbum, Popup, FIELD(mLoopListView, "Box/List/Scroll View"));

Ref<PopupPhotoAlbum> PopupPhotoAlbum::Shown() { return ShownPopup<Self>(); }

void PopupPhotoAlbum::Init() {
    if (Ref<Button> close = Find<Button>("Box/Btn_Close")) close->Bind(this, &Self::OnBackKeyPress);
    mLoopListView->Bind(this, &Self::RowAt);
}

void PopupPhotoAlbum::SetData(long card) {
    CurCardIdx = card;
    RunWhileAlive(ListPhotos());
}

Async<> PopupPhotoAlbum::ListPhotos() {
    if (!co_await IsGranted(Album::SendPacket_Album_Top())) co_return;
    _listPhoto.clear();
    for (long id : Album::GetPhotoAlbumToMemberCard(CurCardIdx)) {
        Album::Photo photo = Album::GetAlbumData(id);
        Album::Set set = Album::GetAlbumSetData(Album::GetAlbumTabIndexForPhoto(id));
        if (photo && set) _listPhoto.push_back({set->Index, photo});
    }
    // The frame settles before its list is measured.
    co_await EndOfFrame();
    co_await EndOfFrame();
    mLoopListView->SetCount(int(_listPhoto.size()));
}

Component* PopupPhotoAlbum::RowAt(int index) {
    if (index >= int(_listPhoto.size())) return nullptr;
    auto* row = mLoopListView->Take<PhotoListSlot>("Popup_PhotoAlbumListSlot");
    row->SetData(_listPhoto[index]);
    row->ActButton = {this, &Self::GoToPhoto};
    return row;
}

void PopupPhotoAlbum::RefreshAllItem() {
    if (mLoopListView->IsSetUp()) mLoopListView->Refresh();
}

void PopupPhotoAlbum::GoToPhoto(long photoId) {
    Album::Instance().NaviShowPhotoIdx = Album::GetAlbumTabIndexForPhoto(photoId);
    NavigationManager::GotoContent(CUIId::PHOTO_ALBUM);
    Close();
}

} // namespace game
