// The tables of the story missions. A lookup returns the first row with that id, or null; the group's story is searched first.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/common/types/member_type.h"
#include <memory>
#include <string>
#include <vector>

namespace game {
using namespace engine;

struct ChapterData;
struct DropTable;
struct MissionConceptData;
struct MissionData;

struct LevelGuideData { // a place where experience is to be had
    int ID = 0;
    int Main_Type = 0, Sub_Type = 0; // as the navigation numbers them; main type 1: no place
    std::string Desc; // a string key
};

class MissionDataManager {
  public:
    using Missions = std::vector<std::shared_ptr<const MissionData>>;
    using Chapters = std::vector<std::shared_ptr<const ChapterData>>;

    // The loaders run on a worker. A missing table leaves its list empty.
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
    static std::shared_ptr<const ChapterData> GetChapterData(long chapter);
    static std::shared_ptr<const MissionConceptData> GetConceptData(long conceptId);
    // Returns the box with its items.
    static std::shared_ptr<const DropTable> GetDropTable(long boxId);

    // Lists are in table order, the group's story first. Scene type 0 is the group's story, any other the members'.
    static Missions GetAllMissionData();
    static Missions GetMissionDataListByChapter(long chapter);
    // Returns the missions of this mission's chapter.
    static Missions GetMissionDataListByMissionIndex(long mission);
    static Missions GetMissionDataListByDifficulty(int difficulty, int sceneType = 0);
    static Chapters GetAllChapterList(int sceneType);
    // The member does not count for the group's story.
    static Chapters GetChapterList(int sceneType, MEMBER_TYPE member = MEMBER_TYPE::MEMBER_QUELT);
};

} // namespace game
