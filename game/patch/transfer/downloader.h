// A download job: it fetches one list of files, four at a time. Create it with std::make_shared.
// It does not retry and does not verify what it has fetched. A completed job ignores all commands.
#pragma once
#include "game/patch/lists/download_data.h"
#include "game/patch/transfer/downloader_task.h"
#include "game/patch/transfer/idownloader.h"
#include <array>

namespace game {

enum class CORVANE_LOG_DOWNLOAD_TYPE;

class Downloader final : public IDownloader, public std::enable_shared_from_this<Downloader> {
  public:
    static constexpr int MAX_RUN_COUNT = 4;

    Downloader(std::string tag, std::string title, DownloadList list);

    std::exception_ptr Error() const override { return error; }

    void SetError(std::exception_ptr failure) override { error = failure; }

    const Value<float>& Progress() const override { return progress; }

    const Value<int>& TotalDownloadedCount() const override { return totalDownloadedCount; }

    const Value<State>& Status() const override { return reportedStatus; }

    const Value<long>& TotalDownloadedSize() const { return totalDownloadedSize; }

    // Holds the bytes of the last write, and reports every write. The count is negative when a file starts over.
    const Value<long>& DownloadedSize() const { return downloadedSize; }

    // Returns the state as of now, which Status may not have reported yet.
    State GetState() const { return status; }

    bool IsActive() const { return status < State::COMPLETED; }

    int Count() const { return int(list.size()); }

    bool CanExecute() const override { return status == State::READY || status == State::PAUSE; }

    void Execute() override;

    void ForceError() override { Stop(State::ERROR); }

    void Cancel() override { Stop(State::CANCEL); }

    void Pause() override { Stop(State::PAUSE); }

    void Resume() override;
    void Reset() override;

    const std::string Tag, Title;
    const long TotalSize;

  private:
    bool CheckFreeSpace();
    void Download(int index);
    void Stop(State stopped);
    void SetStatus(State state);
    void ReportStatus(State state, const std::string& failureText);
    void OnProgress(const DownloaderTask::Data& report);
    void AddDownloadedBytes(long bytes);
    void OnDownloaded(int index);
    void StartNext(int index);
    void Complete();
    void SendLog(CORVANE_LOG_DOWNLOAD_TYPE kind, const std::string& failureText = "") const;

    const DownloadList list;
    State status = State::READY;
    bool isFirstExecute = true;
    std::exception_ptr error;
    Value<State> reportedStatus{State::READY};
    Value<float> progress;
    Value<int> totalDownloadedCount;
    Value<long> totalDownloadedSize;
    Value<long> downloadedSize;
    // Lane k fetches the entries k, k + 4, k + 8 and so on.
    std::array<std::unique_ptr<DownloaderTask>, MAX_RUN_COUNT> runTasks;
};

} // namespace game
