/*
 * Builds the coloured prefix of the log lines and tells whether anybody is watching the log.
 * GetTAGString joins a tag's name with the colour that ColorOf finds for it, and leaves out the
 * markup where there is none.
 */
#include "game/app/system/debug.h"
#include "engine/core/random.h"
#include "engine/core/stage.h"

namespace game {

NAMES(CDebug::TAG, Default, RANDOM, RESOURCE, TOOL, COSMETIC, PICTORIAL, PACKET, SCENARIO, MAINPAGE, NAVER_CAFE_SDK, GAME_DATA,
      ASSET_BUNDLE, FILE_DOWNLOAD, MEDIA_PLAYER, CORVANE_SDK, ALARM_LOCAL_PUSH, NATIVE_RECIVER, AUTH, LAUNCHER, LEADER_BOARD, MOBILE,
      PHOTO_ALBUM, PERMISSION, STATIC_CANVAS, BOOT_STRAP, INTERNAL_DATA, MOBILE_NOTIFICATIONS, CDIRECTOR, CORVANE_MARKETING_LOG, NAVIGATION,
      SOUND, MAIL, MOBILE_BACKPROCESS, TUTORIAL_AGENCY, INAPP_ADs, CARDMANAGER);

// Returns an empty text for a tag without a colour.
static std::string ColorOf(CDebug::TAG tag) {
    // Indexed by the tag's number, so the order must follow the enumeration. Number 23 has no tag,
    // but its empty entry keeps STATIC_CANVAS at 24 in place.
    static constexpr const char* Colors[] = {"",        "",        "yellow",  "lightblue", "purple",  "blue",    "green",   "red",
                                             "cyan",    "red",     "maroon",  "olive",     "green",   "#BCFF00", "#ADFF2F", "orange",
                                             "#00bfff", "#FF5733", "#DFA400", "#CCFF00",   "#ffccff", "",        "",        "",
                                             "#40e0d0", "#f2db09", "#3d8fdc", "#fffccf",   "#f3a162", "#8fddab", "#f4df42", "#f442dc",
                                             "#D68910", "#B50AA4", "",        "",          "#A4FF00"};
    // The cast turns a negative number into a huge one, so this one check covers both ends.
    if (size_t(tag) >= std::size(Colors)) return "";
    if (tag != CDebug::TAG::RANDOM) return Colors[int(tag)];
    // Drawn anew for each line; starting at 100 keeps the colour from being too dark.
    int parts[] = {RandomInt(100, 255), RandomInt(100, 255), RandomInt(100, 255)};
    return CDebug::ConvertToWebColor(parts[0], parts[1], parts[2]);
}

// Gives two hex digits for each part from 0 to 255: 255, 128, 0 becomes "#FF8000".
std::string CDebug::ConvertToWebColor(int r, int g, int b) { return Format("#{0:X2}{1:X2}{2:X2}", r, g, b); }

std::string CDebug::GetTAGString(TAG tag) {
    std::string name = Format("[{0}] ", NameOf(NamesOf(tag), long(tag))), color = ColorOf(tag);
    return color.empty() ? name : Format("<color={0}>{1}</color>", color, name);
}

bool CDebug::IsHeard() { return Stage::Logged().IsWatched(); }

} // namespace game
