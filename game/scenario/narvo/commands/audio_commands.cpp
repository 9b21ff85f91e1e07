// Commands for music and sounds.
#include "game/scenario/narvo/commands/music_manager.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

// Dereferences the manager without a test, so the commands that use it can only be entered while a
// NarvoManager exists.
static MusicManager& Music() { return *NarvoManager::Instance()->GetMusicManager(); }

namespace {

class PlayMusic : public Command {
    COMPONENT(PlayMusic)
    Sound musicClip;
    float atTime = 0, fadeDuration = 1;
    bool loop = true;

    Step OnEnter() override {
        // A negative start time counts as the beginning of the clip: -2 becomes 0.
        if (musicClip) Music().PlayMusic(musicClip, loop, fadeDuration, std::max(atTime, 0.f));
        return Continue();
    }

    std::string GetSummary() const override { return musicClip ? musicClip.Name() : "Error: No music clip selected"; }
};

DESCRIBE(PlayMusic, Command, FIELD(musicClip), FIELD(atTime), FIELD(loop), FIELD(fadeDuration));

class PlaySound : public Command {
    COMPONENT(PlaySound)
    Sound soundClip;
    float volume = 1;
    bool waitUntilFinished = false;

    // The wait lasts for the clip's length and doesn't ask whether the sound is still playing.
    // Without a clip the command continues at once, even if it was told to wait.
    Step OnEnter() override {
        if (!soundClip) co_return Continue();
        Music().PlaySound(soundClip, volume);
        if (waitUntilFinished) co_await Delay(float(soundClip.Length()));
        co_return Continue();
    }

    std::string GetSummary() const override { return soundClip ? soundClip.Name() : "Error: No sound clip selected"; }
};

DESCRIBE(PlaySound, Command, FIELD(soundClip), FIELD(volume), FIELD(waitUntilFinished));

enum class StopMusicType { None, Music, Sound };
NAMES(StopMusicType, None, Music, Sound);

class StopMusic : public Command {
    COMPONENT(StopMusic)
    StopMusicType soundType = StopMusicType::None;
    std::string commandItemIdAndSoundName; // For authoring: the command whose sound this one ends.
    float fadeDuration = 0;

    // StopMusicType::None matches neither test, so with the default type the command changes
    // nothing and continues.
    Step OnEnter() override {
        if (soundType == StopMusicType::Music) Music().StopMusic(fadeDuration);
        if (soundType == StopMusicType::Sound) Music().StopSound(fadeDuration);
        return Continue();
    }

    std::string GetSummary() const override { return commandItemIdAndSoundName; }
};

DESCRIBE(StopMusic, Command, FIELD(soundType), FIELD(commandItemIdAndSoundName), FIELD(fadeDuration));

class SetAudioVolume : public Command {
    COMPONENT(SetAudioVolume)
    float volume = 1, fadeDuration = 1;
    bool waitUntilFinished = true;

    // The change of volume begins in either case, because the argument is evaluated before
    // ContinueAfter is called. The flag only decides whether the next command is held back until
    // it ends.
    Step OnEnter() override { return ContinueAfter(Music().SetAudioVolume(volume, fadeDuration), waitUntilFinished); }

    std::string GetSummary() const override { return Format("Set to {0} over {1} seconds.", volume, fadeDuration); }
};

DESCRIBE(SetAudioVolume, Command, FIELD(volume), FIELD(fadeDuration), FIELD(waitUntilFinished));

class SetAudioPitch : public Command {
    COMPONENT(SetAudioPitch)
    float pitch = 1, fadeDuration = 0;
    bool waitUntilFinished = true;

    Step OnEnter() override { return ContinueAfter(Music().SetAudioPitch(pitch, fadeDuration), waitUntilFinished); }

    std::string GetSummary() const override { return Format("Set to {0} over {1} seconds.", pitch, fadeDuration); }
};

DESCRIBE(SetAudioPitch, Command, FIELD(pitch), FIELD(fadeDuration), FIELD(waitUntilFinished));

enum class ControlAudioType { PlayOnce, PlayLoop, PauseLoop, StopLoop, ChangeVolume };
NAMES(ControlAudioType, PlayOnce, PlayLoop, PauseLoop, StopLoop, ChangeVolume);

// Works on a source of the scene, not on the manager's.
class ControlAudio : public Command {
    COMPONENT(ControlAudio)
    ControlAudioType control = ControlAudioType::PlayOnce;
    AudioSourceData _audioSource;
    float startVolume = 1; // Only stored.
    float endVolume = 1, fadeDuration = 0;
    bool waitUntilFinished = false;

