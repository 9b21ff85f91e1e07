// The table of achievements.
#pragma once
#include "engine/core/ordered.h"
#include "engine/core/stage.h"

namespace game {
using namespace engine;

struct AchieveMissionData {
    int AchieveMissionCategory = 0;
};

class CAchieveDataManager : public Singleton<CAchieveDataManager> {
  public:
    static void LoadMissionData();
    Ordered<int, AchieveMissionData> AchieveMissionDataDic;
};

} // namespace game
