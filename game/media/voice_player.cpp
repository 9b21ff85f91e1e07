/*
 * Plays one voice at a time and pauses the music around it. Play closes the current voice and
 * leaves the rest to PlayVoice, which waits briefly, then opens the file. The player's events then
 * move curVoiceEvent on, which captions wait for and the error popup checks. At the end of a voice
 * with a callback, everything is closed before the callback runs.
 */
#include "game/media/voice_player.h"
#include "game/data/resources/resource_manager.h"
#include "game/media/media_alert.h"
#include <cmath>

namespace game {

using enum MEDIA_VOICE_EVENT;
NAMES(MEDIA_VOICE_EVENT, EVENT_NONE, EVENT_INIT_COMPLETE, EVENT_PLAYBACK_STARTED, EVENT_PLAYBACK_PAUSED, EVENT_ERROR, EVENT_STOPPED);
DESCRIBE(VoicePlayer, Component, FIELD(mediaPlayer, "Media"));

void VoicePlayer::OnWake() { mediaPlayer->happened.Bind(this, &Self::OnMediaPlayerEvent); }

void VoicePlayer::Play(long id, float volume, SoundRecord record, Callback onClose) {
    soundAttr = std::move(record);
    // A pause meant for the last voice must not hold back this one.
    isNextPaused = false;
    resourceId = id;
    mediaPlayer->Close();
    next = PlayVoice(id, volume, onClose);
}

Async<> VoicePlayer::PlayVoice(long id, float volume, Callback onClose) {
    constexpr double DelaySeconds = 0.1;
    co_await Seconds(DelaySeconds);
    GetCloseEvent = onClose;
    CResourceManager::Resource voice = CResourceManager::GetRourceData(id);
    if (!voice) {
        Log(LogLevel::Warning, "no voice has the number " + std::to_string(id));
        silence.reset(); // The last voice may have left it.
        co_return;
    }
    SetVolume(volume);
    // A guard left by the replaced voice is kept, so the music stays paused across the change.
    if (!silence) silence.emplace();
    mediaPlayer->Open(MediaPlace::Data, voice->GetMoviePath());
    isPlaying = true;
    // Applies a pause that was asked for during the delay, when there was no open voice to pause.
    if (isNextPaused) PlayPause(true);
}

void VoicePlayer::Close() {
    // Without this, a voice still in its delay would begin after Close.
    next.Stop();
    silence.reset();
    isPlaying = false;
    mediaPlayer->Close();
    curVoiceEvent = EVENT_STOPPED;
}

// Both steps round up, so that a volume above 0 stays audible.
void VoicePlayer::SetVolume(float volume) {
    // Without a record the part is 1. With a record volume of 30 and a volume of 0.004, the inner
    // step rounds 0.4 up to 1 and the outer one rounds 0.3 up to 1.
    float part = soundAttr ? soundAttr->Volume * 0.01f : 1;
    mediaPlayer->SetVolume(std::ceil(part * std::ceil(volume * 100)));
}

void VoicePlayer::PlayPause(bool pause) {
    // Remembered even if the player is neither playing nor paused, because PlayVoice reads it
    // after opening the file.
    isNextPaused = pause;
    if (pause && mediaPlayer->IsPlaying()) {
        mediaPlayer->Pause();
        curVoiceEvent = EVENT_PLAYBACK_PAUSED;
    } else if (!pause && mediaPlayer->IsPaused()) {
        mediaPlayer->Play();
        curVoiceEvent = EVENT_PLAYBACK_STARTED;
    }
}

void VoicePlayer::ShowCaption(Callback show) { caption = WaitForCaption(show); }

Async<> VoicePlayer::WaitForCaption(Callback show) {
    // No code here sets EVENT_NONE again, so this branch serves only calls made before the first
    // event or Close.
    if (curVoiceEvent == EVENT_NONE) co_await NextFrame(); // The player's first voice.
    else co_await curVoiceEvent;
    show();
}

void VoicePlayer::OnMediaPlayerEvent(MediaNews news) {
    // A voice that is paused by the time it is ready keeps its paused status.
    if (news.event == MediaEvent::Ready && !IsPause()) curVoiceEvent = EVENT_INIT_COMPLETE;
    if (news.event == MediaEvent::Started) curVoiceEvent = EVENT_PLAYBACK_STARTED;
    if (news.event == MediaEvent::Finished) {
        curVoiceEvent = EVENT_STOPPED;
        silence.reset();
        if (!GetCloseEvent) return;
        // Must precede the callback, because Close stops `next`, which the callback sets if it
        // calls Play.
        Close();
        GetCloseEvent(); // It may play the next voice.
        return;
    }
    if (news.event == MediaEvent::Error) {
        // The music may return while the alert is still open.
        silence.reset();
        curVoiceEvent = EVENT_ERROR;
        RunWhileAlive(ShowErrorPopup(news.error));
    }
}

Async<> VoicePlayer::ShowErrorPopup(MediaError error) {
    co_await ShowMediaError(error, mediaPlayer->path, MediaKind::Voice);
    if (curVoiceEvent != EVENT_ERROR) co_return; // The next voice plays already.
    mediaPlayer->Close();
    GetCloseEvent();
}

} // namespace game
