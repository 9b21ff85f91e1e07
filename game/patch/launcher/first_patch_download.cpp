// BackgroundDownloadManager::FirstPatchDownload: one job outside the queue, which fails when the network may no longer be used.
#include "game/common/errors/download_exceptions.h"
#include "game/data/resources/strings.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/network_state_change_listener.h"

namespace game {
namespace {

using State = IDownloader::State;

// Carries a job from its start to completion or a thrown error. Besides the job it keeps the
// network noted at a loss, which decides the exception that Download throws.
class FirstPatchRun : public Host {
  public:
    explicit FirstPatchRun(std::shared_ptr<IDownloader> job) : job(std::move(job)) {}

    Async<> Download(std::string tag, Reporter<float> progress, Reporter<int> downloadedCount, Reporter<std::string> stateString) {
        const Value<bool>& canUseNetwork = NetworkStateChangeListener::Instance()->CanUseNetwork;
        canUseNetwork.Bind(this, &FirstPatchRun::OnNetworkChanged);
        job->Progress().Bind(this, [&progress](float fraction) { progress(fraction); });
        job->TotalDownloadedCount().Bind(this, [&downloadedCount](int count) { downloadedCount(count); });
        // Without a usable network this run does not execute the job, and the loop below only
        // watches its status.
        if (canUseNetwork) job->Execute();

        // The current status is handled first, then each later one. Only COMPLETED ends the loop
        // normally; CANCEL changes the text and the wait goes on, while ERROR leaves by an
        // exception.
        for (State state = job->Status(); state != State::COMPLETED; state = co_await job->Status()) {
            if (state == State::DOWNLOADING) stateString(GetString("Download_UI_014"));
            if (state == State::CANCEL) stateString(GetString("Download_UI_015"));
            if (state != State::ERROR) continue;
            stateString(GetString(IsFailure<NotEnoughFreeSpaceException>(job->Error()) ? "Download_UI_016" : "Download_UI_015"));
            // A noted loss takes precedence over the job's own error. This exception carries the
            // job, unlike the one stored in it.
            if (lostNetwork) throw FirstPatchDownloadExceptionByCantUseNetwork(job, *lostNetwork);
            throw FirstPatchDownloadingException(job, tag, "", job->Error());
        }
    }

  private:
    // A network that comes back neither clears lostNetwork nor restarts the job.
    void OnNetworkChanged(bool canUseNetwork) {
        if (canUseNetwork) return;
        lostNetwork = Device::Instance().GetNetwork();
        // The error that the job keeps must not point back to the job, or neither would ever be freed.
        job->SetError(std::make_exception_ptr(FirstPatchDownloadExceptionByCantUseNetwork(nullptr, *lostNetwork)));
        // The error is stored first, so that whoever reacts to the forced failure finds it in
        // place.
        job->ForceError();
    }

    const std::shared_ptr<IDownloader> job;
    std::optional<Network> lostNetwork;
};

} // namespace

Async<> BackgroundDownloadManager::FirstPatchDownload(std::string tag, std::string displayString, DownloadList list,
                                                      Reporter<float> progress, Reporter<int> downloadedCount,
                                                      Reporter<std::string> stateString, std::shared_ptr<IDownloader> downloader) {
    // A given downloader is reset and used again, and the list is then ignored.
    if (downloader) downloader->Reset();
    else downloader = GetForegroundDownloader(tag, displayString, std::move(list));
    co_await NextFrame();
    FirstPatchRun run(downloader);
    co_await run.Download(tag, progress, downloadedCount, stateString);
}

} // namespace game
