/*
 * Plays music, effects and voices from the rows of the sound table. Each category has a node whose
 * children are its sound objects, a volume and a store of loaded clips; playing looks up a row,
 * loads its clip into the store and puts it on a new object. InitSoundSystem must come first, for
 * without the nodes no object is made. Music is tied to a place: currentLocation drops repeated
 * requests, so code that stops the music sets it to NONE. The counters of the music guards act on
 * objects already there and on music that starts later.
 */
#include "game/media/sound_manager.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "game/app/core/director.h"
#include "game/data/resources/asset_paths.h"
#include "game/data/tables/data_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_lookups.h"
#include "game/media/sound_object.h"
#include "game/media/voice_player.h"
#include <algorithm>

namespace game {

void CSoundManager::LoadSoundDataTable() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_TABLE_SOUND);
    // Without a table, the records loaded before stay in use.
    if (!table) return;
    OrderedMap<std::string, SoundRecord> records;
    for (DataRow row : *table) {
        std::string id = row.Text("ID");
        // The first row of an id wins; later ones with the same id, and rows without one, are
        // dropped.
        if (id.empty() || records.Has(id)) continue;
        CSoundAttr record{.ID = id, .Volume = 100};
        record.LocationType = SoundLocationType(row.Int("Location"));
        record.SubType = SoundSubType(row.Int("Sub_Type"));
        record.SoundID = row.Long("Audio_ID");
        // A volume that cannot be read leaves the 100 set above.
        if (int volume; row.Read("Vol", volume)) record.Volume = volume;
        record.Loop = row.Int("Loop") == 1;
        record.LoopDelay = row.Int("LoopDelay");
        records[id] = std::make_shared<CSoundAttr>(std::move(record));
    }
    // The finished map replaces the old one as a whole, so no half-filled table is seen.
    CDataManager::Publish([records] { Instance().SoundDataDic = records; });
}

std::vector<SoundRecord> CSoundManager::RecordsOf(SoundSubType subType) const {
    std::vector<SoundRecord> records;
    for (const auto& [id, record] : SoundDataDic)
        if (record->SubType == subType) records.push_back(record);
    return records;
}

void CSoundManager::InitSoundSystem() {
    CSoundManager& sounds = Instance();
    // A second call changes nothing, and keeps the nodes and the volumes.
    if (sounds.soundPlayer) return;
    Ref<CDirector> director = CDirector::Instance();
    sounds.soundPlayer = Object::Create("SoundPlayer", director ? director->ObjectRef() : nullptr);
    sounds.soundPlayer->KeepAlive();
    std::array<int, 3> percents = OptionVolumePercents();
    const char* names[] = {"BackgroundSound", "EffectSound", "VoiceSound"};
    // The names and percents must follow the order of SoundCategory, whose value Find uses as the
    // index. An option of 80 becomes a volume of 0.8.
    for (int i = 0; i < 3; ++i)
        sounds.categories[i] = {.node = Object::Create(names[i], sounds.soundPlayer), .volume = percents[i] * 0.01f};
    Input::Instance().tapSound.Bind(&sounds, &CSoundManager::PlayTapSound);
}

CSoundManager::Category* CSoundManager::Find(SoundCategory category) {
    // None and Count have no entry, and give null.
    bool isKnown = category >= SoundCategory::Background && category <= SoundCategory::Voice;
    return isKnown ? &Instance().categories[int(category)] : nullptr;
}

std::vector<Ref<CSoundObject>> CSoundManager::ObjectsOf(SoundCategory category) {
    // The caller gets a list of its own, so it can stop objects while walking through it. Before
    // InitSoundSystem the list is empty.
    std::vector<Ref<CSoundObject>> objects;
    Category* found = Find(category);
    if (!found || !found->node) return objects;
    for (Ref<Object> child : found->node->Children()) objects.push_back(child->Get<CSoundObject>());
    return objects;
}

