// Every sender against its log as the publisher's log service expects it, key order included.
#include "engine/device/native_bridge.h"
#include "engine/device/scripted_services.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/app/system/defines.h"
#include "game/common/records/friend_db.h"
#include "game/common/records/gacha_records.h"
#include "game/common/records/magic_shop_records.h"
#include "game/common/records/saved_styling.h"
#include "game/common/records/today_condition_info.h"
#include "game/common/types/main_stream_type.h"
#include "game/common/types/mobile_type.h"
#include "game/common/types/shop_data.h"
#include "game/data/tables/data_define.h"
#include "game/net/packet/common_data.h"
#include "game/net/packet/packet_id.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/marketing_manager.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "tests/game/data_table_bytes.h"
#include <gmock/gmock.h>
#include <map>
#include <sstream>

namespace game {
namespace {
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using L = CorvaneLog;

// Logged as MemberType 2. It is the one member to whom the fixture gives intimacy, level 3 with
// 1250 points, so the expected logs can tell it from the rest.
constexpr MEMBER_TYPE Pelun = MEMBER_TYPE::MEMBER_PELUN;

// The amounts fit the status the fixture gives the player: 32 free crystals before, plus 3 gained,
// minus 5 used, make the 30 held now, and 22 + 4 - 6 make the 20 paid ones. Spent amounts are
// negative here and appear without the sign in a log. SelectCardResult2 has no idx and is expected
// to vanish, while SelectCardResult4 lacks a score and ends in an empty part, 304-2-.
constexpr const char* Context = R"({"Topclear1": 5, "Topclear3": 0, "GetFreeCrystal": 3, "GetPaidCrystal": 4, "UseFreeCrystal": -5,
    "UsePaidCrystal": -6, "MyBefFreeCrystal": 32, "MyBefPaidCrystal": 22, "CompanyScore": 71, "PlanPart1Score": 1, "PlanPart2Score": 2,
    "PlanPart3Score": 3, "PlanPart4Score": 4, "MissionScore": 72, "AddScore": 73, "PreCardLevel": 8, "IsUpgrade": 0, "CardRewardLevel": 10,
    "CardCnt": 2, "SelectPartType": 3, "SelectPartLevel": 6, "SelectPartExp": 61, "PreSelectPartLevel": 5, "PreSelectPartExp": 51,
    "RequestChannel": 2, "FriendState": 3, "UserPayment": 1, "IAPItemID": "pack", "IAPItemType": 4, "ProductIdx": 81, "ProductCnt": 2,
    "FreeBuy": 0, "CosmeticType": [2, 3], "CosmeticID": [21, 31], "StageMode": 2, "StageAttribute": 2, "SotangMode": "N", "MemberType": 6,
    "ChapterNo": 3, "StageIdx": 99, "MissionNo": 305, "FirstTry": 1, "FirstClear": 0, "SelectCardResult1": {"idx": 301, "lv": 9, "score": 80},
    "SelectCardResult2": {"lv": 1}, "SelectCardResult4": {"idx": 304, "lv": 2}, "MailType": [1, 4], "MyIntimacy": [{"btid": 5, "amount": 77}],
    "GetMailbox": [{"idx": 11, "type": 12, "id": 5001, "cnt": 2}, {"idx": 12, "type": 5, "cnt": 100}, {"idx": 13, "type": 12, "id": 6001, "cnt": 1}],
    "MobileSelectEvent": [{"seq": 1, "sel": 1}, {"gdid": 41, "seq": 2, "sel": 3}], "ScheduleIdx": 44, "SelectMember": "1,2", "IsEmergency": 0,
    "IsImmediately": 1, "GetConditon": 20, "MyBefConditon": 30, "PhotoType": 1, "PhotoIdx": 91, "GetPhotoIdx": 92, "GetRewardType": 16,
    "GetRewardIdx": 93, "StarCount": 12, "MyStarCount": 14})";

// What the keys show of that context and of the player, whatever the reward.
constexpr const char* AnyReward = R"(GetFreeCrystal=3 GetPaidCrystal=4 UseFreeCrystal=5 UsePaidCrystal=6 MyBefFreeCrystal=32
    MyBefPaidCrystal=22 MyFreeCrystal=30 MyPaidCrystal=20 MyGold="500" MyWing=40 MyExp=900 MyMileage=60 MemberType=6 StageMode=2
    StageAttribute=2 SotangMode="N" ChapterNo="3" StageIdx="305" FirstTry="1" FirstClear="0" PlayKey="KEY"
    GetMailbox="12-5001-2,5--100,12-6001-1" MailboxMapping="11,12,13")";

// A reward as JSON, with the values the logs must show for it. A slash in a key sets apart senders
// that fill the same key differently: in the gains, MyItemIdx is 5001-7, but MyItemIdx/costumes
// adds 7001-1. Expected cuts off the slash and what follows before it writes the name.
struct World {
    const char *Reward, *Keys;
};

// The event coin is item 9. A key that only the other world lists must be left out.
constexpr World Gains{R"({"gold": 100, "ap": 10, "exp": 50, "mileage": 2, "intimacy": [{"btid": 2, "amount": 15}, {"btid": 9, "amount": 1}],
    "items": [{"gdid": 101602001, "cnt": 3, "inven": {"gdid": 101602001, "cnt": 13}}, {"gdid": 5001, "cnt": 2, "inven": {"gdid": 5001, "cnt": 7}},
              {"gdid": 9, "cnt": 10, "inven": {"gdid": 9, "cnt": 25}}, {"gdid": 5003, "cnt": 1}],
    "costums": [{"gdid": 7001, "cnt": 3, "inven": {"gdid": 7001, "cnt": 3}}],
    "mcards": [{"gdid": 301, "cnt": 1, "inven": {"gdid": 301, "cnt": 2, "grade": 4}}]})",
                      R"(GetGold=100 MyBefGold=400 GetWing=10 MyBefWing=30 GetExp=50 MyBefExp=850 GetMileage=2 MyBefMileage=58
    GetItemIdx="5001-2,5003-1,7001-1" GetItemIdx/items="5001-2,5003-1" MyItemIdx="5001-7" MyItemIdx/costumes="5001-7,7001-1"
    MyBefItem="5001-5" GetDNA=3 MyDNA=13 GetEventMoney="9_10" MyEventMoney="9_25" MyBefEventMoney="9_15" GetCardIdx="301-1"
    MyCardIdx="301-2" MyBefCardIdx="301-1" IntimacyMember=2 GetIntimacyExp=15 MyIntimacyLv=3 MyIntimacyExp=77
    IntimacyMemberAll="2-15-3-1250" UseItemIdx/mail="6001-1")"};
