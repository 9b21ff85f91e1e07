/*
 * Shows one photo, as a thumbnail or as its downloaded picture, or plays one movie. SetData stores
 * the photo and its resource, and the download, delete and reward buttons work on them later. The
 * picture that shows decides which info bar is active, so the reward button is set after the
 * picture, not before. A photo's reward can start a movie over it, whose end returns to the photo,
 * while the end of a movie opened alone closes the popup.
 */
#include "game/collections/album/popup_album_big_screen.h"
#include "engine/anim/animator.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/loading/resource_data_save.h"
#include "game/cards/fullscreen/big_screen_input_controller.h"
#include "game/collections/album/album_rewards.h"
#include "game/collections/album/photo_album_canvas_manager.h"
#include "game/collections/album/photo_view_object_ui.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/video_player_common.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/screens/downloaded_picture.h"
#include "game/patch/screens/foreground_download.h"
#include "game/publisher/corvane_log.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {
using Album = CPhotoAlbumManager;

DESCRIBE(uiInfoBar, Component, FIELD(goTop, "Top"), FIELD(goBtns, "Btns"), FIELD(goBtnRePlay, "Btns/Btn1"), FIELD(goBtnNew, "Btns/BtnNew"),
         FIELD(goBtnDelect, "Top/Delete"), FIELD(goBtnBackScale, "Original"), FIELD(backButton, "Top/Back"), FIELD(title, "Top/Text"));
const POPUP_TYPE PopupAlbumBigScreen::Kind = POPUP_TYPE::PHOTO_ALBUM_BIG_SCREEN;
DESCRIBE(PopupAlbumBigScreen, Popup, FIELD(_VideoPlayerUI), FIELD(_cardImageHigh, "high/PhotoImage"),
         FIELD(_cardImageLow, "row/Image/PhotoImage"), FIELD(_goHigh, "high"), FIELD(_input, "high"), FIELD(_goLow, "row"),
         FIELD(_goLowBlur, "row/Image/PhotoImage/Blur"), FIELD(_goFxShot, "Fx_CarmeraShot01"), FIELD(_btnBG, "BG"),
         FIELD(downloadArea, "row/BtnArea"), FIELD(downloadButton, "row/BtnArea/Btn"), FIELD(_uiInfoWidth, "InfoWidth"),
         FIELD(_uiInfoHight, "InfoHeight"));

// The camera effect takes 0.1 + 1 + 0.6 = 1.7 seconds in all, and closing is refused for that
// long.
constexpr double SecondsBeforeFlash = 0.1, SecondsOfFocus = 1, SecondsOfAfterglow = 0.6;

static ResourceUpdater& Updater() { return UpdaterFactory::GetResourceFileUpdater(); }

static void LogMovie(const std::string& text) { CorvaneLog::SendCorvaneLog_PlayerFlow(LogPlayerFlow::PhotoAlbum, text); }

static void LogMovieFailure(const std::string& text) { CorvaneLog::SendCorvaneLog_PlayerFlow(LogPlayerFlow::SetUpFailed, text); }

void PopupAlbumBigScreen::Init() {
    Album::Instance().IsWaitPacket = false;
    _goLowBlur->SetActive(false);
    _goFxShot->SetActive(false);
    _input->SetInputReady(false);
    InitInfoBar(*_uiInfoWidth);
    InitInfoBar(*_uiInfoHight);
    downloadButton->Bind(this, &Self::DownloadResources);
    _btnBG->Bind(this, &Self::OnBtnPlayTween);
}

// Both bars get the same handlers, because either can be the active one. They stay hidden until
// ShowBar picks one for a photo, so a movie shown alone has none.
void PopupAlbumBigScreen::InitInfoBar(uiInfoBar& bar) {
    bar.goBtnBackScale->SetActive(false);
    bar.backButton->Bind(this, &Self::OnBackKeyPress);
    bar.goBtnDelect->Bind(this, &Self::DeleteResources);
    bar.goBtnRePlay->Bind(this, &Self::OnBtnPlayScenario);
    bar.goBtnNew->Bind(this, &Self::OnBtnGetReward, MediumRest);
    bar.goBtnRePlay->ShareGate(bar.goBtnNew); // It takes the gift's place, and a double tap would go on to the phone.
    bar.goBtnBackScale->Bind(this, &Self::OnBtnBackScale);
    bar.SetActive(false);
}

