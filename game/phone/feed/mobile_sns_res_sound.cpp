#include "game/phone/feed/mobile_sns_res_sound.h"
#include "engine/core/describe.h"
#include "engine/core/geometry.h"
#include "engine/core/stage.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/media/voice_player.h"
#include "game/shared_ui/helpers/utility.h"
#include <utility>

namespace game {

DESCRIBE(MobileSNSResSound, Component, FIELD(playBtn, "Button"), FIELD(icon, "Button/Icon"), FIELD(mPlaySlider, "Button/Slider"),
         FIELD(mObjFill, "Button/Slider/Fill"), FIELD(mPlayTimeText, "Button/Time"));

void MobileSNSResSound::OnWake() {
    playBtn->Bind(this, &Self::OnPlayButton);
    IsPlaying.Bind(this, &Self::ShowPlaying);
}

void MobileSNSResSound::SetSound(long resourceId) {
    mResID = resourceId;
    shownTime = 0;
    IsPlaying = false;
    mPlaySlider->SetValue(0);
    mObjFill->SetActive(false);
    _voicePlayer = CSoundManager::PlayMobileSound(resourceId);
    SetTime(_voicePlayer ? _voicePlayer->GetTotalTime() : -1, false);
}

void MobileSNSResSound::OnPlayButton() {
    IsPlaying = !IsPlaying;
    if (IsPlaying) _voicePlayer = CSoundManager::PlayMobileSound(mResID, {this, [this] { IsPlaying = false; }});
    else CSoundManager::StopSound(SoundCategory::Voice);
}

void MobileSNSResSound::ShowPlaying(bool isPlaying) {
    mObjFill->SetActive(isPlaying);
    icon->Find("Play")->SetActive(!isPlaying);
    icon->Find("Pause")->SetActive(isPlaying);
}

// All posts share one voice player, so a block follows it only while it has this block's clip.
void MobileSNSResSound::OnFrame() {
    if (!_voicePlayer || _voicePlayer->CurrentResourceId() != mResID) return;
    const double time = _voicePlayer->GetCurrentTime(), total = _voicePlayer->GetTotalTime();
    if (std::exchange(shownTime, time) == time) return;
    SetTime(total - time, IsPlaying);
    mPlaySlider->SetValue(DivideOrZero(float(time), float(total)));
}

void MobileSNSResSound::SetTime(double milliseconds, bool isPlaying) {
    mPlayTimeText->SetText(Utility::GetMMSSTimeMilliSec(milliseconds));
    mPlayTimeText->SetColor(StyleColor(isPlaying ? "phone-voice-playing" : "phone-voice-idle"));
}

// Leaving the phone must not pause the music of the screen that follows.
void MobileSNSResSound::OnDisable() {
    IsPlaying = false;
    if (Stage::IsQuitting() || mResID == 0) return;
    if (NavigationManager::Instance().IsGotoContent) CSoundManager::VoicePlayerStop();
    else CSoundManager::PauseBGMSound(true);
}

} // namespace game
