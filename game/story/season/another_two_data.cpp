/*
 * Turns a mission's table row into the mission and its concept, and answers where the mission
 * stands in the season. SetAnotherTwoMissionData comes first; the data manager links Chapter
 * afterwards, and until then the titles lack their number. The neighbours are looked up in the
 * loaded mission table through the ids of the next missions.
 */
#include "game/story/season/another_two_data.h"
#include "engine/text/format.h"
#include "game/app/system/sys_defines.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/hash_tag_data_manager.h"
#include "game/story/season/another_two_data_manager.h"

namespace game {

static MissionConceptData ConceptOf(const AnotherTwoMissionTable& row) {
    MissionConceptData data{.Index = row.Index,
                            .Concept_Title = row.StageTitle,
                            .Concept_Npc_Text = row.StageNPCDesc,
                            .Concept_Params = {row.Para1, row.Para2, row.Para3, row.Para4},
                            .Concept_Card = {row.Card1, row.Card2, row.Card3, row.Card4, row.Card5, row.Card6, row.Card7},
                            .Mission_Score1 = row.Score1,
                            .Mission_Score2 = row.Score2,
                            .Mission_Score3 = row.Score3,
                            .Mission_Score1_Text = row.ClearScoreText1,
                            .Mission_Score2_Text = row.ClearScoreText2,
                            .Mission_Score3_Text = row.ClearScoreText3,
                            .Mission_Fail_Text = row.FailScoreText,
                            .reward_gold_min = row.reward_gold_min,
                            .droptabl_index_1 = row.droptabl_index_1,
                            .droptabl_index_2 = row.droptabl_index_2};
    // The row has no names for the parts, so every mission gets the same ability name keys.
    for (int part = 0; part < PartCount; ++part) data.Concept_Para_Name[part] = CSysDefines::ABILITY_NAME_KEY[part];
    return data;
}

AnotherTwoData& AnotherTwoData::SetAnotherTwoMissionData(AnotherTwoMissionTable row) {
    // Assigns the base part alone, Index included. Concept fields that ConceptOf does not name
    // fall back to their defaults.
    MissionConceptData::operator=(ConceptOf(row));
    // A row 20 with next mission 0 gets 20 here, so the id still leads to a mission. The 0
    // survives in missionData, where IsClearLastMission looks for it.
    Mission_NextMission = row.Mission_NextMission == 0 ? row.Index : row.Mission_NextMission;
    Mission_ChapterNo = row.ChapterNo;
    Mission_Branch = row.StageSeq;
    Stage_Position = row.Stage_Position;
    Mission_Att = row.StageType;
    Feather = row.Feather;
    StageImage = row.StageImage;
    Mission_Npc_Image = row.StageNPCIcon;
    Mission_Npc_Title = row.StageNPCTitle;
    Mission_Scenario = row.SenarioNarvoID;

    Mission_Limit = row.MissionPlayLimit;
    // The number is cast unchecked, so the table has to follow the enum's numbering. The same
    // holds for reward_type below.
    Scenario_Reset = CURRENCY_TYPE(row.PlayLimitResetType);
    Scenario_Reset_Vol = row.PlayLimitResetValue;
    MissionAutoLimit = row.MissionAutoLimit;

    ClearScoreGoal = row.ClearScoreGoal;
    ClearScoreMAX = row.ClearScoreMAX;
    ClearScoreRange = {row.ClearScoreRange_1, row.ClearScoreRange_2, row.ClearScoreRange_3};
    ClearExpectRange = row.ClearExpectRange;
    HashTagGroupID = {row.HashTagGroupID1, row.HashTagGroupID2, row.HashTagGroupID3};
    HashTagAddPoint = {row.HashTagAddPoint1, row.HashTagAddPoint2, row.HashTagAddPoint3};

    First_Clear_Point = row.First_Clear_Point;
    reward_type = REWARD_TYPE(row.reward_type);
    reward_id = row.reward_id;
    reward_count = row.reward_count;
    droptabl_index_3 = row.droptabl_index_3;
    // Must stay last: the move empties the row's strings, which the lines above still copy.
    missionData = std::move(row);
    return *this;
}

bool AnotherTwoData::IsLastMissionOfChapter() const {
    auto next = IsClearLastMission() ? nullptr : AnotherTwoDataManager::GetMissionData(Mission_NextMission);
    // True at the season's end, when the next row is missing, and when the next mission opens
    // another chapter, as from 1-5 to 2-1.
    return !next || next->Mission_ChapterNo != Mission_ChapterNo;
}

std::shared_ptr<const AnotherTwoData> AnotherTwoData::PrevMission() const {
    for (const auto& mission : AnotherTwoDataManager::GetAllMissionData())
        if (mission->Mission_NextMission == Index && mission->Index != Index) return mission;
    // This is a fresh copy and not the table's object, so callers should compare Index and not
    // pointers.
    return std::make_shared<AnotherTwoData>(*this);
}

std::vector<std::vector<long>> AnotherTwoData::GetHashTagCards() const {
    std::vector<std::vector<long>> groups;
    // An empty group still takes its place, so entry i belongs to HashTagAddPoint[i].
    for (int group : HashTagGroupID) groups.push_back(HashTagDataManager::GetSetID_ListByGroupID(group));
    return groups;
}

std::string AnotherTwoData::GetTitle() const { return GetString(Concept_Title); }

// Shows the chapter's number and not its id: mission 3 of chapter 2 gives "2-3".
std::string AnotherTwoData::GetMissionNumberTitle() const { return Chapter ? Format("{0}-{1}", Chapter->Chapter_No, Mission_Branch) : ""; }

std::string AnotherTwoData::GetFullTitle() const { return Chapter ? Format("{0} {1}", GetMissionNumberTitle(), GetTitle()) : GetTitle(); }

} // namespace game
