/*
 * Keeps the volumes and notification switches in one shared instance and carries them between
 * memory, their files, and what acts on them: the sound manager, the device and the push service.
 * Volumes are handed to a file writer, while switches are written directly so that a failure is
 * known at once. Loading or saving the switches tells the device first and then raises
 * NotiChanged, which the option screens bind to. The push service's answer is applied through the
 * same save, so it reaches the same listeners.
 */
#include "game/settings/option_parameter.h"
#include "engine/data/backup.h"
#include "engine/data/file_writer.h"
#include "engine/data/files.h"
#include "game/app/helpers/file_helpers.h"
#include "game/app/system/defines.h"
#include "game/media/sound_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/sdk/services/push/push_notification.h"
#include "game/sdk/session/reply.h"
#include "game/settings/native_manager.h"

namespace game {

using enum eOptionToggle;
using CorvaneS::AllowType;

FIELDS(SoundJsonData, _bgmVolume, _fxVolume, _voiceVolume);

constexpr const char *OPTION_FOLDER_NAME = "Option", *OPTION_FILE_NAME = "Option_Config";
constexpr const char *OPTION_NOTI_FOLDER_NAME = "Noti", *OPTION_NOTI_FILE_NAME = "Noti_Config";

static std::string FileAt(const char* folder, const char* name) { return Stage::Settings().data + "/" + folder + "/" + name; }

static std::string VolumeFile() { return FileAt(OPTION_FOLDER_NAME, OPTION_FILE_NAME); }

static std::string NotiFile() { return FileAt(OPTION_NOTI_FOLDER_NAME, OPTION_NOTI_FILE_NAME); }

// In force until LoadVolumeData runs, and afterwards for each kind whose table value is 0.
static constexpr SoundJsonData usualVolumes{40, 60, 50};

// Needs neither the volume file nor the tables, so the instance can be created before the tables
// are loaded.
COptionParameter::COptionParameter() : sounds(usualVolumes) {
    ApplyVolumes();
    CanUseLte = Kept(OPTION_USE_LTE).Int(0) == 1;
    CanAutoDownload = Kept(OPTION_AGREE_AUTO_DOWNLOAD).Int(0) == 1;
}

// Volumes.

void COptionParameter::LoadVolumeData() {
    // A table value of 0 counts as not set: for the music, 0 gives 40, while 70 gives 70.
    auto tuned = [](CONFIGURE_TYPE type, int usual) {
        long value = CDefines::GetConfigureValue(type);
        return value ? int(value) : usual;
    };
    SoundJsonData& sounds = Instance().sounds;
    FileWriter::Flush(); // Otherwise the file could still hold the volumes from before a slider moved.
    Json stored = Json::Parse(ReadWithBackup(VolumeFile()).value_or(""));
    // Anything but a JSON object leads to the tables' values below.
    if (stored.GetKind() == Json::Kind::Object) sounds = stored.As<SoundJsonData>();
    else
        sounds = {tuned(CONFIGURE_TYPE::volume_tune_BGM, usualVolumes._bgmVolume),
                  tuned(CONFIGURE_TYPE::volume_tune_SE, usualVolumes._fxVolume),
                  tuned(CONFIGURE_TYPE::volume_tune_Voice, usualVolumes._voiceVolume)};
    Instance().ApplyVolumes();
}

void COptionParameter::ApplyVolumes() const {
    CSoundManager::ControlVolume(SoundCategory::Background, float(sounds._bgmVolume));
    CSoundManager::ControlVolume(SoundCategory::Effect, float(sounds._fxVolume));
    CSoundManager::ControlVolume(SoundCategory::Voice, float(sounds._voiceVolume));
}

// Every step of a slider saves, so another thread writes the file.
void COptionParameter::SaveVolumeData() { FileWriter::WriteWithBackup(VolumeFile(), engine::ToJson(Instance().sounds)); }

// Points into the given record, so reading and writing share one mapping. A type without a stored
// volume gives null, which SetSoundVolume skips and GetSoundVolume reports as 0.
static int* VolumeOf(SoundJsonData& sounds, SOUND_TYPE type) {
    switch (type) {
        case SOUND_TYPE::BGM: return &sounds._bgmVolume;
        case SOUND_TYPE::FX: return &sounds._fxVolume;
        case SOUND_TYPE::VOICE: return &sounds._voiceVolume;
        default: return nullptr;
    }
}

void COptionParameter::SetSoundVolume(SOUND_TYPE type, float volume) {
    if (int* kept = VolumeOf(Instance().sounds, type)) {
        *kept = int(volume);
        // The cast needs both enums to number these kinds alike. The sound manager gets the exact
        // volume, but the record drops the fraction: 55.7 is kept as 55.
        CSoundManager::ControlVolume(SoundCategory(type), volume);
    }
    SaveVolumeData();
}

int COptionParameter::GetSoundVolume(SOUND_TYPE type) {
    const int* kept = VolumeOf(Instance().sounds, type);
    return kept ? *kept : 0;
}

// Notification switches.

void NotificationJsonData::Switch(eOptionToggle toggle, bool on) {
    // With everything on, switching ePlan off clears only that entry, and UpdateAll then clears
    // _notiAll as well.
    if (toggle != eMax) (*this)[toggle] = on;
    else
        for (eOptionToggle each : {eEvent, eMobile, eFeather, ePlan}) (*this)[each] = on;
    UpdateAll();
}

void NotificationJsonData::UpdateAll() { _notiAll = (*this)[eEvent] && (*this)[eMobile] && (*this)[eFeather] && (*this)[ePlan]; }

// The list is positional, with eNight as entry 0 and ePlan as entry 4, so reordering eOptionToggle
// would change what stored files mean.
static Json ToJson(const NotificationJsonData& noti) {
    Json list = Json::List();
    for (bool on : noti._notiList) list.Add(on);
    return Json::Object({{"_notiAll", noti._notiAll}, {"_notiList", list}});
}

// Returns false, and changes nothing, for a missing or damaged file.
static bool Read(const Json& stored, NotificationJsonData& noti) {
    Json list = stored["_notiList"];
    // Checked before the first assignment, so a short list leaves the record whole. Entries past
    // the fifth are ignored.
    if (list.Size() < int(eMax)) return false;
    noti._notiAll = stored["_notiAll"].Bool();
    for (int i = 0; i < int(eMax); ++i) noti._notiList[i] = list[i].Bool();
    return true;
}

void COptionParameter::LoadNotiData() {
    NotificationJsonData& noti = Instance().noti;
    // After a failed write the memory is newer than the file, so the file must not be read over
    // it.
    if (!Instance().isNotiOnlyInMemory && !Read(Json::Parse(ReadWithBackup(NotiFile()).value_or("")), noti)) {
        // eEvent is not set here and stays off on a fresh install until the push service answers.
        // TellDevice can thus send _notiAll as true before UpdateAll turns it false for the
        // listeners.
        noti._notiAll = true;
        noti[eNight] = false;
        for (eOptionToggle toggle : {eMobile, eFeather, ePlan}) noti[toggle] = true;
    }
    if (CCorvaneSDK::isCreateSession()) Instance().RunWhileAlive(Instance().AskAllowedPushes());
    TellDevice();
    noti.UpdateAll(); // After TellDevice, so that a fresh install starts with the device's notifications on.
    Instance().NotiChanged(noti._notiAll);
}

Async<> COptionParameter::AskAllowedPushes() {
    CorvaneS::Reply<CorvaneS::Result, std::optional<CorvaneS::AllowTypes>> reply;
    // Remembered before the request, to notice a switch that the player changes while the answer
    // is on its way.
    bool hadEvent = noti[eEvent], hadNight = noti[eNight];
    CorvaneS::PushNotification::GetAllowPushNotification(reply);
    auto [result, allowed] = co_await reply;
    // Without a usable answer the switches stay as they are, and nothing is saved.
    if (!result.IsSuccess() || !allowed) co_return;
    if (noti[eEvent] != hadEvent || noti[eNight] != hadNight) co_return; // The player's later choice has overtaken the answer.
    noti[eEvent] = allowed->Notice == AllowType::On;
    noti[eNight] = allowed->NightNotice == AllowType::On;
    SaveNotiData();
}

// Returns whether there was room for the file.
static bool Write(const NotificationJsonData& noti) {
    // The free space matters only while the file has no content yet. A file that already has some
    // is rewritten without this check.
    if (FileLength(NotiFile()) <= 0 && !FileHelpers::HasEnoughFreeSpace(1)) return false;
    try {
        WriteWithBackup(NotiFile(), ToJson(noti).Print());
        return true;
    } catch (const FileError& error) {
        Log(LogLevel::Warning, error.what());
        // A failed write counts like missing room, so the caller keeps the switches in memory.
        return false;
    }
}

void COptionParameter::SaveNotiData() {
    NotificationJsonData& noti = Instance().noti;
    // Set anew by each save, so the next successful write lets LoadNotiData read the file again.
    Instance().isNotiOnlyInMemory = !Write(noti);
    if (CCorvaneSDK::isCreateSession()) Instance().TellAllowedPushes();
    TellDevice();
    Instance().NotiChanged(noti._notiAll);
}

void COptionParameter::TellAllowedPushes() {
    auto onOff = [](bool on) { return on ? AllowType::On : AllowType::Off; };
    CorvaneS::PushNotification::SetAllowPushNotification({.Notice = onOff(noti[eEvent]), .NightNotice = onOff(noti[eNight])}, nullptr);
}

// eEvent is not passed here, since it goes to the push service through TellAllowedPushes. eNight
// goes to both.
void COptionParameter::TellDevice() {
    NotificationJsonData& noti = Instance().noti;
    CNativeManager::SetNotification(noti._notiAll, noti[eNight], noti[ePlan], noti[eMobile], noti[eFeather]);
}

} // namespace game
