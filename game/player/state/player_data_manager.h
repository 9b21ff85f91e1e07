// How much experience each level takes, of the player and of the friendship with a member.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"

namespace game {
using namespace engine;

struct ExpData {
    long Lv = 0, Exp = 0; // to the next level
    long Max_AP = 0;
};

struct IntimacyExpData {
    long Lv = 0, Exp = 0;
};

class CPlayerDataManager : public Singleton<CPlayerDataManager> {
  public:
    static void LoadExpData(); // on a worker, both
    static void LoadIntimacyData();
    static const ExpData* GetExpData(long level); // none: nullptr
    static const IntimacyExpData* GetIntimacyData(long level);
    static long GetIntimacyMaxLevel(); // 0: there is no table

  private:
    OrderedMap<long, ExpData> ExpDataDic;
    OrderedMap<long, IntimacyExpData> IntimacyExpDataDic;
};

} // namespace game
