// One file of a download job. It streams the file to its destination, and resumes it with a byte range.
#pragma once
#include "engine/core/value.h"
#include "game/patch/lists/download_data.h"
#include <exception>

namespace game {

class DownloaderTask : public Host {
  public:
    enum class Status { READY, DOWNLOADING, COMPLETED, CANCEL, ERROR };

    // One report of the file.
    struct Data {
        int Index = -1;
        Status State = Status::READY;
        long DownloadLength = 0; // the bytes that this report adds; negative to take back earlier ones
        long DownloadedLength = 0; // the bytes of the file so far
        long TotalLength = 0; // the content length of the first response, or the size of a file that was found complete
        std::exception_ptr Exception;
    };

    DownloaderTask(int index, DownloadData data);

    ~DownloaderTask() override { transfer.Stop(); }

    Status GetStatus() const { return status; }

    // Starts at the end of this frame, after aborting a live request. The first start replaces any other file at the destination;
    // later ones continue a partial one. While another job is writing the same file, it waits.
    void Execute();
    // Aborts the transfer. An unfinished file stays on disk unless isDeleteFileOnCancel is set.
    void OnCancel(bool isDeleteFileOnCancel);
    // Takes back the reported bytes that are no longer on disk.
    void TakeBackLostBytes();

    // Reports written bytes, a cancel, the completion and a failure. A listener may destroy the task at the last two.
    Event<Data> onProgress;

  private:
    Async<> Transfer();
    Async<bool> IntializeRequest(bool isResume);
    long GetResumeValue() const;
    Async<> Receive();
    void StartOver();
    void DeletePartialFile() const;
    void SetDownloadedLength(long length);
    void OnCompleted();
    void OnError(std::exception_ptr failure);
    void Report(Status state, long addedBytes = 0, std::exception_ptr failure = {});

    const int index;
    const std::shared_ptr<const DownloadData> data;
    Status status = Status::READY;
    long contentSize = 0;
    long totalDownloadedLength = 0;
    Routine transfer;
};

} // namespace game
