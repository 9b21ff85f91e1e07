// Plays the voices of the phone, which are files of their own. There is one at most: CSoundManager makes it and lets it go.
#pragma once
#include "engine/core/component.h"
#include "engine/media/media_player.h"
#include "game/media/callback.h"
#include "game/media/sound_attr.h"
#include "game/player/types/member_type.h"

namespace game {

class VoicePlayer : public Component {
    COMPONENT(VoicePlayer)
  public:
    enum class MEDIA_VOICE_EVENT {
        EVENT_NONE = 0,
        EVENT_INIT_COMPLETE = 1,
        EVENT_PLAYBACK_STARTED = 2,
        EVENT_PLAYBACK_PAUSED = 3,
        EVENT_ERROR = 4,
        EVENT_STOPPED = 5,
    };

    // In place of the last voice, whose callback is never called. It begins 0.1 s later; not even Close prevents that, so a
    // callback may already play the next one.
    void Play(long resourceId, float volume, SoundRecord record = {}, Callback onClose = {});
    void SetVolume(int percent);
    void PlayPause(bool pause);
    void Close();

    bool IsPlaying() const { return isPlaying; } // until it is closed: a voice without a callback ends and stays so
    bool IsPause() const { return mediaPlayer && mediaPlayer->IsPaused(); }
    MEDIA_VOICE_EVENT GetPlayerStatus() const { return mediaPlayer ? curVoiceEvent : MEDIA_VOICE_EVENT::EVENT_NONE; }
    double GetCurrentTime() const { return mediaPlayer ? mediaPlayer->Position() : 0; } // in milliseconds
    double GetTotalTime() const { return mediaPlayer ? mediaPlayer->Length() : 0; }
    long CurrentResourceId() const { return resourceId; }

    // The words that belong to the voice, for when it is ready or begins; once for each call.
    void ShowCaption(std::string key, MEMBER_TYPE actor);
    struct Caption {
        std::string Key;
        MEMBER_TYPE Actor = MEMBER_TYPE::MEMBER_NONE;
    };
    Event<Caption> CaptionDue;

  private:
    void OnStart() override;
    void OnFrame() override;
    Async<> PlayVoice(long resourceId, float volume, Callback onClose);
    void OnMediaPlayerEvent(MediaNews news);
    Async<> ShowErrorPopup(MediaError error);

    Ref<MediaPlayer> mediaPlayer;
    MEDIA_VOICE_EVENT curVoiceEvent = MEDIA_VOICE_EVENT::EVENT_NONE, lastSeen = MEDIA_VOICE_EVENT::EVENT_NONE;
    SoundRecord soundAttr;
    long resourceId = 0;
    bool isPlaying = false, isFirstLook = true, isCaptionDue = false;
    Callback closeEvent;
    Caption caption;
};
const EnumName* NamesOf(VoicePlayer::MEDIA_VOICE_EVENT);

} // namespace game
