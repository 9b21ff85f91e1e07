/*
 * Reads the story tables into shared lists and answers lookups on them. The loaders here turn a
 * table into finished rows first and then hand Publish a closure that stores them in
 * MissionTables, so the shared lists change only inside such closures. Chapters, missions and
 * concepts are kept once per story. Chapters and missions may arrive in either order, since
 * publishing chapters links the missions already stored to them. Rows of these three are handed
 * out as shared pointers, so a row that a caller holds outlives a reload.
 */
#include "game/story/missions/mission_data_manager.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "game/common/singleton.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/drop_table.h"
#include "game/data/tables/numbered_columns.h"
#include "game/data/tables/read_rows.h"
#include "game/story/missions/mission_data.h"
#include <unordered_map>

namespace game {

// A second argument to FIELD gives the column's name where it differs from the field's. The reward
// tiers are not listed, because ReadRewardTiers fills them.
DESCRIBE(ChapterData, Record, FIELD(Index), FIELD(Chapter_No), FIELD(Chapter_Open), FIELD(Chapter_Title), FIELD(Chapter_Image),
         FIELD(Chapter_Map), FIELD(Chapter_STitle), FIELD(Chapter_Image_S), FIELD(Chapter_SImage, "Chapter_Simage"), FIELD(Chapter_Text));
// Chapter_No is filled from ScenarioC_No, so code that holds a plain ChapterData finds the number
// in the same field for both stories.
DESCRIBE(ChapterData_MemberScenario, Record, FIELD(Index), FIELD(ScenarioC_QUELT), FIELD(Chapter_No, "ScenarioC_No"),
         FIELD(ScenarioC_Title), FIELD(ScenarioC_STitle), FIELD(ScenarioC_Image), FIELD(ScenarioC_Map), FIELD(ScenarioC_Image_S),
         FIELD(ScenarioC_Simage), FIELD(ScenarioC_Text), FIELD(ScenarioC_Intimacy));
DESCRIBE(MainStream_MissionData, Record, FIELD(Index), FIELD(Mission_ChapterNo), FIELD(Mission_Branch), FIELD(Mission_NextMission),
         FIELD(Mission_LimitMission), FIELD(Mission_Att), FIELD(Mission_Diss), FIELD(Mission_Feather), FIELD(Mission_Scenario),
         FIELD(Mission_CoorX), FIELD(Mission_CoorY), FIELD(Mission_Title), FIELD(Mission_Npc_Title), FIELD(Mission_Npc_Image),
         FIELD(Mission_BG_Image), FIELD(Mission_SceneTitleImage, "Scene_Title_Image"), FIELD(Mission_Star_Att1), FIELD(Mission_Star_Att2),
         FIELD(Mission_Star_index1), FIELD(Mission_Star_index2), FIELD(Mission_Concept), FIELD(Mission_Hidden));
// Builds on the group's description, so the columns common to both stories are listed once and a
// member's mission adds six of its own.
DESCRIBE(Scenario_MissionData, MainStream_MissionData, FIELD(Mission_Limit), FIELD(Scenario_Reset), FIELD(Scenario_Reset_Vol),
         FIELD(StageOpenCountdown), FIELD(CountdownResetType), FIELD(CountdownResetValue));
// The {0} in a column name stands for the column's number, so one field takes in several columns.
DESCRIBE(MissionConceptData, Record, FIELD(Index), FIELD(Concept_Title), FIELD(Concept_Npc_Text), FIELD(Concept_Params, "Concept_Para{0}"),
         FIELD(Concept_Para_Name, "Concept_Para_Name{0}"), FIELD(Concept_Card, "Concept_Card{0}"), FIELD(Add_Score), FIELD(Mission_Score1),
         FIELD(Mission_Score2), FIELD(Mission_Score3), FIELD(Mission_Score1_Text), FIELD(Mission_Score2_Text), FIELD(Mission_Score3_Text),
         FIELD(Mission_Fail_Text), FIELD(Concept_AccountExp), FIELD(Concept_Intimacy), FIELD(reward_gold_min), FIELD(reward_gold_max),
         FIELD(droptabl_index_1), FIELD(droptabl_index_2));
// Item_List is not a column of this table. GetDropTable fills it from the items whose box_id
// equals this Index.
DESCRIBE(DropTable, Record, FIELD(Index, "box_id"), FIELD(Name_ID), FIELD(Script_ID), FIELD(Resource_ID), FIELD(Thumbnail_ID),
         FIELD(LinkCard_ID, "Link_MemberCard"));
FIELDS(DropListItem, Index, box_id, product_type, product_id, product_count);

namespace {

template <class T> using Rows = std::vector<std::shared_ptr<T>>;

// The lists of two are indexed by scene type.
struct MissionTables : Singleton<MissionTables, Forgets::Nothing> {
    std::array<Rows<const ChapterData>, 2> chapters;
    // Every mission looks its chapter up. Of two chapters with one id, the first counts, and the group story comes first.
    std::unordered_map<long, std::shared_ptr<const ChapterData>> chaptersById;
    // These rows are not const like the others, because PublishChapters sets the Chapter of
    // missions already in the list.
    std::array<Rows<MissionData>, 2> missions;
    std::array<Rows<const MissionConceptData>, 2> concepts;
    std::vector<DropTable> dropTables;
    std::vector<DropListItem> dropItems;
};

} // namespace

static MissionTables& Tables() { return MissionTables::Instance(); }

// Turns any scene type into a valid index for the lists of two: 0 stays the group's, and any other
// value, such as 5, becomes the members'.
static int StoryOf(int sceneType) {
    return sceneType == SCENE_MISSION_MAINSTREAM ? SCENE_MISSION_MAINSTREAM : SCENE_MISSION_MEMBERSCENARIO;
}

// Walks the group's rows and then the members', so an id found in both gives the group's row. The
// search is linear, which counts when it is called in a loop.
template <class T> static std::shared_ptr<const T> FindRow(const std::array<Rows<T>, 2>& stories, long id) {
    for (const Rows<T>& rows : stories)
        for (const auto& row : rows)
            if (row->Index == id) return row;
    return nullptr;
}

// Chapters.

static void ReadRewardTiers(DataRow row, ChapterData& chapter) {
    // Tiers are matched to names by position. RewardTiers must not grow beyond three entries
    // without a name for each, or the loop would read past this array.
    constexpr const char* TierNames[] = {"1st", "2nd", "3rd"};
    for (size_t i = 0; i < chapter.RewardTiers.size(); ++i) {
        ChapterRewardTier& tier = chapter.RewardTiers[i];
        tier.Score = row.Int(Format("{0}_Score", TierNames[i]));
        for (size_t product = 0; product < tier.Products.size(); ++product) {
            // Column numbers start at 1 and the index at 0. For i = 0 and product = 1 the columns
            // are 1st_Product_Type_2, 1st_Product_ID_2 and 1st_Product_Count_2.
            auto column = [&](const char* what) { return Format("{0}_Product_{1}_{2}", TierNames[i], what, product + 1); };
            tier.Products[product] = {REWARD_TYPE(row.Int(column("Type"))), row.Long(column("ID")), row.Int(column("Count"))};
        }
    }
}

// Creates the row as its real type and returns it as the base, so a member's chapter keeps its own
// ScenarioC fields behind a ChapterData pointer.
template <class Chapter> static std::shared_ptr<const ChapterData> ReadChapter(DataRow row) {
    auto chapter = std::make_shared<Chapter>(row.As<Chapter>());
    ReadRewardTiers(row, *chapter);
    return chapter;
}

static void IndexChapters() {
    MissionTables& tables = Tables();
    // emplace leaves an existing key alone. Without this clear, a reloaded chapter would lose to
    // its old row, and ids gone from the table would still be found.
    tables.chaptersById.clear();
    for (const Rows<const ChapterData>& story : tables.chapters)
        for (const auto& chapter : story) tables.chaptersById.emplace(chapter->Index, chapter);
}

// The missions may have been loaded first, so they look up their chapters again.
static void PublishChapters(int sceneType, Rows<const ChapterData> chapters) {
    CDataManager::Publish([sceneType, chapters] {
        // The order matters: the list is replaced, the map is rebuilt from it, and then the
        // missions ask GetChapterData, which reads that map. A mission whose chapter is in neither
        // story gets null.
        Tables().chapters[sceneType] = chapters;
        IndexChapters();
        for (const Rows<MissionData>& story : Tables().missions)
            for (const auto& mission : story) mission->Chapter = MissionDataManager::GetChapterData(mission->Mission_ChapterNo);
    });
}

// Missions.

static Scenario_MissionData ReadGroupMission(DataRow row) { return {row.As<MainStream_MissionData>()}; }

// Returns the same type as ReadGroupMission, so PublishMissions can take either list. The group's
// reader fills just the base part and leaves the members' fields at their defaults.
static Scenario_MissionData ReadMemberMission(DataRow row) { return row.As<Scenario_MissionData>("Mission", "Scenario"); }

static void PublishMissions(int sceneType, std::vector<Scenario_MissionData> rows) {
    CDataManager::Publish([sceneType, rows] {
        Rows<MissionData>& missions = Tables().missions[sceneType];
        // A reload fills the list with new objects. A mission that a caller still holds stays
        // alive, but PublishChapters no longer updates its chapter.
        missions.clear();
        for (const Scenario_MissionData& row : rows) {
            MissionData& mission = *missions.emplace_back(std::make_shared<MissionData>());
            if (sceneType == SCENE_MISSION_MAINSTREAM) mission.SetMainStreamMissionData(row);
            else mission.SetScenarioMissionData(row);
        }
    });
}

// Concepts and drops.

static void LoadConcepts(int sceneType, std::string_view tableName) {
    // The capture reads the table while the closure is being built, before Publish is called. The
    // closure itself just stores the result.
    CDataManager::Publish([sceneType, concepts = ReadRows<std::shared_ptr<const MissionConceptData>>(tableName)] {
        Tables().concepts[sceneType] = concepts;
    });
}

void MissionDataManager::LoadChapterData() {
    PublishChapters(SCENE_MISSION_MAINSTREAM, ReadRows(EDataDefine::DATA_TABLE_CHAPTER_DATA, ReadChapter<ChapterData>));
}

void MissionDataManager::LoadChapterMemberScenarioData() {
    PublishChapters(SCENE_MISSION_MEMBERSCENARIO,
                    ReadRows(EDataDefine::DATA_TABLE_CHAPTER_MEMBERSCENARIO_DATA, ReadChapter<ChapterData_MemberScenario>));
}

void MissionDataManager::LoadMissionData() {
    PublishMissions(SCENE_MISSION_MAINSTREAM, ReadRows(EDataDefine::DATA_TABLE_MISSION_DATA, ReadGroupMission));
}

void MissionDataManager::LoadMissionMemberSCenarioData() {
    PublishMissions(SCENE_MISSION_MEMBERSCENARIO, ReadRows(EDataDefine::DATA_TABLE_MISSION_MEMBERSCENARIO_DATA, ReadMemberMission));
}

void MissionDataManager::LoadConceptData() { LoadConcepts(SCENE_MISSION_MAINSTREAM, EDataDefine::DATA_TABLE_CONCEPT_DATA); }

void MissionDataManager::LoadMemberScenarioConceptData() {
    LoadConcepts(SCENE_MISSION_MEMBERSCENARIO, EDataDefine::DATA_TABLE_CONCEPT_MEMBERSCENARIO_DATA);
}

void MissionDataManager::LoadDropTable() {
    CDataManager::Publish([rows = ReadRows<DropTable>(EDataDefine::DATA_TABLE_DROPTABLE)] { Tables().dropTables = rows; });
}

void MissionDataManager::LoadDropItem() {
    CDataManager::Publish([rows = ReadRows<DropListItem>(EDataDefine::DATA_TABLE_DROPLIST)] { Tables().dropItems = rows; });
}

std::shared_ptr<const MissionData> MissionDataManager::GetMissionData(long mission) { return FindRow(Tables().missions, mission); }

std::shared_ptr<const ChapterData> MissionDataManager::GetChapterData(long chapter) {
    auto found = Tables().chaptersById.find(chapter);
    return found == Tables().chaptersById.end() ? nullptr : found->second;
}

std::shared_ptr<const MissionConceptData> MissionDataManager::GetConceptData(long conceptId) {
    return FindRow(Tables().concepts, conceptId);
}

// Builds a new box on each call: the stored row is copied, and the matching items are appended in
// table order. A later reload does not reach a box already handed out. An unknown id gives null,
// while a known box without items comes back with nothing added.
std::shared_ptr<const DropTable> MissionDataManager::GetDropTable(long boxId) {
    auto found = std::ranges::find(Tables().dropTables, boxId, &DropTable::Index);
    if (found == Tables().dropTables.end()) return nullptr;
    auto box = std::make_shared<DropTable>(*found);
    for (const DropListItem& item : Tables().dropItems)
        if (item.box_id == boxId) box->Item_List.push_back(item);
    return box;
}

MissionDataManager::Missions MissionDataManager::GetAllMissionData() {
    Missions all;
    for (const Rows<MissionData>& story : Tables().missions) all.insert(all.end(), story.begin(), story.end());
    return all;
}

// Expects a chapter's Index, not its Chapter_No, since Mission_ChapterNo is also what
// PublishChapters looks chapters up by. Both stories are filtered, and an unknown chapter gives an
// empty list.
MissionDataManager::Missions MissionDataManager::GetMissionDataListByChapter(long chapter) {
    Missions missions = GetAllMissionData();
    std::erase_if(missions, [chapter](const auto& mission) { return mission->Mission_ChapterNo != chapter; });
    return missions;
}

MissionDataManager::Missions MissionDataManager::GetMissionDataListByMissionIndex(long mission) {
    auto data = GetMissionData(mission);
    return data ? GetMissionDataListByChapter(data->Mission_ChapterNo) : Missions();
}

// Searches one story, unlike the lists by chapter, which cover both.
MissionDataManager::Missions MissionDataManager::GetMissionDataListByDifficulty(int difficulty, int sceneType) {
    Missions missions;
    for (const auto& mission : Tables().missions[StoryOf(sceneType)])
        if (mission->Difficult == difficulty) missions.push_back(mission);
    return missions;
}

MissionDataManager::Chapters MissionDataManager::GetAllChapterList(int sceneType) { return Tables().chapters[StoryOf(sceneType)]; }

MissionDataManager::Chapters MissionDataManager::GetChapterList(int sceneType, MEMBER_TYPE member) {
    Chapters chapters = GetAllChapterList(sceneType);
    // The group's chapters leave before the filter, so the member argument cannot remove any of
    // them.
    if (sceneType == SCENE_MISSION_MAINSTREAM) return chapters;
    std::erase_if(chapters, [member](const auto& chapter) { return chapter->GetChapterMemberType() != member; });
    return chapters;
}

} // namespace game
