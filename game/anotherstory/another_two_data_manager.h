// The tables of the second another-story.
#pragma once
#include <memory>

namespace game {

struct AnotherTwoData;

class AnotherTwoDataManager {
  public:
    static void LoadAnotherTwoChapterData();
    static void LoadAnotherTwoMissionrData();
    static void LoadMissionCompleteText();

    // Returns null for an unknown mission.
    static std::shared_ptr<const AnotherTwoData> GetMissionData(long mission);
};

} // namespace game
