#include "game/quests/achieve_data_manager.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/read_rows.h"
#include "game/quests/quest_tables.h"

namespace game {

FIELDS(AchieveMissionData, Index, AchieveMissionCategory, AchieveMissionOpenType, AchieveMissionOpenTypeValue1,
       AchieveMissionOpenTypeValue2, AchieveMissionDatalinkage, AchieveMissionHide, AchieveMissionName, AchieveMission_GroupAndOr,
       AchieveMissionType, AchieveMissionStyle, AchieveMissionValue, GroupDesc_0, GroupDesc_1, GroupDesc_2, AchieveMissionExp,
       GoogleAchieveKey, AppleAchieveKey);
FIELDS(ChallengeData, Index, Hidden_Num, Hidden_Name, Hidden_Con, Hidden_Text);

static AchieveMissionData ReadAchievement(DataRow row) {
    auto achievement = row.As<AchieveMissionData>();
    achievement.Rewards = ReadQuestRewards(row, "CollectionItem_Type{0}", "CollectionItem{0}", "CollectionItem{0}Vol");
    return achievement;
}

static ChallengeData ReadChallenge(DataRow row) {
    auto challenge = row.As<ChallengeData>();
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