// Showing a photo.

void PopupAlbumBigScreen::SetData(long setGdid, long albumIndex, bool bShot) {
    Album::Photo photo = Album::GetAlbumData(albumIndex);
    if (!photo) return;
    _isMovie = false;
    _input->SetInputReady(false);
    _photoData = {setGdid, photo};
    for (Ref<uiInfoBar> bar : {_uiInfoWidth, _uiInfoHight}) bar->title->SetText(GetString(photo->Name));
    _res = CResourceManager::GetRourceData(photo->Image);
    // The tutorial explains the thumbnail and its download button, even on a device that has the full picture.
    bool hasHighImage = !IsAlbumTutorialAhead() && _res && !_res->IsPacker() && Updater().HasLocalResourceByTag(_res->ToDownlodTag());
    if (bShot) return RunWhileAlive(PlayCameraShot(hasHighImage));
    if (hasHighImage) ShowHighPicture();
    else ShowLowPicture();
    SetRewardButton();
}

Async<> PopupAlbumBigScreen::PlayCameraShot(bool hasHighImage) {
    ScopedValue running(_isActionSnapShot, true, false);
    CSoundManager::PlayEffect(UI_photo_picture);
    _CurInfoBar()->goBtnNew->SetActive(false);
    _CurInfoBar()->goBtnRePlay->SetActive(false);
    _goLowBlur->SetActive(true);
    downloadArea->SetActive(false);
    ShowLowPicture();
    co_await Seconds(SecondsBeforeFlash);

    Shown flash(_goFxShot);
    co_await Seconds(SecondsOfFocus);
    _goLowBlur->SetActive(false);
    if (hasHighImage) ShowHighPicture();
    SetRewardButton(); // The picture has decided which bar the button is on.
    _cardImageLow->GetObject().Get<ClipPlayer>()->Play("Stamp");
    co_await Seconds(SecondsOfAfterglow);
    downloadArea->SetActive(true);
}

// The answer changes with _isHighImage, so ask again after a change of picture instead of keeping
// the result. For a tall photo, a download moves it from the wide bar to the tall one, and a
// deletion moves it back.
Ref<uiInfoBar> PopupAlbumBigScreen::_CurInfoBar() const {
    bool isTall = _photoData.data && _photoData.data->ImageType == PhotoAlbumData::TallImage && _isHighImage;
    return isTall ? _uiInfoHight : _uiInfoWidth;
}

// Brings the roots, the bars and the delete button in line with _isHighImage, which must be set
// before the call. Delete is offered only with the full picture, whose file it removes.
void PopupAlbumBigScreen::ShowBar() {
    _goHigh->SetActive(_isHighImage);
    _goLow->SetActive(!_isHighImage);
    for (Ref<uiInfoBar> bar : {_uiInfoWidth, _uiInfoHight}) bar->SetActive(bar == _CurInfoBar());
    _CurInfoBar()->goBtnDelect->SetActive(_isHighImage);
}

void PopupAlbumBigScreen::ShowLowPicture() {
    _isHighImage = false;
    ShowBar();
    ResourceLookups::GetSprite(_photoData.data->ImageThum, _cardImageLow);
}

// A damaged picture can be downloaded again.
void PopupAlbumBigScreen::ShowHighPicture() {
    // _res must not be null here: SetData checks it through hasHighImage, and DownloadResources
    // returns early without it.
    Sprite picture = ReadDownloadedPicture(*_res);
    // The flag turns true only after a picture has been read, so a failed read ends in the
    // thumbnail state with its download button.
    if (!picture) return ShowLowPicture();
    _isHighImage = true;
    ShowBar();
    _input->SetBackScale(_CurInfoBar()->goBtnBackScale->ObjectRef(), _btnBG);
    _cardImageHigh->SetSprite(picture);
    SetTemporaryResourceSave(_res);
}

