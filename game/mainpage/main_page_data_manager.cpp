/*
 * Holds the lobby's server answers, badge counters and unlock lists. LoadMainTopData fills
 * MainTopDB, and IsTopDataUpToDate weighs that data against the badge and the expiry count. The
 * unlock lists are derived from the tutorial's content table, whose IsOpen and IsShowEffect flags
 * are changed in place, so after a login AtFirstCheckAlreadyOpenContent must run before the lists
 * are refilled. The four inventory loaders depend on isInvenUpdate, which CMainPageManager sets
 * once they have finished.
 */
#include "game/mainpage/main_page_data_manager.h"
#include "engine/core/describe.h"
#include "engine/data/preferences.h"
#include "game/app/helpers/extensions.h"
#include "game/app/system/defines.h"
#include "game/collections/closet/cosmetic_manager.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/read_rows.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/player/state/require_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/quests/today_condition_data_manager.h"
#include "game/settings/option_parameter.h"
#include "game/shared_ui/helpers/data_expiry.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include <algorithm>
#include <ranges>

namespace game {

MainPageBadgeInfo CMainPageDataManager::CurrentBadges() { return Instance().Badge.value_or(MainPageBadgeInfo()); }

// The preference is written only while its key is absent, so a value stored earlier stays, however
// often the quest is reported as just opened.
void CMainPageDataManager::SetBadgeInfo(OptionalBadges badge) {
    Instance().Badge = badge;
    if (!badge || badge->mquest != MainPageBadgeInfo::MainQuestJustOpened || Preferences::Has(SHOW_OPEN_MAIN_QUEST)) return;
    Preferences::Set(SHOW_OPEN_MAIN_QUEST, 1);
    Preferences::Save();
}

// With MainTopDB empty, IsTopDataUpToDate returns false, so the next account cannot be shown the
// previous one's data.
void CMainPageDataManager::OnRestart() {
    MainTopDB.reset();
    Badge.reset();
}

// Which contents are open.

void CMainPageDataManager::InitObserve() {
    CMainPageDataManager& self = Instance();
    self.AlreadyOpenedContentList.clear();
    self.WillOpenContentList.clear();
    CPlayer::Instance().TutorialStep.BindChanges(&self, &CMainPageDataManager::OnTutorialStepChanged);
}

void CMainPageDataManager::OnTutorialStepChanged(long step) {
    if (step <= TutorialManager::GetTutorialLastNumber()) CheckMainPageContentOpen_OnlyClient();
}

// These contents have their requirement tested again at each refill. For the others, this class
// tests it only in AtFirstCheckAlreadyOpenContent.
static bool OpensDuringPlay(CHECK_TYPES content) {
    using enum CHECK_TYPES;
    return content == AGENCY || content == PHOTO_ALBUM || content == SCENARIO_MISSION || content == COLLECTION;
}

void CMainPageDataManager::AtFirstCheckAlreadyOpenContent() {
    for (auto& [index, content] : TutorialManager::GetContentOpenDataList()) {
        content.IsOpen = CRequireManager::MeetsRequirement(content);
        content.IsShowEffect = content.IsOpen;
    }
}

// The loop changes the table through references, but the lists receive copies, so changing a list
// entry does not mark the content as announced in the table. A content waiting in
// WillOpenContentList is not yet open for CheckForContentOpen, which searches only the announced
// ones.
void CMainPageDataManager::CheckMainPageContentOpen_OnlyClient() {
    CMainPageDataManager& self = Instance();
    self.WillOpenContentList.clear();
    self.AlreadyOpenedContentList.clear();
    for (auto& [index, content] : TutorialManager::GetContentOpenDataList()) {
        if (content.IsOpen && content.IsShowEffect) {
            self.AlreadyOpenedContentList.push_back(content);
        } else if (OpensDuringPlay(content.ContentsNumber)) {
            content.IsOpen = CRequireManager::MeetsRequirement(content);
            if (content.IsOpen && !content.IsShowEffect) self.WillOpenContentList.push_back(content);
        }
    }
}

bool CMainPageDataManager::CheckForContentOpen(CHECK_TYPES content) {
    return std::ranges::count(Instance().AlreadyOpenedContentList, content, &ContentOpenData::ContentsNumber) > 0;
}

// The carousel's table.

FIELDS(MainLobbyMidButtonData, Index, PageNo, ContentsID, Contents_Image, ContentsTitle_Image);

void CMainPageDataManager::LoadMainlobbyTableData() {
    auto rows = ReadRowsByKey<CarouselRows>(EDataDefine::DATA_MAIN_LOBBY, "Index");
    CDataManager::Publish([rows] { Instance().MainLobbyMidButtonTableData = rows; });
}

std::vector<MainLobbyMidButtonData> CMainPageDataManager::GetSortedMainLobbyMidButtonData() {
    std::vector<MainLobbyMidButtonData> rows;
    for (const auto& [index, row] : GetMainlobbyTableData()) rows.push_back(row);
    // The map yields rows by Index, and the stable sort keeps that order within a page: indexes 1,
    // 2, 3 on pages 2, 1, 2 come out as 2, 1, 3.
    std::ranges::stable_sort(rows, {}, &MainLobbyMidButtonData::PageNo);
    return rows;
}

// Requests.

static bool IsInventoryLoaded() { return CInventoryManager::Instance().isInvenUpdate; }

Async<> CMainPageDataManager::LoadMainOnLoginData() {
    co_await Outlive();
    CS_MAIN_ON_LOGIN request;
    request.uid = std::to_string(Instance().auth_login_uid);
    auto answer = co_await Send(request);
    CorvaneLog::SendCorvaneLog_Game_Login(&answer.Reward);
    if (Json main = answer.Data[AnswerKeys::STR_RESP_MAIN]) CInventoryManager::SetInvenItems(main.As<MainPageOnLoginDB>().inven);
}

bool CMainPageDataManager::IsTopDataUpToDate() {
    const CMainPageDataManager& self = Instance();
    return self.MainTopDB && self.Badge && self.Badge->top != 1 && self.topDataExpiry == DataExpiry::Count();
}

static void RecordClearedChapter(MainPageDB& top) {
    std::shared_ptr<const MissionData> mission = top.GetMainstreamMissionDB(MainPageDB::Normal).missionData();
    if (!mission || !mission->Chapter) return;
    int chapter = int(mission->Chapter->Chapter_No);
    // An unfinished chapter counts only up to the one before it: in chapter 5, the last mission
    // records 5 and an earlier mission records 4.
    COptionParameter::ClearChapter(mission->Chapter->GetChapterMemberType(), mission->IsLastMissionOfChapter() ? chapter : chapter - 1);
}

Async<> CMainPageDataManager::LoadMainTopData() {
    co_await Outlive();
    CS_MAIN_TOP request;
    request.inven = IsInventoryLoaded() ? 0 : 1;
    // The count is taken before sending, so data that expires while the request is under way is
    // stored with the old count and fetched again at the next check.
    long expiry = DataExpiry::Count();
    auto answer = co_await Send(request);
    Instance().topDataExpiry = expiry;
    std::optional<MainPageDB>& top = Instance().MainTopDB;
    // An answer without the main part leaves the earlier top data in place.
    if (Json main = answer.Data[AnswerKeys::STR_RESP_MAIN]) top = MainPageDB::Decode(main);
    if (top) RecordClearedChapter(*top);
}

Async<> CMainPageDataManager::LoadTodayCondition() {
    if (IsInventoryLoaded() || TutorialManager::Instance().CurrentStep < TutorialSteps::MemberStory) return {};
    return CTodayConditionDataManager::SendPacket();
}

Async<> CMainPageDataManager::LoadInvenMemberCardList() {
    if (IsInventoryLoaded()) return {};
    return CInventoryManager::SendPacket_ReadMCard(0);
}

// As a coroutine of its own, this puts off SetCostumeBGItem, like the request, until the result is
// awaited.
static Async<> RequestCostumes() {
    CInventoryManager::SetCostumeBGItem();
    co_await CInventoryManager::ReqCosmeticInvenList();
}

Async<> CMainPageDataManager::LoadInvenMemberCostumList() { return IsInventoryLoaded() ? Async<>() : RequestCostumes(); }

Async<> CMainPageDataManager::LoadCosmeticEquipList() {
    return IsInventoryLoaded() ? Async<>() : CCosmeticManager::ReqCosmeticMemberEquipItemID();
}

// The second season.

void CMainPageDataManager::ReadOpenPoints() {
    std::string ids = CDefines::GetConfigureString(CONFIGURE_TYPE::ANOTHERSTORY_S2_OPEN_POINT);
    for (auto piece : std::views::split(ids, ',')) {
        long id = Extensions::ToLong(std::string_view(piece.begin(), piece.end()));
        std::shared_ptr<const MissionData> mission = id > 0 ? MissionDataManager::GetMissionData(id) : nullptr;
        std::shared_ptr<const ChapterData> chapter = mission ? MissionDataManager::GetChapterData(mission->Mission_ChapterNo) : nullptr;
        if (!chapter) continue;
        MEMBER_TYPE member = chapter->GetChapterMemberType();
        Another2CheckDataList.try_emplace(member, Another2TutorialCheckData{member, chapter->Chapter_No, mission->Mission_Branch});
    }
}

bool CMainPageDataManager::Another2TutorialCheck(std::shared_ptr<const MissionData> mission) {
    CMainPageDataManager& self = Instance();
    // An empty list is read again at each call, so a call made before the tables are there does no
    // lasting harm.
    if (self.Another2CheckDataList.empty()) self.ReadOpenPoints();
    if (!mission || !mission->Chapter) return false;
    auto found = self.Another2CheckDataList.find(mission->Chapter->GetChapterMemberType());
    if (found == self.Another2CheckDataList.end()) return false;
    const Another2TutorialCheckData& point = found->second;
    // Pairs compare the chapter first, then the branch. With the point at chapter 3, branch 2, the
    // mission at 3/2 is not past it, while 3/3 and 4/1 are.
    return std::pair(point.chapterNumber, point.branchNumber) < std::pair(mission->Chapter->Chapter_No, mission->Mission_Branch);
}

} // namespace game
