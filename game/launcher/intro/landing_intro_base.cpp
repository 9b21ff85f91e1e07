/*
 * Gives the intro's steps their shared fades, texts, sounds and movie handling. Init must come
 * first, since the fades, the button sound and the movie are reached through the host that it
 * stores. A movie ends in one of two ways: with Hide when it finishes, or with an alert and then
 * OnMovieFailed when it breaks.
 */
#include "game/launcher/intro/landing_intro_base.h"
#include "engine/media/media_player.h"
#include "engine/text/format.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/launcher/intro/launcher_landing_intro.h"
#include "game/launcher/launcher_fade.h"
#include "game/media/sound_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(LandingIntroBase, Component);

void LandingIntroBase::Init(Ref<CLauncherLandingIntro> intro) {
    _Intro = intro;
    SetUI();
}

void LandingIntroBase::FadeIn(Callback then) const { _Intro->GetLauncherFade()->StartFadeAnim(FADE_STATUS::FADE_IN, then); }

void LandingIntroBase::FadeOut(Callback then) const { _Intro->GetLauncherFade()->StartFadeAnim(FADE_STATUS::FADE_OUT, then); }

void LandingIntroBase::FadeOutTo(LANDING_INTRO_STEP next) {
    // The next step is set in the callback and not straight away, because entering it destroys
    // this one.
    FadeOut({this, [this, next] { _Intro->SetStateValue(next); }});
}

void LandingIntroBase::SetText(const char* path, const char* key) const { Find<Text>(path)->SetText(GetString(key)); }

void LandingIntroBase::PlayButtonSound() const { CSoundManager::PlayEffect(_Intro->sd_landingbutton); }

void LandingIntroBase::PlayMovie(CLauncherCanvasManager::MOVIE_TYPE movie) {
    mediaPlayer = _Intro->GetCanvas()->PlayBackGroundMovie(movie, false);
    mediaPlayer->happened.Bind(this, &Self::OnMediaPlayerEvent);
}

void LandingIntroBase::OnMediaPlayerEvent(MediaNews news) {
    if (news.event == MediaEvent::Error) RunWhileAlive(ShowErrorPopup(news.error));
    if (news.event != MediaEvent::Finished) return;
    // The player comes from the canvas, not from this step, so the step must stop listening before
    // it leaves.
    mediaPlayer->happened.Unbind(this);
    Hide();
}

Async<> LandingIntroBase::ShowErrorPopup(MediaError error) {
    constexpr bool isVideo = false, isOnScreenTop = true;
    std::string name = NameOf(NamesOf(error), long(error));
    CorvaneLog::SendCorvaneLog_PlayerError(name, mediaPlayer->path, isVideo);
    CPopupManager::Alert(Format("Error code : {0}", name));
    std::string message = Format("{0}\n({1})", GetString("Common_Server_Error_006"), name);
    Ref<Popup> alert = CPopupManager::Alert(message, "Common_OK", "", POPUP_TYPE::NETWORK_ERROR, isOnScreenTop);
    // A network error of the download may take the alert's place, and the intro must go on then, too.
    co_await CPopupManager::WaitUntilClosed(alert);
    // Unbinding comes before Close, so that events raised by closing do not reach this step.
    mediaPlayer->happened.Unbind(this);
    mediaPlayer->Close();
    OnMovieFailed();
}

} // namespace game
