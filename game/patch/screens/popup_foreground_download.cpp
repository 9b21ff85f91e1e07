/*
 * Shows the progress of one job and ends Download by a return or an exception. SetData has to come
 * before Download, because a new job takes its title from the label that SetData fills. Download
 * races RunJob against the canceled event, while the job's fraction flows through Progress to the
 * bar and the size text. OnPause and OnBackKeyPress act on the same downloader member, which is
 * null until Download sets it.
 */
#include "game/patch/screens/popup_foreground_download.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/download_texts.h"
#include "game/patch/screens/download_center_log.h"
#include "game/ui/popup/popup_type.h"
#include <utility>

namespace game {
namespace {

using State = IDownloader::State;

// Resumes the background queue however the download ends, also when its popup is removed.
struct QueueResumer {
    ~QueueResumer() { BackgroundDownloadManager::Resume(); }
};

} // namespace

const POPUP_TYPE PopupForegroundDownload::Kind = POPUP_TYPE::FOREGROUND_DOWNLOAD_PROGRESS;
DESCRIBE(PopupForegroundDownload, Popup, FIELD(downloadTitle, "Box/DownloadTitle"), FIELD(progressSize, "Box/Status/Size"),
         FIELD(progressBar, "Box/Gauge"), FIELD(btnCancelLayout, "Box/CancelLayout"), FIELD(btnCancel, "Box/CancelLayout/Cancel"));

void PopupForegroundDownload::OnWake() {
    btnCancel->Bind(this, &Self::OnCancelTapped);
    Progress.Bind(this, &Self::ShowProgress);
}

void PopupForegroundDownload::SetData(const std::string& title, long bytes, bool cancelable) {
    canCancel = cancelable;
    btnCancelLayout->SetActive(cancelable);
    downloadTitle->SetText(title);
    totalSize = bytes;
    // Comes after totalSize is stored, since the text shows the total too.
    SetSize(0);
}

void PopupForegroundDownload::SetSize(float downloadedBytes) {
    progressSize->SetText(DownloadedSizeText(downloadedBytes, double(totalSize)));
}

void PopupForegroundDownload::ShowProgress(float fraction) {
    progressBar->SetValue(fraction);
    // At a fraction of 0.25, a total of 2000 bytes is shown as 500 received.
    SetSize(float(totalSize) * fraction);
}

Async<> PopupForegroundDownload::Download(std::string tag, DownloadList list, std::shared_ptr<IDownloader> reused) {
    if (reused) reused->Reset();
    downloader = reused ? reused : BackgroundDownloadManager::GetForegroundDownloader(tag, downloadTitle->GetText(), std::move(list));
    co_await NextFrame();
    co_await NextFrame();
    constexpr int Canceled = 0;
    // A cancel during the two frames above comes before anything waits for the event, so the null
    // downloader is what reveals it. A later cancel wins the race with index 0. RunJob holds its
    // own pointer, so the job outlives the member.
    if (!downloader || co_await FirstOf(canceled, RunJob(downloader)) == Canceled) throw FileDownloadCancelException();
}

Async<> PopupForegroundDownload::RunJob(std::shared_ptr<IDownloader> job) {
    QueueResumer resumer;
    job->Progress().Bind(this, [this](float fraction) { Progress = fraction; });
    job->Execute();
    // The queue stops before this job writes its first byte, since both may be fetching the same file.
    if (!job->Error()) BackgroundDownloadManager::Pause();
    // Begins with the present status and then waits for each next one. Only COMPLETED leaves the
    // loop without an exception.
    for (State state = job->Status(); state != State::COMPLETED; state = co_await job->Status()) {
        if (state == State::CANCEL) throw FileDownloadCancelException();
        if (state == State::ERROR) throw ForegroundDownloadException(job, job->Error());
    }
}

// Transfers would time out while the device sleeps, so the job waits for the player and goes on from the bytes on disk.
void PopupForegroundDownload::OnPause(bool paused) {
    if (!downloader) return;
    if (paused) downloader->Pause();
    else if (downloader->CanExecute()) downloader->Resume();
}

void PopupForegroundDownload::OnCancelTapped() {
    if (canCancel && downloader) LogIfDownloadCenterIsShown("AllDownloadCancel");
    OnBackKeyPress();
}

void PopupForegroundDownload::OnBackKeyPress() {
    if (!canCancel || !downloader) return;
    // The member is emptied before the cancel, so a second tap or a pause of the app finds no job.
    // The event then makes Download throw FileDownloadCancelException.
    std::exchange(downloader, nullptr)->Cancel();
    canceled(0);
}

} // namespace game
