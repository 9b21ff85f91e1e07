/*
 * Lists the cards that a photo needs beside the player's usable copies, and offers to take the
 * photo once the collection is complete. OpenUI chooses the buttons and fills up to two rows.
 * OnBtnSnapShot asks the server, closes the popup and opens the photo on the big screen with the
 * camera effect. While OnTutorial is set, taps on the photo, card and close buttons go to it
 * instead of doing their work.
 */
#include "game/collections/album/popup_album_need_card.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/collection_widgets.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/ui/openers/collection_popups.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {
using Album = CPhotoAlbumManager;

const POPUP_TYPE PopupAlbumNeedCard::Kind = POPUP_TYPE::PHOTO_ALBUM_NEEDCARD;
DESCRIBE(PopupAlbumNeedCard, Popup, FIELD(_title, "Box/Title/Text"), FIELD(_goSlot1, "Box/SlotList01"), FIELD(_goSlot2, "Box/SlotList02"),
         FIELD(_goBtn1, "Box/ButtonLayout/Btn00"), FIELD(_goBtn2, "Box/ButtonLayout/Btn01"), FIELD(_goTextDec, "Box/String3"));

constexpr size_t MostCardsInOneRow = 4;

void PopupAlbumNeedCard::InitUI() {
    for (const char* path : {"Box/CloseBtn", "Box/ButtonLayout/Btn00", "Box/ButtonLayout/Btn01/CancelBtn"})
        Find<Button>(path)->Bind(this, &Self::OnBackKeyPress);
    Ref<Button> takePhoto = Find<Button>("Box/ButtonLayout/Btn01/OkBtn");
    takePhoto->Bind(this, &Self::OnBtnSnapShot);
    IgnoreTapsAtFirst(takePhoto->GetObject()); // It may lie over the photo that was tapped, and spends the cards.
}

void PopupAlbumNeedCard::OpenUI(long setGdid, long photoId) {
    InitUI();
    _setGdid = setGdid;
    _photoData = Album::GetAlbumData(photoId);
    bool canBeTaken = _photoData && Album::CollectRate(*_photoData) >= 1;
    _title->SetText(GetString(canBeTaken ? "PhotoAlbum_MakePhoto" : "PhotoAlbum_Info_NeedID"));
    _goBtn1->SetActive(!canBeTaken);
    _goBtn2->SetActive(canBeTaken);
    _goTextDec->SetActive(canBeTaken);

    // An unknown photo leaves the span empty, which hides both rows.
    std::span<const stNeedItem> cards;
    if (_photoData) cards = _photoData->NeedItem;
    // Up to 4 cards stay in the first row. More are split with the odd one on top: 5 cards give (5
    // + 1) / 2 = 3 and 2, and 7 give 4 and 3.
    size_t inFirstRow = cards.size() <= MostCardsInOneRow ? cards.size() : (cards.size() + 1) / 2;
    ShowRow(*_goSlot1, cards.first(inFirstRow));
    ShowRow(*_goSlot2, cards.subspan(inFirstRow));
}

void PopupAlbumNeedCard::ShowRow(Object& row, std::span<const stNeedItem> cards) {
    row.SetActive(!cards.empty());
    // The slots already exist in the row, so the ones past the last card are hidden rather than
    // removed.
    for (int index = 0; index < row.ChildCount(); ++index) {
        bool isUsed = index < int(cards.size());
        row.Child(index)->SetActive(isUsed);
        if (isUsed) ShowCard(*row.Child(index), cards[index]);
    }
}

void PopupAlbumNeedCard::ShowCard(Object& slot, stNeedItem need) {
    int usable = Album::GetUsableCardCount(need.NeedItemId, _photoData->Index);
    // With 2 usable copies of 3 needed the card is short: the text reads 2 / 3 with the 3 in red,
    // and the cover is on. With 3 or more it shows as collected.
    bool isShort = usable < need.NeedItemCount;
    std::string needed = isShort ? CountTexts::GetTextOfRedColor(need.NeedItemCount) : std::to_string(need.NeedItemCount);
    slot.Find("TextArea/Number/Stand")->Get<Text>()->SetText(std::to_string(usable));
    slot.Find("TextArea/Number/Need")->Get<Text>()->SetText(Format("/ {0}", needed));
    slot.Find("ItemImage/CollectOn")->SetActive(!isShort);
    slot.Find("ItemImage/CollectOff")->SetActive(isShort);

    Ref<CharacterCardItemUI> card = slot.Find("ItemImage/New_CharacterCard")->Get<CharacterCardItemUI>();
    card->Init();
    card->SetData(Album::GetShownCard(need.NeedItemId), 0, false, {this, &Self::OnBtnCard});
    card->SetCardCover(isShort);
}

Async<> PopupAlbumNeedCard::OnBtnSnapShot() {
    if (OnTutorial) co_return OnTutorial();
    if (_isWaitPacket) co_return;
    // The flag drops a second tap while the request is under way, and the scope clears it on each
    // way out, so a refused or failed request can be tried again.
    ScopedValue waiting(_isWaitPacket, true, false);
    CSoundManager::PlayTouchSound();
    try {
        if (!co_await Album::SendPacket_Album_SnapShot(_setGdid, _photoData->Index)) co_return;
    } catch (const PacketException&) {
        co_return;
    }
    Close(FirstButton);
    CollectionPopups::AlbumBigScreen(_setGdid, _photoData->Index, true);
}

void PopupAlbumNeedCard::OnBtnCard(CardClick click) {
    if (OnTutorial) return OnTutorial();
    ShowWhereToGetCard(click.CardId);
}

void PopupAlbumNeedCard::OnBackKeyPress() {
    if (OnTutorial) return OnTutorial();
    CSoundManager::PlayTouchSound();
    Close();
}

} // namespace game
