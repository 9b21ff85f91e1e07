// The table of daily quests.
#pragma once
#include "game/common/singleton.h"
#include "game/quests/quest_reward.h"
#include <map>

namespace game {
using namespace engine;

struct QuestData {
    RECORD(QuestData)
    int Index = 0;
    // The title's string key. Its text takes Value2, if that is above 0.
    std::string Name_ID;
    int Require = 0, Value1 = 0, Value2 = 0, QuestCondition = 0;
    std::vector<QuestRewardData> Rewards;
};

class CQuestDataManager : public Singleton<CQuestDataManager, Forgets::Nothing> {
  public:
    static void LoadQuestData();
    // Returns null if the table has no such row.
    static std::shared_ptr<const QuestData> GetQuestData(int index);

  private:
    std::map<int, std::shared_ptr<const QuestData>> QuestDataDic;
};

} // namespace game
