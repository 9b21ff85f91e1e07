/*
 * Loads the season's chapters, missions and closing texts into one shared registry and looks rows
 * up in it. Each loader reads its whole table first and then publishes a function that replaces
 * the list. After a change of chapters or missions, every mission is linked to its chapter again,
 * since missions name their chapter by id. Lookups scan the lists from the front.
 */
#include "game/story/season/another_two_data_manager.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "game/common/singleton.h"
#include "game/common/types/member_type.h"
#include "game/common/types/reward_type.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/data_table.h"
#include "game/data/tables/read_rows.h"
#include "game/story/missions/chapter_data.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/season/another_two_chapter_data.h"
#include <unordered_map>

namespace game {

// RewardTiers is absent here because its values are spread over numbered columns, which
// ReadChapter collects. The column "Chapter_Quelt" fills Chapter_Member.
DESCRIBE(AnotherTwoChapterData, Record, FIELD(Index), FIELD(Chapter_No), FIELD(ChapterTitle), FIELD(Chapter_InfoTitle),
         FIELD(Chapter_InfoDesc), FIELD(Chapter_InfoImage), FIELD(Chapter_Member, "Chapter_Quelt"), FIELD(Chapter_Intimacy_Member),
         FIELD(Chapter_IntimacyLV), FIELD(Chapter_GetStar_Special), FIELD(Special_RewardType), FIELD(Special_RewardID),
         FIELD(Special_Reward_Title), FIELD(Chapter_Objet_ID));
DESCRIBE(MissionCompleteTextData, Record, FIELD(Index), FIELD(GroupID, "group_id"), FIELD(MemberType, "member_type"),
         FIELD(ResourceID, "resource_id"), FIELD(ScriptID, "script_id"));

namespace {

struct SeasonTables : Singleton<SeasonTables, Forgets::Nothing> {
    std::vector<AnotherTwoDataManager::Chapter> chapters;
    // The missions are not const here, because LinkChapters writes their Chapter. Callers receive
    // them as const.
    std::vector<std::shared_ptr<AnotherTwoData>> missions;
    std::vector<MissionCompleteTextData> completeTexts;
};

} // namespace

static SeasonTables& Loaded() { return SeasonTables::Instance(); }

static ChapterRewardTier ReadTier(DataRow row, int number) {
    ChapterRewardTier tier{.Score = row.Int(Format("Chapter_GetStar_0{0}", number))};
    for (size_t product = 0; product < tier.Products.size(); ++product) {
        // Products count from 0 and columns from 1: tier 2 with product 0 reads
        // "GetStar_02_RewardType_01" and its ID and Value.
        auto column = [&](const char* what) { return Format("GetStar_0{0}_Reward{1}_0{2}", number, what, product + 1); };
        tier.Products[product] = {REWARD_TYPE(row.Int(column("Type"))), row.Long(column("ID")), row.Int(column("Value"))};
    }
    return tier;
}

static AnotherTwoDataManager::Chapter ReadChapter(DataRow row) {
    auto chapter = std::make_shared<AnotherTwoChapterData>(row.As<AnotherTwoChapterData>());
    // Tier 1 goes to RewardTiers[0]. The array's size sets how many tiers are read.
    for (int tier = 1; tier <= int(chapter->RewardTiers.size()); ++tier) chapter->RewardTiers[size_t(tier) - 1] = ReadTier(row, tier);
    return chapter;
}

// The mission leaves here without its Chapter, which LinkChapters sets once the lists are in the
// registry.
static std::shared_ptr<AnotherTwoData> ReadMission(DataRow row) {
    auto mission = std::make_shared<AnotherTwoData>();
    mission->SetAnotherTwoMissionData(row.As<AnotherTwoMissionTable>());
    return mission;
}

// Either table may be loaded first.
static void LinkChapters() {
    std::unordered_map<long, AnotherTwoDataManager::Chapter> chaptersById;
    // With a repeated id emplace keeps the first chapter, which agrees with what GetChapterData
    // returns.
    for (const auto& chapter : Loaded().chapters) chaptersById.emplace(chapter->Index, chapter);
    // An unknown id yields null and so also clears an old link. Until both tables are in, the
    // missions have no chapter.
    for (const auto& mission : Loaded().missions) mission->Chapter = chaptersById[mission->Mission_ChapterNo];
}

template <class T> static std::shared_ptr<T> WithIndex(const std::vector<std::shared_ptr<T>>& rows, long index) {
    // The search reads Index through each pointer, so the lists must not hold null.
    auto found = std::ranges::find(rows, index, &T::Index);
    return found == rows.end() ? nullptr : *found;
}

void AnotherTwoDataManager::LoadAnotherTwoChapterData() {
    // The rows are read while the capture is built, before Publish is called. The published
    // function merely stores them and renews the links.
    CDataManager::Publish([rows = ReadRows(EDataDefine::DATA_ANOTHER_TWO_CHAPTER, ReadChapter)] {
        Loaded().chapters = rows;
        LinkChapters();
    });
}

void AnotherTwoDataManager::LoadAnotherTwoMissionrData() {
    CDataManager::Publish([rows = ReadRows(EDataDefine::DATA_ANOTHER_TWO_MISSION, ReadMission)] {
        Loaded().missions = rows;
        LinkChapters();
    });
}

void AnotherTwoDataManager::LoadMissionCompleteText() {
    CDataManager::Publish(
        [rows = ReadRows<MissionCompleteTextData>(EDataDefine::DATA_MISSION_COMPLETE_TEXT)] { Loaded().completeTexts = rows; });
}

// The reference leads into the registry, and a reload replaces the contents. Keep a Chapter
// pointer instead of an iterator if it has to last.
const std::vector<AnotherTwoDataManager::Chapter>& AnotherTwoDataManager::GetChapterList() { return Loaded().chapters; }

AnotherTwoDataManager::Chapter AnotherTwoDataManager::GetChapterData(long chapter) { return WithIndex(Loaded().chapters, chapter); }

// Null can mean an unknown mission as well as one whose chapter is not linked.
AnotherTwoDataManager::Chapter AnotherTwoDataManager::GetChapterOfMission(long mission) {
    Mission data = GetMissionData(mission);
    return data ? data->Chapter : nullptr;
}

AnotherTwoDataManager::Mission AnotherTwoDataManager::GetMissionData(long mission) { return WithIndex(Loaded().missions, mission); }

std::vector<AnotherTwoDataManager::Mission> AnotherTwoDataManager::GetAllMissionData() {
    // Builds a new list on each call, but the missions in it are shared with the registry.
    return {Loaded().missions.begin(), Loaded().missions.end()};
}

std::vector<AnotherTwoDataManager::Mission> AnotherTwoDataManager::GetMissionDataListByChapter(long chapter) {
    std::vector<Mission> missions = GetAllMissionData();
    // Compares with the chapter's id, not its number. The table order is kept.
    std::erase_if(missions, [chapter](const Mission& mission) { return mission->Mission_ChapterNo != chapter; });
    return missions;
}

std::shared_ptr<const DropTable> AnotherTwoDataManager::GetDropTable(long index) { return MissionDataManager::GetDropTable(index); }

std::vector<MissionCompleteTextData> AnotherTwoDataManager::GetMissionCompleteGroupData(long mission) {
    // Filters a copy, so the registry keeps the texts of the other missions. A text's group id is
    // the id of its mission.
    std::vector<MissionCompleteTextData> texts = Loaded().completeTexts;
    std::erase_if(texts, [mission](const MissionCompleteTextData& text) { return text.GroupID != mission; });
    return texts;
}

} // namespace game
