/*
 * Shows one owned card in one of three views: the downloaded picture, the downloaded movie, or the
 * low-quality card with a download button. Init binds the buttons and must run before SetData,
 * which picks the view from the card's record and the local files; ShowView then switches the
 * parts. The white cover hides the change and, for a movie, stays until shortly after playback
 * starts. _isMovie tells whether the background music must come back when the card is changed,
 * deleted or closed.
 */
#include "game/cards/fullscreen/popup_card_big_screen.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/time.h"
#include "engine/media/media_player.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/core/restart.h"
#include "game/app/loading/resource_data_save.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/fullscreen/big_screen_input_controller.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/shared_parameter.h"
#include "game/media/media_alert.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/screens/downloaded_picture.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/player.h"
#include "game/settings/option_parameter.h"
#include "game/ui/openers/card_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

const POPUP_TYPE PopupCardBigScreen::Kind = POPUP_TYPE::CARD_BIG_SCREEN;
DESCRIBE(PopupCardBigScreen, Popup, FIELD(_goHigh, "high"), FIELD(_input, "high"), FIELD(_cardImage, "high/CardImage"),
         FIELD(_goLow, "row"), FIELD(_goBtnDownload, "row/BtnArea"), FIELD(downloadButton, "row/BtnArea/Btn"), FIELD(_goTop, "Top"),
         FIELD(_title, "Top/layout/Text"), FIELD(backButton, "Top/layout/Back"), FIELD(_goBtnDelect, "Top/layout/Button/Delete"),
         FIELD(_goProfile, "Top/layout/Button/Profile"), FIELD(profileIcon, "Top/layout/Button/Profile/Image"),
         FIELD(_goCardAll, "Top/layout/Button/CardAll", Optional), FIELD(_goBackScale, "Original"), FIELD(_btnBG, "BG"),
         FIELD(_goWhiteDim, "WhiteDim", Optional), FIELD(_goHighCardDownPopup, "Popup_HighCardDown"),
         FIELD(downloadThisButton, "Popup_HighCardDown/Box/ButtonLayout/Btn00"),
         FIELD(downloadAllButton, "Popup_HighCardDown/Box/ButtonLayout/Btn01"),
         FIELD(downloadCancelButton, "Popup_HighCardDown/Box/ButtonLayout/BtnCancel"));

constexpr double MovieCoveredSeconds = 0.5;
constexpr float ProfileInUseAlpha = 0.5f;

static bool IsOnCardScreen() { return CSharedParameter::Instance().CurrentContents == CONTENTS_TYPE::CARD_MANAGERMENT; }

void PopupCardBigScreen::Init(bool isAll) {
    InitDownloadChoice();
    _uiCard = GetObject().InChildren<CharacterCardItemUI>(true);
    _uiCard->Init();
    // The top bar and gestures take turns: OnBtnPlayTween turns input on when it sends the bar
    // away.
    _input->SetInputReady(false);
    _goProfile->SetActive(false);
    _goBackScale->SetActive(false);
    _btnBG->Bind(this, &Self::OnBtnPlayTween);
    _goBackScale->Bind(this, &Self::OnBtnBackScale);
    _goProfile->Bind(this, &Self::OnBtnProfile);
    backButton->Bind(this, &Self::OnBackKeyPress);
    _goBtnDelect->Bind(this, &Self::DeleteResources);
    if (_goCardAll) _goCardAll->Bind(this, [] { CardPopups::ShowPopupCardAll(); });
    // The grid is offered only if the caller asks for it and the card screen is the current
    // content.
    SetActiveIfPresent(_goCardAll, isAll && IsOnCardScreen());
    _mediaPlayer = GetObject().InChildren<MediaPlayer>(true);
    if (_mediaPlayer) _mediaPlayer->happened.Bind(this, &Self::OnMediaPlayerEvent);
}

// Showing a card.

void PopupCardBigScreen::SetData(long cardId) {
    if (Ref<CMemberCardItem> card = CInventoryManager::GetMemberCard(cardId)) SetData(card);
    else SetWhiteDimActive(false);
}

