/*
 * Collects the rewards of a table row from its numbered columns.
 */
#include "game/quests/quest_tables.h"
#include "engine/text/format.h"

namespace game {

std::vector<QuestRewardData> ReadQuestRewards(DataRow row, const char* typeColumn, const char* idColumn, const char* valueColumn) {
    using engine::Format;
    std::vector<QuestRewardData> rewards;
    for (int number = 1; number <= MaxQuestRewards; ++number) {
        // A type of 0 or less marks an unused slot, which is skipped. Types 1, 0 and 2 thus give
        // two rewards.
        int type = row.Int(Format(typeColumn, number));
        if (type > 0) rewards.push_back({REWARD_TYPE(type), row.Long(Format(idColumn, number)), row.Int(Format(valueColumn, number))});
    }
    return rewards;
}

} // namespace game