// Shows replay once the reward has been received and the gift until then, on the bar of the
// present picture. PlayReward also passes this as its callback, so a claim can swap the buttons
// without a new SetData.
void PopupAlbumBigScreen::SetRewardButton() {
    const uiInfoBar& bar = *_CurInfoBar();
    REWARD_TYPE type = _photoData.data->RewardType;
    bool isReceived = Album::GetAlbumTopData(_photoData.setIndex, _photoData.data->Index) == PhotoRewarded;
    bar.goBtnRePlay->SetActive(isReceived);
    bar.goBtnNew->SetActive(!isReceived);
    if (isReceived) ShowRewardIcon(bar.goBtnRePlay->GetObject(), type);
    else if (std::string state = RewardAnimatorState(type); !state.empty()) bar.goBtnNew->GetObject().Get<Animator>()->Play(state);
}

void PopupAlbumBigScreen::SetTemporaryResourceSave(std::shared_ptr<const CResourceData> resource) {
    GetObject().GetOrAdd<ResourceDataSave>()->SaveResourceData(resource);
}

// The high picture's file.

Async<> PopupAlbumBigScreen::DownloadResources() {
    if (!_res) co_return;
    try {
        co_await FetchHighPicture();
        ShowHighPicture();
    } catch (const std::exception&) {
        ReportDownloadFailure(std::current_exception());
        ShowLowPicture();
        co_return;
    }
    // The full picture of a tall photo has switched to the other bar, whose buttons have not been
    // set yet.
    SetRewardButton();
}

Async<> PopupAlbumBigScreen::FetchHighPicture() {
    std::string tag = _res->ToDownlodTag();
    if (co_await Updater().HasLocalResourceByTagAsObservable(tag)) co_return;
    DownloadList files = co_await Updater().GetResourcesListByTagAsObservable(tag);
    co_await ConfirmDownload(GetListSize(files));
    // The indicator is created after the question has been answered, so it is not up while the
    // player decides, and it lasts until the download ends or throws.
    NetworkLoading indicator;
    co_await DownloadInForeground(GetString(_photoData.data->Name), tag, files);
}

Async<> PopupAlbumBigScreen::DeleteResources() {
    Ref<BasePopup> question = CPopupManager::ShowTitleNotice("PhotoAlbum_Start_Remove", "PhotoAlbum_Info_Start_Remove",
                                                             ButtonLayOutType::TWO, "Common_Cancel", "Common_Delete");
    if (!co_await question->Confirmed()) co_return;
    // Only the file goes: _res stays, so the download button can fetch the picture again.
    Updater().Delete(_res->ToDownlodTag());
    OnBtnBackScale(); // A zoom that stayed would keep the bars from answering taps.
    ShowLowPicture();
    SetRewardButton();
}

// The photo's reward.

Async<> PopupAlbumBigScreen::OnBtnGetReward() {
    // The exchange sets the flag and returns its old value: the first tap gets false and goes on,
    // and a second one gets true and does nothing. Init and OnClickBack clear it.
    if (std::exchange(Album::Instance().IsWaitPacket, true)) return {};
    CSoundManager::PlayEffect(UI_Button_Mission);
    return PlayReward(true);
}

Async<> PopupAlbumBigScreen::OnBtnPlayScenario() { return PlayReward(false); }

Async<> PopupAlbumBigScreen::PlayReward(bool isFirstTime) {
    Callback onClaimed{this, &Self::SetRewardButton};
    if (long film = co_await PresentReward(_photoData.setIndex, _photoData.data->Index, isFirstTime, onClaimed)) PlayMovie(film);
}

// Movies.

void PopupAlbumBigScreen::SetData(long resID) {
    // This overload leaves _photoData alone, and without photo data EndMovie closes the popup. The
    // background sound is stopped here, and _isMovie makes OnClickBack start background music
    // again.
    CSoundManager::StopSound(SoundCategory::Background);
    _isMovie = true;
    _goLow->SetActive(false);
    _goHigh->SetActive(false);
    PlayMovie(resID);
}

