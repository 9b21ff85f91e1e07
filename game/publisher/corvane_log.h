// The game logs: one sender for each event that the publisher's log service hears of. A log is sent and forgotten, and no
// sender fails. Call one right after the answer that it reports has been awaited: it reads that answer's log context, which
// the next answer replaces. A null record means that the answer has none. The comments give the log id and the detail id.
#pragma once
#include "game/publisher/log_codes.h"
#include <string>
#include <vector>

namespace game {

// These enums state no underlying type, so it is int, and they can be passed by value without
// their definitions. A definition with another underlying type would not compile beside this
// header.
enum class CASH_TYPE;
enum class MEMBER_TYPE;
enum class MOBILE_TYPE;
// A declaration is enough for the pointers and references below. A caller that builds one of the
// vectors needs the header that defines its element.
struct CARDDB;
struct CollectionDetailData;
struct CostumeDB;
struct FriendDB;
struct GachaBoardSelection;
struct MagicShopServerData;
struct RewardDB;
struct TodayConditionInfo;

// Has only static functions, so no instance is needed.
class CorvaneLog {
  public:
    // The price kind of a draw, as its log numbers it.
    enum class LOG_CASH_TYPE { GOLD, GEM, GACHA_MILEAGE, TUTORIAL, EVENT_CURRENCY_ITEM, INAPP_PURCHASE, FREE };
    // The kinds count from 0 in the order above: GOLD is 0, GEM is 1, and so on to FREE, which is
    // 6. One inserted in the middle would renumber those after it. The tutorial is a kind of its
    // own, hence the flag beside the price type.
    static LOG_CASH_TYPE Convert_Log_CashType(CASH_TYPE cashType, bool isTutorial);

    // Returns the id that all logs of this process share. The first call makes it.
    static std::string GetSessionID();
    // Hands nothing back; the id is read through GetSessionID, which needs no call of this one
    // first.
    static void MakeSessionID();

    // Account, launch, tutorials, downloads and media players.
    static void SendCorvaneLog_Account_Funnel(); // 1/10
    static void SendCorvaneLog_Account_Signin(); // 1/1
    static void SendCorvaneLog_Account_Login(); // 1/2
    static void SendCorvaneLog_Game_Login(const RewardDB* reward); // 1/34
    static void SendCorvaneLog_CreateNickNameStart(LogNicknameOrigin makeType); // 1/30
    static void SendCorvaneLog_MakeNickNameEnd(LogNicknameOrigin makeType); // 1/31
    // The two flags stand side by side, the skip before the compulsion, and the compiler accepts
    // them swapped.
    static void SendCorvaneLog_Tutorial(long tutorialIdx, bool isSkip, bool isCompulsion); // 1/33
    static void SendCorvaneLog_ChinaRNAuth_Info(bool isCallAuth, bool isAuthState, bool isEntryStatus, std::string strTraceID,
                                                std::string strInfo); // 1/40
    static void SendCorvaneLog_DownloadCenter(std::string strState, std::string strTag = ""); // 1/80
    static void SendCorvaneLog_InvalidResource(); // 1/98
    static void SendCorvaneLog_PatchDetailInfo(); // 1/99
    static void SendCorvaneLog_PlayerError(std::string errorCode, std::string fileName, bool isVideo); // 200/10
    static void SendCorvaneLog_PlayerEnd(std::string fileName); // 200/11
    // Unlike that of the stage-end log, 3/99, the text has no default, so a step without one must
    // pass an empty string.
    static void SendCorvaneLog_PlayerFlow(LogPlayerFlow num, std::string value); // 200/12
    // Shares 107/101 with the intimacy log below, so the ids alone do not tell the two apart. It
    // takes no level, whereas the other must be told the member and the level.
    static void SendCorvaneLog_LevelUp(); // 107/101
    static void SendCorvaneLog_IntimacyLevelUp(MEMBER_TYPE member, int level); // 107/101
    static void SendCorvaneLog_SocialConnect(LogSocialType socialType, LogConnectType connectType); // 108/101

