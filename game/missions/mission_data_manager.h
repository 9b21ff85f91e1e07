// The tables of the story missions. What is not there reads as none.
#pragma once
#include "engine/core/ordered_map.h"
#include <memory>
#include <string>
#include <vector>

namespace game {
using namespace engine;

struct ChapterData;
struct DropTable;
struct MissionData;

struct LevelGuideData { // a place where experience is to be had
    int ID = 0;
    int Main_Type = 0, Sub_Type = 0; // as the navigation numbers them; main type 1: no place
    std::string Desc; // a string key
};

class MissionDataManager {
  public:
    static void LoadChapterData();
    static void LoadChapterMemberScenarioData();
    static void LoadMissionData();
    static void LoadMissionMemberSCenarioData();
    static void LoadConceptData();
    static void LoadMemberScenarioConceptData();
    static void LoadDropTable();
    static void LoadDropItem();
    static void LoadLevelGuideDataTable();

    static const OrderedMap<int, LevelGuideData>& GetLevelGuideData();
    static std::shared_ptr<const MissionData> GetMissionData(long mission);
    static std::vector<std::shared_ptr<const MissionData>> GetMissionDataListByDifficulty(int difficulty);
    static std::shared_ptr<const ChapterData> GetChapterData(long chapterNo);
    static std::shared_ptr<const DropTable> GetDropTable(long boxId);
};

} // namespace game
