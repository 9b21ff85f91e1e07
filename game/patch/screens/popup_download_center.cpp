/*
 * Runs the popup that lists downloadable content by category and lets the player fetch, cancel or
 * delete it. The table's visible rows are grouped into dataList when the popup starts, and the
 * list view draws its rows from there. A tap reaches OnChangeSubListItemClick, which acts on the
 * item's state. Later, ended or failed jobs and finished actions recompute the states from the
 * queue and the files, then refresh the view. Actions report trouble by throwing, and WithAlerts
 * turns the expected errors into notices.
 */
#include "game/patch/screens/popup_download_center.h"
#include "engine/data/file_writer.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/file_helpers.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/resources/strings.h"
#include "game/patch/lists/download_tags.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/queue_watch.h"
#include "game/patch/screens/foreground_download.h"
#include "game/publisher/corvane_log.h"
#include "game/settings/option_parameter.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/restart_alert.h"

namespace game {
using enum DownloadItemState;
using TableRow = BackgroundDownloadDataManager::Data;

constexpr double PauseBeforeDeletingAll = 0.5;

static ResourceUpdater& Updater() { return UpdaterFactory::GetResourceFileUpdater(); }

// Returns the first two segments of a tag.
static std::string CategoryOf(const std::string& tag) {
    // "a/b/c" gives "a/b". A tag with one slash or none is returned whole.
    size_t firstSlash = tag.find('/');
    return firstSlash == tag.npos ? tag : tag.substr(0, tag.find('/', firstSlash + 1));
}

// The queue is asked first, because files that are only partly there say nothing of a job at work.
// Mobile event items that are on the device become NONE, which the row shows as not deletable.
static DownloadItemState StateOf(const std::string& tag, const std::string& categoryId, const ResourceUpdateData& updateData) {
    if (BackgroundDownloadManager::IsTagInQueue(tag)) return DOWNLOADING;
    DownloadItemState state = updateData.CheckState(tag);
    return state == CAN_DELETE && categoryId.starts_with(MobileEventTagPrefix) ? NONE : state;
}

// Tells the player why an action has stopped.
static Async<> WithAlerts(Async<> action) {
    // Errors not named below go on to the caller.
    try {
        co_await action;
    } catch (const UserCancelException&) {
        // The player knows.
    } catch (const NotFoundUpdateFileException&) {
        CPopupManager::Alert("Download_Alreadydownload");
    } catch (const NotEnoughFreeSpaceException&) {
        DownloadPopups::NotEnoughFreeSpace();
    } catch (const FileError& error) {
        Log(LogLevel::Warning, error.what());
        CPopupManager::Alert("Download_Delete_Failed");
    }
}

static Async<> AskAndDownloadAll(std::string title) {
    DownloadList list = Updater().GetResourcesListByTag(TAG_FOR_DOWNLOAD_ALL);
    // Nothing left to fetch is thrown as an error, which WithAlerts shows as
    // "Download_Alreadydownload".
    if (list.empty()) throw NotFoundUpdateFileException("ResourceUpdater", TAG_FOR_DOWNLOAD_ALL);
    co_await ConfirmDownload(GetListSize(list));
    // Logged only once the player has agreed and the space check has passed.
    CorvaneLog::SendCorvaneLog_DownloadCenter("AllDownload", "");
    co_await DownloadWithRetries(title, TAG_FOR_DOWNLOAD_ALL, list);
}

// Returns whether the download folder is gone.
static Async<bool> DeleteDownloadFolder() {
    // The loading screen's object lives until this function returns, so it spans the pause and the
    // deletion.
    NetworkLoading loading;
    BackgroundDownloadManager::CancelAll(true);
    co_await RealSeconds(PauseBeforeDeletingAll);
    // A trigger may have queued another job meanwhile.
    BackgroundDownloadManager::CancelAll(true);
    // The order matters: jobs are cancelled first so that they stop adding files, then bundles are
    // unloaded and pending writes flushed, and only then is the folder deleted.
    AssetBundleManager::UnloadAll();
    FileWriter::Flush();
    try {
        co_await OnWorker(DeleteAll, BasePath::baseSavePath());
        co_return true;
    } catch (const FileError& error) {
        Log(LogLevel::Warning, error.what());
        // The failure becomes a result rather than an exception, so that AskAndDeleteAll still
        // reaches its restart.
        co_return false;
    }
}

// The game restarts after a failure too, since some of the files are gone.
static Async<> AskAndDeleteAll() {
    // A refusal throws here, before a job is cancelled or a file touched.
    co_await CPopupManager::ConfirmAsObservable("Common_Delete_Data");
    // The restart must follow even if the centre is removed meanwhile.
    co_await Outlive();
    bool isDeleted = co_await DeleteDownloadFolder();
    co_await AlertAndRestart(isDeleted ? "Common_Delete_Data_Complete" : "Download_Delete_Failed");
}

const POPUP_TYPE PopupDownloadCenter::Kind = POPUP_TYPE::DOWNLOAD_CENTER;
DESCRIBE(PopupDownloadCenter, Popup, FIELD(btnClose, "Box/CloseBtn"), FIELD(changeNetwork, "Box/Network"), FIELD(listView, "Box/List"),
         FIELD(btnTotalDownload, "Box/Buttons/DownloadAll"), FIELD(btnTotalDelete, "Box/Buttons/DeleteAll", Optional),
         FIELD(btnOpenDownloadList, "Box/Queue"), FIELD(queueName, "Box/Queue/Name"), FIELD(queueProgress, "Box/Queue/Progress"));

void PopupDownloadCenter::OnWake() {
    btnClose->Bind(this, [this] { Close(); });
    btnTotalDownload->Bind(this, [this] { return DownloadAll(GetString("Download_DownloadAll")); });
    if (btnTotalDelete) btnTotalDelete->Bind(this, &Self::DeleteDownloadData);
    InitializeButtonChangeNetwork();
    IntializeOpenDownloadListButton();
}

// These listeners are bound while the popup is enabled, and OnDisable removes the same two.
void PopupDownloadCenter::OnEnable() {
    WatchEndedDownloads(this, &Self::UpdateSubItemState);
    BackgroundDownloadManager::Instance()->State.BindChanges(this, [this](IDownloader::State state) {
        // A failed job raises no event, so its item would spin for ever.
        if (state == IDownloader::State::ERROR) UpdateAll();
    });
}

void PopupDownloadCenter::OnDisable() {
    UnwatchEndedDownloads(this);
    // The queue may already be gone when the popup is disabled, so it is tested before use.
    if (Ref<BackgroundDownloadManager> queue = BackgroundDownloadManager::Instance()) queue->State.Unbind(this);
}

// The local check runs here to give the list its first states. Later updates read LastUpdateData
// instead of checking again.
void PopupDownloadCenter::OnStart() { InitializeListView(*Updater().CheckUpdateLocal()); }

void PopupDownloadCenter::OnBackKeyPress() { btnClose->Click(); }

// "On" is visible while mobile data is allowed, and a tap switches it off at once. "Off" is
// visible otherwise, and a tap asks before switching it on.
void PopupDownloadCenter::InitializeButtonChangeNetwork() {
    changeNetwork->Find("On")->Get<Button>()->Bind(this, [] { COptionParameter::UseLte(false); });
    changeNetwork->Find("Off")->Get<Button>()->Bind(this, [] { return DownloadPopups::AskUseLTE(); });
    COptionParameter::Instance().CanUseLte.Bind(this, [this](bool canUseLte) {
        changeNetwork->Find("On")->SetActive(canUseLte);
        changeNetwork->Find("Off")->SetActive(!canUseLte);
    });
}

void PopupDownloadCenter::IntializeOpenDownloadListButton() {
    BackgroundDownloadManager& queue = *BackgroundDownloadManager::Instance();
    queue.HasDownlodTask.Bind(this, &Self::ShowQueueState);
    // A fraction of 0.42 is shown as "42%".
    queue.Progress.Bind(this, [this](float fraction) { queueProgress->SetText(Format("{0:0%}", fraction)); });
    btnOpenDownloadList->Bind(this, [] { DownloadPopups::OpenDownloadListAsObservable(); });
}

void PopupDownloadCenter::ShowQueueState(bool hasWork) {
    queueName->SetText(GetString(hasWork ? "Common_Launcher_Download_Doing" : "Common_Launcher_Download_End"));
    queueProgress->SetActive(hasWork);
}

void PopupDownloadCenter::InitializeListView(const ResourceUpdateData& updateData) {
    // This is a copy, so hiding and sorting rows leaves the shared table alone.
    std::vector<TableRow> rows = BackgroundDownloadDataManager::Instance()->Table;
    std::erase_if(rows, [](const TableRow& row) { return !row.DownloadCenterVisibility; });
    // The sort is stable: rows with equal order keep their order in the table. Groups then appear
    // in the order of their first visible row, which also gives them their name and priority.
    std::ranges::stable_sort(rows, {}, &TableRow::DownloadCenterSortingOrder);
    for (const TableRow& row : rows) {
        std::string category = CategoryOf(row.GroupID);
        auto group = std::ranges::find(dataList, category, &DownloadCenterListItem::Data::CategoryId);
        // Inserting may move the whole vector, so group must take the returned iterator before an
        // item is added through it.
        if (group == dataList.end())
            group = dataList.insert(group, {.CategoryId = category, .CategoryName = row.MainCategoryString, .Priority = row.Priority});
        group->Items.push_back({row.Index, row.GroupID, row.SubCategoryString, StateOf(row.GroupID, category, updateData)});
    }
    listView->Bind(this, &Self::RowAt);
    listView->SetCount(int(dataList.size()));
}

// An index outside the list gives null. Rows come from the list view and may have served another
// group, so name, listeners and data are set each time.
Component* PopupDownloadCenter::RowAt(int index) {
    if (index < 0 || index >= int(dataList.size())) return nullptr;
    auto* row = listView->Take<DownloadCenterListItem>("DownloadCenterListItem");
    row->GetObject().SetName(Format("{0:D2}.{1}", index, dataList[index].CategoryName));
    row->OnExpanded.Bind(this, &Self::OnExpanded);
    row->onClickSubItem.Bind(this,
                             [this](DownloadCenterListItem::Click click) { return OnChangeSubListItemClick(click.Group, click.Item); });
    row->SetData(index, dataList[index]);
    return row;
}

void PopupDownloadCenter::OnExpanded(int groupIndex) {
    bool& isExpanded = dataList.at(groupIndex).IsExpanded;
    isExpanded = !isExpanded;
    listView->Refresh();
    // The last group's items open beyond the old end of the list, so the view moves to that group.
    if (groupIndex + 1 == int(dataList.size())) listView->MoveTo(groupIndex);
}

// Stops at the first item with this tag. A tag that is not listed changes nothing and causes no
// refresh.
void PopupDownloadCenter::UpdateSubItemState(const std::string& tag) {
    for (DownloadCenterListItem::Data& group : dataList) {
        auto item = std::ranges::find(group.Items, tag, &Data::GroupId);
        if (item == group.Items.end()) continue;
        item->State = StateOf(tag, group.CategoryId, *Updater().LastUpdateData());
        return listView->Refresh();
    }
}

void PopupDownloadCenter::UpdateAll() {
    // Before OnStart has filled the list there is nothing to recompute, and LastUpdateData is not
    // touched.
    if (dataList.empty()) return;
    for (DownloadCenterListItem::Data& group : dataList)
        for (Data& item : group.Items) item.State = StateOf(item.GroupId, group.CategoryId, *Updater().LastUpdateData());
    listView->Refresh();
}

Async<> PopupDownloadCenter::OnChangeSubListItemClick(int groupIndex, int itemIndex) {
    // One tap is handled at a time. The flag stays set through the questions, the action and the
    // rest at the end, and is reset on leaving, even by an exception.
    if (isHandlingItem) co_return;
    ScopedValue handling(isHandlingItem, true, false);
    // A copy, since the states in dataList can change while the action waits.
    Data item = dataList.at(groupIndex).Items.at(itemIndex);
    if (item.State == NONE) {
        DownloadPopups::CanNotDelete();
    } else if (item.State == DOWNLOADING) {
        CorvaneLog::SendCorvaneLog_DownloadCenter("Cancel", item.GroupId);
        BackgroundDownloadManager::Cancel(item.GroupId);
    } else {
        // The states left are CAN_DELETE, which deletes, and CAN_DOWNLOAD or CAN_UPDATE, which
        // both download.
        co_await WithAlerts(item.State == CAN_DELETE ? DeleteItem(item.GroupId) : DownloadItem(groupIndex, itemIndex));
        // Runs after a refusal or a reported error too, because WithAlerts has absorbed it.
        UpdateSubItemState(item.GroupId);
    }
    co_await RealSeconds(ShortRest); // Another button may lie under the finger now.
}

Async<> PopupDownloadCenter::DeleteItem(std::string tag) {
    // A refusal throws before anything is deleted, and the log entry below is written only after
    // the deletion has succeeded.
    co_await DownloadPopups::AskDeleteResourcesAsObservable();
    NetworkLoading loading;
    co_await Updater().DeleteOnWorker(tag);
    CorvaneLog::SendCorvaneLog_DownloadCenter("Delete", tag);
}

Async<> PopupDownloadCenter::DownloadItem(int groupIndex, int itemIndex) {
    // Name and item are copied because the questions below suspend this function, and dataList may
    // change meanwhile.
    std::string categoryName = dataList[groupIndex].CategoryName;
    Data item = dataList[groupIndex].Items[itemIndex];
    DownloadList list = Updater().GetResourcesListByTag(item.GroupId);
    long bytes = GetListSize(list);
    co_await DownloadPopups::AskDownloadAsObservable(GetStringFormat("Download_UI_008", categoryName, item.GroupTitleString),
                                                     Extensions::ToFileSize(double(bytes)));
    co_await FileHelpers::HasEnoughFreeSpaceAsObservable(ToStorageMegabytes(bytes));
    // A trigger may have queued the item meanwhile.
    if (list.empty() || BackgroundDownloadManager::IsTagInQueue(item.GroupId)) co_return;

    // item.State is the state from before the questions, so it still tells an update from a first
    // download.
    CorvaneLog::SendCorvaneLog_DownloadCenter(item.State == CAN_UPDATE ? "Update" : "Download", item.GroupId);
    // Mobile event jobs are queued under their category's name, others under their own title. The
    // list is moved away here, so its size was taken earlier.
    BackgroundDownloadManager::Enqueue(item.GroupId, item.GroupId.starts_with(MobileEventTagPrefix) ? categoryName : item.GroupTitleString,
                                       std::move(list));
}

Async<> PopupDownloadCenter::DownloadAll(std::string title) {
    co_await WithAlerts(AskAndDownloadAll(title));
    // A full download can change many items at once, so the states of all are recomputed, after a
    // refusal as well.
    UpdateAll();
}

Async<> PopupDownloadCenter::DeleteDownloadData() { return WithAlerts(AskAndDeleteAll()); }

// Sums up a group in one state, in the order download, update, downloading, delete. If isBuilt is
// false, a first item that is not a mobile event is left out: CAN_DOWNLOAD followed by CAN_DELETE
// then gives CAN_DELETE, but CAN_DOWNLOAD when isBuilt is true. An empty group gives NONE, and so
// does a mobile event that could only be deleted.
DownloadItemState PopupDownloadCenter::GetTotalState(bool isMobileEvent, const std::vector<Data>& items, bool isBuilt) {
    bool skipsFirst = !isBuilt && !items.empty() && !items.front().GroupId.starts_with(MobileEventTagPrefix);
    auto has = [&](State state) { return std::ranges::find(items.begin() + skipsFirst, items.end(), state, &Data::State) != items.end(); };
    if (has(CAN_DOWNLOAD)) return CAN_DOWNLOAD;
    if (has(CAN_UPDATE)) return CAN_UPDATE;
    if (has(DOWNLOADING)) return DOWNLOADING;
    return has(CAN_DELETE) && !isMobileEvent ? CAN_DELETE : NONE;
}

} // namespace game
