/*
 * Runs the intro as a state machine with at most one live step, which SetStateValue builds from a
 * layout and destroys before the next one. Initialized must come first, because it looks up the
 * canvas and the fade that the rest relies on. The steps call back into this object to change
 * state, show the skip button or leave. The ways out to the title all end in ShowTitle.
 */
#include "game/launcher/intro/launcher_landing_intro.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/launcher/launcher_fade.h"
#include "game/launcher/launcher_manager.h"
#include "game/launcher/login/auth_manager.h"
#include "game/media/sound_manager.h"
#include "game/patch/launcher/resource_download_canvas_manager.h"
#include "game/player/state/player.h"
#include <cmath>

namespace game {
using enum LANDING_INTRO_STEP;

DESCRIBE(CLauncherLandingIntro, Component, FIELD(obj_landing_intro, "Steps"), FIELD(landing_intro_step_list), FIELD(_BtnSkip, "Safe/Skip"),
         FIELD(sd_BG01), FIELD(sd_BG02), FIELD(sd_0289), FIELD(sd_0301), FIELD(sd_landingbutton), FIELD(sd_SE_BTN_002_002));

void CLauncherLandingIntro::Initialized() {
    CPlayer::InitStatusValue(PLAYER_STATUS::NICK);
    // Taken the first time only, since OnFrame moves the button: with an origin of 40 and a bar of
    // 100, a second reading could yield 140, and the next raise would go to 240.
    if (!IsInit) _fSkipOriginY = _BtnSkip->GetObject().GetPlacement().position.y;
    IsInit = true;
    canvas = GetObject().InParents<CLauncherCanvasManager>();
    launcherFade = canvas->GetFade();
    _BtnSkip->Bind(this, &Self::OnSkip);
    ShowSkipButton(false);
}

// Keeps the skip button above the download's progress bar while that is shown.
void CLauncherLandingIntro::OnFrame() {
    if (!IsInit) return;
    Ref<Object> bar = canvas->GetResourceDownloadPanel()->GetProgressContainer();
    Vec3 position = _BtnSkip->GetObject().GetPlacement().position;
    // An active bar whose position is below zero counts as hidden, and the button returns to its
    // origin.
    bool isBarShown = bar->IsActive() && bar->GetPlacement().position.y >= 0;
    float y = _fSkipOriginY + (isBarShown ? std::abs(bar->GetSize().y) : 0);
    if (y != position.y) _BtnSkip->GetObject().SetPosition({position.x, y});
}

void CLauncherLandingIntro::SetStateValue(LANDING_INTRO_STEP step) {
    if (liveStep) {
        liveStep->SetActive(false);
        liveStep->GetObject().DetachAndDestroy();
        liveStep = {};
    }
    state = step;
    // A value outside this range has no layout. The old step is already gone by now, so the intro
    // is left without a live one.
    if (step < TITLE || step > CHECK_SIGN) return;
    InitLandingObject(step);
    liveStep->Show();
}

void CLauncherLandingIntro::InitLandingObject(LANDING_INTRO_STEP step) {
    // The step's number is the index into the list, so the two must be kept in the same order;
    // at() throws if the list is too short.
    Ref<Template> layout = Template::Load(landing_intro_step_list.at(std::size_t(step)));
    liveStep = ObjectHelpers::AddChild(obj_landing_intro, layout)->Get<LandingIntroBase>();
    liveStep->Init(this);
}

void CLauncherLandingIntro::ShowSkipButton(bool shown) { _BtnSkip->SetActive(shown); }

void CLauncherLandingIntro::OnSkip() {
    ShowSkipButton(false);
    if (!CPlayer::GetStatusLoginValue(PLAYER_STATUS::NICK).empty()) return ChangeStatusMainTitleNotOpenPressKey();
    bool hasDeclinedDownload = canvas->GetResourceDownloadPanel()->isNotDownload;
    // A new player jumps to the nickname step. After a declined download this holds up to
    // OPENNING; in a later state the touch just hides the button.
    if (!hasDeclinedDownload || state <= OPENNING) SetStateValue(CHECK_SIGN);
}

void CLauncherLandingIntro::PlayBGSound(LANDING_INTRO_STEP step) {
    constexpr float volume = 1;
    constexpr bool loop = true;
    if (step == MAIN) CSoundManager::PlayMusic(sd_BG01, ID_SD_BG01, volume, loop);
    // This music is asked for by the nickname step and again on the way to the title. The search
    // keeps it from starting over while it is already there.
    if (step == CHECK_SIGN && sd_BG02 && !CSoundManager::FindSoundObject(sd_BG02, SoundCategory::Background))
        CSoundManager::PlayMusic(sd_BG02, ID_SD_BG02, volume, loop);
}

void CLauncherLandingIntro::LandingFinishEvent() {
    if (state == INTRO_MOVIE) SetStateValue(OPENNING);
}

void CLauncherLandingIntro::AllDisableLandingStep() {
    if (liveStep) liveStep->Hide();
    // Must follow Hide, which may have started a fade whose callback enters the next step. Cleared
    // earlier, that callback would survive and the intro would go on.
    if (launcherFade) launcherFade->Clear();
}

void CLauncherLandingIntro::ChangeStatusMainTitle() {
    EndIntro();
    ShowTitle({this, [] { CAuthManager::OpenPressTouchAnyKey(); }});
}

void CLauncherLandingIntro::ChangeStatusMainTitleNotOpenPressKey() {
    EndIntro();
    PlayBGSound(CHECK_SIGN);
    ShowTitle();
}

void CLauncherLandingIntro::WaitBundleDataDownload() { ShowTitle(); }

// Entering END destroys the live step, so a step that calls one of the ChangeStatus methods must
// not use its own members afterwards.
void CLauncherLandingIntro::EndIntro() {
    SetStateValue(END);
    canvas->StopBackGroundMovie();
}

void CLauncherLandingIntro::ShowTitle(Callback afterFade) {
    canvas->SetAuthObject(true);
    CLauncherManager::SetLauncherState(LAUNCHER_MGR_STATE::MAIN_TITLE);
    launcherFade->StartFadeAnim(FADE_STATUS::FADE_IN, afterFade);
}

} // namespace game
