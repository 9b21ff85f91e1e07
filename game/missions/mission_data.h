// A story mission's row.
#pragma once
#include "game/missions/chapter_data.h"

namespace game {

struct MissionData {
    long Index = 0;
    long Mission_ChapterNo = 0;
    int Mission_Branch = 0; // its number in the chapter
    std::shared_ptr<const ChapterData> Chapter;

    bool IsLastMissionOfChapter() const;

    // Returns the mission's number and title, as screens show them.
    std::string GetFullTitle() const;

    bool IsMemberScenario() const { return Chapter && Chapter->IsMemberScenario(); }
};

} // namespace game
