// The tables of the second another-story.
#pragma once

namespace game {

class AnotherTwoDataManager {
  public:
    static void LoadAnotherTwoChapterData();
    static void LoadAnotherTwoMissionrData();
    static void LoadMissionCompleteText();
};

} // namespace game
