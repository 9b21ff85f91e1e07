#include "game/quests/achieve_data_manager.h"
#include "engine/text/format.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/read_rows.h"
#include "game/quests/quest_tables.h"

namespace game {

static AchieveMissionData ReadAchievement(DataRow row) {
    return {.Index = row.Int("Index"),
            .AchieveMissionCategory = row.Int("AchieveMissionCategory"),
            .AchieveMissionOpenType = row.Int("AchieveMissionOpenType"),
            .AchieveMissionOpenTypeValue1 = row.Int("AchieveMissionOpenTypeValue1"),
            .AchieveMissionOpenTypeValue2 = row.Int("AchieveMissionOpenTypeValue2"),
            .AchieveMissionDatalinkage = row.Int("AchieveMissionDatalinkage"),
            .AchieveMissionHide = row.Int("AchieveMissionHide"),
            .AchieveMissionName = row.Text("AchieveMissionName"),
            .AchieveMission_GroupAndOr = row.Int("AchieveMission_GroupAndOr"),
            .AchieveMissionType = row.Text("AchieveMissionType"),
            .AchieveMissionStyle = row.Int("AchieveMissionStyle"),
            .AchieveMissionValue = row.Int("AchieveMissionValue"),
            .GroupDesc_0 = row.Text("GroupDesc_0"),
            .GroupDesc_1 = row.Int("GroupDesc_1"),
            .GroupDesc_2 = row.Int("GroupDesc_2"),
            .AchieveMissionExp = row.Int("AchieveMissionExp"),
            .Rewards = ReadQuestRewards(row, "CollectionItem_Type{0}", "CollectionItem{0}", "CollectionItem{0}Vol"),
            .GoogleAchieveKey = row.Text("GoogleAchieveKey"),
            .AppleAchieveKey = row.Text("AppleAchieveKey")};
}

static ChallengeData ReadChallenge(DataRow row) {
    ChallengeData challenge{.Index = row.Int("Index"),
                            .Hidden_Num = row.Int("Hidden_Num"),
                            .Hidden_Name = row.Text("Hidden_Name"),
                            .Hidden_Con = row.Text("Hidden_Con"),
                            .Hidden_Text = row.Text("Hidden_Text")};
    for (size_t i = 0; i < challenge.Hidden_Item.size(); ++i) challenge.Hidden_Item[i] = row.Int(Format("Hidden_Item{0}", i + 1));
    for (size_t i = 0; i < challenge.Hidden_Card.size(); ++i) challenge.Hidden_Card[i] = row.Int(Format("Hidden_Card{0}", i + 1));
    return challenge;
}

void CAchieveDataManager::LoadMissionData() {
    auto rows = ReadRowsByKey<decltype(AchieveMissionDataDic)>(EDataDefine::DATA_ACHIEVE_MISSION, "Index", ReadAchievement,
                                                               "AchieveMissionCategory");
    CDataManager::Publish([rows] { Instance().AchieveMissionDataDic = rows; });
}

void CAchieveDataManager::LoadChallengeData() {
    auto rows = ReadRowsByKey<decltype(ChallengeDataDic)>(EDataDefine::DATA_CHALLENGE, "Index", ReadChallenge);
    CDataManager::Publish([rows] { Instance().ChallengeDataDic = rows; });
}

} // namespace game
