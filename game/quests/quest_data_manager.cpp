#include "game/quests/quest_data_manager.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/read_rows.h"
#include "game/quests/quest_tables.h"

namespace game {

static QuestData ReadQuest(DataRow row) {
    return {.Index = row.Int("ID"),
            .Name_ID = row.Text("Name_ID"),
            .Require = row.Int("Require"),
            .Value1 = row.Int("Value1"),
            .Value2 = row.Int("Value2"),
            .QuestCondition = row.Int("QuestCondition"),
            .Rewards = ReadQuestRewards(row, "Reward_Type{0}", "Reward_ID{0}", "Reward_Value{0}")};
}

void CQuestDataManager::LoadQuestData() {
    auto readShared = [](DataRow row) { return std::make_shared<QuestData>(ReadQuest(row)); };
    auto rows = ReadRowsByKey<decltype(QuestDataDic)>(EDataDefine::DATA_TABLE_QUEST_DATA, "ID", readShared);
    CDataManager::Publish([rows] { Instance().QuestDataDic = rows; });
}

std::shared_ptr<const QuestData> CQuestDataManager::GetQuestData(int index) {
    auto found = Instance().QuestDataDic.find(index);
    return found == Instance().QuestDataDic.end() ? nullptr : found->second;
}

} // namespace game