void PopupCardBigScreen::SetData(Ref<CMemberCardItem> card) {
    CSoundManager::PlayEffect(SE_Card_Image);
    SetWhiteDimActive(true);
    // The old movie and its pending uncover timer must end before the new card takes over the
    // player and the cover.
    CloseMovie();
    _cardData = card;
    _input->SetInputReady(false);
    DimProfileButton(IsProfilePicture());
    auto attr = card->GetMemberCardItemAttr();
    // The early exits take the cover off, since no view will be set that would do so.
    if (!attr) return SetWhiteDimActive(false);
    _title->SetText(GetString(attr->Name_ID));
    // A card without a picture resource of its own falls back to its thumbnail's record.
    long resourceId = attr->ResourceID > 0 ? attr->ResourceID : attr->ThumbnailID;
    if (resourceId <= 0) return SetWhiteDimActive(false);

    _res = CResourceManager::GetRourceData(resourceId);
    // The old flag is saved before it is overwritten, because the music depends on both cards.
    IsPreMovie = _isMovie;
    if (_res) _isMovie = _res->IsMovie();
    // A null record fails the first test, so the second never reads it.
    bool isPresent = CheckDownloadFile() && !_res->IsPacker();
    // Going from a movie to a picture, or to a movie that is not downloaded, brings the music
    // back. Going from one playable movie to another does not, as the next one would stop it
    // again.
    if (IsPreMovie && !(isPresent && _isMovie)) PlayBGSound();
    if (isPresent) ShowFullPicture();
    else SetLowCardImage();
}

void PopupCardBigScreen::SetWhiteDimActive(bool on) { SetActiveIfPresent(_goWhiteDim, on); }

void PopupCardBigScreen::ShowView(View view) {
    _goHigh->SetActive(view == View::HighQuality);
    SetActiveIfPresent(_mediaPlayer, view == View::Movie);
    _goLow->SetActive(view == View::LowQuality);
    _goBtnDownload->SetActive(view == View::LowQuality);
    _goBtnDelect->SetActive(view != View::LowQuality);
    _goProfile->SetActive(view != View::LowQuality);
    // For a movie the cover stays on until UncoverMovie lifts it; the other two views are visible
    // at once.
    SetWhiteDimActive(view == View::Movie);
}

// A damaged picture can be downloaded again.
void PopupCardBigScreen::ShowFullPicture() {
    if (_res->IsMovie()) SetMovieCardFromDisk(*_res);
    else if (Sprite picture = ReadDownloadedPicture(*_res)) SetImageHighBG(picture);
    else return SetLowCardImage();
    // The record is saved only for a movie or a picture that could be read; the fallback above
    // returns first.
    SetTemporaryResourceSave(_res);
}

void PopupCardBigScreen::SetLowCardImage() {
    if (!_cardData) return;
    ShowView(View::LowQuality);
    _uiCard->SetData(_cardData->GetItemID(), 0, false);
    _uiCard->SetHideUI();
}

void PopupCardBigScreen::SetImageHighBG(const Sprite& picture) {
    ShowView(View::HighQuality);
    _cardImage->SetSprite(picture);
    _input->SetBackScale(_goBackScale->ObjectRef(), _btnBG);
}

void PopupCardBigScreen::SetTemporaryResourceSave(Resource record) { GetObject().GetOrAdd<ResourceDataSave>()->SaveResourceData(record); }

// Movies.

bool PopupCardBigScreen::IsMovie() const { return _isMovie && _mediaPlayer && _mediaPlayer->IsOpen(); }

void PopupCardBigScreen::SetMovieCardFromDisk(const CResourceData& record) {
    ShowView(View::Movie);
    // Music and voices are silenced before the movie opens, and the movie then plays at the voice
    // volume.
    CSoundManager::StopSound(SoundCategory::Background);
    CSoundManager::VoicePlayerStop();
    _mediaPlayer->Open(MediaPlace::Data, record.GetMoviePath(), false);
    _mediaPlayer->loop = true;
    _mediaPlayer->SetVolume(float(COptionParameter::GetSoundVolume(SOUND_TYPE::VOICE)));
    _mediaPlayer->Play();
}

void PopupCardBigScreen::CloseMovie() {
    // Otherwise the timer of a closed movie could lift the cover from the next card too early.
    uncovering.Stop();
    if (_mediaPlayer && _mediaPlayer->IsOpen()) _mediaPlayer->Close();
}

void PopupCardBigScreen::OnMediaPlayerEvent(MediaNews news) {
    if (news.event == MediaEvent::Error) RunWhileAlive(ShowErrorPopup(news.error));
    // The routine is kept in a member so that CloseMovie can stop it during its half second.
    if (news.event == MediaEvent::Started) uncovering = UncoverMovie();
}

Async<> PopupCardBigScreen::UncoverMovie() {
    co_await RealSeconds(MovieCoveredSeconds);
    SetWhiteDimActive(false);
}

