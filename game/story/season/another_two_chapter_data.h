// A chapter of the second season: a row of "anotherstory_chapter". Titles, texts and messages are string keys; images are resource ids.
#pragma once
#include "engine/core/component.h"
#include "game/common/types/member_type.h"
#include "game/story/missions/chapter_data.h"

namespace game {

struct AnotherTwoChapterData {
    RECORD(AnotherTwoChapterData)
    using Chapter = std::shared_ptr<const AnotherTwoChapterData>;

    std::string GetChapterNumberTitle() const { return "Chapter " + std::to_string(Chapter_No); }

    long GetSceneTitleImageID() const { return Chapter_InfoImage; }

    std::string GetChapterTitle() const { return ChapterTitle; }

    std::string GetChapterPopupTitle() const { return Chapter_InfoTitle; }

    std::string GetChapterText() const { return Chapter_InfoDesc; }

    long GetChapterPopupImageId() const { return Chapter_InfoImage; }

    // Return the chapter with the neighbouring number, or null. The table's last row has no next chapter.
    Chapter GetPrevChapter() const;
    Chapter GetNextChapter() const;

    // Returns whether the player's story has reached this chapter.
    bool CheckEnterableByArrive() const;
    bool CheckEnterableByMemberIntimacy() const;

    bool CheckEnterableByRequire() const { return CheckEnterableByMemberIntimacy(); }

    // Returns whether both checks hold.
    bool IsOpen() const { return CheckEnterableByArrive() && CheckEnterableByRequire(); }

    std::string GetShortageLevelMsg() const { return "QueltStory_UI_012"; }

    std::string GetNotArrivedMsg() const { return "QueltStory_UI_033"; }

    // Returns, in the player's language, with whom the player needs which intimacy level.
    std::string IntimacyMessage() const;

    // No chapter of this season belongs to a member's story.
    const ChapterData_MemberScenario* GetMemberScenarioChapter() const { return nullptr; }

    long Index = 0, Chapter_No = 0;
    std::string ChapterTitle, Chapter_InfoTitle, Chapter_InfoDesc;
    long Chapter_InfoImage = 0;
    MEMBER_TYPE Chapter_Member{};
    // The intimacy level that it asks for, and with whom; member 0 stands for all seven.
    int Chapter_Intimacy_Member = 0, Chapter_IntimacyLV = 0;
    std::array<ChapterRewardTier, 3> RewardTiers;
    // The fourth reward: its stars, its REWARD_TYPE, its resource and its title.
    int Chapter_GetStar_Special = 0, Special_RewardType = 0;
    long Special_RewardID = 0;
    std::string Special_Reward_Title;
    // The number of the set of objects in the background of the chapter's map.
    int Chapter_Objet_ID = 0;
};

} // namespace game
