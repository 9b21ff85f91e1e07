/*
 * Reads the achievement and hidden-challenge tables into dictionaries keyed by "Index". Each
 * loader builds its rows in a local first and assigns the shared dictionary only in the callback
 * it gives to Publish. That assignment replaces the whole table, so pointers from earlier lookups
 * must not be kept across a reload.
 */
#include "game/quests/achieve_data_manager.h"
#include "engine/core/describe.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/numbered_columns.h"
#include "game/data/tables/read_rows.h"
#include "game/quests/quest_tables.h"

namespace game {

FIELDS(AchieveMissionData, Index, AchieveMissionCategory, AchieveMissionOpenType, AchieveMissionOpenTypeValue1,
       AchieveMissionOpenTypeValue2, AchieveMissionDatalinkage, AchieveMissionHide, AchieveMissionName, AchieveMission_GroupAndOr,
       AchieveMissionType, AchieveMissionStyle, AchieveMissionValue, GroupDesc_0, GroupDesc_1, GroupDesc_2, AchieveMissionExp,
       GoogleAchieveKey, AppleAchieveKey);
// The "{0}" stands for a column number, as these two members are arrays, of three items and seven
// cards.
DESCRIBE(ChallengeData, Record, FIELD(Index), FIELD(Hidden_Num), FIELD(Hidden_Name), FIELD(Hidden_Con), FIELD(Hidden_Text),
         FIELD(Hidden_Item, "Hidden_Item{0}"), FIELD(Hidden_Card, "Hidden_Card{0}"));

// Rewards is not in the field list above, so it is filled separately from the numbered
// "CollectionItem" columns.
static AchieveMissionData ReadAchievement(DataRow row) {
    auto achievement = row.As<AchieveMissionData>();
    achievement.Rewards = ReadQuestRewards(row, "CollectionItem_Type{0}", "CollectionItem{0}", "CollectionItem{0}Vol");
    return achievement;
}

void CAchieveDataManager::LoadMissionData() {
    auto rows = ReadRowsByKey<decltype(AchieveMissionDataDic)>(EDataDefine::DATA_ACHIEVE_MISSION, "Index", ReadAchievement,
                                                               "AchieveMissionCategory");
    CDataManager::Publish([rows] { Instance().AchieveMissionDataDic = rows; });
}

void CAchieveDataManager::LoadChallengeData() {
    auto rows = ReadRowsByKey<decltype(ChallengeDataDic)>(EDataDefine::DATA_CHALLENGE, "Index");
    CDataManager::Publish([rows] { Instance().ChallengeDataDic = rows; });
}

} // namespace game
