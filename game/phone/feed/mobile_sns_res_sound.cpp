/*
 * Plays a post's voice clip and draws its button, progress bar and remaining time. The button's
 * IsPlaying value is the state that the drawing follows: a tap, the end of the clip, its
 * replacement and the hiding of the block all write it, and ShowPlaying redraws from it. While the
 * clip runs, OnFrame polls the voice player for the time. Since that player is shared, OnFrame and
 * OnDisable compare resource ids before they use it.
 */
#include "game/phone/feed/mobile_sns_res_sound.h"
#include "engine/core/describe.h"
#include "engine/core/geometry.h"
#include "engine/core/stage.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/media/voice_player.h"
#include "game/phone/mobile_manager.h"
#include "game/shared_ui/helpers/utility.h"
#include <utility>

namespace game {

// The icon's two sprites. The triangle stands a little to the right, where it looks centred.
constexpr const char *STR_PLAY = "00_common_icon_triangle", *STR_PAUSE = "00_common_RectangleBox";
constexpr Vec2 PlayIconSize{32, 44}, PauseIconSize{32, 32};
constexpr float PlayIconX = 5;

DESCRIBE(PlayBtn, Component, FIELD(mBtn, "."));
DESCRIBE(MobileSNSResSound, Component, FIELD(playBtn, "Button"), FIELD(mImgPlayIcon, "Button/Icon/Play"),
         FIELD(mPlaySlider, "Button/Slider"), FIELD(mObjFill, "Button/Slider/Fill"), FIELD(mPlayTimeText, "Button/Time"));

void PlayBtn::OnWake() { mBtn->Bind(this, &Self::Toggle); }

void PlayBtn::Toggle() {
    IsPlaying = !IsPlaying;
    if (IsPlaying) CSoundManager::PlayMobileSound(lRes, {this, [this] { IsPlaying = false; }});
    else CSoundManager::StopSound(SoundCategory::Voice);
}

static Color TimeColor(bool isPlaying) { return StyleColor(isPlaying ? "phone-voice-playing" : "phone-voice-idle"); }

void MobileSNSResSound::OnWake() { playBtn->IsPlaying.Bind(this, &Self::ShowPlaying); }

void MobileSNSResSound::SetSound(long resourceId) {
    // The button plays by its own copy of the id and HasClip compares with the block's, so the two
    // must stay equal.
    mResID = resourceId;
    playBtn->lRes = resourceId;
    shownTime = 0;
    playBtn->IsPlaying = false;
    mPlaySlider->SetValue(0);
    mObjFill->SetActive(false);
    _voicePlayer = CSoundManager::PlayMobileSound(resourceId);
    SetTime(_voicePlayer ? _voicePlayer->GetTotalTime() : -1, false);
}

void MobileSNSResSound::ShowPlaying(bool isPlaying) {
    hasBegun = false;
    if (isPlaying) _voicePlayer = CSoundManager::GetVoicePlayer();
    // The player keeps its last position until the clip begins anew.
    if (_voicePlayer) shownTime = _voicePlayer->GetCurrentTime();
    mPlaySlider->SetValue(0);
    mObjFill->SetActive(isPlaying);
    mPlayTimeText->SetColor(TimeColor(isPlaying));
    mImgPlayIcon->SetSprite(SheetSprite(CUIPackerPath::COMMON, isPlaying ? STR_PAUSE : STR_PLAY));
    mImgPlayIcon->GetObject().SetPosition({isPlaying ? 0 : PlayIconX, 0, 0});
    mImgPlayIcon->GetObject().SetSize(isPlaying ? PauseIconSize : PlayIconSize);
}

bool MobileSNSResSound::HasClip() const { return _voicePlayer && _voicePlayer->CurrentResourceId() == mResID; }

void MobileSNSResSound::OnFrame() {
    // The flag keeps the wait before the clip is taken up apart from its loss afterwards: false
    // followed by no clip changes nothing, true followed by no clip puts the button back.
    bool hasClip = HasClip();
    // A clip that another one replaces gets no finish callback.
    if (std::exchange(hasBegun, hasClip) && !hasClip) playBtn->IsPlaying = false;
    if (!hasClip) return;
    double time = _voicePlayer->GetCurrentTime(), total = _voicePlayer->GetTotalTime();
    // An unchanged position draws nothing. This also holds back the old position that ShowPlaying
    // noted, which would otherwise flash up at the start of a new run.
    if (std::exchange(shownTime, time) == time) return;
    // At 4500 of 12000 ms the text gets 7500 and the bar 0.375.
    SetTime(total - time, playBtn->IsPlaying);
    mPlaySlider->SetValue(mResID > 0 ? DivideOrZero(float(time), float(total)) : 0);
}

void MobileSNSResSound::SetTime(double milliseconds, bool isPlaying) {
    mPlayTimeText->SetText(Utility::GetMMSSTimeMilliSec(milliseconds));
    mPlayTimeText->SetColor(TimeColor(isPlaying));
}

void MobileSNSResSound::OnDisable() {
    playBtn->IsPlaying = false;
    // Without a clip, or while the game shuts down, only the button is put back.
    if (Stage::IsQuitting() || mResID == 0) return;
    bool isLeavingFeed = NavigationManager::Instance().IsGotoContent || !CMobileManager::Instance().IsSNS;
    if (isLeavingFeed) return CSoundManager::VoicePlayerStop();
    // While the feed stays open another post may have the player, so it is closed only if it holds
    // this clip.
    if (HasClip()) _voicePlayer->Close();
}

} // namespace game
