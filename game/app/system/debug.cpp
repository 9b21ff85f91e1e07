#include "game/app/system/debug.h"
#include "engine/core/stage.h"

namespace game {

NAMES(CDebug::TAG, Default, RANDOM, RESOURCE, TOOL, COSMETIC, PICTORIAL, PACKET, SCENARIO, MAINPAGE, NAVER_CAFE_SDK, GAME_DATA,
      ASSET_BUNDLE, FILE_DOWNLOAD, MEDIA_PLAYER, CORVANE_SDK, ALARM_LOCAL_PUSH, NATIVE_RECIVER, AUTH, LAUNCHER, LEADER_BOARD, MOBILE,
      PHOTO_ALBUM, PERMISSION, STATIC_CANVAS, BOOT_STRAP, INTERNAL_DATA, MOBILE_NOTIFICATIONS, CDIRECTOR, CORVANE_MARKETING_LOG, NAVIGATION,
      SOUND, MAIL, MOBILE_BACKPROCESS, TUTORIAL_AGENCY, INAPP_ADs, CARDMANAGER);

std::string CDebug::GetTAGString(TAG tag) { return "[" + std::string(NameOf(NamesOf(tag), long(tag))) + "] "; }
bool CDebug::IsHeard() { return Stage::Logged().IsWatched(); }

} // namespace game