// The amounts held before follow from the present ones: 500 gold after a change of -100 means 600
// before, and seven of item 5002 after using two means nine. Item 101602001 is logged under the
// DNA keys and not among the items. The intimacy entry with btid 0 must leave no key.
// UseItemIdx/mail lists 5001 here, where the reward holds none of it; the gains hold it and list
// 6001 alone.
constexpr World Spends{R"({"gold": -100, "ap": -10, "mileage": -2, "intimacy": [{"btid": 0, "amount": 1}],
    "items": [{"gdid": 101602001, "cnt": -3, "inven": {"gdid": 101602001, "cnt": 0}}, {"gdid": 5002, "cnt": -2, "inven": {"gdid": 5002, "cnt": 7}},
              {"gdid": 9, "cnt": -10, "inven": {"gdid": 9, "cnt": 25}}],
    "mcards": [{"gdid": 301, "cnt": -2, "inven": {"gdid": 301, "cnt": 1, "grade": 4}}]})",
                       R"(UseGold=100 MyBefGold=600 UseWing=10 MyBefWing=50 UseMileage=2 MyBefMileage=62 UseItemIdx="5002-2"
    MyItemIdx="5002-7" MyItemIdx/costumes="5002-7" MyBefItem="5002-9" UseDNA=3 UseEventMoney="9_10" MyEventMoney="9_25"
    MyBefEventMoney="9_35" UseCardIdx="301-2" MyCardIdx="301-1" MyBefCardIdx="301-3" UseItemIdx/mail="5001-2,6001-1")"};

// The spaces at both ends keep the words apart when the compiler joins this literal to its
// neighbours; without them two keys would fuse into one unknown word. The keys stand without
// values, so they take those of the world.
#define GEM_SPEND " UseFreeCrystal UsePaidCrystal MyFreeCrystal MyPaidCrystal MyBefFreeCrystal MyBefPaidCrystal "
// Begins with a space but has none at its end, so it has to close a log's key list, as it does in
// the cases that use it.
#define QUEST_REWARD                                                                                                      \
    " GetExp GetFreeCrystal GetPaidCrystal GetGold GetWing GetItemIdx MyItemIdx GetMailbox MailboxMapping MyFreeCrystal " \
    "MyPaidCrystal MyGold MyWing MyExp MyBefFreeCrystal MyBefPaidCrystal MyBefGold MyBefWing MyBefExp GetDNA MyDNA"
// Close to the quest keys, yet with its own order: the mailbox comes first, GetDNA stands among
// the amounts and there are no experience keys. Since the order is compared, the two lists cannot
// share one macro.
#define CHALLENGE_REWARD                                                                                                  \
    " GetMailbox MailboxMapping GetFreeCrystal GetPaidCrystal GetGold GetWing GetDNA GetItemIdx MyItemIdx MyFreeCrystal " \
    "MyPaidCrystal MyGold MyWing MyDNA MyBefFreeCrystal MyBefPaidCrystal MyBefGold MyBefWing"
// A value is a level and the points, joined by a dash. Pelun shows 3-1250 and the others 0-0, just
// as the fixture sets the members. The values are written out, so they do not depend on the world.
#define INTIMACIES \
    R"( IntimacyBexo="0-0" IntimacyPelun="3-1250" IntimacyDravo="0-0" IntimacyTovik="0-0" IntimacyElvo="0-0" IntimacyFenro="0-0" IntimacyGavro="0-0" )"

// Card_Upgrade takes two cards at once, so the records live in a static map with one entry for an
// id. A std::map does not move its entries, so the pointer to 301 stays valid when 302 is added.
// Another call with the same id writes fresh values over the entry. Format needs the doubled
// braces to print single ones.
const CARDDB* Card(long id = 301) {
    static std::map<long, CARDDB> cards;
    return &(cards[id] = Json::Parse(Format(R"({{"gdid": {0}, "cnt": 5, "lv": 9, "grade": 4}})", id)).As<CARDDB>());
}

// Hands out one static record, so a later call overwrites what an earlier pointer shows; a case
// uses it at once. The effect type decides how the value of 5 is written: type 1 is expected as
// +5, and type 2 as 5%.
const TodayConditionInfo* Today(int effectType) {
    static TodayConditionInfo today;
    today = {
        .gdid = 17, .member = {.effect_type = 4}, .state = {.effect_type = 3}, .effect = {.effect_type = effectType, .effect_value = 5}};
    today.reset_cnt = 2;
    return &today;
}

// One call of a sender with what it must produce. The table runs once for each world, so a case
// lists the keys of both, and those without a value in the current world drop out: Plan_force
// lists UseGold, which shows up for the spends and not for the gains.
struct Case {
    void (*Send)(const RewardDB* reward);
    // The ids, "short" or "common" for the header, and then the keys. A key without a value has that of the world.
    const char* Log;
    // The one marketing event the call must cause in the run with the gains, as the scripted
    // service writes it down. An empty text demands that there be none.
    const char* Marketing = "";
};

