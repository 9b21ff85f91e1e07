// The player's settings: volumes, notification switches, language, and what was agreed to. Kept in two small files and the preferences.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/data/json.h"
#include "game/common/singleton.h"
#include "game/common/types/member_type.h"
#include "game/media/sound_type.h"

namespace game {

// eMax stands for the "all" switch.
enum class eOptionToggle { eNight, eEvent, eMobile, eFeather, ePlan, eMax };

// The volumes are in percent.
struct SoundJsonData {
    RECORD(SoundJsonData)
    int _bgmVolume = 0, _fxVolume = 0, _voiceVolume = 0;
};

struct NotificationJsonData {
    bool _notiAll = false;
    bool _notiList[int(eOptionToggle::eMax)]{};

    bool& operator[](eOptionToggle toggle) { return toggle == eOptionToggle::eMax ? _notiAll : _notiList[int(toggle)]; }

    // Sets one switch, or with eMax all but the night switch, and then updates _notiAll.
    void Switch(eOptionToggle toggle, bool on);
    // Sets _notiAll to whether every switch but the night switch is on.
    void UpdateAll();
};

class COptionParameter : public Singleton<COptionParameter, Forgets::Nothing> {
  public:
    COptionParameter();
    static constexpr int OPTION_MAX_VOLUME = 100;
    // The hours between which the night switch applies.
    static constexpr int NIGHT_START_HOUR = 21, NIGHT_END_HOUR = 8;
    // Reads the volume file. Without one it takes the defaults from the tables, which must be loaded.
    static void LoadVolumeData();
    static void SaveVolumeData();
    static void SetSoundVolume(SOUND_TYPE type, float volume);
    static int GetSoundVolume(SOUND_TYPE type);

    static const SoundJsonData& SoundData() { return Instance().sounds; }

    static void LoadNotiData();
    static void SaveNotiData();

    // Callers change the record in place and then call SaveNotiData.
    static NotificationJsonData& NotiData() { return Instance().noti; }

    // Returns the language's code in the server's list, such as "KR".
    static std::string GetCurrentLanguage();
    // Returns a locale tag such as "ko-KR".
    static std::string GetCurrentLanguageTag();
    static int GetCurrentLanguageIndex();
    static void SetCurrentLanguage(int index);
    // Takes the device's name for a language. An unsupported one selects English.
    static void SetCurrentLanguage(std::string_view device);
    static bool CheckSupportLanguage(std::string_view device);
    // Returns whether a language was chosen at the first launch.
    static bool CheckSettingLanguage();
    static void SetCheckLanguage();

    static void LastPlayedId(std::string playerId);
    static void InitializeSettingsUsedPlayerId();
    static void SetCanUse();
    static bool UseLte();
    static void UseLte(bool use);
    static bool AgreeAutoDownload();
    static void AgreeAutoDownload(bool agree);
    // Returns -1 if no chapter is chosen.
    static int GetAutoDownloadChapter();
    static void SetAutoDownloadChapter(int chapter);
    // Returns the chapters whose download question was shown, such as "3,12".
    static std::string GetShowedChapters();
    static void SetShowedChapters(std::string chapters);
    static bool IsShowedChapter(int chapter);
    static void AddShowedChapter(int chapter);
    // Maps each member to the highest cleared chapter.
    using Chapters = OrderedMap<MEMBER_TYPE, int>;
    static Chapters GetClearedChapters();
    static void SetClearedChapters(const Chapters& cleared);
    static void ClearChapter(MEMBER_TYPE member, int chapter);
    static bool IsClearedChapter(MEMBER_TYPE member, int chapter);
    static bool IsUploadedAchievements();
    static void IsUploadedAchievements(bool uploaded);
    static bool UseVib();
    static void UseVib(bool use);

    Value<bool> CanUseLte, CanAutoDownload;
    // Raised with the "all" switch whenever the switches are loaded or saved.
    Event<bool> NotiChanged;

  private:
    // The preference keys. A player's own keys are prefixed with the player id.
    static constexpr const char *OPTION_USE_LTE = "use_lte", *OPTION_AGREE_AUTO_DOWNLOAD = "agree_with_auto_download";
    static constexpr const char* OPTION_AUTO_DOWNLOAD_CHAPTER = "auto_download_chapter";
    static constexpr const char* KEY_SHOW_CONFRIM_AUTO_DOWNLOADED_CHAPTER = "showed_chapters";
    static constexpr const char *CLEARED_CHAPTERS = "cleared_chapters", *KEY_FOR_ACHIEVEMENT_UPLOAD = "uploaded_achievements";
    static constexpr const char *OPTION_LAST_PLAYED_ID = "last_played_id", *OPTION_LANG_FILE_NAME = "Lang_Config";
    static constexpr const char *OPTION_USE_VIB = "use_vib", *FIRST_CHECK_VIB = "check_vib";

    void ApplyVolumes() const;
    Async<> AskAllowedPushes();
    void TellAllowedPushes();
    static void TellDevice();
    std::string KeyOf(const char* key) const;
    Json Kept(const char* key) const;
    Json TakeLegacy(const char* key) const;
    bool Flag(const char* key, void (*write)(bool)) const;

    SoundJsonData sounds;
    NotificationJsonData noti;
    // The last switches could not be written. They count until the game ends, whatever the file holds.
    bool isNotiOnlyInMemory = false;
    std::string playerId;
};

} // namespace game
