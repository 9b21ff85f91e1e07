/*
 * Defines quest manager methods that do no work of their own: the loaders return silently, and the
 * others hand their name to NotBuilt.
 */
#include "game/common/not_built.h"
#include "game/quests/achieve_data_manager.h"
#include "game/quests/achievement_manager.h"
#include "game/quests/main_quest_manager.h"
#include "game/quests/quest_data_manager.h"
#include "game/quests/today_condition_data_manager.h"

namespace game {

void CAchieveDataManager::LoadMissionData() {}

void CQuestDataManager::LoadQuestData() {}

void CMainQuestManager::LoadMainQuestTable() {}

// This adds no rows, and a lookup that finds no row returns null.
void CTodayConditionDataManager::LoadTodayConditionTable() {}

void CTodayConditionDataManager::LoadTodayConditionSlotTable() {}

void CAchievementManager::UnlockAchievement(std::vector<ACHIEVEDB> achievements) {
    // An empty list asks for nothing, so it is passed over without a report.
    if (!achievements.empty()) NotBuilt("CAchievementManager.UnlockAchievement");
}

void CAchievementManager::SetAchieveDataToLeaderBoard(int) { NotBuilt("CAchievementManager.SetAchieveDataToLeaderBoard"); }

void CAchievementManager::UploadAchievementsForConnnectChannel() { NotBuilt("CAchievementManager.UploadAchievementsForConnnectChannel"); }

Async<> CTodayConditionDataManager::SendPacket() {
    NotBuilt("CTodayConditionDataManager.SendPacket");
    return {};
}

} // namespace game
