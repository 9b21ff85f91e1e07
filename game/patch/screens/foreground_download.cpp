/*
 * Runs downloads that the player waits for, and turns their failures into errors that callers can
 * tell apart. The simple path asks, checks the space and downloads once. The path with retries
 * loops until the job completes, is cancelled or fails for good, and then tidies the background
 * queue. A full device surfaces as NotEnoughFreeSpaceException on both paths.
 */
#include "game/patch/screens/foreground_download.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/file_helpers.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/network_state_change_listener.h"
#include "game/patch/transfer/downloader.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

// Drops the unfinished jobs of the background queue whose files have arrived meanwhile. They would fetch them again.
static void CancelFulfilledJobs() {
    // The loop walks its own copy of the list, because Cancel may change the queue.
    std::vector<BackgroundDownloadManager::Task> tasks = BackgroundDownloadManager::Instance()->Tasks.Items();
    for (const BackgroundDownloadManager::Task& task : tasks) {
        bool isFinished = task->GetState() == IDownloader::State::COMPLETED;
        DownloadItemState files = UpdaterFactory::GetResourceFileUpdater().LastUpdateData()->CheckState(task->Tag);
        // CAN_DELETE here means that the tag's files are on the device, so an unfinished job has
        // nothing left to fetch.
        if (isFinished || files != DownloadItemState::CAN_DELETE) continue;
        BackgroundDownloadManager::Cancel(task->Tag);
        BackgroundDownloadDataManager::Instance()->onValidate(task->Tag);
    }
}

// A device that has filled up during a download is reported like one that had no room for it.
static void ThrowIfDeviceIsFull(const ForegroundDownloadException& failure) {
    // Other causes return normally, which leaves the caller to rethrow or retry.
    if (IsFailure<NotEnoughFreeSpaceException>(failure.Other)) std::rethrow_exception(failure.Other);
}

Async<> ConfirmDownload(long bytes) {
    // A refusal throws here, so the space is checked only after consent.
    co_await DownloadPopups::AskForegroundDownloadAsObservable(Extensions::ToFileSize(double(bytes)));
    co_await FileHelpers::HasEnoughFreeSpaceAsObservable(ToStorageMegabytes(bytes));
}

Async<> DownloadInForeground(std::string title, std::string tag, DownloadList files) {
    try {
        co_await DownloadPopups::ResourcesForegroundDownloadAsObservable(title, tag, files);
    } catch (const ForegroundDownloadException& failure) {
        ThrowIfDeviceIsFull(failure);
        throw;
    }
}

Async<> AskAndDownload(std::string title, std::string tag, DownloadList files) {
    co_await ConfirmDownload(GetListSize(files));
    co_await DownloadInForeground(title, tag, files);
}

static Async<> DownloadUntilComplete(std::string title, std::string tag, DownloadList list) {
    std::shared_ptr<IDownloader> failedJob;
    while (true) {
        try {
            co_return co_await DownloadPopups::ResourcesForegroundCancelableDownloadAsObservable(title, tag, list, failedJob);
        } catch (const ForegroundDownloadException& failure) {
            // This throws out of the loop on a full device, so no retry is offered for it.
            ThrowIfDeviceIsFull(failure);
            failedJob = failure.Downloader;
        }
        // The failed job is kept for the next round, while a refusal leaves the loop as
        // UserCancelException.
        co_await DownloadPopups::RetryDownloadByErrorAsObservable();
    }
}

Async<> DownloadWithRetries(std::string title, std::string tag, DownloadList list) {
    std::exception_ptr failure;
    try {
        co_await DownloadUntilComplete(title, tag, list);
    } catch (const FileDownloadCancelException&) {
        // The player keeps what has arrived.
    } catch (...) {
        // The error is held back so that the queue is tidied after success, cancellation and
        // failure alike, and is thrown again afterwards.
        failure = std::current_exception();
    }
    CancelFulfilledJobs();
    if (failure) std::rethrow_exception(failure);
}

// A full device is tested before the network, so it gets its own notice even when offline. Other
// failures with a usable network show nothing here.
void ReportDownloadFailure(std::exception_ptr failure) {
    if (IsFailure<UserCancelException>(failure)) return;
    if (IsFailure<NotEnoughFreeSpaceException>(failure)) DownloadPopups::NotEnoughFreeSpace();
    else if (!NetworkStateChangeListener::Instance()->CanUseNetwork) CPopupManager::Alert("Download_UI_015");
}

} // namespace game
