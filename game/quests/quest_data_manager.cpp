/*
 * Reads the daily quest table into a map keyed by quest id, and looks up single rows in it.
 */
#include "game/quests/quest_data_manager.h"
#include "engine/core/describe.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/read_rows.h"
#include "game/quests/quest_tables.h"

namespace game {

// Rewards is not listed, because it is spread over numbered columns that ReadQuest gathers
// separately.
DESCRIBE(QuestData, Record, FIELD(Index, "ID"), FIELD(Name_ID), FIELD(Require), FIELD(Value1), FIELD(Value2), FIELD(QuestCondition));

static std::shared_ptr<QuestData> ReadQuest(DataRow row) {
    auto quest = std::make_shared<QuestData>(row.As<QuestData>());
    quest->Rewards = ReadQuestRewards(row, "Reward_Type{0}", "Reward_ID{0}", "Reward_Value{0}");
    return quest;
}

// The rows are read into a separate map, which then replaces the old one as a whole, so lookups do
// not meet a half-read table.
void CQuestDataManager::LoadQuestData() {
    auto rows = ReadRowsByKey<decltype(QuestDataDic)>(EDataDefine::DATA_TABLE_QUEST_DATA, "ID", ReadQuest);
    CDataManager::Publish([rows] { Instance().QuestDataDic = rows; });
}

// The shared pointer keeps a row valid for its holder even after the table is replaced.
std::shared_ptr<const QuestData> CQuestDataManager::GetQuestData(int index) {
    auto found = Instance().QuestDataDic.find(index);
    return found == Instance().QuestDataDic.end() ? nullptr : found->second;
}

} // namespace game
