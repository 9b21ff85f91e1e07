// The tables of the second another-story.
#pragma once
#include <memory>
#include <vector>

namespace game {

struct AnotherTwoData;

class AnotherTwoDataManager {
  public:
    static void LoadAnotherTwoChapterData();
    static void LoadAnotherTwoMissionrData();
    static void LoadMissionCompleteText();

    // Returns null for an unknown mission.
    static std::shared_ptr<const AnotherTwoData> GetMissionData(long mission);
    static std::vector<std::shared_ptr<const AnotherTwoData>> GetAllMissionData();
};

} // namespace game
