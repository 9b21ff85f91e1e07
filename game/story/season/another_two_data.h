// A mission of the second season: a row of "anotherstory_mission", which carries its own concept.
#pragma once
#include "game/common/types/reward_type.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/mission_data.h"
#include "game/story/season/another_two_chapter_data.h"
#include "game/story/season/another_two_chapter_table.h"
#include "game/story/season/another_two_mission_table.h"

namespace game {

// Titles and texts are string keys; images are resource ids. Shares and bonuses are on the scale of NeutralWeight.
struct AnotherTwoData : MissionConceptData {
    static constexpr int MISSION_ATT_SCENARIO = MissionData::MISSION_ATT_SCENARIO,
                         MISSION_ATT_SCENARIO_MOVIE = MissionData::MISSION_ATT_SCENARIO_MOVIE,
                         MISSION_ATT_MISSION = MissionData::MISSION_ATT_MISSION;
    // The "mode" of this season's requests.
    static constexpr int Mode = 2;

    // Stores the row, and takes the mission and its concept from it. The registry links the chapter.
    AnotherTwoData& SetAnotherTwoMissionData(AnotherTwoMissionTable row);

    // Returns the mission's own chapter row, which stays empty. The chapter to which it belongs is Chapter.
    const AnotherTwoChapterTable& chapter() const { return _chapter; }

    bool IsCardMission() const { return Mission_Att == MISSION_ATT_MISSION; }

    // Returns whether its plays of the day are counted.
    bool CountsPlays() const { return IsCardMission(); }

    // Returns whether no mission follows in the whole season.
    bool IsClearLastMission() const { return missionData.Mission_NextMission == 0; }

    bool IsLastMissionOfChapter() const;
    // Returns the first other mission that leads to this one, or else this one itself.
    std::shared_ptr<const AnotherTwoData> PrevMission() const;

    // Returns the card ids of each of the three hashtag groups that earn a bonus. An unused group has none.
    std::vector<std::vector<long>> GetHashTagCards() const;

    // These return texts in the player's language: "The Door", "1-1", and both together. Without a chapter there is no number.
    std::string GetTitle() const;
    std::string GetMissionNumberTitle() const;
    std::string GetFullTitle() const;

    int GetIcon() const { return Mission_Att; }

    int SeqenceOfConcept(long) const { return 1; }

    int GetMainStreamOrScenarioMode() const { return Mode; }

    // Returns the rate that earns the special reward, in whole percent.
    int NeededRate() const { return First_Clear_Point / 100; }

    AnotherTwoMissionTable missionData;
    AnotherTwoChapterTable _chapter;

    // The chapter's id, and the chapter itself.
    long Mission_ChapterNo = 0;
    std::shared_ptr<const AnotherTwoChapterData> Chapter;
    // The mission's number in its chapter, from 1.
    int Mission_Branch = 0;
    // The id of the next mission. The season's last mission has its own id here.
    long Mission_NextMission = 0;
    long Stage_Position = 0;
    int Mission_Att = 0;
    // The action points that one play costs.
    int Feather = 0;
    long StageImage = 0, Mission_Npc_Image = 0;
    std::string Mission_Npc_Title;
    // The name of a story mission's scene.
    std::string Mission_Scenario;

    // The number of plays allowed per day. With 0 there is no limit.
    int Mission_Limit = 0;
    // The price at which the day's plays can be bought again.
    CURRENCY_TYPE Scenario_Reset{};
    long Scenario_Reset_Vol = 0;
    // The most plays that one sweep may do.
    int MissionAutoLimit = 0;

    // The score to aim at, and the score at the gauge's end.
    int ClearScoreGoal = 0, ClearScoreMAX = 0;
    // How far from the goal one, two and three stars reach, as shares of it.
    std::array<int, 3> ClearScoreRange{};
    int ClearExpectRange = 0;
    std::array<int, 3> HashTagGroupID{}, HashTagAddPoint{};

    // The achievement rate that earns the special reward, in hundredths of a percent.
    int First_Clear_Point = 0;
    REWARD_TYPE reward_type{};
    long reward_id = 0;
    int reward_count = 0;
    long droptabl_index_3 = 0;
};

} // namespace game
