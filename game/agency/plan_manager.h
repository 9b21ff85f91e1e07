// The agency's level, which is the player's.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"

namespace game {
using namespace engine;

class CPlanManager : public Singleton<CPlanManager> {
  public:
    static void SetPlanLv(long level) { Instance().Lv = level; }

    static void SetPlanExp(long exp) { Instance().Exp = exp; }

    Value<long> Lv, Exp;
};

} // namespace game
