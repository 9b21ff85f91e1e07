/*
 * Lists the members of a mission row for FIELDS, in the same groups as the struct declares them.
 * The struct holds plain values, and this list is the only code here that works on them.
 */
#include "game/story/season/another_two_mission_table.h"
#include "engine/core/describe.h"

namespace game {

// The members bear the names of the table's columns, so spellings such as droptabl have to stay: a
// member renamed only in the code would no longer match its column.
FIELDS(AnotherTwoMissionTable, Index, ChapterNo, StageSeq, Stage_Position, StageType, Feather, StageTitle, StageImage, StageIcon,
       StageGoalDesc, StageNPCIcon, StageNPCTitle, StageNPCDesc, SenarioNarvoID, Para1, Para2, Para3, Para4, MissionPlayLimit,
       PlayLimitResetType, PlayLimitResetValue, MissionAutoLimit, Card1, Card2, Card3, Card4, Card5, Card6, Card7, PlayType,
       ClearGoalPosition, ClearScoreGoal, Score1, Score2, Score3, ClearScoreMAX, ClearScoreRange_1, ClearScoreRange_2, ClearScoreRange_3,
       ClearScoreText1, ClearScoreText2, ClearScoreText3, FailScoreText, ClearAccountExp, reward_gold_min, reward_gold_max,
       droptabl_index_1, droptabl_rating_1, droptabl_index_2, droptabl_rating_2, droptabl_index_3, droptabl_rating_3, droptabl_index_4,
       droptabl_rating_4, droptabl_index_5, droptabl_rating_5, AutoPlayStarCount, Mission_NextMission, HashTagGroupID1, HashTagAddPoint1,
       HashTagGroupID2, HashTagAddPoint2, HashTagGroupID3, HashTagAddPoint3, ClearExpectRange, First_Clear_Point, reward_type, reward_id,
       reward_count);

} // namespace game
