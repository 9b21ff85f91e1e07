// Every sound of the game: the music of a place, the effects of taps and popups, and the voices of the phone.
//     CSoundManager::PlayEffect(SE_BTN_Touch);
//     CSoundManager::PlayBGMSound(SoundLocationType::MAIN_LOBBY);
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/media/sound.h"
#include "game/app/core/callback.h"
#include "game/common/singleton.h"
#include "game/media/sound_attr.h"
#include <array>

namespace game {

class CSoundObject;
class VoicePlayer;
enum class SoundEffectType;
enum class Repeat : bool { Once, Loop };

class CSoundManager : public Singleton<CSoundManager, Forgets::Nothing> {
  public:
    static void LoadSoundDataTable(); // Reads the sound table, on a worker.
    static void InitSoundSystem(); // Creates the parents of all sounds. Nothing sounds before.

    // Plays the first music of a place, or with an index of 1 or more the record at that position among those of the sub type.
    // In the place where the player already is, the music goes on.
    static void PlayBGMSound(SoundLocationType location, SoundSubType subType = SoundSubType::BGM, int index = -1);

    // Returns the music that PlayBGMSound started last, or null.
    static Ref<CSoundObject> CurrentBGM() { return Instance().currentBGM; }

    // Returns the position of that music's record, or -1 before the first.
    static int CurrentBGMIndex() { return Instance().currentBGMIndex; }

    static Ref<CSoundObject> PlayMusic(long soundID, float volume, bool loop, SoundRecord record = {}); // Returns null without the clip.
    static Ref<CSoundObject> PlayMusic(Sound clip, long soundID, float volume, bool loop, SoundRecord record = {});
    static bool IsHaveBGM();

    // The guards of music_guards.h count themselves in with 1 and out with -1.
    void CountMusicLowered(int change);
    void CountMusicPaused(int change);

    // Effects. One that repeats goes on until its object is stopped.
    static Ref<CSoundObject> PlayEffect(SoundEffectType type, Repeat repeat = Repeat::Once); // Returns null for an effect without a row.
    static Ref<CSoundObject> PlayEffect(std::string_view name, Repeat repeat = Repeat::Once);
    static Ref<CSoundObject> PlayEffect(Sound clip, SoundRecord record = {});
    static SoundRecord FindEffectSoundAttr(std::string_view name); // Returns the effect's row of the sound table, or null.

    static void PlayTouchSound();

    static void FreeEffectSoundObjects(long soundID);

    // Plays a voice of the phone: CSoundManager::PlayMobileSound(id, {this, &Self::OnVoiceEnd});
    static Ref<VoicePlayer> PlayMobileSound(long soundID, Callback onFinish = {}); // Returns null without a voice player.
    static Ref<VoicePlayer> GetVoicePlayer(); // Returns the voice player, and creates it if there is none.

    static Ref<VoicePlayer> CurrentVoicePlayer() { return Instance().voicePlayer; }

    static void VoicePlayerStop();

    // Whole categories.
    static void StopSound(SoundCategory category);
    static void VolumePause(SoundCategory category, bool pause); // Music that a guard keeps paused is not resumed.
    static void GameSoundPause(bool pause); // Pauses or resumes every category, but not the voice player.
    // Pauses and resumes all sounds with the application. On some screens only a part resumes. Defined in wiring/media.cpp.
    static void AllSoundPause(bool pause);
    static bool IsPause(SoundCategory category);
    static void ControlVolume(SoundCategory category, float percent); // Applies to playing sounds, too.
    static float GetVolumeBySoundType(SOUND_TYPE type); // Returns the present volume, from 0 to 1.

    // Clips. Utility::GetSound loads them, and they stay until their screen ends.
    static void LoadAudioClip(SoundCategory category, long soundID, Sound clip); // Keeps the first clip of an id.
    static void FreeAudioClip(SoundCategory category, long soundID);
    static void ClearAudioClip(SoundCategory category);
    static Sound GetAudioClip(SoundCategory category, long soundID); // Returns an empty sound for a clip that is not loaded.

    static bool IsEffectAudioClipInList(long soundID) { return bool(GetAudioClip(SoundCategory::Effect, soundID)); }

    static Ref<CSoundObject> FindSoundObject(const Sound& clip, SoundCategory category); // Finds a clip of this name.
    static Ref<CSoundObject> FindSoundObject(long soundID, SoundCategory category);

  private:
    // Returns the volumes of the options, by category. Defined in wiring/media.cpp.
    static std::array<int, 3> OptionVolumePercents();

    struct Category {
        Ref<Object> node; // The parent of its sounds.
        OrderedMap<long, Sound> clips;
        float volume = 1;
    };

    static Category* Find(SoundCategory category); // Returns null for None and Count.
    static std::vector<Ref<CSoundObject>> ObjectsOf(SoundCategory category);
    static Ref<CSoundObject> GetSoundObject(SoundCategory category); // Creates an object. Returns null before InitSoundSystem.
    static Ref<CSoundObject> PlayEffect(Sound clip, long soundID, SoundRecord record, Repeat repeat);

    static void ApplyVolume(SoundCategory category);

    std::vector<SoundRecord> RecordsOf(SoundSubType subType) const; // Returns them in the order of the table.

    void PlayTapSound(std::string name);

    OrderedMap<std::string, SoundRecord> SoundDataDic;
    Ref<CSoundObject> currentBGM;
    int currentBGMIndex = -1;
    Category categories[3];
    int musicLowered = 0, musicPaused = 0; // the living guards
    Ref<Object> soundPlayer; // The parent of the categories and of the voice player.
    Ref<VoicePlayer> voicePlayer;
    SoundLocationType currentLocation = SoundLocationType::NONE;
};

} // namespace game