// The ## pastes the call onto the common start of the sender names. Commas inside the call's own
// parentheses do not split the macro argument. Two cases need a local object to point to and are
// written as lambdas by hand, since the macro holds a single call. Some calls use no reward, hence
// the maybe_unused.
#define SEND(call) [](const RewardDB* reward [[maybe_unused]]) { L::SendCorvaneLog_##call; }
// clang-format off
const Case Cases[] = {
    {SEND(Account_Funnel()), "1/10 short LogType=0"},
    {SEND(Account_Signin()), "1/1 short", "registration"},
    {SEND(Account_Login()), "1/2 short", "login"},
    {SEND(Game_Login(reward)), R"(1/34 common GetFreeCrystal GetPaidCrystal GetGold GetWing GetExp GetItemIdx/items MyItemIdx GetMailbox
        MailboxMapping MyFreeCrystal MyPaidCrystal MyGold MyWing MyExp MyBefFreeCrystal MyBefPaidCrystal MyBefGold MyBefWing MyBefExp)"},
    {SEND(CreateNickNameStart(LogNicknameOrigin::FirstLaunch)), "1/30 short MakeType=1"},
    {SEND(MakeNickNameEnd(LogNicknameOrigin::Profile)), R"(1/31 short NickName="Comet" MakeType=2)"},
    {SEND(Tutorial(1500, true, false)), R"(1/33 common SkipState="T" Compulsion="N" TutorialIdx="1500")"},
    {SEND(ChinaRNAuth_Info(true, false, true, "t", "why")),
        R"(1/40 short CallChinaRNAuth="T" ChinaRNAuthState="F" EntryStatus="T" TraceId="t" ChinaRNAuthInfo="why")"},
    {SEND(DownloadCenter("Delete", "ch1")), R"(1/80 common DownloadState="Delete" DownloadFileInfo="ch1")"},
    {SEND(DownloadCenter("AllDownload", "   ")), R"(1/80 common DownloadState="AllDownload")"},
    {SEND(InvalidResource()), "1/98 short"},
    {SEND(PatchDetailInfo()), "1/99 short"},
    {SEND(PlayerError("Codec", "a.mp4", false)), R"(200/10 common ErrorCode="Codec" PlayFile="a.mp4" PlayType=2)"},
    {SEND(PlayerEnd("a.mp4")), R"(200/11 common PlayFile="a.mp4")"},
    {SEND(PlayerFlow(LogPlayerFlow::SetUpFailed, "null")), R"(200/12 common DRMFlowNumber=999 DRMFlowValue="null")"},

    {SEND(Shop_INGame(reward)), R"(2/2 common GetItemIdx MyItemIdx GetDNA MyDNA UseDNA GetMailbox MailboxMapping ProductIdx="81" ProductCnt=2
        GetGold GetWing UseItemIdx UseFreeCrystal UsePaidCrystal UseGold MyFreeCrystal MyPaidCrystal MyGold MyWing MyBefFreeCrystal
        MyBefPaidCrystal MyBefGold UseEventMoney MyBefEventMoney MyEventMoney)"},
    {SEND(Shop_UsePackage(reward)), R"(2/3 common UserPayment=1 GetItemIdx MyItemIdx GetDNA MyDNA GetMailbox MailboxMapping IAPItemID="pack"
        IAPItemType=4 GetFreeCrystal GetPaidCrystal MyFreeCrystal MyPaidCrystal MyBefFreeCrystal MyBefPaidCrystal GetEventMoney
        MyBefEventMoney MyEventMoney)"},
    {SEND(Shop_Gacha(reward, CASH_TYPE::GEM, 0, true, false, 12, false)), R"(2/7 common GatchaGroupIdx="81-1" GetItemIdx MyItemIdx GetCardIdx
        MyCardIdx GetMileage UseFreeCrystal UsePaidCrystal UseGold UseMileage UseGatchaTicketIdx="0" GatchaType=1 IsFreeGatcha=0 MyFreeCrystal
        MyPaidCrystal MyGold MyMileage MyBefFreeCrystal MyBefPaidCrystal MyBefGold MyBefMileage EventGatcha=0 GachaTableID=12)"},
    {SEND(Shop_Gacha(reward, CASH_TYPE::NULL_, 5001, false, true, 0, false)), R"(2/7 common GatchaGroupIdx="81-6" UseFreeCrystal
        UsePaidCrystal UseGold UseMileage UseGatchaTicketIdx="5001" GatchaType=0 IsFreeGatcha=0 MyFreeCrystal MyPaidCrystal MyGold MyMileage
        MyBefFreeCrystal MyBefPaidCrystal MyBefGold MyBefMileage EventGatcha=1)"},
    {SEND(Shop_GachaBoardStart(1, 2, 3)), R"(2/8 common GachaBoardType="1-2-3")"},
    {[](const RewardDB* reward) {
         // The sender takes a pointer, so the slot needs a name and lives until the call returns.
         // Position 4 becomes GachaBoardPickNumber, and the three numbers of the reward become
         // 12-5001-3.
         GachaBoardSelection slot{.position = 4, .real = ChangeStylingReward{12, 5001, 3}};
         L::SendCorvaneLog_Shop_GachaBoardPick(reward, 1, 2, &slot, true);
     }, R"(2/9 common GachaBoardType="1-2" GachaBoardPickNumber=4 UseFreeCrystal UsePaidCrystal UseGold MyFreeCrystal MyPaidCrystal MyGold
        MyBefFreeCrystal MyBefPaidCrystal MyBefGold GetItemIdx MyItemIdx GetCardIdx MyCardIdx GetGold GetDNA MyDNA GetWing MyWing
        ChangeStylingReward="12-5001-3" AutoOpen=1)"},
    {SEND(MagicShop_Buy(reward, Pelun, 1)), "2/10 common MemberType=2 UseItemIdx GetItemIdx MyItemIdx/costumes RemainCount=1"},
    {SEND(MagicShop_Reset({{.gdid = 51, .discount = 10}, {.gdid = 52}}, true, reward)),
        "2/11 common IsFree=0 UseItemIdx MyItemIdx MagicShopItem1=51 MagicShopDiscount1=10 MagicShopItem2=52 MagicShopDiscount2=0"},

    // No mission table is loaded, so MissionNo is left out.
    {SEND(Mission_Start1(LogStageMode::GroupStory, 0, MEMBER_TYPE::MEMBER_QUELT, 1, 102)),
        R"(3/1 common StageMode=1 StageAttribute=0 MemberType=0 ChapterNo="1" StageIdx="102" PlayKey)"},
    {SEND(Mission_Start2(reward, 0)), R"(3/100 common StageMode StageAttribute SotangMode MemberType ChapterNo StageIdx FirstTry UseWing
        MyBefWing UseItemIdx MyItemIdx MyWing PlayKey AccrueEventMoney="9_0")"},
    {SEND(Mission_Result(reward, LogMissionResult::Failure, 0)), R"(3/2 common StageMode StageAttribute SotangMode MemberType ChapterNo
        StageIdx FirstTry FirstClear PlayKey SelectCardResult1="301-9-80" SelectCardResult4="304-2-" PlanPart1Score=1 PlanPart2Score=2
        PlanPart3Score=3 PlanPart4Score=4 GetFreeCrystal GetPaidCrystal GetGold GetWing GetExp GetItemIdx MyItemIdx/costumes GetMailbox
        MailboxMapping CompanyScore=71 MissionScore=72 AddScore=73 MissionResult="F" MissionStarCount=0 UseFreeCrystal UsePaidCrystal UseGold
        MyFreeCrystal MyPaidCrystal MyGold MyWing MyExp MyBefFreeCrystal MyBefPaidCrystal MyBefGold MyBefWing MyBefExp GetEventMoney
        MyBefEventMoney MyEventMoney IntimacyMember GetIntimacyExp MyIntimacyLv MyIntimacyExp)"},
    {SEND(Mission_Fail(LogFailAction::GivenUp, LogStageMode::SecondSeason)),
        R"(3/200 common StageMode=4 StageAttribute MemberType ChapterNo StageIdx PlayKey FailAction=5 FirstFail="2")"},
    {SEND(StageChapterReward(reward, true, 0)), R"(3/3 common MemberType ChapterNo GetGold GetItemIdx GetExp GetFreeCrystal GetPaidCrystal
        GetCardIdx MyCardIdx MyItemIdx/costumes MyFreeCrystal MyPaidCrystal MyGold MyExp MyBefFreeCrystal MyBefPaidCrystal MyBefGold MyBefExp
        StarCount=12 MyStarCount=14 GetDNA MyDNA StageMode MovieIdx="0")"},
    {SEND(Mission_CountReset()), "3/4 common StageMode MemberType ChapterNo StageIdx PlayKey" GEM_SPEND},
    {SEND(StageEnd_Flow(LogStageEndStep::ResultSent, "MISSION_REWARD")), R"(3/99 common StageEndFlowNum=10 StageEndFlowValue="MISSION_REWARD")"},
    {SEND(EventStageReward(0, reward, 70)), R"(3/300 common RewardIndex=1 GetExp GetFreeCrystal GetPaidCrystal GetGold GetWing GetDNA GetItemIdx
        MyItemIdx GetMailbox MailboxMapping MyFreeCrystal MyPaidCrystal MyGold MyWing MyExp MyDNA MyBefFreeCrystal MyBefPaidCrystal MyBefGold
        MyBefWing MyBefExp GetEventMoney MyBefEventMoney MyEventMoney AccrueEventMoney="9_70")"},

    {SEND(Mail(reward, false)), R"(9/1 common MailType="1,4" MailboxMapping GetFreeCrystal GetPaidCrystal GetGold GetWing GetExp GetDNA MyDNA
        UseItemIdx/mail GetItemIdx GetCardIdx MyItemIdx MyCardIdx MyFreeCrystal MyPaidCrystal MyGold MyWing MyExp MyBefFreeCrystal
        MyBefPaidCrystal MyBefGold MyBefWing MyBefExp GetEventMoney MyBefEventMoney MyEventMoney)"},
    {SEND(AD_View("ad_item_box")), R"(85/1 common AdPlacementName="ad_item_box")", R"(ad_view ["placement_name","ad_item_box","level","7"])"},
    {SEND(AD_Listener("mailbox_reward", "onRewardedVideoLoadFailure", "none", "t1")),
        R"(85/2 common AdEventName="onRewardedVideoLoadFailure" AdErrorDescription="none" AdPlacementName="mailbox_reward" MoPubTransactionId="t1")",
        R"(onRewardedVideoLoadFailure ["placement_name","mailbox_reward","level","7","error_description","none","mopub_transaction_id","t1"])"},
    {SEND(AD_Reward("ad_condition", "t1", reward)), R"(85/3 common AdPlacementName="ad_condition" MoPubTransactionId="t1" GetFreeCrystal
        GetPaidCrystal MyBefFreeCrystal MyBefPaidCrystal MyFreeCrystal MyPaidCrystal GetGold MyBefGold MyGold GetItemIdx MyItemIdx/costumes
        GetWing MyBefWing MyWing GetDNA MyDNA AdRewardName="Reset" AdRewardAmount=1)",
        R"(ad_reward ["placement_name","ad_condition","level","7","reward_free_crystal","3","reward_paid_crystal","4","reward_gold","100",)"
        R"("reward_wing","10","reward_item_idx","5001-2,5003-1","reward_dna","3","reward_costum_idx","7001-1","reward_name","reset",)"
        R"("reward_amount","1","mopub_transaction_id","t1"])"},
    {SEND(AD_Reward("Ad_Condition", "", nullptr)), R"(85/3 common AdPlacementName="Ad_Condition")",
        R"(ad_reward ["placement_name","Ad_Condition","level","7"])"},

    {SEND(Card_Create(reward)), R"(101/3 common MemberType GetCardIdx CardGrade="4" MyCardIdx UseFreeCrystal UsePaidCrystal UseGold UseItemIdx
        MyItemIdx MyFreeCrystal MyPaidCrystal MyGold MyBefFreeCrystal MyBefPaidCrystal MyBefGold)"},
    {SEND(Card_LvUp(Card(), reward)),
        R"(101/4 common CardIdx="301" CardLevel=9 PreCardLevel=8 UseItemIdx MyItemIdx MyBefItem MemberType CardGrade="4" IsUpgrade="0")"},
    {SEND(Card_Upgrade(Card(), Card(302), reward)), R"(101/5 common CardIdx="301" CardLevel=9 MemberType CardGrade="4" IsUpgrade="0"
        UpgradeCardIdx="302" UseItemIdx MyItemIdx MyBefItem UseGold MyGold MyBefGold)"},
    {SEND(Card_LvUpReward(Card(), reward, LogCardReward::PhoneEvent, 88)), R"(101/6 common CardIdx="301" CardLevel=9 MemberType CardGrade="4"
        CardRewardLevel=10 GetFreeCrystal GetPaidCrystal GetGold GetItemIdx MyItemIdx MyFreeCrystal MyPaidCrystal MyGold MyBefFreeCrystal
        MyBefPaidCrystal MyBefGold GetMobileIdx="88" IsUpgrade="2")"},
    {SEND(Card_Exchange(Card(), reward)), R"(101/7 common MemberType CardGrade="4" GetDNA MyDNA GetItemIdx/items MyItemIdx MyBefItem
        UseCardIdx="301-2" MyCardIdx="301-5" GetGold MyGold MyBefGold)"},
    {SEND(Card_ExchangeMulti(reward)),
        "101/8 common GetDNA MyDNA GetItemIdx/items MyItemIdx MyBefItem MyBefCardIdx UseCardIdx MyCardIdx GetGold MyGold MyBefGold"},

    {SEND(Plan_force(reward)), R"(102/1 common SelectPartType=3 SelectPartLevel=6 SelectPartExp=61 ScheduleIdx="44" UseGold MyGold MyBefGold
        SelectMember="1,2" IsEmergency="0")"},
    {SEND(Plan_PartUpgrade(reward)), R"(102/2 common SelectPartType=3 SelectPartLevel=6 SelectPartExp=61 PreSelectPartLevel=5
        PreSelectPartExp=51 ScheduleIdx="44" SelectMember="1,2" IsEmergency="0" IsImmediately="1")" GEM_SPEND "IntimacyMemberAll"},
    {SEND(ConditionRecovery(Pelun, 50, reward)), R"(102/3 common MemberType=2 GetConditon=20 MyConditon=50 MyBefConditon=30 UseItemIdx
        MyItemIdx IntimacyMember GetIntimacyExp MyIntimacyLv MyIntimacyExp)"},
    {SEND(ScheduleCooltimeDel(90)), "102/4 common" GEM_SPEND "RemainCoolTime=90"},

    {SEND(Achievements(LogQuestKind::DailyQuest, 14, reward)), R"(7/1 common MissionIdx="14" MissionType=2)" QUEST_REWARD},
    {SEND(Challenge_Select(MEMBER_TYPE::MEMBER_NONE, 4)), "7/2 common ChallengeIdx=4"},
    {SEND(Challenge_Reward(Pelun, 4, reward)), "7/3 common MemberType=2 ChallengeIdx=4" CHALLENGE_REWARD},
    {SEND(Challenge_BingoReward(Pelun, 4, reward)), "7/4 common MemberType=2 ChallengeIdx=4" CHALLENGE_REWARD},
    {SEND(Challange_Immediately(Pelun, 4, reward)), "7/5 common MemberType=2 ChallengeIdx=4 UseFreeCrystal UsePaidCrystal" CHALLENGE_REWARD},
    {SEND(Attendance_event(1, 33, 14, reward)), R"(8/1 common Type=1 EventIdx="33" EventCount=14 MailboxMapping GetWing GetGold GetItemIdx
        GetFreeCrystal GetPaidCrystal GetDNA MyItemIdx/costumes MyFreeCrystal MyPaidCrystal MyWing MyGold MyDNA MyBefFreeCrystal
        MyBefPaidCrystal MyBefGold MyBefWing GetEventMoney MyBefEventMoney MyEventMoney)", "check_in_14d"},
    {SEND(Attendance_event(2, 33, 7, nullptr)), R"(8/1 common Type=2 EventIdx="33" EventCount=7 MailboxMapping GetFreeCrystal GetPaidCrystal
        MyFreeCrystal MyPaidCrystal MyWing MyGold MyBefFreeCrystal MyBefPaidCrystal)"},

    {SEND(MobileGameStart(MOBILE_TYPE::SMS, Pelun, 40, 1)), R"(103/1 common MobileType=1 MemberType=2 MobileIndex="40")" INTIMACIES "ResetCount=1"},
    {SEND(MobileGameStart(MOBILE_TYPE::SNS, Pelun, 40, 0)), "103/1 common MobileType=4 MemberType=0" INTIMACIES "ResetCount=0"},
    {SEND(MobileGameResult(MOBILE_TYPE::SMS, MEMBER_TYPE::VOSK, 40, 5, 1)),
        R"(103/2 common MobileType=1 MemberType=8 ResultType=1 MobileSelectEvent="41-2-3" MobileIndex="40" ResetCount=1)"},
    {SEND(MobileGameResult(MOBILE_TYPE::SNS, Pelun, 40, 0, 1)), R"(103/2 common MobileType=4 MemberType=0 ResultType=1 MobileIndex="40"
        IntimacyMember=2 GetIntimacyExp=0 MyIntimacyLv=3 MyIntimacyExp=1250 ResetCount=1)"},
    {SEND(MobileGameReset(MOBILE_TYPE::SNS, Pelun, 40)), R"(103/3 common MobileType=4 MemberType=2 MobileIndex="40")" GEM_SPEND},
    {SEND(TodayConditionResult(Today(1), false)), R"(103/4 common ResultId=17 MemberType=4 TodayPartType=3 TodayPartValue="+5" IsFree=1 ResetCount=2)"},
    {SEND(TodayConditionResult(Today(2), true)), R"(103/4 common ResultId=17 MemberType=4 TodayPartType=3 TodayPartValue="5%" IsFree=0 ResetCount=2)"},
    {SEND(TodayConditionReset(Today(1))), "103/5 common" GEM_SPEND "ResetCount=2"},
    {SEND(Friends({{.t_uid = "a"}, {.t_uid = "b"}})), R"(104/1 common FriendUserID="a,b" RequestChannel=2 FriendState=3)"},
    {SEND(Friends_SendWing({{.t_uid = "a"}})), R"(104/2 common FriendUserID="a")"},
    {[](const RewardDB*) {
         // Two outfits of different members go in, and the log is expected to name member 3, the
         // first one's btid. The types 2,3 and ids 21,31 match the lists in the player's context,
         // as the outfits here set neither.
         std::vector<CostumeDB> outfits{{.btid = 3}, {.btid = 4}};
         L::SendCorvaneLog_Cosmetic(&outfits);
     }, R"(105/1 common MemberType=3 CosmeticType="2,3" CosmeticID="21,31")"},
    {SEND(Cosmetic_CollectionReward(5, {.RewardType = 16, .RewardID = 61}, reward)),
        R"(105/2 common CollectionID="5" CollectionRewardType=0 MovieIdx="61")"},
    {SEND(Cosmetic_CollectionReward(5, {.RewardType = 16}, reward)), R"(105/2 common CollectionID="5" CollectionRewardType=1)" QUEST_REWARD},
    {SEND(Cosmetic_SaveCosmetic()), "105/3 common"},
    {SEND(Cosmetic_ShareCosmetic()), "105/4 common"},
    {SEND(LevelUp()), "107/101 common LevelUpType=1", "level_achieved level 7"},
    {SEND(IntimacyLevelUp(Pelun, 4)), "107/101 common LevelUpType=2 IntimacyMember=2 MyIntimacyLv=4"},
    {SEND(SocialConnect(LogSocialType::Other, LogConnectType::Linked)), "108/101 common SocialType=-1 ConnectType=1", "social_login"},
    {SEND(SocialConnect(LogSocialType::Twitter, LogConnectType::Unlinked)), "108/101 common SocialType=5 ConnectType=0"},
    {SEND(PhotoAlbumReward()), R"(109/1 common PhotoType=1 PhotoIdx="91" GetPhotoIdx="92" GetRewardType=16 GetRewardIdx="93")"},
    {SEND(PhotoSnapshot(reward)), "109/2 common UseCardIdx MyCardIdx"},
};
// clang-format on

