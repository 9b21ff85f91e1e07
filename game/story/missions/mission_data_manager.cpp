#include "game/story/missions/mission_data_manager.h"
#include "engine/text/format.h"
#include "game/common/singleton.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/drop_table.h"
#include "game/data/tables/read_rows.h"
#include "game/story/missions/mission_data.h"
#include <unordered_map>

namespace game {
namespace {

template <class T> using Rows = std::vector<std::shared_ptr<T>>;

// The lists of two are indexed by scene type.
struct MissionTables : Singleton<MissionTables, Forgets::Nothing> {
    std::array<Rows<const ChapterData>, 2> chapters;
    // Every mission looks its chapter up. Of two chapters with one id, the first counts, and the group story comes first.
    std::unordered_map<long, std::shared_ptr<const ChapterData>> chaptersById;
    std::array<Rows<MissionData>, 2> missions;
    std::array<Rows<const MissionConceptData>, 2> concepts;
    std::vector<DropTable> dropTables;
    std::vector<DropListItem> dropItems;
};

MissionTables& Tables() { return MissionTables::Instance(); }

int StoryOf(int sceneType) { return sceneType == SCENE_MISSION_MAINSTREAM ? SCENE_MISSION_MAINSTREAM : SCENE_MISSION_MEMBERSCENARIO; }

template <class T> std::shared_ptr<const T> FindRow(const std::array<Rows<T>, 2>& stories, long id) {
    for (const Rows<T>& rows : stories)
        for (const auto& row : rows)
            if (row->Index == id) return row;
    return nullptr;
}

// Chapters.

void ReadRewardTiers(DataRow row, ChapterData& chapter) {
    constexpr const char* TierNames[] = {"1st", "2nd", "3rd"};
    for (size_t i = 0; i < chapter.RewardTiers.size(); ++i) {
        ChapterRewardTier& tier = chapter.RewardTiers[i];
        tier.Score = row.Int(Format("{0}_Score", TierNames[i]));
        for (size_t product = 0; product < tier.Products.size(); ++product) {
            auto column = [&](const char* what) { return Format("{0}_Product_{1}_{2}", TierNames[i], what, product + 1); };
            tier.Products[product] = {REWARD_TYPE(row.Int(column("Type"))), row.Long(column("ID")), row.Int(column("Count"))};
        }
    }
}

std::shared_ptr<const ChapterData> ReadGroupChapter(DataRow row) {
    auto chapter = std::make_shared<ChapterData>();
    chapter->Index = row.Long("Index");
    chapter->Chapter_No = row.Int("Chapter_No");
    chapter->Chapter_Open = row.Int("Chapter_Open");
    chapter->Chapter_Title = row.Text("Chapter_Title");
    chapter->Chapter_Image = row.Long("Chapter_Image");
    chapter->Chapter_Map = row.Int("Chapter_Map");
    chapter->Chapter_STitle = row.Text("Chapter_STitle");
    chapter->Chapter_Image_S = row.Long("Chapter_Image_S");
    chapter->Chapter_SImage = row.Long("Chapter_Simage");
    chapter->Chapter_Text = row.Text("Chapter_Text");
    ReadRewardTiers(row, *chapter);
    return chapter;
}

std::shared_ptr<const ChapterData> ReadMemberChapter(DataRow row) {
    auto chapter = std::make_shared<ChapterData_MemberScenario>();
    chapter->Index = row.Int("Index");
    chapter->ScenarioC_QUELT = MEMBER_TYPE(row.Int("ScenarioC_QUELT"));
    chapter->Chapter_No = row.Int("ScenarioC_No");
    chapter->ScenarioC_Title = row.Text("ScenarioC_Title");
    chapter->ScenarioC_STitle = row.Text("ScenarioC_STitle");
    chapter->ScenarioC_Image = row.Long("ScenarioC_Image");
    chapter->ScenarioC_Map = row.Int("ScenarioC_Map");
    chapter->ScenarioC_Image_S = row.Long("ScenarioC_Image_S");
    chapter->ScenarioC_Simage = row.Long("ScenarioC_Simage");
    chapter->ScenarioC_Text = row.Text("ScenarioC_Text");
    chapter->ScenarioC_Intimacy = row.Int("ScenarioC_Intimacy");
    ReadRewardTiers(row, *chapter);
    return chapter;
}

void IndexChapters() {
    MissionTables& tables = Tables();
    tables.chaptersById.clear();
    for (const Rows<const ChapterData>& story : tables.chapters)
        for (const auto& chapter : story) tables.chaptersById.emplace(chapter->Index, chapter);
}

// The missions may have been loaded first, so they look up their chapters again.
void PublishChapters(int sceneType, Rows<const ChapterData> chapters) {
    CDataManager::Publish([sceneType, chapters] {
        Tables().chapters[sceneType] = chapters;
        IndexChapters();
        for (const Rows<MissionData>& story : Tables().missions)
            for (const auto& mission : story) mission->Chapter = MissionDataManager::GetChapterData(mission->Mission_ChapterNo);
    });
}

// Missions.

// The two tables name their columns alike, after a word of their own: "Mission" or "Scenario".
MainStream_MissionData ReadSharedColumns(DataRow row, const std::string& word) {
    std::string prefix = word + "_";
    return {.Index = row.Long("Index"),
            .Mission_ChapterNo = row.Long(prefix + "ChapterNo"),
            .Mission_Branch = row.Int(prefix + "Branch"),
            .Mission_NextMission = row.Long(prefix + "Next" + word),
            .Mission_LimitMission = row.Long(prefix + "Limit" + word),
            .Mission_Att = row.Int(prefix + "Att"),
            .Mission_Diss = row.Int(prefix + "Diss"),
            .Mission_Feather = row.Int(prefix + "Feather"),
            .Mission_Scenario = row.Text(prefix + "Scenario"),
            .Mission_CoorX = row.Long(prefix + "CoorX"),
            .Mission_CoorY = row.Long(prefix + "CoorY"),
            .Mission_Title = row.Text(prefix + "Title"),
            .Mission_Npc_Title = row.Text(prefix + "Npc_Title"),
            .Mission_Npc_Image = row.Long(prefix + "Npc_Image"),
            .Mission_BG_Image = row.Long(prefix + "BG_Image"),
            .Mission_SceneTitleImage = row.Long("Scene_Title_Image"),
            .Mission_Star_Att1 = row.Int(prefix + "Star_Att1"),
            .Mission_Star_Att2 = row.Int(prefix + "Star_Att2"),
            .Mission_Star_index1 = row.Long(prefix + "Star_index1"),
            .Mission_Star_index2 = row.Long(prefix + "Star_index2"),
            .Mission_Concept = row.Long(prefix + "Concept"),
            .Mission_Hidden = row.Long(prefix + "Hidden")};
}

Scenario_MissionData ReadGroupMission(DataRow row) { return {ReadSharedColumns(row, "Mission")}; }

Scenario_MissionData ReadMemberMission(DataRow row) {
    Scenario_MissionData mission{ReadSharedColumns(row, "Scenario")};
    mission.Mission_Limit = row.Int("Scenario_Limit");
    mission.Scenario_Reset = CURRENCY_TYPE(row.Int("Scenario_Reset"));
    mission.Scenario_Reset_Vol = row.Int("Scenario_Reset_Vol");
    mission.StageOpenCountdown = row.Long("StageOpenCountdown");
    mission.CountdownResetType = row.Long("CountdownResetType");
    mission.CountdownResetValue = row.Long("CountdownResetValue");
    return mission;
}

void PublishMissions(int sceneType, std::vector<Scenario_MissionData> rows) {
    CDataManager::Publish([sceneType, rows] {
        Rows<MissionData>& missions = Tables().missions[sceneType];
        missions.clear();
        for (const Scenario_MissionData& row : rows) {
            MissionData& mission = *missions.emplace_back(std::make_shared<MissionData>());
            if (sceneType == SCENE_MISSION_MAINSTREAM) mission.SetMainStreamMissionData(row);
            else mission.SetScenarioMissionData(row);
        }
    });
}

// Concepts and drops.

std::shared_ptr<const MissionConceptData> ReadConcept(DataRow row) {
    MissionConceptData data{.Index = row.Long("Index"),
                            .Concept_Title = row.Text("Concept_Title"),
                            .Concept_Npc_Text = row.Text("Concept_Npc_Text"),
                            .Add_Score = row.Int("Add_Score"),
                            .Mission_Score1 = row.Long("Mission_Score1"),
                            .Mission_Score2 = row.Long("Mission_Score2"),
                            .Mission_Score3 = row.Long("Mission_Score3"),
                            .Mission_Score1_Text = row.Text("Mission_Score1_Text"),
                            .Mission_Score2_Text = row.Text("Mission_Score2_Text"),
                            .Mission_Score3_Text = row.Text("Mission_Score3_Text"),
                            .Mission_Fail_Text = row.Text("Mission_Fail_Text"),
                            .Concept_AccountExp = row.Long("Concept_AccountExp"),
                            .Concept_Intimacy = row.Long("Concept_Intimacy"),
                            .reward_gold_min = row.Long("reward_gold_min"),
                            .reward_gold_max = row.Long("reward_gold_max"),
                            .droptabl_index_1 = row.Long("droptabl_index_1"),
                            .droptabl_index_2 = row.Long("droptabl_index_2")};
    for (int part = 0; part < PartCount; ++part) {
        data.Concept_Params[part] = row.Int(Format("Concept_Para{0}", part + 1));
        data.Concept_Para_Name[part] = row.Text(Format("Concept_Para_Name{0}", part + 1));
    }
    for (int slot = 0; slot < MissionConceptData::MaxSlots; ++slot) data.Concept_Card[slot] = row.Int(Format("Concept_Card{0}", slot + 1));
    return std::make_shared<MissionConceptData>(std::move(data));
}

void PublishConcepts(int sceneType, Rows<const MissionConceptData> concepts) {
    CDataManager::Publish([sceneType, concepts] { Tables().concepts[sceneType] = concepts; });
}

DropTable ReadDropTable(DataRow row) {
    return {.Index = row.Long("box_id"),
            .Name_ID = row.Text("Name_ID"),
            .Script_ID = row.Text("Script_ID"),
            .Resource_ID = row.Long("Resource_ID"),
            .Thumbnail_ID = row.Long("Thumbnail_ID"),
            .LinkCard_ID = row.Long("Link_MemberCard")};
}

DropListItem ReadDropItem(DataRow row) {
    return {row.Long("index"), row.Long("box_id"), row.Long("product_type"), row.Long("product_id"), row.Long("product_count")};
}

} // namespace

void MissionDataManager::LoadChapterData() {
    PublishChapters(SCENE_MISSION_MAINSTREAM, ReadRows(EDataDefine::DATA_TABLE_CHAPTER_DATA, ReadGroupChapter));
}

void MissionDataManager::LoadChapterMemberScenarioData() {
    PublishChapters(SCENE_MISSION_MEMBERSCENARIO, ReadRows(EDataDefine::DATA_TABLE_CHAPTER_MEMBERSCENARIO_DATA, ReadMemberChapter));
}

void MissionDataManager::LoadMissionData() {
    PublishMissions(SCENE_MISSION_MAINSTREAM, ReadRows(EDataDefine::DATA_TABLE_MISSION_DATA, ReadGroupMission));
}

void MissionDataManager::LoadMissionMemberSCenarioData() {
    PublishMissions(SCENE_MISSION_MEMBERSCENARIO, ReadRows(EDataDefine::DATA_TABLE_MISSION_MEMBERSCENARIO_DATA, ReadMemberMission));
}

void MissionDataManager::LoadConceptData() {
    PublishConcepts(SCENE_MISSION_MAINSTREAM, ReadRows(EDataDefine::DATA_TABLE_CONCEPT_DATA, ReadConcept));
}

void MissionDataManager::LoadMemberScenarioConceptData() {
    PublishConcepts(SCENE_MISSION_MEMBERSCENARIO, ReadRows(EDataDefine::DATA_TABLE_CONCEPT_MEMBERSCENARIO_DATA, ReadConcept));
}

void MissionDataManager::LoadDropTable() {
    CDataManager::Publish([rows = ReadRows(EDataDefine::DATA_TABLE_DROPTABLE, ReadDropTable)] { Tables().dropTables = rows; });
}

void MissionDataManager::LoadDropItem() {
    CDataManager::Publish([rows = ReadRows(EDataDefine::DATA_TABLE_DROPLIST, ReadDropItem)] { Tables().dropItems = rows; });
}

std::shared_ptr<const MissionData> MissionDataManager::GetMissionData(long mission) { return FindRow(Tables().missions, mission); }

std::shared_ptr<const ChapterData> MissionDataManager::GetChapterData(long chapter) {
    auto found = Tables().chaptersById.find(chapter);
    return found == Tables().chaptersById.end() ? nullptr : found->second;
}

std::shared_ptr<const MissionConceptData> MissionDataManager::GetConceptData(long conceptId) {
    return FindRow(Tables().concepts, conceptId);
}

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

MissionDataManager::Missions MissionDataManager::GetMissionDataListByChapter(long chapter) {
    Missions missions = GetAllMissionData();
    std::erase_if(missions, [chapter](const auto& mission) { return mission->Mission_ChapterNo != chapter; });
    return missions;
}

MissionDataManager::Missions MissionDataManager::GetMissionDataListByMissionIndex(long mission) {
    auto data = GetMissionData(mission);
    return data ? GetMissionDataListByChapter(data->Mission_ChapterNo) : Missions();
}

MissionDataManager::Missions MissionDataManager::GetMissionDataListByDifficulty(int difficulty, int sceneType) {
    Missions missions;
    for (const auto& mission : Tables().missions[StoryOf(sceneType)])
        if (mission->Difficult == difficulty) missions.push_back(mission);
    return missions;
}

MissionDataManager::Chapters MissionDataManager::GetAllChapterList(int sceneType) { return Tables().chapters[StoryOf(sceneType)]; }

MissionDataManager::Chapters MissionDataManager::GetChapterList(int sceneType, MEMBER_TYPE member) {
    Chapters chapters = GetAllChapterList(sceneType);
    if (sceneType == SCENE_MISSION_MAINSTREAM) return chapters;
    std::erase_if(chapters, [member](const auto& chapter) { return chapter->GetChapterMemberType() != member; });
    return chapters;
}

} // namespace game
