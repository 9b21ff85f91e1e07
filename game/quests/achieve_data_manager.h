// The table of achievements.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"

namespace game {
using namespace engine;

struct AchieveMissionData {
    int AchieveMissionCategory = 0;
};

class CAchieveDataManager : public Singleton<CAchieveDataManager> {
  public:
    static void LoadMissionData();
    OrderedMap<int, AchieveMissionData> AchieveMissionDataDic;
};

} // namespace game