Ref<CSoundObject> CSoundManager::GetSoundObject(SoundCategory category) {
    Category* found = Find(category);
    if (!found || !found->node) return {};
    return Object::Create("soundObject", found->node)->Add<CSoundObject>();
}

Ref<CSoundObject> CSoundManager::FindSoundObject(const Sound& clip, SoundCategory category) {
    // Compares the clips by name, so two separately loaded copies of one sound match.
    for (Ref<CSoundObject> object : ObjectsOf(category))
        if (object->GetAudioClip() && object->GetAudioClip().Name() == clip.Name()) return object;
    return {};
}

Ref<CSoundObject> CSoundManager::FindSoundObject(long soundID, SoundCategory category) {
    for (Ref<CSoundObject> object : ObjectsOf(category))
        if (object->GetSoundID() == soundID) return object;
    return {};
}

// Music.

void CSoundManager::PlayBGMSound(SoundLocationType location, SoundSubType subType, int index) {
    CSoundManager& sounds = Instance();
    if (location == sounds.currentLocation) return;
    VoicePlayerStop();
    // With no music in the table, the place is noted and the background objects are left alone.
    if (sounds.RecordsOf(SoundSubType::BGM).empty()) {
        sounds.currentLocation = location;
        return;
    }
    StopSound(SoundCategory::Background);

    std::vector<SoundRecord> records = sounds.RecordsOf(subType);
    // An index below 1 means no choice, and the first record of the place is searched for. If none
    // of 3 records fits, the search gives 3, which the range test below turns into null.
    bool isChosen = index >= 1;
    if (!isChosen) index = int(std::ranges::find(records, location, &CSoundAttr::LocationType) - records.begin());
    SoundRecord record = index < int(records.size()) && records[index]->LocationType == location ? records[index] : nullptr;
    // Set after StopSound, which may have reset it. A chosen index that does not fit the place
    // leaves NONE, so the next request is not dropped as a repeat; a place without music is still
    // noted.
    sounds.currentLocation = isChosen && !record ? SoundLocationType::NONE : location;
    if (!record || subType != SoundSubType::BGM) return;
    // Puts the clip into the store, from which PlayMusic takes it by the same id.
    SoundLookups::GetSound(record->SoundID, SoundCategory::Background);
    sounds.currentBGMIndex = index;
    sounds.currentBGM = PlayMusic(record->SoundID, 1, record->Loop, record);
}

Ref<CSoundObject> CSoundManager::PlayMusic(long soundID, float volume, bool loop, SoundRecord record) {
    return PlayMusic(GetAudioClip(SoundCategory::Background, soundID), soundID, volume, loop, std::move(record));
}

Ref<CSoundObject> CSoundManager::PlayMusic(Sound clip, long soundID, float volume, bool loop, SoundRecord record) {
    if (!clip) return {};
    // Music with this id that is already there is returned as it is, and the new volume, loop and
    // record are ignored.
    if (Ref<CSoundObject> playing = FindSoundObject(soundID, SoundCategory::Background)) return playing;
    Ref<CSoundObject> object = GetSoundObject(SoundCategory::Background);
    if (!object) return {};
    object->SetSoundAttr(record);
    object->SetAudioClip(soundID, std::move(clip));
    // With a record the category's level counts, so the volume of 1 passed by PlayBGMSound has no
    // effect.
    object->SoundVolume(record ? GetVolumeBySoundType(SOUND_TYPE::BGM) : volume);
    object->SoundPlay(loop, true);
    // Music that starts under a MusicPaused guard is held at once, and resumes when the count is
    // back at 0.
    if (Instance().musicPaused > 0) object->SoundPause(true);
    return object;
}

void CSoundManager::CountMusicLowered(int change) {
    musicLowered += change;
    ApplyVolume(SoundCategory::Background);
}

void CSoundManager::CountMusicPaused(int change) {
    musicPaused += change;
    // With two guards, the end of the first takes the count from 2 to 1 and the music stays
    // paused; the second brings 0 and resumes it.
    VolumePause(SoundCategory::Background, musicPaused > 0);
}

