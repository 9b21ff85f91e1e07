/*
 * Fills a popup for one archive entry and plays its video. SetData keeps the entry in InfoData,
 * and the buttons, the requirement, the progress and the playback all read it from there. The OK
 * button leads through CheckVideo, which awaits the download of an ordinary film, to StartPlayer,
 * which plays on a copy of the player outside the popup. The back key, the player's own events and
 * the removal of the popup all end playback through ReturnToArchive, which gives back the music
 * and the archive screen. The archive's isPlayingMovie flag decides what the back key does.
 */
#include "game/collections/archive/popup_archive.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/archive/archive_canvas_manager.h"
#include "game/collections/archive/archive_data_manager.h"
#include "game/collections/archive/archive_favorite_button.h"
#include "game/collections/archive/archive_requirements.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/resources/strings.h"
#include "game/patch/screens/foreground_download.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/pause/pause_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupArchive::Kind = POPUP_TYPE::ARCHIVE_DETAIL_POPUP;
DESCRIBE(PopupArchive, Popup, FIELD(BtnClose, "Box/Title/CloseBtn"), FIELD(objNewIcon, "Box/Title/IconNew"),
         FIELD(imgThumbnail, "Box/ThumbnailBox/Thumbnail/Img"), FIELD(DimObj, "Box/ThumbnailBox/Thumbnail/Dim"),
         FIELD(btnFavorite, "Box/ThumbnailBox/Favorite"), FIELD(textName, "Box/TitleBox/VideoTitle"), FIELD(objNavi, "Box/NaviBox"),
         FIELD(textReqText, "Box/NaviBox/TextArea/Stage"), FIELD(slider, "Box/NaviBox/Slider"),
         FIELD(textSliderCount, "Box/NaviBox/Slider/Count"), FIELD(objButtons, "Box/BottomArea"), FIELD(btnOk, "Box/BottomArea/Btn_OK"),
         FIELD(btnNavi, "Box/BottomArea/Btn_Navi"), FIELD(btnDim, "Box/BottomArea/Btn_Dim"), FIELD(PlayerObj, "VideoPlayer"));

constexpr const char* PrologueMovie = "prologue.mp4";

static void LogFlow(const std::string& step) { CorvaneLog::SendCorvaneLog_PlayerFlow(LogPlayerFlow::Archive, "archive:" + step); }

static void LogFailure(const std::string& step) { CorvaneLog::SendCorvaneLog_PlayerFlow(LogPlayerFlow::SetUpFailed, "archive:" + step); }

void PopupArchive::SetData(ArchiveEntry video) {
    if (!video) return;
    InfoData = video;
    // The favourite state at opening. OnBackKeyPress compares the entry with it, so a favourite
    // switched on and off again before closing sends no update to the archive.
    isOriFavorite = video->favorite == 1;
    InitObserver();
    btnFavorite->SetData(video);
    objNewIcon->SetActive(video->z.Video_New_Tag);
    ResourceLookups::GetSprite(video->z.Video_Thumbnail_ID, imgThumbnail, false);
    DimObj->SetActive(!video->IsUnlocked());
    textName->SetText(GetString(video->z.Video_Title));
    SetButtons();
    SetReq();
    SetSlider();
    // The box is for entries with a shortcut or a requirement; the prologue hides it even if its
    // row has either.
    objNavi->SetActive(InfoData->Link() != ArchiveLink::Prologue && (InfoData->z.ShortCutID != 0 || InfoData->z.Req_Type != 0));
}

void PopupArchive::InitObserver() {
    BtnClose->Bind(this, &Self::OnBackKeyPress);
    btnDim->Bind(this, &Self::OnBackKeyPress);
    btnNavi->Bind(this, &Self::OnShortcutTapped);
    btnOk->Bind(this, &Self::CheckVideo);
    CPauseManager::Instance().isArchivePauseState.Bind(this, &Self::OnPauseState);
}

// The player has paused itself when the game went to the background, so it is resumed whoever paused it.
void PopupArchive::OnPauseState(bool isPaused) {
    Ref<MediaPlayer> media = VideoPlayerUI ? VideoPlayerUI->GetMediaPlayer() : nullptr;
    if (!media || media->path.empty()) return;
    if (isPaused && media->IsPlaying()) media->Pause();
    if (!isPaused && media->IsPaused()) media->Play();
}

void PopupArchive::SetButtons() {
    // An unlocked entry shows only btnOk. A locked one with shortcut 0 hides the whole button
    // area; with another shortcut it shows btnNavi if that place is open and btnDim if not, and
    // btnDim merely closes the popup.
    bool hasShortcut = !InfoData->IsUnlocked() && InfoData->z.ShortCutID != 0;
    bool isOpen = hasShortcut && IsShortcutOpen(InfoData->z);
    objButtons->SetActive(InfoData->IsUnlocked() || hasShortcut);
    btnOk->SetActive(InfoData->IsUnlocked());
    btnNavi->SetActive(isOpen);
    btnDim->SetActive(hasShortcut && !isOpen);
}

void PopupArchive::SetReq() {
    if (std::optional<std::string> requirement = RequirementText(*InfoData)) textReqText->SetText(*requirement);
}

void PopupArchive::SetSlider() {
    ArchiveProgress progress = RequirementProgress(*InfoData);
    // With 3 of 4 done the slider stands at 0.75; the text comes ready-made from progress.label.
    slider->SetValue(DivideOrZero(float(progress.now), float(progress.target)));
    textSliderCount->SetText(progress.label);
}

