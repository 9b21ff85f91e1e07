// Tagged lines for the developers' log. They are formatted only where somebody listens, and never throw.
#pragma once
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/text/format.h"

namespace game {
using namespace engine;

// Log, LogWarning and LogError differ only in the level that they hand to Write. Write asks
// IsHeard first, and only then builds the prefix and fills the arguments into the message. The
// arguments themselves are evaluated by the caller in any case, even for the Ex variants, so they
// should be cheap and free of needed side effects.
class CDebug {
  public:
    // The numbers are indexes into the colour table in debug.cpp. A new tag needs its name in the
    // NAMES list there, and an entry in the table if it is to have a colour.
    enum class TAG {
        Default = 0,
        RANDOM = 1,
        RESOURCE = 2,
        TOOL = 3,
        COSMETIC = 4,
        PICTORIAL = 5,
        PACKET = 6,
        SCENARIO = 7,
        MAINPAGE = 8,
        NAVER_CAFE_SDK = 9,
        GAME_DATA = 10,
        ASSET_BUNDLE = 11,
        FILE_DOWNLOAD = 12,
        MEDIA_PLAYER = 13,
        CORVANE_SDK = 14,
        ALARM_LOCAL_PUSH = 15,
        NATIVE_RECIVER = 16,
        AUTH = 17,
        LAUNCHER = 18,
        LEADER_BOARD = 19,
        MOBILE = 20,
        PHOTO_ALBUM = 21,
        PERMISSION = 22,
        STATIC_CANVAS = 24,
        BOOT_STRAP = 25,
        INTERNAL_DATA = 26,
        MOBILE_NOTIFICATIONS = 27,
        CDIRECTOR = 28,
        CORVANE_MARKETING_LOG = 29,
        NAVIGATION = 30,
        SOUND = 31,
        MAIL = 32,
        MOBILE_BACKPROCESS = 33,
        TUTORIAL_AGENCY = 34,
        INAPP_ADs = 35,
        CARDMANAGER = 36,
    };

    template <class... A> static void Log(TAG tag, std::string_view msg, const A&... args) { Write(LogLevel::Debug, tag, msg, args...); }

    template <class... A> static void LogWarning(TAG tag, std::string_view msg, const A&... args) {
        Write(LogLevel::Warning, tag, msg, args...);
    }

    template <class... A> static void LogError(TAG tag, std::string_view msg, const A&... args) {
        Write(LogLevel::Error, tag, msg, args...);
    }

    // These write nothing. Renaming a call to one of them silences its line and keeps it in the code.
    template <class... A> static void LogEx(const A&...) {}

    template <class... A> static void LogWarningEx(const A&...) {}

    template <class... A> static void LogErrorEx(const A&...) {}

    static std::string GetTAGString(TAG tag); // "<color=#D68910>[MAIL] </color>"
    static std::string ConvertToWebColor(int r, int g, int b);

  private:
    static bool IsHeard();

    template <class... A> static void Write(LogLevel level, TAG tag, std::string_view msg, const A&... args) {
        // The prefix is added after formatting, so it is never read as part of the format. The
        // engine:: is needed because a plain Log would find this class's own methods.
        if (IsHeard()) engine::Log(level, GetTAGString(tag) + Format(msg, args...));
    }
};

const EnumName* NamesOf(CDebug::TAG);

} // namespace game
