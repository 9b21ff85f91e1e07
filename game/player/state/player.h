// The player's account as the server last told it. Screens bind to the values; whoever has a number of one asks by that.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"
#include "game/common/records/log_info_db.h"
#include "game/common/types/check_types.h"
#include "game/common/types/reward_type.h"
#include "game/player/state/player_db.h"

namespace game {

class CPlayer : public Singleton<CPlayer> {
  public:
    static long GetStatusValue(PLAYER_STATUS status); // -1: it is no number
    static std::string GetStatusLoginValue(PLAYER_STATUS status); // "": it is no text
    static void SetStatusValue(PLAYER_STATUS status, Json value); // what makes no sense there changes nothing

    static void SetStatusValue(PLAYER_STATUS status, COPPA_STATUS value) { SetStatusValue(status, Json(int(value))); }

    static void InitStatusValue(PLAYER_STATUS status); // the nickname: none
    static void SetPlayerDB(const PlayerDB& record);

    static long GetCheckStatusValue(CHECK_TYPES type); // what a requirement compares; -1: nothing of the player's
    static bool CheckMyMoney(CURRENCY_TYPE type, long amount); // the player can pay it

    static COPPA_STATUS GetCoppaState() { return Instance().coppaState; }

    static LogInfoDB& GetLogInfo() { return Instance().logInfo; }

    static void SetLogInfo(const LogInfoDB& log) { Instance().logInfo.Copy(log); }

    static const std::vector<long>& TutorialRandom() { return Instance().tutorialRandom; } // side tutorials that the player has seen

    static void SetTutorialRandom(const std::vector<long>& ids); // adds them

    static void ClearTutorialInfo() { Instance().tutorialRandom.clear(); }

    // Tells the agency of a new level or experience. Defined in wiring/player.cpp.
    static void OnNumberSet(PLAYER_STATUS status, long number);

    bool isFirstPlayUser = false; // the account is new
    Value<std::string> PushToken, AccountToken, UserID, PID, JoinTime, NickName, CorpName, IntroduceMent;
    Value<std::string> Sovel; // by which friends find the player
    Value<long> Level, EXP, MAX_EXP; // the experience within this level, and to the next
    Value<long> PreLevel; // before the last change
    Value<long> EXP_Total;
    Value<long> AP, MAX_AP, AP_LEAVE_SEC, AP_LOOP_SEC; // the seconds to the next action point, and for each
    Value<long> GameMoney, Gem, Gem_FREE, Gem_PAY, Heart, Cloud;
    Value<long> ProfileImage; // a member card or a resource; 0: none chosen
    Value<long> AchieveLevel, AchieveExp, AchieveMaxExp;
    Value<long> GachaMileage, PreGachaMileage, GachaMileageMax;
    Value<long> TutorialStep;

  private:
    COPPA_STATUS coppaState = COPPA_STATUS::NONE;
    LogInfoDB logInfo;
    std::vector<long> tutorialRandom;
};

} // namespace game
