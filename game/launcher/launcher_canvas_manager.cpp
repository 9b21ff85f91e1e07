/*
 * Ties the launcher's panels together and plays the movies on one shared player. The active state
 * of the video object stands for an open movie: PlayBackGroundMovie switches it on,
 * StopBackGroundMovie switches it off, and stopping or pausing does nothing while it is off. A
 * flag remembers whether the application's pause has stopped the movie.
 */
#include "game/launcher/launcher_canvas_manager.h"
#include "game/common/types/ids.h"
#include "game/data/shared_parameter.h"
#include "game/launcher/intro/launcher_landing_intro.h"
#include "game/launcher/launcher_fade.h"
#include "game/launcher/title/auth_canvas_manager.h"
#include "game/media/sound_manager.h"
#include "game/media/video_player_common.h"
#include "game/patch/launcher/resource_download_canvas_manager.h"
#include "game/ui/common_popups/device_permission_check_manager.h"

namespace game {

DESCRIBE(CLauncherCanvasManager, Component, FIELD(auth_panel_root_object, "Title"), FIELD(auth_object, "Title/Auth"),
         FIELD(resource_download_panel, "Download"), FIELD(landing_intro_panel, "Intro"), FIELD(fade_object, "Fade"),
         FIELD(background_video_object, "Video"), FIELD(landing_movie_str_list));

void CLauncherCanvasManager::Initialize() {
    CSoundManager::StopSound(SoundCategory::Background);
    CSharedParameter::Instance().CurrentScene = CSceneId::LAUNCHER;
}

Ref<MediaPlayer> CLauncherCanvasManager::PlayBackGroundMovie(MOVIE_TYPE type, bool loop) {
    background_video_object->SetActive(true);
    Ref<MediaPlayer> player = background_video_object->GetMediaPlayer();
    player->happened.Unbind(background_video_object.Get()); // The intro's steps report errors themselves.
    // The type's number is the index into the list, and at() throws if the list has no such entry.
    player->Open(MediaPlace::StreamingAssets, "Movie/Login/" + landing_movie_str_list.at(std::size_t(type)), false);
    player->loop = loop;
    player->Play();
    // A pause of the previous movie must not carry over, or the next resume would act on this one.
    isMoviePaused = false;
    return player;
}

void CLauncherCanvasManager::StopBackGroundMovie() {
    if (!background_video_object->GetObject().IsActive()) return;
    background_video_object->GetMediaPlayer()->Close();
    background_video_object->SetActive(false);
}

void CLauncherCanvasManager::OnPause(bool paused) {
    if (!background_video_object->GetObject().IsActive()) return;
    // Only what the pause has stopped is resumed: a movie that has ended would begin again.
    bool applies =
        paused ? background_video_object->GetMediaPlayer()->IsPlaying() && !DevicePermissionCheckManager::IsChecking() : isMoviePaused;
    // A pause during a permission check is ignored and leaves the flag as it was, so the resume
    // that follows does not touch a movie that has kept playing.
    if (!applies) return;
    isMoviePaused = paused;
    background_video_object->SetPaused(paused);
}

void CLauncherCanvasManager::SetAuthObject(bool shown) { auth_object->SetActive(shown); }

void CLauncherCanvasManager::SetActiveLandingIntroPanel(bool shown) {
    landing_intro_panel->SetActive(shown);
    landing_intro_panel->Initialized();
    // Comes last, because the first step needs the canvas and the fade that Initialized has just
    // looked up.
    landing_intro_panel->SetStateValue(LANDING_INTRO_STEP::TITLE);
}

} // namespace game