    // Shops and gacha.
    static void SendCorvaneLog_Shop_INGame(const RewardDB* reward); // 2/2
    static void SendCorvaneLog_Shop_UsePackage(const RewardDB* reward); // 2/3
    // cashType and isTutorial are the pair that Convert_Log_CashType turns into one price kind.
    // The bools and longs convert into each other implicitly, so arguments in the wrong order can
    // still compile.
    static void SendCorvaneLog_Shop_Gacha(const RewardDB* reward, CASH_TYPE cashType, long useGatchaTicketIdx, bool selectGacha,
                                          bool isEventGacha, long lGachaTableID, bool isTutorial); // 2/7
    static void SendCorvaneLog_Shop_GachaBoardStart(int evtIdx, long boardId, long cardIndex); // 2/8
    // evtIdx and boardId are also arguments of 2/8, so a pick can be matched to the start of its
    // board. 2/8 names a card by its index, while this one takes a selection.
    static void SendCorvaneLog_Shop_GachaBoardPick(const RewardDB* reward, int evtIdx, long boardId, const GachaBoardSelection* selection,
                                                   bool autoOpen); // 2/9
    static void SendCorvaneLog_MagicShop_Buy(const RewardDB* reward, MEMBER_TYPE member, int remainCount); // 2/10
    static void SendCorvaneLog_MagicShop_Reset(const std::vector<MagicShopServerData>& list, bool isFree, const RewardDB* reward); // 2/11

    // Missions and stages. Defined in story/logs.cpp.
    static void SendCorvaneLog_Mission_Start1(LogStageMode stageMode, int stageAttribute, MEMBER_TYPE member, long chapterNo,
                                              long missionNo); // 3/1
    // The member, chapter and mission are arguments of 3/1 and are not repeated here; this second
    // start log brings the record and the event money.
    static void SendCorvaneLog_Mission_Start2(const RewardDB* reward, long accrueEventMoney); // 3/100
    static void SendCorvaneLog_Mission_Result(const RewardDB* reward, LogMissionResult result, int starScore); // 3/2
    static void SendCorvaneLog_Mission_Fail(LogFailAction failAction, LogStageMode stageMode); // 3/200
    static void SendCorvaneLog_StageChapterReward(const RewardDB* reward, bool isMovieReward, long lMovieIdx); // 3/3
    static void SendCorvaneLog_Mission_CountReset(); // 3/4
    static void SendCorvaneLog_StageEnd_Flow(LogStageEndStep num, std::string value = ""); // 3/99
    // The index counts from 0.
    static void SendCorvaneLog_EventStageReward(int rewardIndex, const RewardDB* reward, long accrueEventMoney); // 3/300

    // Achievements, the bingo challenge and attendance.
    static void SendCorvaneLog_Achievements(LogQuestKind type, long id, const RewardDB* reward); // 7/1
    static void SendCorvaneLog_Challenge_Select(MEMBER_TYPE member, long slot); // 7/2
    static void SendCorvaneLog_Challenge_Reward(MEMBER_TYPE member, long slot, const RewardDB* reward); // 7/3
    // The number is a line, not a slot as in 7/2, 7/3 and 7/5. Both are longs, so a mix-up
    // compiles.
    static void SendCorvaneLog_Challenge_BingoReward(MEMBER_TYPE member, long line, const RewardDB* reward); // 7/4
    // Takes the same arguments as 7/3, so only the choice of sender decides under which detail id
    // the reward is filed.
    static void SendCorvaneLog_Challange_Immediately(MEMBER_TYPE member, long slot, const RewardDB* reward); // 7/5
    // The count includes this check-in.
    static void SendCorvaneLog_Attendance_event(int type, long id, int cnt, const RewardDB* reward); // 8/1