std::vector<std::string> Words(const std::string& text) {
    // Splits at any whitespace, line breaks included, which is why the long key lists may wrap and
    // be indented. It also means that no expected value may hold a space.
    std::istringstream stream(text);
    return {std::istream_iterator<std::string>(stream), {}};
}

// Keeps the equals sign with the value, so GetGold=100 is stored as GetGold with =100 and can be
// appended to a name as it stands. A word without the sign would make the second substr throw, so
// the world lists must give each key a value. If a key occurs twice, the last value wins.
std::map<std::string, std::string> ValuesOf(const std::string& keys) {
    std::map<std::string, std::string> values;
    for (const std::string& word : Words(keys)) values[word.substr(0, word.find('='))] = word.substr(word.find('='));
    return values;
}

// Builds the string that a log must equal. With the gains, a bare GetGold in a case becomes
// GetGold=100, while a bare UseGold, which the spends alone list, is left out without complaint.
std::string Expected(const Case& one, const World& world) {
    // Holds the keys of both worlds, to tell a key that is rightly absent from one that is
    // misspelt. It is built once, because it does not depend on the arguments.
    static const auto known = ValuesOf(Format("{0} {1} {2}", AnyReward, Gains.Keys, Spends.Keys));
    auto values = ValuesOf(Format("{0} {1}", AnyReward, world.Keys));
    std::vector<std::string> words = Words(one.Log);
    // The time follows from the fixture's clock: 23:39:47 UTC plus nine hours is 08:39:47 on the
    // next day, the 18th. Log 1/10 is the exception with an empty user id.
    std::string log =
        Format(R"({0} {1} Now="12/18/2026 08:39:47" SessionId="{2}")", words[0], words[0] == "1/10" ? "" : "u1", L::GetSessionID());
    if (words[1] == "common") log += R"( UserLevel=7 Topclear1="5")";
    // The first two words are the ids and the kind of header, so the keys begin at the third. A
    // word with an equals sign is taken literally, which lets a case replace a world's value, as
    // StageMode=4 does for Mission_Fail where the world has 2.
    for (const std::string& word : std::span(words).subspan(2)) {
        if (word.find('=') != word.npos) log += " " + word;
        else if (values.contains(word)) log += " " + word.substr(0, word.find('/')) + values[word];
        else EXPECT_TRUE(known.contains(word)) << "no world has " << word;
    }
    return log;
}

