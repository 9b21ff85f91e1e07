/*
 * Shows one card full screen, as a movie when its file is on the device and otherwise as a
 * picture. Open hides the HUD, takes the back event and starts the timer that brings in the bars;
 * SetData then fills in the card. The thumbnail stands in until the fetched picture replaces it.
 * Two routines, autoBar and pictureLoad, may still be running when the view changes, so Close
 * stops both.
 */
#include "game/collections/pictorial/pictorial_book_detail_card_ui.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/describe.h"
#include "engine/data/files.h"
#include "engine/media/media_player.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/app/system/sys_defines.h"
#include "game/collections/challenges/collections_canvas_manager.h"
#include "game/collections/pictorial/card_pictures.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {
using DetailCard = PictorialBookDetailCardUI;

DESCRIBE(PictorialBookDetailCardUI, Component, FIELD(_cardImage, "ImageFrame/Image"), FIELD(_mediaPlayer, "Movie"),
         FIELD(_goInfoTop, "Info_top"), FIELD(_title, "Info_top/CardText/text_title"), FIELD(_number, "Info_top/CardText/text_number"),
         FIELD(_goInfoBottom, "Info_bottom"), FIELD(_pageNum, "Info_bottom/ImageNumber/text_number"));

constexpr float ImageWidth = 1080;
constexpr double AutoBarSeconds = 0.5;

void DetailCard::Initialize(Callback onClosing) {
    closing = onClosing;
    Find<Button>("btn_image")->Bind(this, &Self::OnClickChangeView);
    // Goes through the manager's back event, so the button and the back action close the view in
    // the same way.
    Find<Button>("Info_top/btn_close")->Bind(this, [] { CCollectionsCanvasManager::Instance()->BackEventProcess(); });
    SetActive(false);
}

void DetailCard::Open() {
    SetActive(true);
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    CCollectionsCanvasManager::Instance()->_BackEvent = {this, &Self::Close};
    _isFullScreen = true;
    // Puts both bars at the start of their tweens, to match _isFullScreen being true.
    for (Ref<Object> bar : {_goInfoTop, _goInfoBottom})
        for (Ref<StoredTween> tween : StoredTween::On(*bar)) tween->Rewind();
    autoBar = Invoke_AutoBar();
}

void DetailCard::Close() {
    // Both routines stop first, so that neither moves the bars nor sets a picture after the view
    // has closed.
    autoBar.Stop();
    pictureLoad.Stop();
    _isFullScreen = true;
    // The owner's callback takes the back event over from this view.
    closing();
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Show(HUD_TYPE::SUB);
    if (_isMovie) _mediaPlayer->Close();
    _cardImage->SetSprite({});
    SetActive(false);
    // Ends the pause that a movie card began, and does nothing if there was none.
    musicPause.reset();
}

// The film has no buttons, so it goes on by itself.
void DetailCard::OnPause(bool isPaused) {
    if (isPaused && _mediaPlayer->IsPlaying()) _mediaPlayer->Pause();
    if (!isPaused && _mediaPlayer->IsPaused()) _mediaPlayer->Play();
}

// The bars.

Async<> DetailCard::Invoke_AutoBar() {
    co_await Seconds(AutoBarSeconds);
    _isFullScreen = false;
    MoveBars();
}

void DetailCard::OnClickChangeView() {
    // A tap within the first half second brings the bars in itself. Without the stop, the timer
    // would play their tweens a second time.
    autoBar.Stop();
    _isFullScreen = !_isFullScreen;
    MoveBars();
}

void DetailCard::MoveBars() {
    for (Ref<Object> bar : {_goInfoTop, _goInfoBottom}) PlayTweens(bar, !_isFullScreen);
}

// The card.

void DetailCard::SetData(const CollectionData& entry, int position, int cardCount) {
    auto card = CItemManager::GetMemberCardData(entry.ItemIndex);
    if (!card) return;
    // A picture still loading for the previous card must not land on this one.
    pictureLoad.Stop();
    _title->SetText(CMemberManager::ConvertToMemberName(card->MemberType, MemberNameType::Title));
    // The number is padded to four digits, so 7 reads "No.0007".
    _number->SetText(Format("No.{0:0000}", entry.UniqNum));
    _pageNum->SetText(Format("<color='#4E47A8'>{0}</color>/ {1}", position, cardCount));
    SetImageStar(card->Grade);

    // A card without a resource of its own falls back to its thumbnail's.
    long resourceId = card->ResourceID > 0 ? card->ResourceID : card->ThumbnailID;
    if (resourceId <= 0) return;
    auto resource = CResourceManager::GetRourceData(resourceId);
    // The resource type alone is not enough: a movie whose file is absent counts as a still card
    // here.
    _isMovie = resource && resource->IsMovie() && SetMovieCardFromDisk(resourceId);
    _mediaPlayer->SetActive(_isMovie);
    if (_isMovie) return _cardImage->SetActive(false);
    ShowThumbnail(card->ThumbnailID);
    // A movie card without its file keeps the thumbnail, as no full picture is fetched for it.
    if (resource && !resource->IsMovie()) pictureLoad = SetImage(resourceId);
}

void DetailCard::SetImageStar(int grade) {
    // Only the top grade uses Star01, and then for all of its stars.
    const char* name = grade < CSysDefines::MAX_GRADE_STAR ? "Star00" : "Star01";
    Sprite sprite = SheetSprite(CUIPackerPath::CARD_FRAME, name);
    for (int index = 0; index < CSysDefines::MAX_GRADE_STAR; ++index) {
        Ref<Object> star = _goInfoBottom->Find(Format("Grade/{0:00}_Star", index));
        // Grade 3 shows the stars 0, 1 and 2.
        star->SetActive(index < grade);
        star->Get<Image>()->SetSprite(sprite);
    }
}

void DetailCard::ShowThumbnail(long thumbnailId) {
    ResourceLookups::GetSprite(thumbnailId, _cardImage);
    ChangeImageSize();
}

void DetailCard::ChangeImageSize() {
    float width = _cardImage->GetObject().GetPlacement().size.x;
    // A width of 540 gives a scale of 2 on both axes, which keeps the proportions. A width of zero
    // leaves the scale alone.
    if (width > 0) _cardImage->GetObject().SetScale({ImageWidth / width, ImageWidth / width, 1});
}

bool DetailCard::SetMovieCardFromDisk(long resourceId) {
    std::optional<stDownloadPath> paths = PictorialBookManager::GetDownloadMoviePath(resourceId);
    // A negative length means that the file is absent.
    if (!paths || FileLength(paths->SavePath) < 0) return false;
    musicPause.emplace();
    _mediaPlayer->Open(MediaPlace::Address, paths->SavePath);
    return true;
}

Async<> DetailCard::SetImage(long resourceId) {
    // A null sprite means that the fetch failed, and the thumbnail then stays.
    if (Sprite picture = co_await FetchCardPicture(resourceId)) ShowFullPicture(picture);
}

void DetailCard::ShowFullPicture(const Sprite& picture) {
    Object& frame = _cardImage->GetObject();
    frame.SetActive(true);
    _cardImage->SetSprite(picture);
    // The native size supplies the picture's true proportions for the resizing below.
    _cardImage->SetNativeSize();
    Vec2 size = frame.GetPlacement().size;
    // A picture of 2160 by 3000 is halved to 1080 by 1500.
    frame.SetSize(size * DivideOrZero(ImageWidth, size.x));
    // Clears the scale that ChangeImageSize gave the thumbnail, which would otherwise enlarge or
    // shrink the picture again.
    frame.SetScale({1, 1, 1});
}

} // namespace game
