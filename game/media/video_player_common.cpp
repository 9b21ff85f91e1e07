/*
 * Turns a film request into playback and passes the outcome back through the request's callbacks.
 * Play keeps the request in videoData before it opens the file, because the player's events, the
 * error popup and SetPaused later read or call what it holds. A controller is optional and is
 * tested before use, while the media player and the display must exist once OnWake has run.
 */
#include "game/media/video_player_common.h"
#include "engine/text/utf.h"
#include "engine/ui/image.h"
#include "game/media/media_alert.h"
#include "game/media/video_controller_common.h"
#include <utility>

namespace game {

const EnumName* NamesOf(VideoPlayer_Common::Rotations) {
    using enum VideoPlayer_Common::Rotations;
    // The empty entry marks the end, since the returned pointer carries no length.
    static constexpr EnumName names[] = {{"NONE", -1}, {"PORTRAIT", 0}, {"LANDSCAPE", 1}, {}};
    return names;
}

DESCRIBE(VideoPlayer_Common, Component, FIELD(mediaPlayer, "", Optional), FIELD(mediaDisplay, "", Optional),
         FIELD(controller, "", Optional));

MediaPlace VideoPlayer_Common::Data::GetFileLocation() const {
    return FileLocation != MediaPlace::StreamingAssets && VideoPath.starts_with("http") ? MediaPlace::Address : FileLocation;
}

std::string VideoPlayer_Common::Data::GetCaptionPath() const { return Replaced(VideoPath, ".mp4", ""); }

std::string VideoPlayer_Common::Data::GetLanguage(std::string_view language) { return "_" + ToKey(language); }

void VideoPlayer_Common::OnWake() {
    // What the layout has set is kept, and the search among the children fills only the gaps.
    if (!mediaPlayer) mediaPlayer = GetObject().InChildren<MediaPlayer>(true);
    if (!mediaDisplay) mediaDisplay = GetObject().InChildren<RawImage>(true);
    if (!controller) controller = GetObject().InChildren<VideoController_Common>(true);
    mediaPlayer->display = mediaDisplay;
    mediaPlayer->happened.Bind(this, &Self::OnMediaPlayerEvent);
    mediaPlayer->picture.Bind(this, &Self::OnPicture);
}

void VideoPlayer_Common::Play(Data request) {
    videoData = std::move(request);
    ++playCount;
    // A pause left over from the last film must not make SetPaused(false) start this one.
    pausedByScreen = false;
    mediaDisplay->fit = videoData.UseScaleAndFit ? Fit::Inside : Fit::Cover;
    mediaDisplay->SetSprite(videoData.DefaultTexture);
    // Called by hand so that the display is hidden at once if the request brings no default
    // texture.
    OnPicture();
    mediaPlayer->Open(videoData.GetFileLocation(), videoData.VideoPath, videoData.IsAutoPlay);
    if (controller) controller->Initialize(mediaPlayer, videoData);
}

// Leaves videoData, playCount and the controller as they are, so events still reach the callbacks
// of the last request.
void VideoPlayer_Common::Play(bool crop) {
    mediaDisplay->fit = crop ? Fit::Cover : Fit::Inside;
    mediaPlayer->Open(mediaPlayer->place, mediaPlayer->path);
}

// Without a sprite the display would be a white box.
void VideoPlayer_Common::OnPicture() { mediaDisplay->SetEnabled(bool(mediaDisplay->GetSprite())); }

void VideoPlayer_Common::OnMediaPlayerEvent(MediaNews news) {
    if (news.event == MediaEvent::Started) videoData.OnStart();
    if (news.event == MediaEvent::Finished) {
        if (videoData.IsCloseOnFinish && controller) controller->Close();
        if (!videoData.UseEndUI) videoData.OnFinish(); // This comes last, because it may start the next film.
    }
    if (news.event == MediaEvent::Error) RunWhileAlive(ShowErrorPopup(news.error));
}

Async<> VideoPlayer_Common::ShowErrorPopup(MediaError error) {
    // Taken before the wait, because Play may run while the alert is open. If film 3 fails and
    // film 4 starts meanwhile, 4 differs from 3, and film 4 is neither closed nor reported as
    // finished.
    int failedPlay = playCount;
    co_await ShowMediaError(error, mediaPlayer->path, MediaKind::Film);
    if (playCount != failedPlay) co_return; // The next film plays already.
    mediaPlayer->Close();
    videoData.OnFinish();
}

void VideoPlayer_Common::SetPaused(bool pause) {
    if (pause) {
        // The flag is only raised here, so a second pause call does not lose it, and a film that
        // the viewer had already paused does not raise it.
        if (mediaPlayer->IsPlaying()) pausedByScreen = true;
        return mediaPlayer->Pause();
    }
    // The exchange clears the flag even when the film is no longer paused, so one pause leads to
    // one resume at most.
    if (!std::exchange(pausedByScreen, false) || !mediaPlayer->IsPaused()) return;
    bool hasPlayButton = controller && !controller->UseSimpleBack();
    if (!hasPlayButton) mediaPlayer->Play();
}

void VideoPlayer_Common::OnPause(bool paused) {
    // Does not touch pausedByScreen, so this pause alone never makes SetPaused(false) resume the
    // film.
    if (paused && IsArchivePlaying()) mediaPlayer->Pause();
}

} // namespace game