// Puts the player, the members and the event coin into a known state, so that a test can tell
// beforehand what a log must show. The bridge hook turns the logs into strings and collects them
// in sent.
struct GameLogs : testing::Test {
    GameLogs() {
        Stage::Use(std::unique_ptr<Attribution>(marketing));
        CCorvaneMarketingManager::Initialize(true);
        // Makes item 9 the event coin, the number with which the expected event money starts, as
        // in 9_10. The table must be in place before LoadConfigure reads it.
        SetTable(EDataDefine::DATA_TABLE_CONFIGURE, {"str_Type", "value_ID", "str_value"}, {{"EVENT_STAGE_COIN", "9", ""}});
        CDefines::LoadConfigure();
        using enum PLAYER_STATUS;
        // These count as the amounts after the reward, and the MyBef values of both worlds are
        // reckoned back from them. The 40 wings, for example, are expected as 30 before the gain
        // of 10 and as 50 before the spending of 10, so a change here needs new values there.
        for (auto [status, value] : std::map<PLAYER_STATUS, Json>{{USER_ID, "u1"},
                                                                  {NICK, "Comet"},
                                                                  {LV, 7},
                                                                  {GEM_FREE, 30},
                                                                  {GEM_PAY, 20},
                                                                  {GAME_MONEY, 500},
                                                                  {AP, 40},
                                                                  {EXP_TOTAL, 900},
                                                                  {GACHA_MILEAGE, 60}})
            CPlayer::SetStatusValue(status, value);
        CPlayer::SetLogInfo(Json::Parse(Context).As<LogInfoDB>());
        // The other members are set to zero as well, because INTIMACIES spells out a value for
        // seven of them.
        for (Ref<CMember> member : CMemberManager::GetMemberDataList()) {
            member->IntimacyLevel = member->MemberType == Pelun ? 3 : 0;
            member->Intimacy = member->MemberType == Pelun ? 1250 : 0;
        }
        MissionManager::Instance().gameKey = "KEY";
        // Set last, so calls that the setup itself makes are not recorded.
        NativeBridge::Instance().called = [this](const NativeCall& call) { Record(call); };
    }

