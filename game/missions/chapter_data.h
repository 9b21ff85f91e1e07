// A chapter of the group's story, or of a member's.
#pragma once
#include "game/common/types/member_type.h"
#include <memory>

namespace game {

struct ChapterData {
    long Index = 0, Chapter_No = 0;
    int Chapter_Open = 0; // the player level that it asks for
    MEMBER_TYPE ScenarioC_QUELT{};

    bool IsMemberScenario() const { return ScenarioC_QUELT != MEMBER_TYPE::MEMBER_QUELT; }

    MEMBER_TYPE GetChapterMemberType() const { return ScenarioC_QUELT; } // the whole group for its own story

    std::shared_ptr<const ChapterData> GetNextChapter() const;

    std::string GetShortageLevelMsg() const { return "QueltStory_UI_012"; } // takes the level as {0}
};

} // namespace game
