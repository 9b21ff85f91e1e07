#include "game/patch/screens/foreground_download.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/file_helpers.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/network_state_change_listener.h"
#include "game/patch/transfer/downloader.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

// Drops the waiting jobs of the background queue whose files have arrived meanwhile. They would fetch them again.
static void CancelFulfilledJobs() {
    const std::vector<BackgroundDownloadManager::Task> tasks = BackgroundDownloadManager::Instance()->Tasks.Items();
    for (const BackgroundDownloadManager::Task& task : tasks) {
        bool isWaiting = task->GetState() == IDownloader::State::READY;
        DownloadItemState files = UpdaterFactory::GetResourceFileUpdater().LastUpdateData()->CheckState(task->Tag);
        if (!isWaiting || files != DownloadItemState::CAN_DELETE) continue;
        BackgroundDownloadManager::Cancel(task->Tag);
        BackgroundDownloadDataManager::Instance()->onValidate(task->Tag);
    }
}

Async<> ConfirmDownload(long bytes) {
    co_await CPopupManager::AskForegroundDownloadAsObservable(Extensions::ToFileSize(double(bytes)));
    co_await FileHelpers::HasEnoughFreeSpaceAsObservable(ToStorageMegabytes(bytes));
}

Async<> AskAndDownload(std::string title, std::string tag, DownloadList files) {
    co_await ConfirmDownload(GetListSize(files));
    co_await CPopupManager::ResourcesForegroundDownloadAsObservable(title, tag, files);
}

Async<> DownloadWithRetries(std::string title, std::string tag, DownloadList list) {
    std::shared_ptr<IDownloader> failedJob;
    while (true) {
        try {
            co_await CPopupManager::ResourcesForegroundCancelableDownloadAsObservable(title, tag, list, failedJob);
            co_return CancelFulfilledJobs();
        } catch (const FileDownloadCancelException&) {
            co_return CancelFulfilledJobs();
        } catch (const ForegroundDownloadException& failure) {
            failedJob = failure.Downloader;
        }
        co_await CPopupManager::RetryDownloadByErrorAsObservable();
    }
}

void ReportDownloadFailure(std::exception_ptr failure) {
    if (IsFailure<UserCancelException>(failure)) return;
    if (IsFailure<NotEnoughFreeSpaceException>(failure)) CPopupManager::NotEnoughFreeSpace();
    else if (!NetworkStateChangeListener::Instance()->CanUseNetwork) CPopupManager::Alert("Download_UI_015");
}

} // namespace game