    // Brings a call into the form that Expected builds: the two ids with a slash, the user id,
    // then name=value pairs with one space between them. An empty user id leaves two spaces in a
    // row on both sides of the comparison.
    void Record(const NativeCall& call) {
        if (call.operation != "qtx_commonLog_sendGameLog") return;
        const auto& arguments = call.arguments;
        std::string log =
            Format("{0}/{1} {2}", std::get<int>(arguments[0]), std::get<int>(arguments[1]), std::get<std::string>(arguments[2]));
        Json values = Json::Parse(std::get<std::string>(arguments[3]));
        // The pairs are read by index, in the order the parsed object holds them, so a swapped key
        // makes the strings differ. Print keeps the quotes of a text, which separates MyGold="500"
        // from a number such as MyWing=40.
        for (int i = 0; i < values.Size(); ++i) log += Format(" {0}={1}", values.Name(i), values[i].Print());
        sent.push_back(log);
    }

    Stage stage{{.now = 1'797'550'787'000, .zoneMinutes = 9 * 60}}; // 17 December 2026, 23:39:47 UTC
    ScriptedAttribution* marketing = new ScriptedAttribution;
    std::vector<std::string> sent;
};

// Runs the whole table for each world. Both lists are emptied before a call, so leftovers of the
// case before cannot pass for its result, and ElementsAre with one entry demands exactly one log.
TEST_F(GameLogs, EverySenderWritesItsKeysInOrder) {
    for (const World* world : {&Gains, &Spends}) {
        auto reward = Json::Parse(world->Reward).As<RewardDB>();
        for (const Case& one : Cases) {
            sent.clear();
            marketing->events.clear();
            one.Send(&reward);
            EXPECT_THAT(sent, ElementsAre(Expected(one, *world)));
            // Marketing is compared for the gains alone, since the ad_reward text in the table
            // carries amounts from that reward, such as 100 gold.
            if (world != &Gains) continue;
            EXPECT_EQ(marketing->events, *one.Marketing ? std::vector<std::string>{one.Marketing} : std::vector<std::string>()) << one.Log;
        }
    }
}

