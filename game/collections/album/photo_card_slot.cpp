/*
 * Fills one card widget with what the player holds of a needed card, and turns a tap on it into
 * locking or into help with finding copies. SetData hides the marks first and then shows a lock,
 * the counts or neither. OnBtnCard later reads that visible state to choose its action, so the two
 * methods must agree on which parts are active.
 */
#include "game/collections/album/photo_card_slot.h"
#include "engine/core/describe.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/text.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/album/popup_photo_album.h"
#include "game/collections/collection_widgets.h"
#include "game/player/items/inventory_manager.h"
#include "game/ui/openers/collection_popups.h"

namespace game {
using Album = CPhotoAlbumManager;

DESCRIBE(PhotoCardSlot, Component, FIELD(_goCollectOn, "CollectOn"), FIELD(_goCollectOff, "CollectOff"), FIELD(_goNumber, "Number"),
         FIELD(_haveCount, "Number/Stand"), FIELD(_needCount, "Number/Need"), FIELD(_card, "Thumbnail/New_CharacterCard"),
         FIELD(_objCardLine, "CardLine", Optional), FIELD(_goLock, "Lock", Optional));

void PhotoCardSlot::SetData(stNeedItem need, int photoState, long photoId) {
    _needData = need;
    _albumIdx = photoId;
    for (Ref<Object> part : {_goNumber, _goCollectOn, _goCollectOff, _goLock, _objCardLine}) SetActiveIfPresent(part, false);
    _card->Init();
    _card->SetData(Album::GetShownCard(need.NeedItemId), 0, false, {this, &Self::OnBtnCard});
    _card->SetCardCover(false);
    // A taken photo shows the bare card, without counts, lock or line.
    if (photoState > PhotoNotTaken) return;

    // Locks are looked up under the counted card, not under the id in the need. One locked copy is
    // enough to show the lock.
    if (CInventoryManager::GetMemberCardLockCount(photoId, Album::GetCountedCard(need.NeedItemId)) >= 1) {
        _goCollectOn->SetActive(true);
        SetActiveIfPresent(_goLock, true);
    } else {
        ShowCounts();
    }
    ShowCardLine();
}

void PhotoCardSlot::ShowCounts() {
    // The usable count can be negative; the player sees 0 instead.
    int held = std::max(Album::GetUsableCardCount(_needData.NeedItemId, _albumIdx), 0);
    bool isEnough = held >= _needData.NeedItemCount;
    _haveCount->SetText(std::to_string(held));
    _needCount->SetText(Format("/ {0}", _needData.NeedItemCount));
    for (Ref<Text> count : {_haveCount, _needCount}) count->SetColor(StyleColor(isEnough ? "album-count" : "album-count-short"));
    _card->SetCardCover(!isEnough);
    _goCollectOn->SetActive(isEnough);
    _goCollectOff->SetActive(!isEnough);
    _goNumber->SetActive(true);
}

// The line marks the card whose photos the popup lists.
void PhotoCardSlot::ShowCardLine() {
    Ref<PopupPhotoAlbum> popup = PopupPhotoAlbum::Shown();
    if (!_objCardLine || !popup) return;
    long needed = _needData.NeedItemId;
    _objCardLine->SetActive(popup->Card() == needed || popup->Card() == Album::GetCountedCard(needed));
}

void PhotoCardSlot::OnBtnCard(CardClick click) {
    // Without an active CollectOn, or in a layout without a lock, the tap leads to where the card
    // is found. Otherwise the popup receives the opposite of the visible lock: true while it is
    // hidden.
    if (!_goCollectOn->IsActiveSelf() || !_goLock) return ShowWhereToGetCard(click.CardId);
    CollectionPopups::AlbumLockCard(!_goLock->IsActiveSelf(), _albumIdx, _needData.NeedItemId, _needData.NeedItemCount);
}

} // namespace game
