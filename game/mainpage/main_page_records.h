// The lobby's records, as the server sends them.
#pragma once
#include "engine/data/json.h"
#include "game/common/records/event_records.h"

namespace game {

struct MainPageBadgeInfo { // above 0: something new waits there
    RECORD(MainPageBadgeInfo)
    int top = 0; // 1: the lobby's top data is to be asked for again
    int mail = 0, shop = 0, att = 0, gacha = 0, quest = 0, mobile = 0, scn = 0, coll = 0, friendship = 0, noti = 0, memcard = 0;
    int voice = 0, agent = 0, costume = 0, achiv = 0, e_achiv = 0, album = 0;
    int mquest = 0; // 0 none, 1 just opened, 2 under way, 3 its reward waits
    int chall_d = 0, chall_l = 0, cond = 0;
};

struct MainPageDB {
    RECORD(MainPageDB)
    Json realtime_notice; // a RealTimeNotice, when there is one
    std::optional<EventStageInfo> event_mission;
};

struct MainQuestCurrntInfo {
    RECORD(MainQuestCurrntInfo)
    long gdid = 0;
    int cur = 0, tar = 0;
    bool is_new = false;
};

} // namespace game
