// The music and the sounds of a story, at the volumes of the player's options.
#pragma once
#include "engine/media/audio_source.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

class MusicManager : public Component {
    COMPONENT(MusicManager)
  public:
    // With a fade duration, the old music fades out first.
    void PlayMusic(Sound clip, bool loop, float fadeDuration, float atTime);
    // Plays at the effect volume of the options: the volume argument does not enter.
    void PlaySound(const Sound& clip, float volume);
    // These change the music. The tween is null for a duration of 0.
    Tween SetAudioPitch(float pitch, float duration);
    Tween SetAudioVolume(float volume, float duration);
    // These restore the volume once their fade has ended.
    void StopMusic(float fadeDuration);
    void StopSound(float fadeDuration);

  private:
    // A source with the fade that ends in a stop or in other music. One such fade runs at a time.
    struct Channel {
        Ref<AudioSource> source;
        Tween fade;
        float volumeBeforeFade = 1;

        void CancelFade();
        void Stop(float fadeDuration);
    };

    void OnWake() override;
    void StartNextMusic();

    Channel music, sounds;
    Sound nextClip;
    bool nextLoops = false;
    float nextStart = 0;
};

// The sound of a particle effect.
struct AudioClipData {
    RECORD(AudioClipData)
    enum class PlayType { NONE, ONESHOT, LOOP, EMIT };
    std::string particleName;
    Sound audioClip;
    PlayType playType = PlayType::NONE;
    float volume = 1;
};

const EnumName* NamesOf(AudioClipData::PlayType);

} // namespace game::Narvo
