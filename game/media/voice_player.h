// Plays the voices of the phone, which are files of their own. There is one at most: CSoundManager makes it and lets it go.
#pragma once
#include "engine/core/component.h"
#include "engine/media/media_player.h"
#include "game/app/core/callback.h"
#include "game/media/sound_attr.h"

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
    // In place of the last voice, whose callback is never called. It begins 0.1 s later, whatever is closed until then: a
    // callback may play the next one.
    void Play(long resourceId, float volume, SoundRecord record = {}, Callback onClose = {});
    void SetVolume(float volume); // 0 to 1
    void PlayPause(bool pause);
    void Close();

    // Counts as playing again after Close. The next voice needs no such call.
    void Open() { isPlaying = true; }

    void SetIsPlaying(bool playing) { isPlaying = playing; }

    void ShowCaption(Callback show); // called once: when the voice that was just asked for is ready for its words

    bool IsPlaying() const { return isPlaying; } // until it is closed; nobody closes a voice that ends without a callback

    bool IsPause() const { return mediaPlayer->IsPaused(); }

    MEDIA_VOICE_EVENT GetPlayerStatus() const { return curVoiceEvent; }

    double GetCurrentTime() const { return mediaPlayer->Position(); } // in milliseconds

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
    Routine next; // the voice that is about to begin
    Routine caption; // its words
    Value<MEDIA_VOICE_EVENT> curVoiceEvent = MEDIA_VOICE_EVENT::EVENT_NONE;
    SoundRecord soundAttr;
    long resourceId = 0;
    bool isPlaying = false;
    bool isNextPaused = false;
};

} // namespace game
