// The tables of the story missions. What is not there reads as none.
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace game {

struct ChapterData;
struct DropTable;
struct MissionData;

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

    static std::shared_ptr<const MissionData> GetMissionData(long mission);
    static std::shared_ptr<const ChapterData> GetChapterData(long chapterNo);
    static std::shared_ptr<const DropTable> GetDropTable(long boxId);
};

} // namespace game