void PopupAlbumBigScreen::PlayMovie(long resID) {
    _resID = resID;
    if (_videoPlayer) _videoPlayer->GetObject().Destroy();
    LogMovie(Format("photoalbum:StartSetVideoUI {0}", resID));
    Ref<Object> view = _VideoPlayerUI->Copy(ObjectRef(), "Video");
    _videoPlayer = view->Get<VideoPlayer_Common>();
    if (!_videoPlayer) return LogMovieFailure("photoalbum:VideoPlayer is Null");
    auto movie = CResourceManager::GetRourceData(resID);
    if (!movie) return LogMovieFailure(Format("photoalbum:video data - {0} is null", resID));

    // The music is paused only after the player and the movie's data have been found, so a start
    // that fails above does not begin a pause.
    musicPause.emplace();
    view->SetActive(true);
    VideoPath = movie->GetMoviePath();
    LogMovie(Format("photoalbum:StartPlayVideo ID:{0}-path[{1}]", resID, VideoPath));
    _videoPlayer->Play({.VideoPath = VideoPath,
                        .UseController = true,
                        .UseCaption = false,
                        .UseSkipUI = false,
                        .FileLocation = MediaPlace::Data,
                        .OnStart = {this, &Self::OnMovieStart},
                        .OnFinish = {this, &Self::OnMovieFinish},
                        .OnBack = {this, &Self::OnMovieBack}});
    SetTemporaryResourceSave(movie);
}

void PopupAlbumBigScreen::OnMovieStart() { LogMovie(Format("photoalbum:ResponseVideoStart {0}", _resID)); }

void PopupAlbumBigScreen::OnMovieBack() {
    LogMovie(Format("photoalbum:VideoStop_Back {0}", _resID));
    EndMovie();
}

void PopupAlbumBigScreen::OnMovieFinish() {
    CorvaneLog::SendCorvaneLog_PlayerEnd(VideoPath);
    EndMovie();
}

// Both the player's back button and the natural end come here, and the pause is lifted first in
// either case. With photo data only the player is destroyed, and the photo below it stays open.
void PopupAlbumBigScreen::EndMovie() {
    musicPause.reset();
    if (!_photoData.data) OnClickBack(); // Whatever has ended the movie has made the sound.
    else if (_videoPlayer) _videoPlayer->GetObject().Destroy();
}

// Gestures count only while the bars are away.
void PopupAlbumBigScreen::OnBtnPlayTween() {
    if (_goHigh->GetPlacement().scale.x > 1) return;
    _isShowInfoBar = !_isShowInfoBar;
    _input->SetInputReady(!_isShowInfoBar);
    // Both bars move together, so the other one is in the same state if the picture, and with it
    // the bar, changes.
    for (Ref<Object> part : {_uiInfoWidth->goTop, _uiInfoWidth->goBtns, _uiInfoHight->goTop, _uiInfoHight->goBtns})
        PlayTweens(part, !_isShowInfoBar);
}

void PopupAlbumBigScreen::OnBtnBackScale() {
    _CurInfoBar()->goBtnBackScale->SetActive(false);
    _goHigh->SetScale({1, 1, 1});
}

// Closing.

bool PopupAlbumBigScreen::OnClickBack() {
    // OnBackKeyPress uses the result to stay silent when the popup remains.
    if (_isActionSnapShot) return false;
    Album::Instance().IsWaitPacket = false;
    // _isMovie is set only for a movie opened alone; a reward's movie relies on musicPause
    // instead.
    if (_isMovie) CSoundManager::PlayBGMSound(SoundLocationType::OST_020);
    if (Ref<PhotoAlbumCanvasManager> screen = PhotoAlbumCanvasManager::Instance()) screen->RefreshAllItem();
    Close();
    CPopupManager::RemovePopupType(Kind);
    return true;
}

void PopupAlbumBigScreen::OnBackKeyPress() {
    if (OnClickBack()) CSoundManager::PlayTouchSound();
}

} // namespace game