    // Mail and adverts. AdPlacement has the placement names.
    static void SendCorvaneLog_Mail(const RewardDB* reward, bool isAllRead); // 9/1
    static void SendCorvaneLog_AD_View(std::string adPlacementName); // 85/1
    // Position alone tells the four strings apart: placement, event, error, transaction. 85/3
    // takes a transaction id too, so the two logs can be matched; 85/1 has none.
    static void SendCorvaneLog_AD_Listener(std::string adPlacementName, std::string adEventName, std::string errorDescription,
                                           std::string transactionId); // 85/2
    static void SendCorvaneLog_AD_Reward(std::string adPlacementName, std::string transactionId, const RewardDB* reward); // 85/3

    // Member cards.
    static void SendCorvaneLog_Card_Create(const RewardDB* reward); // 101/3
    static void SendCorvaneLog_Card_LvUp(const CARDDB* cardDB, const RewardDB* reward); // 101/4
    // The new card is the second pointer. A caller that updates its card in place needs a copy for
    // the first, or both would show the same state.
    static void SendCorvaneLog_Card_Upgrade(const CARDDB* perCardDB, const CARDDB* newCardDB, const RewardDB* reward); // 101/5
    static void SendCorvaneLog_Card_LvUpReward(const CARDDB* cardDB, const RewardDB* reward, LogCardReward type,
                                               long rewardMobileIdx); // 101/6
    static void SendCorvaneLog_Card_Exchange(const CARDDB* cardDB, const RewardDB* reward); // 101/7
    static void SendCorvaneLog_Card_ExchangeMulti(const RewardDB* reward); // 101/8

    // The agency.
    static void SendCorvaneLog_Plan_force(const RewardDB* reward); // 102/1
    static void SendCorvaneLog_Plan_PartUpgrade(const RewardDB* reward); // 102/2
    static void SendCorvaneLog_ConditionRecovery(MEMBER_TYPE member, int condition, const RewardDB* reward); // 102/3
    static void SendCorvaneLog_ScheduleCooltimeDel(long remainSec); // 102/4

    // The phone, today's condition and friends.
    static void SendCorvaneLog_MobileGameStart(MOBILE_TYPE mobileType, MEMBER_TYPE member, long mobileIdx, long resetCount); // 103/1
    // getIntimacy stands before resetCount, which is the fourth argument in 103/1. An int and a
    // long convert into each other, so swapping the two compiles.
    static void SendCorvaneLog_MobileGameResult(MOBILE_TYPE mobileType, MEMBER_TYPE member, long mobileIdx, int getIntimacy,
                                                long resetCount); // 103/2
    static void SendCorvaneLog_MobileGameReset(MOBILE_TYPE mobileType, MEMBER_TYPE member, long mobileIdx); // 103/3
    static void SendCorvaneLog_TodayConditionResult(const TodayConditionInfo* today, bool isAd); // 103/4
    static void SendCorvaneLog_TodayConditionReset(const TodayConditionInfo* today); // 103/5
    // Takes a list, as 104/2 does, so a single friend goes in as a vector of one.
    static void SendCorvaneLog_Friends(const std::vector<FriendDB>& friends); // 104/1
    static void SendCorvaneLog_Friends_SendWing(const std::vector<FriendDB>& friends); // 104/2

    // Styling and the photo album.
    static void SendCorvaneLog_Cosmetic(const std::vector<CostumeDB>* cur); // 105/1
    // movieData is a reference and must exist, while the record may be null.
    static void SendCorvaneLog_Cosmetic_CollectionReward(long collectionIndex, const CollectionDetailData& movieData,
                                                         const RewardDB* reward); // 105/2
    static void SendCorvaneLog_Cosmetic_SaveCosmetic(); // 105/3
    static void SendCorvaneLog_Cosmetic_ShareCosmetic(); // 105/4
    static void SendCorvaneLog_PhotoAlbumReward(); // 109/1
    static void SendCorvaneLog_PhotoSnapshot(const RewardDB* reward); // 109/2
};

} // namespace game
