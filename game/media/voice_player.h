// Plays the voices of the phone, each from a file of its own. CSoundManager creates and destroys the only one.
#pragma once
#include "engine/core/component.h"
#include "engine/media/media_player.h"
#include "game/app/core/callback.h"
#include "game/media/music_guards.h"
#include "game/media/sound_attr.h"
#include <optional>

namespace game {

enum class MEDIA_VOICE_EVENT {
    EVENT_NONE = 0,
    EVENT_INIT_COMPLETE = 1,
    EVENT_PLAYBACK_STARTED = 2,
    EVENT_PLAYBACK_PAUSED = 3,
    EVENT_ERROR = 4,
    EVENT_STOPPED = 5,
};
const EnumName* NamesOf(MEDIA_VOICE_EVENT);

class VoicePlayer : public Component {
    COMPONENT(VoicePlayer)
  public:
    // Replaces the last voice, whose callback is then never called. The voice begins 0.1 s later, and pauses the music until it ends.
    void Play(long resourceId, float volume, SoundRecord record = {}, Callback onClose = {});
    // Sets the volume, from 0 to 1. The record's own volume scales it.
    void SetVolume(float volume);
    void PlayPause(bool pause);
    void Close();

    // Counts as playing again after Close. The next voice needs no such call.
    void Open() { isPlaying = true; }

    void SetIsPlaying(bool playing) { isPlaying = playing; }

    // Calls the function once, when the voice that was just asked for is ready for its caption.
    void ShowCaption(Callback show);

    // Returns true from the start of a voice to Close. A voice without a callback is not closed at its end.
    bool IsPlaying() const { return isPlaying; }

    bool IsPause() const { return mediaPlayer->IsPaused(); }

    MEDIA_VOICE_EVENT GetPlayerStatus() const { return curVoiceEvent; }

    // Both times are in milliseconds.
    double GetCurrentTime() const { return mediaPlayer->Position(); }

    double GetTotalTime() const { return mediaPlayer->Length(); }

    long CurrentResourceId() const { return resourceId; }

    // The callback of the voice that was opened last.
    Callback GetCloseEvent;

  private:
    void OnWake() override;
    Async<> PlayVoice(long resourceId, float volume, Callback onClose);
    Async<> WaitForCaption(Callback show);
    void OnMediaPlayerEvent(MediaNews news);
    Async<> ShowErrorPopup(MediaError error);

    Ref<MediaPlayer> mediaPlayer;
    std::optional<MusicPaused> silence; // while a voice is heard
    // The voice that is about to begin, and the caption that waits for it.
    Routine next, caption;
    Value<MEDIA_VOICE_EVENT> curVoiceEvent = MEDIA_VOICE_EVENT::EVENT_NONE;
    SoundRecord soundAttr;
    long resourceId = 0;
    bool isPlaying = false;
    bool isNextPaused = false;
};

} // namespace game
