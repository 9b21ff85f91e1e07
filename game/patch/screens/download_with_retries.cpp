/*
 * Repeats a foreground download until it completes or is cancelled, handing the failed job back to
 * the next attempt.
 */
#include "game/patch/screens/download_with_retries.h"

#include "game/common/errors/download_exceptions.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Async<> DownloadWithRetries(std::string title, std::string tag, DownloadList list) {
    std::shared_ptr<IDownloader> failedJob;
    while (true) {
        try {
            co_return co_await CPopupManager::ResourcesForegroundCancelableDownloadAsObservable(title, tag, list, failedJob);
        } catch (const FileDownloadCancelException&) {
            co_return;
        } catch (const ForegroundDownloadException& failure) {
            failedJob = failure.Downloader;
        }
        // A handler cannot contain co_await, so the question comes after it. A refusal throws out
        // of the loop.
        co_await CPopupManager::RetryDownloadByErrorAsObservable();
    }
}

} // namespace game
