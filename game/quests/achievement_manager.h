// The player's achievements.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include "game/quests/achieve_db.h"

namespace game {

class CAchievementManager : public Singleton<CAchievementManager> {
  public:
    static void UnlockAchievement(std::vector<ACHIEVEDB> achievements); // on the device's own platform
    static void SetAchieveDataToLeaderBoard(int channel);
    static void UploadAchievementsForConnnectChannel();
    OrderedMap<int, OrderedMap<int, ACHIEVEDB>> AchieveList; // by category and id
};

} // namespace game