// A damaged film can be downloaded again after the restart.
Async<> PopupCardBigScreen::ShowErrorPopup(MediaError error) {
    // The record is held across the wait, so the deletion below concerns the film that failed even
    // if _res has changed by then.
    Resource film = _res;
    SetWhiteDimActive(false);
    co_await ShowMediaError(error, _mediaPlayer->path, MediaKind::Voice); // This popup's log has always carried 0 for the kind.
    // Unbinding first keeps events raised by the closing from coming back to this popup.
    _mediaPlayer->happened.Unbind(this);
    CloseMovie();
    UpdaterFactory::GetResourceFileUpdater().Delete(film->ToDownlodTag());
    RestartGame();
}

// Brings back the music that a movie has stopped.
void PopupCardBigScreen::PlayBGSound() {
    switch (CONTENTS_TYPE(CSharedParameter::Instance().CurrentContents)) {
        case CONTENTS_TYPE::MAIN_LOBBY: return CSoundManager::PlayBGMSound(SoundLocationType::MAIN_LOBBY);
        case CONTENTS_TYPE::GACHA:
        case CONTENTS_TYPE::EVENT_GACHA: return CSoundManager::PlayBGMSound(SoundLocationType::OST_018);
        case CONTENTS_TYPE::CARD_MANAGERMENT: return CSoundManager::PlayBGMSound(SoundLocationType::OST_017);
        // Other contents get no music from here.
        default: return;
    }
}

// The profile picture.

bool PopupCardBigScreen::IsProfilePicture() const { return _cardData->GetItemID() == CPlayer::Instance().ProfileImage; }

void PopupCardBigScreen::DimProfileButton(bool isDimmed) { profileIcon->SetAlpha(isDimmed ? ProfileInUseAlpha : 1); }

Async<> PopupCardBigScreen::OnBtnProfile() {
    if (IsProfilePicture()) co_return;
    // Another card may be shown by the time the player and the server have answered, so the
    // request and the mark use the card that was asked about.
    Ref<CMemberCardItem> card = _cardData;
    if (!co_await CPopupManager::ShowTwoButton("Popup_Player_Icon_Desc", "Common_Cancel", "Common_OK")->Confirmed()) co_return;
    CS_USERINFO_PROFILE request{.pic = card->GetItemID()};
    if (!co_await IsGranted(Send(request))) co_return;
    // The button is dimmed if that card is still shown. Any other card is no longer the profile
    // picture, so its button is lit.
    DimProfileButton(card == _cardData);
    card->ProfileUsed = 1;
}

// Gestures count only while the top bar is away.
void PopupCardBigScreen::OnBtnPlayTween() {
    // The bar stays in the low-quality view, which has no gestures, and does not move while the
    // picture is zoomed.
    if (_goLow->IsActiveSelf() || _goHigh->GetPlacement().scale.x > 1) return;
    _isShowTopInfo = !_isShowTopInfo;
    // Making input ready also resets the gesture, so the present scale becomes the base of the
    // next pinch.
    _input->SetInputReady(!_isShowTopInfo);
    PlayTweens(_goTop, !_isShowTopInfo);
}

void PopupCardBigScreen::OnBtnBackScale() {
    _goBackScale->SetActive(false);
    // At scale 1 the input controller's limits shrink to zero, so it also centres the picture on
    // its next frame while gestures count.
    _goHigh->SetScale({1, 1, 1});
}

float PopupCardBigScreen::GetOffsetYForCenter(const Object& object) {
    const Placement& placement = object.GetPlacement();
    // For a height of 100, an anchor at the bottom gives 50, one at the top gives -50, and one in
    // between gives 0.
    if (placement.anchorMin.y == 0) return placement.size.y / 2;
    return placement.anchorMin.y == 1 ? -placement.size.y / 2 : 0;
}

// Closing.

void PopupCardBigScreen::OnBackKeyPress() {
    CSoundManager::PlayTouchSound();
    GoBack();
}

void PopupCardBigScreen::GoBack() {
    // While the download choice is open, going back closes just that and leaves the card on
    // screen.
    if (_goHighCardDownPopup->IsActiveSelf()) return _goHighCardDownPopup->SetActive(false);
    // The detail view is updated while _cardData still names the card that was shown last.
    if (IsOnCardScreen() && _cardData) ReturnToDetail();
    CloseMovie();
    if (_isMovie) PlayBGSound();
    Close();
}

// The grid may have brought another card, which the detail view then shows, too. It moves on to the highest owned stage by itself.
void PopupCardBigScreen::ReturnToDetail() {
    Ref<ManagementCardInfoUI> detail = ManagementCardInfoUI::Instance();
    // Nothing is reopened if the detail view is absent, inactive or already showing this card.
    if (!detail || !detail->GetObject().IsActive() || detail->IsShowing(_cardData)) return;
    detail->OpenUI(_cardData, false, true);
    detail->SetCardList();
}

} // namespace game
