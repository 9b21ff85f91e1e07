// A row of "anotherstory_mission", with the names of its columns. The game reads it through AnotherTwoData.
#pragma once
#include "engine/core/component.h"
#include <string>

namespace game {

// Texts are string keys, and images resource ids. Weights, ranges and bonuses are on a scale of 10000.
struct AnotherTwoMissionTable {
    RECORD(AnotherTwoMissionTable)

    // The mission, its place on the map and its cost.
    long Index = 0, ChapterNo = 0;
    int StageSeq = 0, Stage_Position = 0, StageType = 0, Feather = 0;
    std::string StageTitle;
    long StageImage = 0, StageIcon = 0;
    std::string StageGoalDesc;

    // The staff character, and the scene of a story mission.
    long StageNPCIcon = 0;
    std::string StageNPCTitle, StageNPCDesc, SenarioNarvoID;

    // The concept's weights, the daily limit and the card slots.
    int Para1 = 0, Para2 = 0, Para3 = 0, Para4 = 0;
    int MissionPlayLimit = 0, PlayLimitResetType = 0, PlayLimitResetValue = 0, MissionAutoLimit = 0;
    int Card1 = 0, Card2 = 0, Card3 = 0, Card4 = 0, Card5 = 0, Card6 = 0, Card7 = 0;

    // The gauge, and the closing lines.
    int PlayType = 0, ClearGoalPosition = 0, ClearScoreGoal = 0;
    int Score1 = 0, Score2 = 0, Score3 = 0, ClearScoreMAX = 0;
    int ClearScoreRange_1 = 0, ClearScoreRange_2 = 0, ClearScoreRange_3 = 0;
    std::string ClearScoreText1, ClearScoreText2, ClearScoreText3, FailScoreText;

    // The rewards of a play.
    int ClearAccountExp = 0, reward_gold_min = 0, reward_gold_max = 0;
    int droptabl_index_1 = 0, droptabl_rating_1 = 0;
    int droptabl_index_2 = 0, droptabl_rating_2 = 0;
    int droptabl_index_3 = 0, droptabl_rating_3 = 0;
    int droptabl_index_4 = 0, droptabl_rating_4 = 0;
    int droptabl_index_5 = 0, droptabl_rating_5 = 0;
    int AutoPlayStarCount = 0;

    // This is 0 for the season's last mission.
    int Mission_NextMission = 0;

    // The hashtag groups whose cards widen the gauge's bands, and how far its needle swings.
    int HashTagGroupID1 = 0, HashTagAddPoint1 = 0;
    int HashTagGroupID2 = 0, HashTagAddPoint2 = 0;
    int HashTagGroupID3 = 0, HashTagAddPoint3 = 0;
    int ClearExpectRange = 0;

    // The special reward, and the rate that earns it in hundredths of a percent.
    int First_Clear_Point = 0, reward_type = 0, reward_id = 0, reward_count = 0;
};

} // namespace game
