// The player's account as the server last reported it. Screens bind to the values; other code asks for them by PLAYER_STATUS.
#pragma once
#include "engine/core/value.h"
#include "game/common/records/log_info_db.h"
#include "game/common/singleton.h"
#include "game/common/types/check_types.h"
#include "game/common/types/reward_type.h"
#include "game/player/state/player_db.h"

namespace game {

class CPlayer : public Singleton<CPlayer, Forgets::AtBoth> {
  public:
    // Returns -1 for a status that is not a number.
    static long GetStatusValue(PLAYER_STATUS status);
    // Returns the empty text for a status that is not a text.
    static std::string GetStatusLoginValue(PLAYER_STATUS status);
    // Stores a value under the rules of its status. A value that breaks them changes nothing.
    static void SetStatusValue(PLAYER_STATUS status, Json value);

    static void SetStatusValue(PLAYER_STATUS status, COPPA_STATUS value) { SetStatusValue(status, Json(int(value))); }

    // Empties the nickname. Any other status stays as it is.
    static void InitStatusValue(PLAYER_STATUS status);
    // Applies the members that the record carries, in the order in which screens are to see them change.
    static void SetPlayerDB(const PlayerDB& record);

    // Returns the value that a requirement of this type compares, or -1 if the player holds none.
    static long GetCheckStatusValue(CHECK_TYPES type);
    // Returns whether the player can pay the amount.
    static bool CheckMyMoney(CURRENCY_TYPE type, long amount);

    static COPPA_STATUS GetCoppaState() { return Instance().coppaState; }

    static LogInfoDB& GetLogInfo() { return Instance().logInfo; }

    static void SetLogInfo(const LogInfoDB& log) { Instance().logInfo.Copy(log); }

    // Returns the ids of the side tutorials that the player has seen, in the order in which the server reported them.
    static const std::vector<long>& TutorialRandom() { return Instance().tutorialRandom; }

    // Adds the ids that are not yet in the list.
    static void SetTutorialRandom(const std::vector<long>& ids);

    static void ClearTutorialInfo() { Instance().tutorialRandom.clear(); }

    void OnRestart() { ClearTutorialInfo(); }

    void OnAccountChange();

    // Whether the account is new.
    bool isFirstPlayUser = false;
    Value<std::string> PushToken, AccountToken, UserID, PID, JoinTime, NickName, CorpName, IntroduceMent;
    // The code by which friends find the player.
    Value<std::string> Sovel;
    // The experience is that within the level, of the MAX_EXP that complete it.
    Value<long> Level, EXP, MAX_EXP;
    // The level before its last change.
    Value<long> PreLevel;
    Value<long> EXP_Total;
    // Action points, their maximum, the seconds until the next one, and the seconds that each takes.
    Value<long> AP, MAX_AP, AP_LEAVE_SEC, AP_LOOP_SEC;
    Value<long> GameMoney, Gem, Gem_FREE, Gem_PAY, Heart, Cloud;
    // The id of a member card or of a resource, or 0 until the player has chosen a picture.
    Value<long> ProfileImage;
    Value<long> AchieveLevel, AchieveExp, AchieveMaxExp;
    Value<long> GachaMileage, PreGachaMileage, GachaMileageMax;
    Value<long> TutorialStep;

  private:
    COPPA_STATUS coppaState = COPPA_STATUS::NONE;
    LogInfoDB logInfo;
    std::vector<long> tutorialRandom;
};

} // namespace game
