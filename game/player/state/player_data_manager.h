// The tables of experience for each level of the player and of the intimacy with a member.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/common/singleton.h"

namespace game {
using namespace engine;

struct ExpData {
    RECORD(ExpData)
    long Lv = 0;
    // The experience that completes the level.
    long Exp = 0;
    long Max_AP = 0;
};

struct IntimacyExpData {
    RECORD(IntimacyExpData)
    long Lv = 0;
    // The experience that completes the level.
    long Exp = 0;
};

class CPlayerDataManager : public Singleton<CPlayerDataManager, Forgets::Nothing> {
  public:
    // The loaders run on a worker thread.
    static void LoadExpData();
    static void LoadIntimacyData();
    // These return null for a level that the table lacks.
    static const ExpData* GetExpData(long level);
    static const IntimacyExpData* GetIntimacyData(long level);
    // Returns 0 until the table has been loaded.
    static long GetIntimacyMaxLevel();

  private:
    OrderedMap<long, ExpData> ExpDataDic;
    OrderedMap<long, IntimacyExpData> IntimacyExpDataDic;
};

} // namespace game