bool CSoundManager::IsHaveBGM() {
    // A current voice player answers in place of the music.
    if (Ref<VoicePlayer> voice = CurrentVoicePlayer()) return voice->IsPlaying();
    auto objects = ObjectsOf(SoundCategory::Background);
    return !objects.empty() && objects[0]->IsPlayingBGM();
}

// Effects.

Ref<CSoundObject> CSoundManager::PlayEffect(SoundEffectType type, Repeat repeat) {
    return PlayEffect(NameOf(NamesOf(type), long(type)), repeat);
}

SoundRecord CSoundManager::FindEffectSoundAttr(std::string_view name) {
    const SoundRecord* found = Instance().SoundDataDic.Find(name);
    // A row of another subtype counts as not found, so music cannot be started by its name as an
    // effect.
    return found && (*found)->SubType == SoundSubType::EFFECT ? *found : nullptr;
}

Ref<CSoundObject> CSoundManager::PlayEffect(std::string_view name, Repeat repeat) {
    SoundRecord record = FindEffectSoundAttr(name);
    if (!record) return {};
    // Loads the clip at its first use; later calls find it in the store.
    if (!IsEffectAudioClipInList(record->SoundID)) SoundLookups::GetSound(record->SoundID, SoundCategory::Effect);
    return PlayEffect(GetAudioClip(SoundCategory::Effect, record->SoundID), record->SoundID, record, repeat);
}

void CSoundManager::PlayTouchSound() { PlayEffect(SE_BTN_Touch); }

Ref<CSoundObject> CSoundManager::PlayEffect(Sound clip, SoundRecord record) {
    // A clip given directly has no resource id, and plays under 0.
    return PlayEffect(std::move(clip), 0, std::move(record), Repeat::Once);
}

Ref<CSoundObject> CSoundManager::PlayEffect(Sound clip, long soundID, SoundRecord record, Repeat repeat) {
    Ref<CSoundObject> object = GetSoundObject(SoundCategory::Effect);
    if (!object) return {};
    object->SetSoundAttr(std::move(record));
    object->SetAudioClip(soundID, std::move(clip));
    object->SoundVolume(GetVolumeBySoundType(SOUND_TYPE::FX));
    object->SoundPlay(repeat == Repeat::Loop, false);
    return object;
}

// The sound table comes with the first download. Until then, all buttons use one built-in sound.
void CSoundManager::PlayTapSound(std::string name) {
    if (SoundDataDic.Size() > 0) PlayEffect(name);
    else if (Sound clip; Parse("sounds/effects/touch", clip)) PlayEffect(clip);
}

void CSoundManager::FreeEffectSoundObjects(long soundID) {
    for (Ref<CSoundObject> object : ObjectsOf(SoundCategory::Effect))
        if (object->GetSoundID() == soundID) object->SoundStop();
}

// Voices.

Ref<VoicePlayer> CSoundManager::PlayMobileSound(long soundID, Callback onFinish) {
    Ref<VoicePlayer> voice = GetVoicePlayer();
    // If the player could not be made, the result is null and onFinish is not passed on.
    if (voice) voice->Play(soundID, GetVolumeBySoundType(SOUND_TYPE::VOICE), {}, onFinish);
    return voice;
}

Ref<VoicePlayer> CSoundManager::GetVoicePlayer() {
    CSoundManager& sounds = Instance();
    // Made at the first need, and only once the sound system stands. After a layout error the
    // reference stays empty, so the next call tries again.
    if (sounds.voicePlayer || !sounds.soundPlayer) return sounds.voicePlayer;
    try {
        sounds.voicePlayer = Template::Load(CPrefabPath::VOICE_PLAYER)->Copy(sounds.soundPlayer)->Get<VoicePlayer>();
    } catch (const LayoutError& error) {
        Log(LogLevel::Error, error.what());
    }
    return sounds.voicePlayer;
}

