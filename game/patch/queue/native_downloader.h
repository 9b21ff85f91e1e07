// Hands a download list to the transfer service of the application's native half, and follows its progress.
// The game's own downloads use Downloader instead.
#pragma once
#include "game/app/core/singleton_mono.h"
#include "game/patch/lists/download_data.h"
#include "game/patch/transfer/idownloader.h"
#include <optional>

namespace game {
enum class CORVANE_LOG_DOWNLOAD_TYPE;
}

namespace Hollet::Native::Downloader {
using namespace engine;
using game::DownloadList;
using game::IDownloader;
using game::Reporter;

// What the native half reports, as JSON with these member names.
struct DownloadStatus {
    RECORD(DownloadStatus)
    enum class Status { PENDING, DOWNLOADING, PAUSE, COMPLETED, CANCEL, ERROR };

    std::string DownloadTag;
    Status Current = Status::PENDING;
    float Progress = 0;
    long DownloadedLength = 0, TotalLength = 0;
    int DownloadedCount = 0, TotalCount = 0;
    std::string Error;
};

class INativeDownloader : public IDownloader {
  public:
    virtual void Download(const std::string& tag, const DownloadList& list, bool needWifi) = 0;
    // Returns a DownloadStatus as JSON.
    virtual std::string GetLastStatus() = 0;
    virtual void ClearDownloadQueue() = 0;
};

// Of IDownloader it supports only the error and Cancel; the rest throws std::logic_error.
class AndroidNativeDownloader final : public INativeDownloader {
  public:
    static constexpr const char* ActivityClass = "CurrentActivity";

    void Download(const std::string& tag, const DownloadList& list, bool needWifi) override;
    std::string GetLastStatus() override;

    void ClearDownloadQueue() override {}

    void Cancel() override;

    std::exception_ptr Error() const override { return error; }

    void SetError(std::exception_ptr failure) override { error = failure; }

    const Value<float>& Progress() const override { NotImplemented(); }

    const Value<int>& TotalDownloadedCount() const override { NotImplemented(); }

    const Value<State>& Status() const override { NotImplemented(); }

    bool CanExecute() const override { NotImplemented(); }

    void Execute() override { NotImplemented(); }

    void ForceError() override { NotImplemented(); }

    void Pause() override { NotImplemented(); }

    void Resume() override { NotImplemented(); }

    void Reset() override { NotImplemented(); }

  private:
    [[noreturn]] static void NotImplemented() { throw std::logic_error("The native downloader does not implement this operation."); }

    std::exception_ptr error;
};

class DownloadStatusCallback : public game::SingletonMono<DownloadStatusCallback, game::Forgets::Nothing> {
    COMPONENT(DownloadStatusCallback)
  public:
    static constexpr const char* GAMEOBJECT_NAME = "DownloadStatusCallback";

    // Reports and fails like BackgroundDownloadManager::FirstPatchDownload. Abandoning it does not stop the native download.
    Async<> Download(std::string tag, DownloadList list, Reporter<float> progress, Reporter<int> downloadedCount,
                     Reporter<std::string> stateString, std::shared_ptr<IDownloader> retried = {});

    // The messages of the native half. Malformed ones are dropped.
    void OnStatus(std::string json);
    // The text is "tag|file name|n|remaining".
    void OnDownloaded(std::string text);

  private:
    void OnWake() override;
    void OnPause(bool paused) override;
    [[noreturn]] void Fail(const std::string& tag, int files, const Reporter<std::string>& stateString);
    void SendLog(game::CORVANE_LOG_DOWNLOAD_TYPE kind, const std::string& tag, int files) const;

    std::shared_ptr<INativeDownloader> downloader;
    std::optional<DownloadStatus> lastStatus; // null until a download has begun
    Event<DownloadStatus> statusReported;
};

} // namespace Hollet::Native::Downloader
