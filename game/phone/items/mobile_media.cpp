/*
 * Keeps State in line with the files of one event by reading it afresh from the download queue and
 * the updater, not by tracking each step. Follow chooses the event, and the queue's notices,
 * Delete and a successful Download each lead to another reading through Update. Download leaves
 * the work to CheckAskAndDownload, whose steps stop at the first exception, and TryDownload turns
 * the expected exceptions into a plain false.
 */
#include "game/phone/items/mobile_media.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/text/format.h"
#include "game/app/helpers/extensions.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/lists/download_data.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/queue_watch.h"
#include "game/patch/screens/foreground_download.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

using enum DownloadItemState;

constexpr const char* STR_MOBILE_TAG = "mobile_event/id/{0}";
constexpr double BytesPerMegabyte = 1024 * 1024;

DESCRIBE(MobileMedia, Component);

// Event 42 gives "mobile_event/id/42". The queue, the updater and the notices are all matched by
// this string.
std::string MobileMedia::Tag() const { return Format(STR_MOBILE_TAG, event); }

void MobileMedia::OnEnable() { WatchEndedDownloads(this, &Self::OnQueueChanged); }

void MobileMedia::OnDisable() { UnwatchEndedDownloads(this); }

void MobileMedia::OnQueueChanged(const std::string& tag) {
    // Notices for the tags of other events are dropped here.
    if (tag == Tag()) Update();
}

void MobileMedia::Follow(long gdid) {
    event = gdid;
    Update();
}

// The cheap questions come first, since a list asks for each of its rows.
DownloadItemState MobileMedia::ReadState() const {
    std::string tag = Tag();
    // A queued job outranks files that are already there, so media being updated show as
    // DOWNLOADING and not as CAN_DELETE.
    if (BackgroundDownloadManager::IsTagInQueue(tag)) return DOWNLOADING;
    ResourceUpdater& updater = UpdaterFactory::GetResourceFileUpdater();
    bool isPresent = updater.HasLocalResourceByTag(tag);
    // An outdated copy ends here as CAN_DELETE unless wantsNewest is set, in which case the next
    // check can make it CAN_UPDATE.
    if (isPresent && !wantsNewest) return CAN_DELETE;
    if (updater.LastUpdateData()->CheckState(tag) == CAN_UPDATE) return CAN_UPDATE;
    return isPresent ? CAN_DELETE : CAN_DOWNLOAD;
}

void MobileMedia::Update() { State = ReadState(); }

void MobileMedia::Delete() {
    UpdaterFactory::GetResourceFileUpdater().Delete(Tag());
    Update();
}

// Unlike the other screens, the phone checks the free space before it asks, and names the size in megabytes.
static Async<> CheckAskAndDownload(std::string tag) {
    DownloadList files = co_await UpdaterFactory::GetResourceFileUpdater().GetResourcesListByTagAsObservable(tag);
    const BackgroundDownloadDataManager::Data* row = BackgroundDownloadDataManager::FindRow(tag);
    if (!row) throw BackgroundDownloadDataException(tag);
    std::string title = row->SubCategoryString;
    auto bytes = double(GetListSize(files));
    // The foreground download takes the place of a queued job for the same tag, so that the two do
    // not fetch the same files.
    if (BackgroundDownloadManager::IsTagInQueue(tag)) BackgroundDownloadManager::Cancel(tag);
    // The size is passed in megabytes: 52428800 bytes become 50.
    co_await Utility::HasEnoughFreeSpaceAsObservable(bytes / BytesPerMegabyte);
    co_await DownloadPopups::AskForegroundDownloadAsObservable(Extensions::ToFileSize(bytes, FileSizeUnit::MB, true));
    co_await DownloadInForeground(title, tag, files);
}

// Returns whether the files have come.
static Async<bool> TryDownload(std::string tag) {
    try {
        co_await CheckAskAndDownload(tag);
        co_return true;
    } catch (const NotEnoughFreeSpaceException&) {
        DownloadPopups::NotEnoughFreeSpace();
    } catch (const FileDownloadException&) {
        CPopupManager::Alert("Error_Game_Disconnect_Try_Login");
    } catch (const NotFoundUpdateFileException&) {
    } catch (const BackgroundDownloadDataException&) {
    } catch (const UserCancelException&) {}
    // Each caught exception ends here, and Download then leaves every State as it was.
    co_return false;
}

Async<> MobileMedia::Download() {
    // DOWNLOADING is let through on purpose, because CheckAskAndDownload replaces the queued job.
    if (State == CAN_DELETE || State == NONE) co_return;
    // The row may be recycled for another event during the wait, so the loop below must compare
    // with the event that was really downloaded.
    long downloaded = event;
    if (!co_await TryDownload(Tag())) co_return;
    // The queue tells nobody of a foreground download, and other widgets may show media of the same event.
    for (Ref<MobileMedia> media : Stage::FindAll<MobileMedia>())
        if (media && media->event == downloaded) media->Update();
}

} // namespace game
