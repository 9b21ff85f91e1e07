// The game logs. Each is sent and forgotten.
#pragma once
#include "game/common/types/member_type.h"
#include <string>

namespace game {

struct RewardDB;

class CorvaneLog {
  public:
    static void SendCorvaneLog_Mission_Fail(int failAction, int stageMode);
    static void SendCorvaneLog_Mission_Result(const RewardDB* reward, int result, int starScore);
    static void SendCorvaneLog_LevelUp();
    static void SendCorvaneLog_Cosmetic_ShareCosmetic();
    static void SendCorvaneLog_PlayerError(std::string errorCode, std::string file, bool isVideo);
    static void SendCorvaneLog_IntimacyLevelUp(MEMBER_TYPE member, int level);
    static void SendCorvaneLog_CreateNickNameStart(int makeType);
    static void SendCorvaneLog_MakeNickNameEnd(int makeType);
};

} // namespace game
