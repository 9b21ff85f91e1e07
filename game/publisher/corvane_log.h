// The game logs. Each is sent and forgotten.
#pragma once
#include "game/common/types/member_type.h"
#include "game/publisher/log_codes.h"
#include <string>

namespace game {

struct RewardDB;

class CorvaneLog {
  public:
    static void SendCorvaneLog_Mission_Fail(LogFailAction failAction, LogStageMode stageMode);
    static void SendCorvaneLog_Mission_Result(const RewardDB* reward, LogMissionResult result, int starScore);
    static void SendCorvaneLog_LevelUp();
    static void SendCorvaneLog_Cosmetic_ShareCosmetic();
    static void SendCorvaneLog_PlayerError(std::string errorCode, std::string file, bool isVideo);
    static void SendCorvaneLog_IntimacyLevelUp(MEMBER_TYPE member, int level);
    static void SendCorvaneLog_CreateNickNameStart(LogNicknameOrigin makeType);
    static void SendCorvaneLog_MakeNickNameEnd(LogNicknameOrigin makeType);
};

} // namespace game
