// The tables of the second another-story.
#pragma once
#include <memory>
#include <vector>

namespace game {

struct AnotherTwoData;
struct MissionCompleteTextData;

class AnotherTwoDataManager {
  public:
    static void LoadAnotherTwoChapterData();
    static void LoadAnotherTwoMissionrData();
    static void LoadMissionCompleteText();

    // Returns null for an unknown mission.
    static std::shared_ptr<const AnotherTwoData> GetMissionData(long mission);
    static std::vector<std::shared_ptr<const AnotherTwoData>> GetAllMissionData();

    static std::shared_ptr<const AnotherTwoData> GetConceptData(long mission) { return GetMissionData(mission); }

    static std::vector<MissionCompleteTextData> GetMissionCompleteGroupData(long group);
};

} // namespace game
