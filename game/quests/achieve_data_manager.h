// The tables of achievements and of hidden challenges.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/common/singleton.h"
#include "game/quests/quest_reward.h"
#include <array>

namespace game {
using namespace engine;

// A row of the table "Achieve_Mission".
struct AchieveMissionData {
    RECORD(AchieveMissionData)

    // These values of AchieveMissionOpenType give the title special arguments.
    enum TitleForm { MemberMission = 159, Hundredths = 601, Group = 700 };

    const std::string& GetAchievementKey() const { return GoogleAchieveKey; }

    int Index = 0;
    int AchieveMissionCategory = 0;
    int AchieveMissionOpenType = 0, AchieveMissionOpenTypeValue1 = 0, AchieveMissionOpenTypeValue2 = 0;
    int AchieveMissionDatalinkage = 0;
    // A hidden achievement is listed only once it is complete.
    int AchieveMissionHide = 0;
    std::string AchieveMissionName;
    int AchieveMission_GroupAndOr = 0;
    std::string AchieveMissionType;
    int AchieveMissionStyle = 0;
    // The goal.
    int AchieveMissionValue = 0;
    std::string GroupDesc_0;
    int GroupDesc_1 = 0, GroupDesc_2 = 0;
    int AchieveMissionExp = 0;
    // These come from the "CollectionItem" columns.
    std::vector<QuestRewardData> Rewards;
    std::string GoogleAchieveKey, AppleAchieveKey;
};

// A row of the table "Hidden_Event".
struct ChallengeData {
    RECORD(ChallengeData)
    int Index = 0, Hidden_Num = 0, Hidden_Att = 0;
    std::string Hidden_Name, Hidden_Con, Hidden_Text;
    std::array<int, 3> Hidden_Item{};
    std::array<int, 7> Hidden_Card{};
};

class CAchieveDataManager : public Singleton<CAchieveDataManager, Forgets::Nothing> {
  public:
    static void LoadMissionData();

    static void Initialize() { LoadMissionData(); }

    // The preload does not run this loader.
    static void LoadChallengeData();

    // Both return null if there is no such row. A row lives until its table is loaded again.
    static const AchieveMissionData* GetMissionData(int index) { return Instance().AchieveMissionDataDic.Find(index); }

    static const ChallengeData* GetChallengeData(int index) { return Instance().ChallengeDataDic.Find(index); }

    OrderedMap<int, AchieveMissionData> AchieveMissionDataDic;
    OrderedMap<int, ChallengeData> ChallengeDataDic;
};

} // namespace game
