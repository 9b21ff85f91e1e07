// What the table loaders of quests and achievements share.
#pragma once
#include "game/data/tables/data_table.h"
#include "game/quests/quest_reward.h"

namespace game {

// Reads the rewards that a row has. In each column pattern, {0} stands for the reward's number.
std::vector<QuestRewardData> ReadQuestRewards(DataRow row, const char* typeColumn, const char* idColumn, const char* valueColumn);

} // namespace game
