/*
 * Turns events in the game into entries of the background download queue. An event selects table
 * rows by their trigger, and the tags of these rows gather in triggers until OnFixed hands them
 * over as a batch. Each tag is then queued, or reported through onValidate if its files are
 * already there. The table has to be loaded first, since an empty one selects nothing. The tags of
 * finished downloads are kept in the preferences, so that the memory of them survives a restart.
 */
#include "game/patch/queue/background_download_data_manager.h"
#include "engine/data/preferences.h"
#include "engine/text/utf.h"
#include "game/app/helpers/extensions.h"
#include "game/common/errors/download_exceptions.h"
#include "game/common/records/mobile_records.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/data_manager.h"
#include "game/patch/lists/download_tags.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/check_confirm_download_use_lte.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member_manager.h"
#include <utility>

namespace game {
using Data = BackgroundDownloadDataManager::Data;
using Column = Data::ExcelColumn;

constexpr const char* DownloadedTagsKey = "downloaded_tags";
constexpr double HandOverDelay = 0.25;
// A priority of 0 is read as the default. The sorting order uses -1 for an empty cell, which keeps
// it apart from a real 0.
constexpr int DefaultPriority = 3, NoSortingOrder = -1;

// The rows are copied, so a selection stays valid when a reload replaces the table.
template <class Predicate> static std::vector<Data> SelectRows(Predicate matches) {
    std::vector<Data> rows;
    std::ranges::copy_if(BackgroundDownloadDataManager::Instance()->Table, std::back_inserter(rows), matches);
    return rows;
}

static void FireTrigger(const std::string& trigger) {
    BackgroundDownloadDataManager::AddBackgroundDownload(
        SelectRows([&trigger](const Data& row) { return row.BackgroundDownloadTrigger == trigger; }));
}

DESCRIBE(BackgroundDownloadDataManager, Component);

Data::Cell Data::GetValueByColumn(ExcelColumn column) const {
    switch (column) {
        case Column::Index: return Index;
        case Column::Readonly_Desc: return Description;
        case Column::str_Group_Id: return GroupID;
        case Column::str_Main_Category_String_Id: return MainCategoryStringId;
        case Column::str_Sub_Category_String_Id: return SubCategoryStringId;
        case Column::Download_Center_Sorting_Order: return DownloadCenterSortingOrder;
        case Column::Download_Center_Visibility: return int(DownloadCenterVisibility);
        case Column::str_Background_Download_Trigger: return BackgroundDownloadTrigger;
        // A stored 0 counts as unset and is returned as 3, while the field itself keeps the 0.
        case Column::Priority: return Priority == 0 ? DefaultPriority : Priority;
    }
    return {};
}

// Changing a category id here does not change the text looked up for it. LoadFromDataFile fills
// those texts.
void Data::SetValueByColumn(Data& row, ExcelColumn column, const std::string& text) {
    switch (column) {
        case Column::Index: row.Index = Extensions::ToInt32(text); break;
        case Column::Readonly_Desc: row.Description = text; break;
        case Column::str_Group_Id: row.GroupID = text; break;
        case Column::str_Main_Category_String_Id: row.MainCategoryStringId = text; break;
        case Column::str_Sub_Category_String_Id: row.SubCategoryStringId = text; break;
        case Column::Download_Center_Sorting_Order: row.DownloadCenterSortingOrder = Extensions::ToInt32(text); break;
        // Only the exact text "1" makes a row visible. An empty text hides it.
        case Column::Download_Center_Visibility: row.DownloadCenterVisibility = text == "1"; break;
        case Column::str_Background_Download_Trigger: row.BackgroundDownloadTrigger = text; break;
        case Column::Priority: row.Priority = Extensions::ToInt32(text); break;
    }
}

const std::string& Data::NameInQueue() const { return GroupID.starts_with(MobileEventTagPrefix) ? MainCategoryString : SubCategoryString; }

std::vector<Data> BackgroundDownloadDataManager::Parse(const DataTable& table) {
    std::vector<Data> rows;
    for (DataRow row : table) {
        // The cell is read as text first, because an empty one has to stay distinct from 0: ""
        // gives -1, and "4" gives 4.
        std::string order = row.Text("Download_Center_Sorting_Order");
        rows.push_back({.Index = row.Int("Index"),
                        .GroupID = row.Text("str_Group_Id"),
                        .MainCategoryStringId = row.Text("str_Main_Category_String_Id"),
                        .SubCategoryStringId = row.Text("str_Sub_Category_String_Id"),
                        .DownloadCenterSortingOrder = order.empty() ? NoSortingOrder : Extensions::ToInt32(order),
                        .DownloadCenterVisibility = row.Int("Download_Center_Visibility") == 1,
                        .BackgroundDownloadTrigger = row.Text("str_Background_Download_Trigger"),
                        .Priority = row.Int("Priority")});
    }
    // Group ids must be unique, because FindRow looks a tag up by them and returns a single row.
    return Extensions::DistinctBy(std::move(rows), [](const Data& row) { return row.GroupID; });
}

void BackgroundDownloadDataManager::LoadFromDataFile() {
    CDataManager::Table table = CDataManager::GetTable(EDataDefine::DATA_BACKGROUND_DOWNLOAD);
    // The rows are parsed before publishing, and the published step looks up their texts and swaps
    // the table in. A missing table is published as an empty one. The lambda is mutable because it
    // changes its rows and moves them out.
    CDataManager::Publish([rows = table ? Parse(*table) : std::vector<Data>()]() mutable {
        for (Data& row : rows) {
            row.MainCategoryString = GetString(row.MainCategoryStringId);
            row.SubCategoryString = GetString(row.SubCategoryStringId);
        }
        Instance()->Table = std::move(rows);
    });
}

// The pointer leads into Table and is valid only until the table is replaced. Copy the row to keep
// it.
const Data* BackgroundDownloadDataManager::FindRow(const std::string& tag) {
    const std::vector<Data>& rows = Instance()->Table;
    auto row = std::ranges::find(rows, tag, &Data::GroupID);
    return row == rows.end() ? nullptr : &*row;
}

void BackgroundDownloadDataManager::ClearMission(MEMBER_TYPE member, int chapterNumber, int missionNumber) {
    // Chapter 2, mission 5 of a member whose string is "x" fires "mission/x/c2/5". A row must
    // carry exactly this trigger.
    FireTrigger(Format("mission/{0}/c{1}/{2}", Extensions::ToMemberString(member), chapterNumber, missionNumber));
}

void BackgroundDownloadDataManager::GainMemeberCard(MEMBER_TYPE member, long cardId) {
    FireTrigger(Format("cards/{0}/{1}", Extensions::ToMemberString(member), cardId));
}

void BackgroundDownloadDataManager::ChangeIntimacy(MEMBER_TYPE member, long value) {
    std::string pattern = Format("intimacy/{0}/", Extensions::ToMemberString(member));
    AddBackgroundDownload(SelectRows([&](const Data& row) {
        const std::string& trigger = row.BackgroundDownloadTrigger;
        // The number after the pattern is a threshold that must be exceeded: "intimacy/x/100"
        // matches at 101 but not at 100. A row matches again at each later change above it, and
        // the checks further down the path sort out the repeats.
        return trigger.starts_with(pattern) && Extensions::ToInt32(Replaced(trigger, pattern, "")) < value;
    }));
}

void BackgroundDownloadDataManager::OnReceivedMobileEvent(const MobileAlarm& alarm) {
    // The ids are copied, because a listener of onValidate may change the record.
    std::vector<long> eventIds;
    for (const auto* events : {&alarm.call, &alarm.sms, &alarm.sns})
        for (const MobileGroupDB& event : *events) eventIds.push_back(event.GroupID);
    for (long eventId : eventIds) OnReceivedMobileEvent(eventId);
}

void BackgroundDownloadDataManager::OnReceivedMobileEvent(long eventId) {
    std::string tag = Format("mobile_event/id/{0}", eventId);
    // An event without a row has nothing to fetch, so its listeners are told at once. One with a
    // row takes the usual path, where its files are checked first.
    if (const Data* row = FindRow(tag)) AddBackgroundDownload({*row});
    else Instance()->onValidate(tag);
}

void BackgroundDownloadDataManager::AddBackgroundDownload(const std::vector<Data>& rows) {
    const std::vector<std::string>& downloaded = Instance()->DownloadedTags;
    for (const Data& row : rows) {
        std::vector<std::string> segments = Split(row.GroupID, "/");
        // The group id is taken apart at its slashes. If its second part is "main" and its last is
        // "c3", StartDownload gets 3. This happens before the check for earlier downloads, so it
        // also happens for a chapter that is then skipped.
        bool isMission = !segments.empty() && segments[0] == MissionTagPrefix;
        if (isMission && segments.size() > 1 && segments[1] == "main")
            CheckConfirmDownloadUseLTE::StartDownload(Extensions::ToInt32(Replaced(segments.back(), "c", "")));
        // A chapter is fetched unasked only once: the player may have deleted it since.
        if (isMission && std::ranges::find(downloaded, row.GroupID) != downloaded.end()) continue;
        AddWillDownloadDta(row.GroupID, row.SubCategoryString);
    }
}

// Only collects. The same tag may be added twice, and the check of the queue happens at the
// hand-over.
void BackgroundDownloadDataManager::AddWillDownloadDta(std::string tag, std::string displayName) {
    Instance()->triggers.push_back({std::move(tag), std::move(displayName)});
}

void BackgroundDownloadDataManager::OnFixed() {
    // One hand-over runs at a time. Tags that arrive meanwhile wait in triggers for the next one.
    if (!isProcessing && !triggers.empty()) RunWhileAlive(HandOverTriggers());
}

Async<> BackgroundDownloadDataManager::HandOverTriggers() {
    // The flag falls back to false however the coroutine ends. If it stayed true, OnFixed would
    // start no further hand-over.
    ScopedValue processing(isProcessing, true, false);
    // The batch is taken out before the wait, so new tags cannot disturb the loop below. Those
    // that arrive during the quarter of a second go into the next batch.
    std::vector<TriggerData> batch = std::exchange(triggers, {});
    co_await RealSeconds(HandOverDelay);
    for (const TriggerData& trigger : batch) {
        // The try is inside the loop, so that one failing tag does not cost the others their turn.
        try {
            AddBackgroundDownload(trigger.Tag, trigger.DisplayName);
        } catch (const NotFoundUpdateFileException&) {
            // Only files that are never updated are missing.
        } catch (const std::exception& failure) {
            Log(LogLevel::Warning, trigger.Tag + ": " + failure.what());
        }
    }
}

void BackgroundDownloadDataManager::AddBackgroundDownload(const std::string& tag, const std::string& displayName) {
    ResourceUpdater& updater = UpdaterFactory::GetResourceFileUpdater();
    // The files are checked before the queue, so a tag that is complete on disk is reported even
    // if it is still queued. The check also marks files that have gone missing, and the list
    // fetched below depends on that.
    if (updater.HasLocalResourceByTag(tag)) return Instance()->onValidate(tag);
    if (BackgroundDownloadManager::IsTagInQueue(tag)) return;
    DownloadList list = updater.GetResourcesListByTag(tag);
    // A tag that no file carries gives an empty list and is not queued.
    if (!list.empty()) BackgroundDownloadManager::Enqueue(tag, displayName, std::move(list));
}

void BackgroundDownloadDataManager::OnEnable() {
    Json stored = Json::Parse(Preferences::Text(DownloadedTagsKey));
    // The list is emptied first, because the component may be enabled more than once and would
    // otherwise hold the stored tags twice.
    DownloadedTags.clear();
    // With nothing stored, or something other than a list, no tag counts as downloaded.
    if (stored.GetKind() == Json::Kind::List)
        for (int i = 0; i < stored.Size(); ++i) DownloadedTags.push_back(stored[i].Text());
    BackgroundDownloadManager::Instance()->onDownloaded.Bind(this, &Self::OnDownloaded);
    CInventoryManager::Instance().CardGained.Bind(
        this, [](long card) { GainMemeberCard(CItemManager::GetItemMemberType(ITEM_TYPE::MEMBER_CARD, card), card); });
    // The listener copies the member type, so it needs no reference back to the member.
    for (Ref<CMember> member : CMemberManager::GetMemberDataList())
        member->Intimacy.BindChanges(this, [type = member->MemberType](long value) { ChangeIntimacy(type, value); });
}

void BackgroundDownloadDataManager::OnDisable() {
    // The queue may already be gone when this component is disabled, so it is tested before use.
    if (Ref<BackgroundDownloadManager> queue = BackgroundDownloadManager::Instance()) queue->onDownloaded.Unbind(this);
}

void BackgroundDownloadDataManager::OnDownloaded(const std::string& tag) {
    CExtensions::AddItem(DownloadedTags, tag);
    // The whole list is written and saved at once. If a tag were lost, a chapter that the player
    // deleted could be fetched again unasked.
    Preferences::Set(DownloadedTagsKey, Json::List({DownloadedTags.begin(), DownloadedTags.end()}).Print());
    Preferences::Save();
}

} // namespace game