    Step OnEnter() override {
        Ref<AudioSource> source = _audioSource.Value();
        if (!source) return Continue();
        // Pausing and stopping therefore fade from endVolume down to 0. ChangeVolume is left out
        // because its tween has to begin at the volume that the source has now.
        if (control != ControlAudioType::ChangeVolume) source->SetVolume(endVolume);
        switch (control) {
            case ControlAudioType::PlayOnce: return PlayOnce(source);
            case ControlAudioType::PlayLoop: return ContinueAfter(PlayLoop(*source), waitUntilFinished);
            case ControlAudioType::PauseLoop: return ContinueAfter(FadeOut(*source, &AudioSource::Pause), waitUntilFinished);
            case ControlAudioType::StopLoop: return ContinueAfter(FadeOut(*source, &AudioSource::Stop), waitUntilFinished);
            default: return ContinueAfter(source->VolumeTo(endVolume, fadeDuration), waitUntilFinished);
        }
    }

    // Takes a Ref by value, not a plain reference, since the loop below can run for many frames.
    // If the source is destroyed meanwhile, the Ref tests false and the wait ends.
    Step PlayOnce(Ref<AudioSource> source) {
        StopOthersWithTheSameTag(*source);
        if (fadeDuration > 0) source->VolumeTo(endVolume, fadeDuration);
        source->PlayOnce(source->GetSound());
        while (waitUntilFinished && source && source->IsPlaying()) co_await NextFrame();
        co_return Continue();
    }

    // Returns the fade for OnEnter to wait on, or an empty tween if there is none. The loop itself
    // has no end, so waiting covers only the fade.
    Tween PlayLoop(AudioSource& source) const {
        StopOthersWithTheSameTag(source);
        source.SetLoop(true);
        // Set before Play, so that a loop that fades in begins in silence and not at the volume
        // left from before.
        source.SetVolume(fadeDuration > 0 ? 0 : 1);
        source.Play();
        return fadeDuration > 0 ? source.VolumeTo(endVolume, fadeDuration) : Tween();
    }

    // The member pointer is either Pause or Stop. With a fade it is called when the tween ends, as
    // calling it earlier would cut off the sound that is to fade. Without one it is called at once
    // and the tween returned is empty.
    Tween FadeOut(AudioSource& source, void (AudioSource::*silence)()) const {
        if (fadeDuration > 0) return source.VolumeTo(0, fadeDuration).AtEnd(&source, silence);
        (source.*silence)();
        return {};
    }

    // Lets a tag act as a group in which one source plays at a time. The others fade over this
    // command's own fadeDuration, and nobody waits for them, so old and new sound overlap during
    // the fade.
    void StopOthersWithTheSameTag(const AudioSource& source) const {
        const std::string& tag = source.GetObject().GetTag();
        // Objects without a tag of their own share this name. Going on would silence sources that
        // have nothing to do with each other.
        if (tag == "Untagged") return;
        for (Ref<Object> tagged : Object::FindTagged(tag))
            for (Ref<AudioSource> other : tagged->All<AudioSource>())
                if (other.Get() != &source) FadeOut(*other, &AudioSource::Stop);
    }

    std::string GetSummary() const override { return NameOr(_audioSource.Value(), "Error: No sound clip selected"); }
};

DESCRIBE(ControlAudio, Command, FIELD(control), FIELD(_audioSource), FIELD(startVolume), FIELD(endVolume), FIELD(fadeDuration),
         FIELD(waitUntilFinished));

// The settings are one recipe line of the engine's synthesiser.
class PlaySynthSound : public Command {
    COMPONENT(PlaySynthSound)
    Ref<Object> ParentTransform;
    StringDataMulti _SettingsString;
    float waitDuration = 0;
    std::string SettingsStringOLD;

    // Hands the plain string to the migration when the command is enabled, so that OnEnter and the
    // summary need to read only _SettingsString.
    void OnEnable() override { MigrateOld(_SettingsString, SettingsStringOLD); }

    Step OnEnter() override {
        // Empty settings never reach the synthesiser. They give an empty sound, which skips the
        // block, but the wait after it still takes place.
        if (Sound sound = _SettingsString.Value().empty() ? Sound() : Sound::Synthesize(_SettingsString)) {
            // Each sound gets an object of its own, so entering the command again doesn't cut off
            // a sound that is still playing.
            Ref<AudioSource> source = Object::Create("Synth", ParentTransform)->Add<AudioSource>();
            // Bound before Play, so the end can't be missed. The whole object goes with its
            // source, otherwise one would be left behind for each sound.
            source->ended.Bind(source.Get(), [source] { source->GetObject().Destroy(); });
            source->SetSound(sound);
            source->Play();
        }
        // The wait is independent of the sound's length: with the default of 0 the story goes on
        // while the sound plays.
        co_await Seconds(waitDuration);
        co_return Continue();
    }

    std::string GetSummary() const override { return _SettingsString.Value().empty() ? "Error: No settings" : _SettingsString.Value(); }
};

DESCRIBE(PlaySynthSound, Command, FIELD(ParentTransform), FIELD(_SettingsString), FIELD(waitDuration), FIELD(SettingsStringOLD));

} // namespace

} // namespace game::Narvo
