/*
 * Reads the chapter, mission and completion text tables into one shared store and answers lookups
 * from it. Each loader turns rows into records, then hands CDataManager::Publish a closure that
 * replaces its list in the store. Chapters and missions refer to each other, so both of their
 * closures end by linking the two lists again. Lookups scan the lists in table order and find
 * nothing until the matching table has been published.
 */
#include "game/anotherstory/another_two_data_manager.h"
#include "engine/core/stage.h"
#include "engine/text/format.h"
#include "game/anotherstory/another_two_chapter_data.h"
#include "game/app/system/sys_defines.h"
#include "game/common/types/member_type.h"
#include "game/common/types/reward_type.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/data_table.h"
#include "game/data/tables/read_rows.h"
#include "game/missions/chapter_data.h"
#include "game/missions/mission_data_manager.h"
#include <unordered_map>

namespace game {

namespace {

// Missions are kept mutable here because linking fills in their Chapter; the lookups hand them out
// as pointers to const.
struct SeasonTables : Singleton<SeasonTables> {
    std::vector<AnotherTwoDataManager::Chapter> chapters;
    std::vector<std::shared_ptr<AnotherTwoData>> missions;
    std::vector<MissionCompleteTextData> completeTexts;
};

SeasonTables& Loaded() { return SeasonTables::Instance(); }

// The number counts from 1 and becomes part of the column names. Tier 2 takes its score from
// "Chapter_GetStar_02" and its first product from "GetStar_02_RewardType_01",
// "GetStar_02_RewardID_01" and "GetStar_02_RewardValue_01".
ChapterRewardTier ReadTier(DataRow row, int number) {
    ChapterRewardTier tier{.Score = row.Int(Format("Chapter_GetStar_0{0}", number))};
    for (size_t product = 0; product < tier.Products.size(); ++product) {
        // The zero before each number is literal, so the pattern fits one-digit numbers; a tenth
        // product would look for "_010".
        auto column = [&](const char* what) { return Format("GetStar_0{0}_Reward{1}_0{2}", number, what, product + 1); };
        tier.Products[product] = {REWARD_TYPE(row.Int(column("Type"))), row.Long(column("ID")), row.Int(column("Value"))};
    }
    return tier;
}

// Fields bear the names of their columns, except that Chapter_Member comes from "Chapter_Quelt"
// and the tiers are assembled by ReadTier.
AnotherTwoDataManager::Chapter ReadChapter(DataRow row) {
    return std::make_shared<AnotherTwoChapterData>(
        AnotherTwoChapterData{.Index = row.Long("Index"),
                              .Chapter_No = row.Long("Chapter_No"),
                              .ChapterTitle = row.Text("ChapterTitle"),
                              .Chapter_InfoTitle = row.Text("Chapter_InfoTitle"),
                              .Chapter_InfoDesc = row.Text("Chapter_InfoDesc"),
                              .Chapter_InfoImage = row.Long("Chapter_InfoImage"),
                              .Chapter_Member = MEMBER_TYPE(row.Int("Chapter_Quelt")),
                              .Chapter_Intimacy_Member = row.Int("Chapter_Intimacy_Member"),
                              .Chapter_IntimacyLV = row.Int("Chapter_IntimacyLV"),
                              .RewardTiers = {ReadTier(row, 1), ReadTier(row, 2), ReadTier(row, 3)},
                              .Chapter_GetStar_Special = row.Int("Chapter_GetStar_Special"),
                              .Special_RewardType = row.Int("Special_RewardType"),
                              .Special_RewardID = row.Long("Special_RewardID"),
                              .Special_Reward_Title = row.Text("Special_Reward_Title"),
                              .Chapter_Objet_ID = row.Int("Chapter_Objet_ID")});
}

// Reads the columns PREFIX1, PREFIX2 and so on.
template <size_t count> void ReadNumbered(DataRow row, const char* prefix, std::array<int, count>& values) {
    // The array's size decides how many columns are read: a three-element HashTagGroupID takes
    // HashTagGroupID1 to HashTagGroupID3. Enlarging an array therefore requires new columns in the
    // table.
    for (size_t i = 0; i < count; ++i) values[i] = row.Int(Format("{0}{1}", prefix, i + 1));
}

// Reads the part of a mission row that makes up its concept, mostly from columns whose names
// differ from the fields.
MissionConceptData ReadConceptColumns(DataRow row) {
    MissionConceptData data{.Index = row.Long("Index"),
                            .Concept_Title = row.Text("StageTitle"),
                            .Concept_Npc_Text = row.Text("StageNPCDesc"),
                            .Mission_Score1 = row.Int("Score1"),
                            .Mission_Score2 = row.Int("Score2"),
                            .Mission_Score3 = row.Int("Score3"),
                            .Mission_Score1_Text = row.Text("ClearScoreText1"),
                            .Mission_Score2_Text = row.Text("ClearScoreText2"),
                            .Mission_Score3_Text = row.Text("ClearScoreText3"),
                            .Mission_Fail_Text = row.Text("FailScoreText"),
                            .reward_gold_min = row.Int("reward_gold_min"),
                            .droptabl_index_1 = row.Int("droptabl_index_1"),
                            .droptabl_index_2 = row.Int("droptabl_index_2")};
    ReadNumbered(row, "Para", data.Concept_Params);
    ReadNumbered(row, "Card", data.Concept_Card);
    // These names are not in the table: each part takes the ability key at its own position, so
    // the order of ABILITY_NAME_KEY has to match that of the parts.
    for (int part = 0; part < PartCount; ++part) data.Concept_Para_Name[part] = CSysDefines::ABILITY_NAME_KEY[part];
    return data;
}

std::shared_ptr<AnotherTwoData> ReadMission(DataRow row) {
    // The concept part comes first because the next-mission rule below needs the Index it has
    // read.
    auto mission = std::make_shared<AnotherTwoData>(ReadConceptColumns(row));
    const int next = row.Int("Mission_NextMission");
    // A zero in the column means that no mission follows. The flag has to record this, since the
    // next line overwrites the zero with the mission's own index: mission 40 with next 0 stores 40
    // and true, while with next 41 it stores 41 and false.
    mission->endsSeason = next == 0;
    mission->Mission_NextMission = next == 0 ? mission->Index : next;
    // Despite its name, this holds the chapter's Index and not its Chapter_No; linking and the
    // chapter filter both match on it.
    mission->Mission_ChapterNo = row.Long("ChapterNo");
    mission->Mission_Branch = row.Int("StageSeq");
    mission->Stage_Position = row.Int("Stage_Position");
    mission->Mission_Att = row.Int("StageType");
    mission->Feather = row.Int("Feather");
    mission->StageImage = row.Long("StageImage");
    mission->Mission_Npc_Image = row.Long("StageNPCIcon");
    mission->Mission_Npc_Title = row.Text("StageNPCTitle");
    mission->Mission_Scenario = row.Text("SenarioNarvoID");
    mission->Mission_Limit = row.Int("MissionPlayLimit");
    mission->Scenario_Reset = CURRENCY_TYPE(row.Int("PlayLimitResetType"));
    mission->Scenario_Reset_Vol = row.Int("PlayLimitResetValue");
    mission->MissionAutoLimit = row.Int("MissionAutoLimit");
    mission->ClearScoreGoal = row.Int("ClearScoreGoal");
    mission->ClearScoreMAX = row.Int("ClearScoreMAX");
    mission->ClearExpectRange = row.Int("ClearExpectRange");
    ReadNumbered(row, "ClearScoreRange_", mission->ClearScoreRange);
    ReadNumbered(row, "HashTagGroupID", mission->HashTagGroupID);
    ReadNumbered(row, "HashTagAddPoint", mission->HashTagAddPoint);
    mission->First_Clear_Point = row.Int("First_Clear_Point");
    mission->reward_type = REWARD_TYPE(row.Int("reward_type"));
    mission->reward_id = row.Int("reward_id");
    mission->reward_count = row.Int("reward_count");
    return mission;
}

// The values are matched by position, so their order must stay that of the members of
// MissionCompleteTextData.
MissionCompleteTextData ReadCompleteText(DataRow row) {
    return {row.Long("Index"), row.Long("group_id"), row.Int("member_type"), row.Long("resource_id"), row.Text("script_id")};
}

// Either table may be loaded first.
void LinkChapters() {
    // Runs after each of the two loads. The first run finds the other list empty and settles
    // nothing; the second completes the links.
    std::unordered_map<long, AnotherTwoDataManager::Chapter> chaptersById;
    // If an Index occurs twice, emplace keeps the first row, which is also the one that WithIndex
    // finds.
    for (const auto& chapter : Loaded().chapters) chaptersById.emplace(chapter->Index, chapter);
    // For an unknown chapter the subscript inserts a null pointer, so the mission ends up with a
    // null Chapter, which GetTitle's callers and the number title allow for. Assigning to every
    // mission also replaces links to chapters of an earlier load.
    for (const auto& mission : Loaded().missions) mission->Chapter = chaptersById[mission->Mission_ChapterNo];
}

// Returns the first row with this index, or null if there is none.
template <class T> std::shared_ptr<T> WithIndex(const std::vector<std::shared_ptr<T>>& rows, long index) {
    auto found = std::ranges::find(rows, index, &T::Index);
    return found == rows.end() ? nullptr : *found;
}

} // namespace

void AnotherTwoDataManager::LoadAnotherTwoChapterData() {
    // The rows are read while the closure is being built, so the published step merely stores and
    // links them.
    CDataManager::Publish([rows = ReadRows(EDataDefine::DATA_ANOTHER_TWO_CHAPTER, ReadChapter)] {
        Loaded().chapters = rows;
        LinkChapters();
    });
}

void AnotherTwoDataManager::LoadAnotherTwoMissionrData() {
    CDataManager::Publish([rows = ReadRows(EDataDefine::DATA_ANOTHER_TWO_MISSION, ReadMission)] {
        // Fresh missions have no Chapter yet, so linking has to follow in the same step. Pointers
        // handed out earlier keep the old rows alive.
        Loaded().missions = rows;
        LinkChapters();
    });
}

void AnotherTwoDataManager::LoadMissionCompleteText() {
    // No linking is needed, as the texts are matched to their mission at each lookup.
    CDataManager::Publish([rows = ReadRows(EDataDefine::DATA_MISSION_COMPLETE_TEXT, ReadCompleteText)] { Loaded().completeTexts = rows; });
}

// The reference leads into the store itself, so its contents change when the chapters are loaded
// again.
const std::vector<AnotherTwoDataManager::Chapter>& AnotherTwoDataManager::GetChapterList() { return Loaded().chapters; }

AnotherTwoDataManager::Chapter AnotherTwoDataManager::GetChapterData(long chapter) { return WithIndex(Loaded().chapters, chapter); }

// Null means either an unknown mission or one whose chapter was not found.
AnotherTwoDataManager::Chapter AnotherTwoDataManager::GetChapterOfMission(long mission) {
    Mission data = GetMissionData(mission);
    return data ? data->Chapter : nullptr;
}

AnotherTwoDataManager::Mission AnotherTwoDataManager::GetMissionData(long mission) { return WithIndex(Loaded().missions, mission); }

std::vector<AnotherTwoDataManager::Mission> AnotherTwoDataManager::GetAllMissionData() {
    // Builds a new list of pointers to const; the rows themselves are shared, not copied.
    return {Loaded().missions.begin(), Loaded().missions.end()};
}

// Keeps the table's order, on which the map relies when it places its markers. An unknown chapter
// gives an empty list.
std::vector<AnotherTwoDataManager::Mission> AnotherTwoDataManager::GetMissionDataListByChapter(long chapter) {
    std::vector<Mission> missions = GetAllMissionData();
    std::erase_if(missions, [chapter](const Mission& mission) { return mission->Mission_ChapterNo != chapter; });
    return missions;
}

std::shared_ptr<const DropTable> AnotherTwoDataManager::GetDropTable(long index) { return MissionDataManager::GetDropTable(index); }

// The group id of a text is compared with the mission's id, so one mission can have several texts,
// or none.
std::vector<MissionCompleteTextData> AnotherTwoDataManager::GetMissionCompleteGroupData(long mission) {
    std::vector<MissionCompleteTextData> texts = Loaded().completeTexts;
    std::erase_if(texts, [mission](const MissionCompleteTextData& text) { return text.GroupID != mission; });
    return texts;
}

} // namespace game
