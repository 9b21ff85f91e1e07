// The tables of the second season. Lists are in table order, and a lookup returns the first row with that id, or null.
#pragma once
#include "game/story/missions/mission_concept_data.h"
#include "game/story/season/another_two_data.h"

namespace game {

struct AnotherTwoChapterData;

class AnotherTwoDataManager {
  public:
    using Mission = std::shared_ptr<const AnotherTwoData>;
    using Chapter = std::shared_ptr<const AnotherTwoChapterData>;

    // The loaders run on a worker. A missing table leaves its list empty.
    static void LoadAnotherTwoChapterData();
    static void LoadAnotherTwoMissionrData();
    static void LoadMissionCompleteText();

    static const std::vector<Chapter>& GetChapterList();

    static const std::vector<Chapter>& GetAllChapterList() { return GetChapterList(); }

    static Chapter GetChapterData(long chapter);
    static Chapter GetChapterOfMission(long mission);

    static Mission GetMissionData(long mission);

    static Mission GetConceptData(long mission) { return GetMissionData(mission); }

    static std::vector<Mission> GetAllMissionData();
    static std::vector<Mission> GetMissionDataListByChapter(long chapter);
    // Returns one of the drop tables that all stories share, or null.
    static std::shared_ptr<const DropTable> GetDropTable(long index);
    // Returns what may be said after a perfect play of this mission.
    static std::vector<MissionCompleteTextData> GetMissionCompleteGroupData(long mission);
};

} // namespace game