// Here a null record or an empty list means no log at all. That does not hold for every sender:
// AD_Reward and Attendance_event get a null reward in the table and still write one.
TEST_F(GameLogs, SomeSendersNeedTheirRecords) {
    RewardDB reward;
    L::SendCorvaneLog_Achievements(LogQuestKind::MainQuest, 1, nullptr);
    L::SendCorvaneLog_Card_LvUp(Card(), nullptr);
    L::SendCorvaneLog_Card_Upgrade(Card(), nullptr, &reward);
    L::SendCorvaneLog_Card_LvUpReward(nullptr, &reward, LogCardReward::Item, 0);
    L::SendCorvaneLog_Card_Exchange(nullptr, &reward);
    L::SendCorvaneLog_TodayConditionResult(nullptr, false);
    L::SendCorvaneLog_Friends({});
    L::SendCorvaneLog_Friends_SendWing({});
    L::SendCorvaneLog_Cosmetic(nullptr);
    EXPECT_THAT(sent, IsEmpty());
}

TEST_F(GameLogs, KeysThatDependOnTheKindOfEventAreLeftOut) {
    // Three changes to the prepared state, each with its own effect: with stage attribute 0 the
    // mission result drops out, without the intimacy list the member's new level and points do,
    // and player level 0 removes UserLevel from the header.
    CPlayer::GetLogInfo().StageAttribute = 0;
    CPlayer::GetLogInfo().MyIntimacy.clear();
    CPlayer::SetStatusValue(PLAYER_STATUS::LV, 0);
    auto reward = Json::Parse(Gains.Reward).As<RewardDB>();
    L::SendCorvaneLog_Mission_Result(&reward, LogMissionResult::Success, 3);
    L::SendCorvaneLog_Mail(&reward, true);
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_THAT(sent[0], Not(HasSubstr("MissionResult"))) << "a story scene has no score";
    EXPECT_THAT(sent[0], Not(HasSubstr("UserLevel")));
    // The full log goes on with MyIntimacyLv and MyIntimacyExp, so this ending shows that both are
    // gone.
    EXPECT_THAT(sent[0], testing::EndsWith("IntimacyMember=2 GetIntimacyExp=15"));
    EXPECT_THAT(sent[1], Not(HasSubstr("UseItemIdx"))) << "only a single mail can be used up";
}

