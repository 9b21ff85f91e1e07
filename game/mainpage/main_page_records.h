// The lobby's records, as the server sends them and as the tables give them.
#pragma once
#include "engine/core/component.h"
#include "engine/data/json.h"
#include "game/common/records/another_two_mission_db.h"
#include "game/common/records/event_records.h"
#include "game/common/records/item_db.h"
#include "game/common/types/check_types.h"
#include "game/story/missions/mission_records.h"

namespace game {

// A counter above 0 says that something new waits there.
struct MainPageBadgeInfo {
    RECORD(MainPageBadgeInfo)
    static constexpr int MainQuestJustOpened = 1;

    int top = 0; // 1: the next lobby entry asks for the top data again
    int mail = 0, shop = 0, att = 0, gacha = 0, quest = 0, mobile = 0, scn = 0, coll = 0, friendship = 0, noti = 0, memcard = 0;
    int voice = 0, agent = 0, costume = 0, achiv = 0, e_achiv = 0, album = 0;
    int mquest = 0; // a MAINQUEST_STATE
    int chall_d = 0, chall_l = 0, cond = 0;
};

// Empty until an answer has carried a badge record.
using OptionalBadges = std::optional<MainPageBadgeInfo>;

// Carried by the top data; the menus read the badge record instead.
struct MainPageMenuInfo {
    RECORD(MainPageMenuInfo)
    int mail = 0, store = 0, att = 0, gacha = 0, quest = 0, mobile = 0, scn = 0, coll = 0;
};

struct ScrollBanner {
    RECORD(ScrollBanner)
    std::string resource_id; // of the picture, in decimal
    std::string string_id; // the caption's key; may be empty
    int event_type = 0; // a BannerItem::Action
    std::string event_value; // a promotion number, a web address or a BannerItem::Place
};

struct HotTimeDB {
    RECORD(HotTimeDB)
    int type = 0, value = 0;
    long start_ts = 0, end_ts = 0; // in the server's Unix seconds
};

// The bingo challenge that is running.
struct Challenge {
    RECORD(Challenge)
    long evt_idx = 0, group = 0, remain_time = 0;
};

// The "main" object of the TOP answer.
struct MainPageDB {
    RECORD(MainPageDB)

    enum Difficulty { Normal, Hard };

    // Decodes the record, and hands the members "attendance" and "condition" to their owners instead of keeping them.
    static MainPageDB Decode(const Json& main);
    // These two create a missing record, and point one without a known mission at the first mission.
    MS_MissionDB& GetMainstreamMissionDB(Difficulty difficulty);
    AnotherTwoMissionDB& GetAnotherTwoMissionDB();

    std::optional<MainPageMenuInfo> menu;
    std::vector<ScrollBanner> scrollBanner;
    Json realtime_notice; // a RealTimeNotice, when there is one
    std::optional<MS_MainstreamDB> mainstream;
    std::optional<MS_ScenarioDB> scenario;
    std::optional<AnotherTwoMissionDB> another2;
    std::vector<HotTimeDB> buff;
    std::optional<EventStageInfo> event_mission;
    std::optional<Challenge> challenge;
};

// The "main" object of the ON_LOGIN answer.
struct MainPageOnLoginDB {
    RECORD(MainPageOnLoginDB)
    std::vector<ITEMDB> inven;
};

// A row of the table "Mainlobby": one content of the carousel.
struct MainLobbyMidButtonData {
    RECORD(MainLobbyMidButtonData)
    long Index = 0, PageNo = 0;
    CHECK_TYPES ContentsID{};
    long Contents_Image = 0, ContentsTitle_Image = 0; // resource ids
};

struct MainQuestCurrntInfo {
    RECORD(MainQuestCurrntInfo)
    long gdid = 0;
    int cur = 0, tar = 0; // progress and target
    bool is_new = false;
};

struct MainQuestRewardInfo {
    int Type = 0; // a REWARD_TYPE
    long ID = 0;
    int Value = 0;
};

// A row of the table "mainquest".
struct MainQuestData {
    RECORD(MainQuestData)
    long Index = 0;
    std::string Title, Desc; // string keys
    int Desc_Val1 = 0, Desc_Val2 = 0;
    std::vector<MainQuestRewardInfo> RewardList;
    long IconID = 0;
    int ShortCutID = 0;
};

} // namespace game
