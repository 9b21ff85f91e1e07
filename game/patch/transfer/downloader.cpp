/*
 * Fetches a list of files through a fixed number of lanes, each running one DownloaderTask at a
 * time. Execute fills the lanes, the tasks report to OnProgress, and a finished file leads through
 * OnDownloaded to the next one of its lane or to Complete. Stop leaves the tasks in their lanes,
 * so a later Execute can go on with them. Each change of status is reported afterwards by a posted
 * call, for which the job must be owned by a shared_ptr.
 */
#include "game/patch/transfer/downloader.h"
#include "engine/device/device.h"
#include "game/app/helpers/file_helpers.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/transfer/download_log_manager.h"
#include <utility>

namespace game {

using LogKind = CORVANE_LOG_DOWNLOAD_TYPE;

// The size has to be taken before files is moved from, so TotalSize must be declared ahead of
// list.
Downloader::Downloader(std::string tag, std::string title, DownloadList files)
    : Tag(std::move(tag)), Title(std::move(title)), TotalSize(GetListSize(files)), list(std::move(files)) {}

void Downloader::Execute() {
    if (status == State::COMPLETED || !CheckFreeSpace()) return;
    SetStatus(State::DOWNLOADING);
    // The flag is cleared only after the space check has passed, so a job refused for lack of
    // space still starts its list from the beginning later. On further runs, just the unfinished
    // tasks in the lanes go on.
    if (!std::exchange(isFirstExecute, false)) {
        SendLog(LogKind::RESUME);
        for (const auto& task : runTasks)
            if (task && task->GetStatus() != DownloaderTask::Status::COMPLETED) task->Execute();
        return;
    }
    SendLog(LogKind::START);
    for (int index = 0; index < std::min(MAX_RUN_COUNT, Count()); ++index) Download(index);
    if (list.empty()) Complete();
}

bool Downloader::CheckFreeSpace() {
    for (const auto& task : runTasks)
        if (task) task->TakeBackLostBytes();
    // Only the missing bytes need space: with 200 of 500 MB fetched, 300 MB are asked for.
    double needed = ToStorageMegabytes(TotalSize - totalDownloadedSize);
    if (FileHelpers::HasEnoughFreeSpace(needed)) return true;
    error = std::make_exception_ptr(NotEnoughFreeSpaceException(needed, Device::Instance().FreeStorage()));
    ForceError();
    return false;
}

void Downloader::Resume() {
    if (status == State::DOWNLOADING) return;
    Reset();
    Execute();
}

void Downloader::Reset() {
    if (status == State::COMPLETED) return;
    error = nullptr;
    SetStatus(State::READY);
}

void Downloader::Download(int index) {
    // Entries that share a remainder share a lane. If MAX_RUN_COUNT were 3, entries 1, 4 and 7
    // would follow each other in lane 1.
    std::unique_ptr<DownloaderTask>& lane = runTasks[index % MAX_RUN_COUNT];
    lane = std::make_unique<DownloaderTask>(index, list[index]);
    lane->onProgress.Bind(this, &Downloader::OnProgress);
    // When a file finishes after the job was stopped, the next task is only put in its lane, and
    // the next Execute starts it.
    if (status == State::DOWNLOADING || status == State::READY) lane->Execute();
}

void Downloader::Stop(State stopped) {
    if (status == State::COMPLETED) return;
    SetStatus(stopped);
    for (const auto& task : runTasks)
        if (task) task->OnCancel(stopped == State::CANCEL);
    // This does not wait for the report, since the system may end a game in the background before its next frame.
    UpdaterFactory::GetResourceFileUpdater().SaveLocalList();
}

// The report keeps the job alive, so that one which has just left the queue still tells how it ended.
void Downloader::SetStatus(State state) {
    if (std::exchange(status, state) == state) return;
    // The text is made now and not in the posted call, since Reset may clear the error before that
    // call runs.
    std::string failureText = state == State::CANCEL ? "Canceled by user." : MessageOf(error);
    Stage::Post([job = shared_from_this(), state, failureText] { job->ReportStatus(state, failureText); });
}

void Downloader::ReportStatus(State state, const std::string& failureText) {
    if (state == State::ERROR || state == State::CANCEL) SendLog(LogKind::FAIL, failureText);
    reportedStatus = state;
}

void Downloader::OnProgress(const DownloaderTask::Data& report) {
    switch (report.State) {
        case DownloaderTask::Status::DOWNLOADING: return AddDownloadedBytes(report.DownloadLength);
        case DownloaderTask::Status::COMPLETED: return OnDownloaded(report.Index);
        case DownloaderTask::Status::ERROR: error = report.Exception; return ForceError();
        default: return;
    }
}

void Downloader::AddDownloadedBytes(long bytes) {
    totalDownloadedSize += bytes;
    // This value holds the size of the latest report, not a sum. Two reports of 4096 bytes in a
    // row leave it unchanged, so its observers are told explicitly.
    if (downloadedSize == bytes) downloadedSize.Notify();
    else downloadedSize = bytes;
    if (TotalSize > 0) progress = float(totalDownloadedSize) / float(TotalSize);
}

void Downloader::OnDownloaded(int index) {
    if (list[index].OtherValue) UpdaterFactory::GetResourceFileUpdater().OnDownloaded(list[index].FileName);
    totalDownloadedCount += 1;
    bool isLast = totalDownloadedCount == Count();
    // A list of 25 files logs this step at 10, 20 and 25.
    if (isLast || totalDownloadedCount % DownloadLogManager::FilesPerPatchingLog == 0) SendLog(LogKind::PATCHING);
    if (isLast) Complete();
    else StartNext(index);
}

// Gives the lane of a finished entry its next one, if there is one.
void Downloader::StartNext(int index) {
    if (index + MAX_RUN_COUNT < Count()) Download(index + MAX_RUN_COUNT);
}

void Downloader::Complete() {
    runTasks = {}; // They would keep their finished coroutines for as long as the job is listed.
    progress = 1; // There may have been no bytes to fetch.
    // From here on Execute, Reset and Stop return at once, so a finished job can be neither
    // restarted nor canceled.
    SetStatus(State::COMPLETED);
    UpdaterFactory::GetResourceFileUpdater().SaveLocalList();
    SendLog(LogKind::COMPLETE);
}

void Downloader::SendLog(LogKind kind, const std::string& failureText) const {
    DownloadLogManager::SendDownloadLog(kind, Tag, {Count(), totalDownloadedCount, TotalSize, totalDownloadedSize}, failureText);
}

} // namespace game