// The same sender is called after each change of story, so differences between the logs come from
// the story and its records, not from the call.
TEST_F(GameLogs, TheKindOfStoryDecidesPlayKeyAndMissionNumber) {
    AnotherTwoMissionManager::Instance().gameKey = "TWO";
    PlayStory(MAIN_STREAM_TYPE::Another_Two);
    L::SendCorvaneLog_Mission_CountReset();
    EXPECT_THAT(sent.back(), HasSubstr(R"(PlayKey="TWO")"));

    PlayStory(MAIN_STREAM_TYPE::Event_Stage);
    L::SendCorvaneLog_Mission_CountReset();
    EXPECT_THAT(sent.back(), Not(HasSubstr("TWO"))) << "an event's attempt has the story's key";
    EXPECT_THAT(sent.back(), Not(HasSubstr("MissionNo"))) << "an event without its record has no mission number";
    // With the record present, its chapter 70 becomes the first part of MissionNo. The same call
    // without the record gave no such key, as the check before shows.
    EventStageMissionManager::Instance().MissionEventStageData = MissionEventStage{.chapter = 70};
    L::SendCorvaneLog_Mission_CountReset();
    EXPECT_THAT(sent.back(), HasSubstr(R"(MissionNo="70-)"));
}

// Expected asks for the id again for each log it builds, so an id that changed between calls would
// break the comparisons of the whole table.
TEST_F(GameLogs, TheSessionIdIsMadeOnce) {
    std::string id = L::GetSessionID();
    EXPECT_THAT(id, testing::MatchesRegex("[0-59A-MOQRSWXZ]{16}"));
    EXPECT_EQ(L::GetSessionID(), id);
}

// The tutorial flag matters for FREE, which gives 3 with it and 6 without. NULL_ gives 6 although
// the flag is set, so the flag alone does not decide.
TEST_F(GameLogs, PriceKindsHaveTheirOwnNumbers) {
    using enum CASH_TYPE;
    for (auto [type, isTutorial, number] : {std::tuple{NULL_, true, 6},
                                            {GOLD, false, 0},
                                            {GACHA_MILEAGE, false, 2},
                                            {FREE, true, 3},
                                            {FREE, false, 6},
                                            {EVENT_CURRENCY_ITEM, false, 4},
                                            {INAPP_PURCHASE, false, 5}})
        EXPECT_EQ(int(L::Convert_Log_CashType(type, isTutorial)), number) << int(type);
}

// The first context is a text instead of an object, and the second has values of the wrong type.
// Both times GetFreeCrystal, which the fixture had set to 3, must be empty afterwards, while the
// reward in the same answer is still read. Topclear1 is a progress marker and keeps its 5.
TEST_F(GameLogs, AnUnreadableContextIsDroppedAndTheAnswerGoesOn) {
    PacketAnswer answer{PACKET_ID::SHOP_BUY};
    ResponseCommonProcess(answer, Json::Parse(R"({"zqlog": "broken", "rw": {"gold": 5}})"));
    EXPECT_EQ(answer.Reward.gold, 5);
    EXPECT_FALSE(CPlayer::GetLogInfo().GetFreeCrystal);
    EXPECT_EQ(CPlayer::GetLogInfo().Topclear1, 5);

    ResponseCommonProcess(answer, Json::Parse(R"({"zqlog": {"GetFreeCrystal": "x", "GetMailbox": 3}, "rw": {"gold": 6}})"));
    EXPECT_EQ(answer.Reward.gold, 6);
    EXPECT_FALSE(CPlayer::GetLogInfo().GetFreeCrystal);
}

TEST_F(GameLogs, MarketingReportsOnlyItsMilestones) {
    using Marketing = CCorvaneMarketingManager;
    // Level 5 causes two events, its own milestone and the general one. The call with level 10,
    // whose list has an odd third entry, causes none.
    Marketing::SendEvents(MARKETING_KEY::LEVEL_ACHIEVED, {"level", "5"});
    Marketing::SendEvents(MARKETING_KEY::LEVEL_ACHIEVED, {"level", "10", "odd"});
    Marketing::SendEvents(MARKETING_KEY::EVOLVE_CARD_Dovi);
    // Chapter 6 is a milestone for this member and chapter 7 is not. Of the two members after it,
    // MEMBER_ELVO has one at chapter 2, while chapter 4 of MEMBER_DRAVO gives nothing.
    Marketing::SendMarketingChapterClear(MEMBER_TYPE::MEMBER_QUELT, 6);
    Marketing::SendMarketingChapterClear(MEMBER_TYPE::MEMBER_QUELT, 7);
    Marketing::SendMarketingChapterClear(MEMBER_TYPE::MEMBER_ELVO, 2);
    Marketing::SendMarketingChapterClear(MEMBER_TYPE::MEMBER_DRAVO, 4);
    // Stage 7 stays silent, and stage 14 gives qs_ch01_14_clear.
    Marketing::SendMarketingStageClear(7);
    Marketing::SendMarketingStageClear(14);
    EXPECT_THAT(marketing->events, ElementsAre("level_achieved_05", "level_achieved level 5", "evolve_card_dovi", "qs_ch06_20_clear",
                                               "as_elsi_ch02_clear", "qs_ch01_14_clear"));
}

} // namespace
} // namespace game
