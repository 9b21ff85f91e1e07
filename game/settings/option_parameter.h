// The player's settings: volumes, notification switches, language, and what was agreed to. Kept in two small files and the preferences.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include "engine/data/json.h"
#include "game/common/types/member_type.h"
#include "game/media/sound_type.h"

namespace game {

enum class eOptionToggle { eNight, eEvent, eMobile, eFeather, ePlan, eMax }; // eMax: the switch for all

struct SoundJsonData { // in percent
    RECORD(SoundJsonData)
    int _bgmVolume = 0, _fxVolume = 0, _voiceVolume = 0;
};

struct NotificationJsonData {
    bool _notiAll = false;
    bool _notiList[int(eOptionToggle::eMax)]{};

    bool& operator[](eOptionToggle toggle) { return toggle == eOptionToggle::eMax ? _notiAll : _notiList[int(toggle)]; }

    void Switch(eOptionToggle toggle, bool on); // the one for all is on when all but the nightly one are
};

class COptionParameter : public Singleton<COptionParameter> {
  public:
    COptionParameter();
    static constexpr int OPTION_MAX_VOLUME = 100;
    static void LoadVolumeData(); // once the tables are there
    static void SaveVolumeData();
    static void SetSoundVolume(SOUND_TYPE type, float volume);
    static int GetSoundVolume(SOUND_TYPE type);

    static const SoundJsonData& SoundData() { return Instance().sounds; }

    static void LoadNotiData();
    static void SaveNotiData();

    static NotificationJsonData& NotiData() { return Instance().noti; } // to be changed in place, then saved

    static std::string GetCurrentLanguage(); // its code in the server's list: "KR"
    static std::string GetCurrentLanguageTag(); // "ko-KR"
    static int GetCurrentLanguageIndex();
    static void SetCurrentLanguage(int index);
    static void SetCurrentLanguage(std::string_view device); // as the device calls it; one that is not supported: English
    static bool CheckSupportLanguage(std::string_view device);
    static bool CheckSettingLanguage(); // one was chosen at the first launch
    static void SetCheckLanguage();

    static void LastPlayedId(std::string playerId);
    static void InitializeSettingsUsedPlayerId();
    static void SetCanUse();
    static bool UseLte();
    static void UseLte(bool use);
    static bool AgreeAutoDownload();
    static void AgreeAutoDownload(bool agree);
    static int GetAutoDownloadChapter(); // -1: none
    static void SetAutoDownloadChapter(int chapter);
    static std::string GetShowedChapters(); // whose question has been shown: "3,12"
    static void SetShowedChapters(std::string chapters);
    static bool IsShowedChapter(int chapter);
    static void AddShowedChapter(int chapter);
    using Chapters = OrderedMap<MEMBER_TYPE, int>; // the highest that each member has cleared
    static Chapters GetClearedChapters();
    static void SetClearedChapters(const Chapters& cleared);
    static void ClearChapter(MEMBER_TYPE member, int chapter);
    static bool IsClearedChapter(MEMBER_TYPE member, int chapter);
    static bool IsUploadedAchievements();
    static void IsUploadedAchievements(bool uploaded);
    static bool UseVib();
    static void UseVib(bool use);

    Value<bool> CanUseLte, CanAutoDownload;
    Event<bool> NotiChanged; // the switches have been loaded or saved: whether all are on

  private:
    // What the preferences call it. A player's own follow his id.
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
    std::string playerId;
};

} // namespace game
