#include "game/mainpage/main_page_records.h"

namespace game {

FIELDS(MainPageBadgeInfo, top, mail, shop, att, gacha, quest, mobile, scn, coll, friendship, noti, memcard, voice, agent, costume, achiv,
       e_achiv, album, mquest, chall_d, chall_l, cond);
FIELDS(MainPageDB, realtime_notice, event_mission);
FIELDS(MainQuestCurrntInfo, gdid, cur, tar, is_new);

} // namespace game
