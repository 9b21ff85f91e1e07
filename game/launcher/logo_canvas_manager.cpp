/*
 * Plays the splash as one coroutine: film, fade-out, logo, fade-out, change of scene. LogoEntry
 * awaits the timed steps in turn, and the pictures are swapped only after a fade-out has had its
 * full second. Initialize must come first, because it turns on the panel that holds both pictures.
 */
#include "game/launcher/logo_canvas_manager.h"
#include "engine/core/describe.h"
#include "engine/core/together.h"
#include "engine/media/media_player.h"
#include "engine/ui/image.h"
#include "game/app/core/director.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/common/types/ids.h"
#include "game/data/shared_parameter.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

DESCRIBE(LogoCanvasManager, Component, FIELD(root_panel_object, "Panel"), FIELD(video_object, "Panel/Video"),
         FIELD(DisplayImg, "Panel/Video/Display"), FIELD(player, "Panel/Video"), FIELD(hollet_logo, "Panel/HolletLogo"));

constexpr const char* strMovieName = "190708_Splash_vert_3S_KR_720P.mp4";
// The film takes three seconds.
constexpr float MovieTimeoutSeconds = 10;
constexpr float FadeSeconds = 1;
// This counts from the start of the logo's fade-in.
constexpr float LogoSeconds = 2;

static void StartFade(FADE_TYPE type) { CStaticCanvas::Instance()->Fade->StartFadeAnim(type, FadeSeconds); }

void LogoCanvasManager::Initialize() {
    root_panel_object->SetActive(true);
    CSharedParameter& shared = CSharedParameter::Instance();
    // The flag is read before it is cleared below, so the fade's colour is reset only on the way
    // back from a restart.
    if (shared.isRestartApplication) CStaticCanvas::Instance()->Fade->ResetFadeColor();
    shared.isRestartApplication = false;
    shared.CurrentScene = CSceneId::LOGO_SCENE;
}

Async<> LogoCanvasManager::LogoEntry() {
    // A film that reports neither its end nor an error would hold up the start for ever. After 10
    // seconds the sequence goes on without it.
    co_await FirstOf(PlayMovie(), RealSeconds(MovieTimeoutSeconds));
    co_await OnMovieFinished();
    CompleteCorvaneSplashLogo();
    co_await WaitHolletLogo();
    co_await ChangeNextScene();
    CompleteHolletLogo();
}

Async<> LogoCanvasManager::OnMovieFinished() {
    StartFade(FADE_TYPE::OUT);
    co_await RealSeconds(FadeSeconds);
}

void LogoCanvasManager::CompleteCorvaneSplashLogo() {
    video_object->SetActive(false);
    hollet_logo->SetActive(true);
    StartFade(FADE_TYPE::IN);
}

// The 2 seconds include the 1-second fade-in, so the logo stands at full brightness for about 1
// second.
Async<> LogoCanvasManager::WaitHolletLogo() { co_await RealSeconds(LogoSeconds); }

Async<> LogoCanvasManager::ChangeNextScene() {
    StartFade(FADE_TYPE::OUT);
    co_await RealSeconds(FadeSeconds);
}

void LogoCanvasManager::CompleteHolletLogo() {
    hollet_logo->SetActive(false);
    ResourceLookups::ReleaseChildImg(DisplayImg->ObjectRef());
    CDirector::ChangeScene(CSceneId::LAUNCHER);
}

Async<> LogoCanvasManager::PlayMovie() {
    video_object->SetActive(true);
    DisplayImg->SetAlpha(0); // It stays transparent until the film is ready.
    player->Open(MediaPlace::StreamingAssets, std::string("Movie/Login/") + strMovieName);
    // The loop relies on the default event being neither Finished nor Error; otherwise it would
    // end before the first wait.
    for (MediaEvent event{}; event != MediaEvent::Finished && event != MediaEvent::Error;) {
        event = (co_await player->happened).event;
        if (event == MediaEvent::Ready) DisplayImg->SetAlpha(1);
    }
}

} // namespace game
