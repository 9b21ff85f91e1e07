// A chapter of the group's story, or of a member's.
#pragma once
#include "engine/core/component.h"
#include "game/common/types/member_type.h"
#include "game/story/missions/mission_concept_data.h"

namespace game {

struct ChapterData_MemberScenario;

// The two kinds of story, as the "mode" of requests and the "scene type" of queries number them.
constexpr int SCENE_MISSION_MAINSTREAM = 0;
constexpr int SCENE_MISSION_MEMBERSCENARIO = 1;

// What a chapter gives for a number of stars. An unused product has the type NONE.
struct ChapterRewardTier {
    int Score = 0;
    std::array<MissionRewardItem, 3> Products;
};

// A row of "Mainstream_Chapter". Titles, texts and messages are string keys; images are resource ids.
struct ChapterData {
    RECORD(ChapterData)
    using Chapter = std::shared_ptr<const ChapterData>;

    virtual ~ChapterData() = default;

    std::string GetChapterNumberTitle() const { return "Chapter " + std::to_string(Chapter_No); }

    virtual long GetChapterImageId() const { return Chapter_Image; }

    virtual long GetChapterPopupImageId() const { return Chapter_Image_S; }

    virtual long GetChapterSImage() const { return Chapter_Image_S; }

    long GetSceneTitleImageID() const { return SceneTitleImage; }

    virtual std::string GetChapterTitle() const { return Chapter_Title; }

    virtual std::string GetChapterPopupTitle() const { return Chapter_STitle; }

    virtual std::string GetChapterText() const { return Chapter_Text; }

    // Return the neighbours within the same story, or null at its ends.
    Chapter GetPrevChapter() const;
    Chapter GetNextChapter() const;

    // Returns whether the player's story has reached this chapter.
    bool CheckEnterableByArrive() const;

    // Returns whether the player has the level, or the intimacy, that the chapter asks for.
    virtual bool CheckEnterableByRequire() const { return CheckEnterableByUserLevel(); }

    bool CheckEnterableByUserLevel() const;

    // Returns whether both checks hold.
    bool IsOpen() const { return CheckEnterableByArrive() && CheckEnterableByRequire(); }

    // The message takes the required level as {0}.
    virtual std::string GetShortageLevelMsg() const { return "QueltStory_UI_012"; }

    std::string GetNotArrivedMsg() const { return "QueltStory_UI_033"; }

    // Returns null for a chapter of the group's story.
    virtual const ChapterData_MemberScenario* GetMemberScenarioChapter() const { return nullptr; }

    bool IsMemberScenario() const { return GetMemberScenarioChapter() != nullptr; }

    int SceneType() const { return IsMemberScenario() ? SCENE_MISSION_MEMBERSCENARIO : SCENE_MISSION_MAINSTREAM; }

    // Returns MEMBER_QUELT for a chapter of the group's story.
    virtual MEMBER_TYPE GetChapterMemberType() const { return MEMBER_TYPE::MEMBER_QUELT; }

    long Index = 0;
    long Chapter_No = 0; // within its story, from 1
    int Chapter_Open = 0; // the player level that it asks for
    int Chapter_Map = 0;
    std::string Chapter_Title, Chapter_STitle, Chapter_Text;
    long Chapter_Image = 0, Chapter_Image_S = 0, Chapter_SImage = 0, SceneTitleImage = 0;
    std::array<ChapterRewardTier, 3> RewardTiers;
};

// A row of "Scenario_Chapter". Of the base's own columns it fills only the id, the number and the rewards.
struct ChapterData_MemberScenario : ChapterData {
    RECORD(ChapterData_MemberScenario)

    long GetChapterImageId() const override { return ScenarioC_Image; }

    long GetChapterPopupImageId() const override { return ScenarioC_Simage; }

    long GetChapterSImage() const override { return ScenarioC_Image_S; }

    std::string GetChapterTitle() const override { return ScenarioC_Title; }

    std::string GetChapterPopupTitle() const override { return ScenarioC_STitle; }

    std::string GetChapterText() const override { return ScenarioC_Text; }

    bool CheckEnterableByRequire() const override { return CheckEnterableByIntimacyLevel(); }

    bool CheckEnterableByIntimacyLevel() const { return CheckEnterableByUserLevel() && HasIntimacy(); }

    bool HasIntimacy() const;
    std::string GetShortageLevelMsg() const override;

    const ChapterData_MemberScenario* GetMemberScenarioChapter() const override { return this; }

    MEMBER_TYPE GetChapterMemberType() const override { return ScenarioC_QUELT; }

    int ScenarioC_No() const { return Chapter_No; }

    MEMBER_TYPE ScenarioC_QUELT{};
    int ScenarioC_Intimacy = 0; // the intimacy level that it asks for
    std::string ScenarioC_Title, ScenarioC_STitle, ScenarioC_Text;
    long ScenarioC_Image = 0, ScenarioC_Image_S = 0, ScenarioC_Simage = 0, ScenarioC_Map = 0;
};

} // namespace game
