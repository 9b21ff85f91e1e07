/*
 * Runs the transfer of one file as a coroutine and reports each change to the listener. Execute
 * starts Transfer, which waits for its turn at the destination, keeps, continues or replaces what
 * is on disk, receives the rest and ends in OnCompleted or OnError. Byte counts go through
 * SetDownloadedLength, which reports differences, so the reported bytes add up to the current
 * length. The status decides whether a start is a first one or a resumed one.
 */
#include "game/patch/transfer/downloader_task.h"
#include "engine/core/worker.h"
#include "engine/data/files.h"
#include "engine/device/device.h"
#include "game/app/helpers/sarvi_version_def.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/lists/validate_data_file.h"
#include "game/patch/transfer/destination_claim.h"
#include "game/patch/transfer/receive_file.h"
#include "game/publisher/corvane_sdk.h"

namespace game {

// The transport state is judged before the HTTP status, so a transfer that broke off after a
// successful header still counts as a failure.
static void ThrowIfFailed(const std::string& url, const HttpResponse& response) {
    switch (response.state) {
        case HttpState::TimedOut: throw FileDownloadTimeoutException();
        case HttpState::ConnectionTimedOut: throw FileDownloadConnectionTimeoutException();
        case HttpState::Aborted: throw FileDownloadCancelException();
        case HttpState::Error:
            if (response.failure.empty()) throw FileDownloadHTTPRequestUnknownException(url);
            throw FileDownloadHTTPRequestException(response.failure);
        default:
            if (!response.IsSuccess()) throw FileDownloadHTTPStatusExcpetion(url, response.status);
    }
}

static bool IsAlreadyDownloadedFile(DownloadData entry) { return entry.IsAlreadyDownloadedFile(); }

// Only the bytes still to come are asked for: a file of 300 MB that stopped at 200 MB needs
// another 100 MB.
static std::exception_ptr ToDownloadFailure(const FileError& error, long missingBytes) {
    if (!error.IsForSpace()) return std::make_exception_ptr(FileDownloadWriteException(error.what()));
    return std::make_exception_ptr(NotEnoughFreeSpaceException(ToStorageMegabytes(missingBytes), Device::Instance().FreeStorage()));
}

DownloaderTask::DownloaderTask(int index, DownloadData data) : index(index), data(std::make_shared<DownloadData>(std::move(data))) {}

void DownloaderTask::Execute() { transfer = Transfer(); }

void DownloaderTask::OnCancel(bool isDeleteFileOnCancel) {
    if (status == Status::COMPLETED) return;
    // The transfer has to stop first, since its claim on the destination would make
    // DeletePartialFile spare the file.
    transfer.Stop();
    // A task that never began stays READY, so that it does not resume onto an older version of its file.
    if (status != Status::READY) {
        status = Status::CANCEL;
        Report(status);
    }
    if (isDeleteFileOnCancel) DeletePartialFile();
}

// Spares a file that another job is writing or has completed.
void DownloaderTask::DeletePartialFile() const {
    if (DestinationClaim::IsTaken(data->Destination) || FileLength(data->Destination) == data->Size) return;
    try {
        DeleteAll(data->Destination);
    } catch (const FileError& error) {
        Log(LogLevel::Warning, error.what());
    }
}

// This only lowers the count. With 5 MB counted and 3 MB on disk it reports -2 MB; with 6 MB on
// disk it reports nothing.
void DownloaderTask::TakeBackLostBytes() {
    if (status != Status::COMPLETED) SetDownloadedLength(std::min(GetResumeValue(), totalDownloadedLength));
}

Async<> DownloaderTask::Transfer() {
    co_await EndOfFrame();
    while (DestinationClaim::IsTaken(data->Destination)) co_await NextFrame();
    // The failure is carried out of the try block, whose end releases the claim. The listener thus
    // hears of the outcome with the destination free, and no member is used after that report.
    std::exception_ptr failure;
    try {
        DestinationClaim claim(data->Destination);
        bool isComplete = co_await IntializeRequest(status != Status::READY);
        status = Status::DOWNLOADING;
        if (!isComplete) co_await Receive();
    } catch (const FileError& error) {
        failure = ToDownloadFailure(error, data->Size - totalDownloadedLength);
    } catch (const FileDownloadException&) {
        failure = std::current_exception();
    }
    if (failure) OnError(failure);
    else OnCompleted();
}

long DownloaderTask::GetResumeValue() const { return std::max(FileLength(data->Destination), 0L); }

// Keeps a complete file, which another job may have fetched, and what a resumed task can continue. Deletes anything else.
// Returns whether the file is complete.
Async<bool> DownloaderTask::IntializeRequest(bool isResume) {
    long length = GetResumeValue();
    // For a size of 100, a resumed task continues from a length of 40. A first start with 40, or a
    // length of 120, starts over.
    bool isPartial = isResume && length > 0 && length < data->Size;
    bool isComplete = false;
    if (length > 0 && length == data->Size) {
        if (isResume) isComplete = co_await ValidateDataFile::Validation(data) == ValidateDataFile::State::VALID;
        else isComplete = co_await OnWorker(IsAlreadyDownloadedFile, *data); // An older version is nothing to report.
    }
    if (isComplete) contentSize = length;
    if (isPartial || isComplete) SetDownloadedLength(length);
    else StartOver();
    co_return isComplete;
}

Async<> DownloaderTask::Receive() {
    HttpRequest request(data->Source);
    request.cookies = {{"pid", CCorvaneSDK::GetPlayerID()}, {"version", SarviVersionDEF::GetAppVersion()}};
    HttpResponse response = co_await ReceiveFile(std::move(request), data->Destination, data->Size, [this](ReceivedBytes received) {
        // The answer to a resumed request states only what remains. If a file of 100 bytes resumes
        // at 40, that is 60, so the first length is kept.
        if (contentSize == 0) contentSize = received.ContentLength;
        SetDownloadedLength(received.FileLength);
    });
    ThrowIfFailed(data->Source, response);
}

void DownloaderTask::StartOver() {
    DeleteAll(data->Destination);
    SetDownloadedLength(0);
}

// Going from 40 to 65 reports 25, and starting over from 65 reports -65. The total changes before
// the report because the report includes it.
void DownloaderTask::SetDownloadedLength(long length) {
    long added = length - totalDownloadedLength;
    totalDownloadedLength = length;
    // Bytes count the same whether the task is running or has stopped.
    if (added != 0) Report(Status::DOWNLOADING, added);
}

void DownloaderTask::OnCompleted() {
    status = Status::COMPLETED;
    Report(status);
}

void DownloaderTask::OnError(std::exception_ptr failure) {
    status = Status::ERROR;
    Report(status, 0, failure);
}

void DownloaderTask::Report(Status state, long addedBytes, std::exception_ptr failure) {
    onProgress({.Index = index,
                .State = state,
                .DownloadLength = addedBytes,
                .DownloadedLength = totalDownloadedLength,
                .TotalLength = contentSize,
                .Exception = failure});
}

} // namespace game