// Closing.

void PopupArchive::OnShortcutTapped() {
    OnBackKeyPress();
    CPopupManager::RemoveAllPopup();
    NavigationManager::GoNavi(NavigationManager::returnMainType(InfoData->z.ShortCutID), InfoData->z.ShortCutID_Sub);
}

void PopupArchive::OnBackKeyPress() {
    Ref<CArchiveCanvasManager> archive = CArchiveCanvasManager::Instance();
    // While a movie plays, the back key only stops it and the popup stays.
    if (archive && archive->isPlayingMovie) return OnBackPlayer();
    if (archive && InfoData && isOriFavorite != (InfoData->favorite == 1)) archive->SetFavoriteUpdate(InfoData);
    Close();
}

// Something else may remove the popup while its video plays.
void PopupArchive::OnDestroy() {
    if (VideoPlayerUI && !Stage::IsQuitting()) ReturnToArchive();
}

// Playing.

Async<> PopupArchive::CheckVideo() {
    // The prologue has a fixed path, so it skips the resource lookup and the download. Other films
    // reach PlayMovie only after the download has ended without an exception.
    if (InfoData->Link() == ArchiveLink::Prologue) co_return PlayLandingMovie();
    CResourceManager::Resource film = CResourceManager::GetRourceData(InfoData->z.Video_Resource_ID);
    if (!film) co_return;
    try {
        co_await CPhotoAlbumManager::DownloadResourcesByTag(film->ToDownlodTag(), GetString(InfoData->z.Video_Title));
    } catch (const std::exception&) {
        co_return ReportDownloadFailure(std::current_exception());
    }
    PlayMovie();
}

std::string PopupArchive::LogName() const {
    return InfoData->Link() == ArchiveLink::Prologue ? "prologue" : std::to_string(InfoData->z.Video_Resource_ID);
}

void PopupArchive::PlayMovie() {
    LogFlow("StartSetVideoUI " + LogName());
    CResourceManager::Resource film = CResourceManager::GetRourceData(InfoData->z.Video_Resource_ID);
    if (!film) return LogFailure(Format("video data - {0} is null", LogName()));
    // ReturnToArchive calls the matching ReleaseChannelString when playback ends.
    CArchiveDataManager::LoadChannelString(*InfoData);
    StartPlayer({.VideoPath = film->GetMoviePath(), .FileLocation = MediaPlace::Data, .IsArchive = InfoData->Link() == ArchiveLink::Own});
}

void PopupArchive::PlayLandingMovie() { StartPlayer({.VideoPath = Format("Movie/Login/{0}", PrologueMovie)}); }

void PopupArchive::StartPlayer(VideoPlayer_Common::Data request) {
    // A copy from an earlier run goes first, so that its player does not run on beside the new
    // one.
    DestroyVideoObject();
    if (!PlayerObj->Get<VideoPlayer_Common>()) return LogFailure("VideoPlayer is Null");
    // The copy goes to the popup layer because the popup hides itself below, and a player inside
    // it would vanish too. It therefore has to be destroyed separately, in DestroyVideoObject.
    VideoPlayerUI = PlayerObj->Copy(CStaticCanvas::Instance()->PopupLayer)->Get<VideoPlayer_Common>();
    VideoPlayerUI->SetActive(true);
    musicPause.emplace();
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    Ref<CArchiveCanvasManager> archive = CArchiveCanvasManager::Instance();
    archive->SetActiveArchive(false);
    // From here on the back key goes to OnBackPlayer instead of closing the popup.
    archive->isPlayingMovie = true;
    SetActive(false);

    // Kept because the request is gone by the time OnVideoFinished logs the path.
    videoPath = request.VideoPath;
    request.UseSkipUI = false;
    request.UseController = true;
    request.OnStart = {this, &Self::OnVideoStarted};
    request.OnBack = {this, &Self::OnVideoLeft};
    request.OnFinish = {this, &Self::OnVideoFinished};
    LogFlow(Format("StartPlayVideo ID:{0}-path[{1}]", LogName(), videoPath));
    VideoPlayerUI->Play(request);
}

void PopupArchive::OnVideoStarted() { LogFlow("ResponseVideoStart " + LogName()); }

void PopupArchive::OnVideoLeft() {
    LogFlow("VideoStop_Back " + LogName());
    OnBackPlayer();
}

void PopupArchive::OnVideoFinished() {
    CorvaneLog::SendCorvaneLog_PlayerEnd(videoPath);
    OnBackPlayer();
}

void PopupArchive::DestroyVideoObject() {
    if (VideoPlayerUI) VideoPlayerUI->GetObject().Destroy();
    // Clearing the reference also tells OnDestroy that there is nothing left to take back.
    VideoPlayerUI = {};
}

void PopupArchive::OnBackPlayer() {
    ReturnToArchive();
    SetActive(true);
}

// Takes back what StartPlayer set up, but leaves the popup hidden, since OnDestroy calls it too;
// OnBackPlayer adds the showing. Without an archive screen the music, the player and the channel
// string are still dealt with, and only the steps on the screen are skipped.
void PopupArchive::ReturnToArchive() {
    musicPause.reset();
    DestroyVideoObject();
    CArchiveDataManager::ReleaseChannelString(*InfoData);
    Ref<CArchiveCanvasManager> archive = CArchiveCanvasManager::Instance();
    if (!archive) return;
    archive->isPlayingMovie = false;
    archive->SetActiveArchive(true);
    archive->SetHudInfo();
}

} // namespace game