void CSoundManager::VoicePlayerStop() {
    CSoundManager& sounds = Instance();
    if (!sounds.voicePlayer) return;
    // Lets the next PlayBGMSound for the same place start its music instead of taking it for a
    // repeat.
    sounds.currentLocation = SoundLocationType::NONE;
    sounds.voicePlayer->Close();
    sounds.voicePlayer->GetObject().Destroy();
    sounds.voicePlayer = {};
}

// Whole categories.

void CSoundManager::StopSound(SoundCategory category) {
    for (Ref<CSoundObject> object : ObjectsOf(category)) {
        object->SoundStop();
        Instance().currentLocation = SoundLocationType::NONE; // The next request for this place starts its music again.
    }
    // A voice ends with the music or with its own category, but goes on when effects are stopped.
    if (category != SoundCategory::Effect) VoicePlayerStop();
}

void CSoundManager::VolumePause(SoundCategory category, bool pause) {
    // Keeps the end of an application pause from resuming music that a guard still holds. Pausing
    // is not restricted.
    if (!pause && category == SoundCategory::Background && Instance().musicPaused > 0) return;
    for (Ref<CSoundObject> object : ObjectsOf(category)) object->SoundPause(pause);
}

void CSoundManager::GameSoundPause(bool pause) {
    for (SoundCategory category : {SoundCategory::Background, SoundCategory::Effect, SoundCategory::Voice}) VolumePause(category, pause);
}

bool CSoundManager::IsPause(SoundCategory category) {
    if (Ref<VoicePlayer> voice = CurrentVoicePlayer(); voice && category == SoundCategory::Background) return voice->IsPause();
    auto objects = ObjectsOf(category);
    return !objects.empty() && objects[0]->IsPause();
}

void CSoundManager::ControlVolume(SoundCategory category, float percent) {
    Category* found = Find(category);
    // A percent of 130 is held at 100 and gives 1.0. A volume equal to the present one is not
    // applied again.
    float volume = Clamp(percent, 0, 100) * 0.01f;
    if (!found || volume == found->volume) return;
    found->volume = volume;
    ApplyVolume(category);
}

void CSoundManager::ApplyVolume(SoundCategory category) {
    // The cast needs both enums to give music, effects and voices the same values.
    float volume = GetVolumeBySoundType(SOUND_TYPE(category));
    for (Ref<CSoundObject> object : ObjectsOf(category)) object->SoundVolume(volume);
    // A voice plays in place of the music, so it follows the music's level as well as its own.
    Ref<VoicePlayer> voice = CurrentVoicePlayer();
    if (voice && category != SoundCategory::Effect) voice->SetVolume(volume);
}

float CSoundManager::GetVolumeBySoundType(SOUND_TYPE type) {
    constexpr float LoweredShare = 0.6f;
    if (type == SOUND_TYPE::FX) return Find(SoundCategory::Effect)->volume;
    if (type == SOUND_TYPE::VOICE) return Find(SoundCategory::Voice)->volume;
    float chosen = Find(SoundCategory::Background)->volume;
    // Lowered once, however many guards there are: a chosen 0.8 becomes 0.48 under one guard or
    // three.
    return Instance().musicLowered > 0 ? chosen * LoweredShare : chosen;
}

// Clips.

void CSoundManager::LoadAudioClip(SoundCategory category, long soundID, Sound clip) {
    Category* found = Find(category);
    // The clip stored first stays. To replace it, the old one must be freed before.
    if (found && !found->clips.Has(soundID)) found->clips[soundID] = std::move(clip);
}

void CSoundManager::FreeAudioClip(SoundCategory category, long soundID) {
    if (Category* found = Find(category)) found->clips.Remove(soundID);
}

void CSoundManager::ClearAudioClip(SoundCategory category) {
    if (Category* found = Find(category)) found->clips.Clear();
}

Sound CSoundManager::GetAudioClip(SoundCategory category, long soundID) {
    Category* found = Find(category);
    const Sound* clip = found ? found->clips.Find(soundID) : nullptr;
    // A missing clip comes back as an empty Sound, for which PlayMusic makes no object.
    return clip ? *clip : Sound();
}

} // namespace game
