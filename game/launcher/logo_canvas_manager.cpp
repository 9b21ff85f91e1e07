#include "game/launcher/logo_canvas_manager.h"
#include "engine/core/describe.h"
#include "engine/core/together.h"
#include "engine/media/media_player.h"
#include "engine/ui/image.h"
#include "game/app/core/director.h"
#include "game/common/types/ids.h"
#include "game/data/shared_parameter.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

DESCRIBE(LogoCanvasManager, Component, FIELD(root_panel_object, "Panel"), FIELD(video_object, "Panel/Video"),
         FIELD(DisplayImg, "Panel/Video/Display"), FIELD(player, "Panel/Video"), FIELD(hollet_logo, "Panel/HolletLogo"));

static constexpr const char* MOVIE = "Movie/Login/190708_Splash_vert_3S_KR_720P.mp4";
static constexpr float PATIENCE = 10; // seconds; the film takes three

void LogoCanvasManager::Initialize() {
    root_panel_object->SetActive(true);
    CSharedParameter& shared = CSharedParameter::Instance();
    if (shared.isRestartApplication) CStaticCanvas::Instance()->Fade->ResetFadeColor();
    shared.isRestartApplication = false;
    shared.CurrentScene = CSceneId::LOGO_SCENE;
}

Async<> LogoCanvasManager::LogoEntry() {
    Ref<CFade> fade = CStaticCanvas::Instance()->Fade;
    co_await FirstOf(PlayMovie(), RealSeconds(PATIENCE));
    fade->StartFadeAnim(FADE_TYPE::OUT, 1); // the clock leads on: another fade would end whoever waits for this one
    co_await RealSeconds(1);
    video_object->SetActive(false);
    hollet_logo->SetActive(true);
    fade->StartFadeAnim(FADE_TYPE::IN, 1);
    co_await RealSeconds(2);
    fade->StartFadeAnim(FADE_TYPE::OUT, 1);
    co_await RealSeconds(1);
    CDirector::ChangeScene(CSceneId::LAUNCHER);
}

Async<> LogoCanvasManager::PlayMovie() {
    video_object->SetActive(true);
    DisplayImg->SetAlpha(0); // until there is something to see
    player->Open(MediaPlace::StreamingAssets, MOVIE);
    for (MediaEvent event{}; event != MediaEvent::Finished && event != MediaEvent::Error;) {
        event = (co_await player->Happened).event;
        if (event == MediaEvent::Ready) DisplayImg->SetAlpha(1);
    }
}

} // namespace game
