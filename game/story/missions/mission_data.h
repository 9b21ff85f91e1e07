// A mission of the group's story or of a member's.
#pragma once
#include "engine/core/component.h"
#include "game/story/missions/chapter_data.h"

namespace game {

// The columns that "Mainstream_Mission" and "Scenario_Mission" share. Titles are string keys; images are resource ids.
struct MainStream_MissionData {
    RECORD(MainStream_MissionData)
    long Index = 0;
    long Mission_ChapterNo = 0; // the chapter's id
    int Mission_Branch = 0; // its number in the chapter, from 1
    long Mission_NextMission = 0, Mission_LimitMission = 0;
    int Mission_Att = 0; // its kind: one of MissionData's MISSION_ATT constants
    int Mission_Diss = 0; // the most plays of one sweep
    int Mission_Feather = 0; // the action points of one play
    std::string Mission_Scenario; // the name of its story scene
    long Mission_CoorX = 0, Mission_CoorY = 0;
    std::string Mission_Title, Mission_Npc_Title;
    long Mission_Npc_Image = 0, Mission_BG_Image = 0, Mission_SceneTitleImage = 0;
    int Mission_Star_Att1 = 0, Mission_Star_Att2 = 0;
    long Mission_Star_index1 = 0;
    long Mission_Star_index2 = 0; // the costume for three stars, if above 0
    long Mission_Concept = 0, Mission_Hidden = 0;
    // The seconds before the mission opens, and how that wait is reset. Only a member's story loads these.
    long StageOpenCountdown = 0, CountdownResetType = 0, CountdownResetValue = 0;
};

// A row of "Scenario_Mission". Its own columns are 0 for a mission of the group's story.
struct Scenario_MissionData : MainStream_MissionData {
    RECORD(Scenario_MissionData)
    int Mission_Limit = 0; // plays a day; 0: no limit
    CURRENCY_TYPE Scenario_Reset{}; // in which the day's plays are bought back
    long Scenario_Reset_Vol = 0;
};

// The one mission type that the game sees. Mission_NextMission is the mission's own id at the end of a story.
struct MissionData : Scenario_MissionData {
    static constexpr int MISSION_ATT_SCENARIO = 0, MISSION_ATT_SCENARIO_MOVIE = 1, MISSION_ATT_MISSION = 2;

    // Both take over the row and look up its chapter.
    MissionData& SetMainStreamMissionData(const MainStream_MissionData& row);
    MissionData& SetScenarioMissionData(const Scenario_MissionData& row);

    bool IsCardMission() const { return Mission_Att == MISSION_ATT_MISSION; }

    bool IsMemberScenario() const { return isMemberScenario; }

    // Returns whether its plays of the day are counted.
    bool CountsPlays() const { return IsMemberScenario() && IsCardMission(); }

    int GetMainStreamOrScenarioMode() const { return isMemberScenario ? SCENE_MISSION_MEMBERSCENARIO : SCENE_MISSION_MAINSTREAM; }

    // Returns whether no mission follows in the whole story.
    bool IsClearLastMission() const { return endsStory; }

    bool IsLastMissionOfChapter() const;

    bool IsChapterNumber(int number) const { return Chapter && Chapter->Chapter_No == number; }

    // Returns the first mission that leads to this one, or else this one itself.
    std::shared_ptr<const MissionData> PrevMission() const;

    // Every mission has one concept, so its sequence number is always 1.
    int SeqenceOfConcept(long) const { return 1; }

    // Returns the resource id of the title card's background.
    long Mission_SceneTitle_Image() const { return Mission_SceneTitleImage; }

    // Returns the kind of its marker.
    int GetIcon() const { return Mission_Att; }

    // These return texts in the player's language: "Dinner for Seven", "1-10", and both together.
    std::string GetTitle() const;
    std::string GetMissionNumberTitle() const;
    std::string GetFullTitle() const;

    std::shared_ptr<const ChapterData> Chapter;
    int Difficult = 0; // no table fills it

  private:
    bool isMemberScenario = false, endsStory = true;
};

} // namespace game
