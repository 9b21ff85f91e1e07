// How downloads and updates fail. Whoever ends the chain turns these into a popup.
#pragma once
#include <exception>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

namespace engine {
enum class Network;
}

namespace game {
using namespace engine;

class IDownloader;

// Returns the message of a stored failure, or an empty text when it is null.
std::string MessageOf(std::exception_ptr failure);

// Returns whether a stored failure is an E. A null one is not.
template <class E> bool IsFailure(std::exception_ptr failure) {
    try {
        if (failure) std::rethrow_exception(failure);
    } catch (const E&) {
        return true;
    } catch (...) {}
    return false;
}

// The transfer of a file has failed.
class FileDownloadException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

class FileDownloadCancelException : public FileDownloadException {
  public:
    FileDownloadCancelException() : FileDownloadException("Download cancel!") {}
};

class FileDownloadConnectionTimeoutException : public FileDownloadException {
  public:
    FileDownloadConnectionTimeoutException() : FileDownloadException("Connection timeout!") {}
};

class FileDownloadTimeoutException : public FileDownloadException {
  public:
    FileDownloadTimeoutException() : FileDownloadException("Request timeout!") {}
};

class FileDownloadHTTPRequestException : public FileDownloadException {
  public:
    explicit FileDownloadHTTPRequestException(std::string other) : FileDownloadException(other), Other(std::move(other)) {}

    // The HTTP client's description of the error.
    std::string Other;
};

class FileDownloadHTTPRequestUnknownException : public FileDownloadException {
  public:
    explicit FileDownloadHTTPRequestUnknownException(const std::string& url);
};

class FileDownloadHTTPStatusExcpetion : public FileDownloadException {
  public:
    FileDownloadHTTPStatusExcpetion(std::string url, int status);
    std::string Url;
    int Status;
};

// The file could not be written, although the device has room for it. The message names it.
class FileDownloadWriteException : public FileDownloadException {
  public:
    using FileDownloadException::FileDownloadException;
};

class FileDownloadRetryException : public FileDownloadException {
  public:
    template <class Entry> explicit FileDownloadRetryException(const std::vector<Entry>& list)
        : FileDownloadException("Retry list count: " + std::to_string(list.size())) {}
};

// Carries the failed job, so that another attempt can resume it.
class ForegroundDownloadException : public FileDownloadException {
  public:
    ForegroundDownloadException(std::shared_ptr<IDownloader> downloader, std::exception_ptr other)
        : FileDownloadException(MessageOf(other)), Downloader(std::move(downloader)), Other(other) {}

    std::shared_ptr<IDownloader> Downloader;
    std::exception_ptr Other;
};

// An updater has nothing to offer, or the device has no room for it.
class FileUpdaterException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

// Callers treat this as "nothing to download".
class NotFoundUpdateFileException : public FileUpdaterException {
  public:
    explicit NotFoundUpdateFileException(const std::string& typeName, const std::string& text = "");
};

class NotEnoughFreeSpaceException : public FileUpdaterException {
  public:
    NotEnoughFreeSpaceException(double neededMegabytes, double freeMegabytes);
};

class NotFoundUpdateInfoFileFromCdnException : public FileUpdaterException {
  public:
    using FileUpdaterException::FileUpdaterException;

    NotFoundUpdateInfoFileFromCdnException(const std::string& fileName, const std::string& text)
        : FileUpdaterException("[ " + fileName + " ] " + text) {}
};

class NetworkStateChangeListenerException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

class NotConnectedAnyNetworkException : public NetworkStateChangeListenerException {
  public:
    NotConnectedAnyNetworkException() : NetworkStateChangeListenerException("Not connected network!!") {}
};

// The download table has no row for a tag.
class BackgroundDownloadDataException : public std::runtime_error {
  public:
    explicit BackgroundDownloadDataException(const std::string& tag) : runtime_error("Not Found " + tag + " in table.") {}
};

// The failures of the queue and of the patch at launch.
class BackgroundDownloadException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

class AlreadyExistInQueueException : public BackgroundDownloadException {
  public:
    explicit AlreadyExistInQueueException(const std::string& tag) : AlreadyExistInQueueException({tag}, tag) {}

    // The message names all the tags that were asked about. At least one of them must be queued.
    AlreadyExistInQueueException(const std::vector<std::string>& queuedTags, const std::string& askedTags)
        : BackgroundDownloadException("[ " + askedTags + " ] is already exist in queue."),
          DownloadTag(queuedTags.front()),
          QueuedTags(queuedTags) {}

    // The first of QueuedTags.
    std::string DownloadTag;
    std::vector<std::string> QueuedTags;
};

class FirstPatchDownloadException : public BackgroundDownloadException {
  public:
    explicit FirstPatchDownloadException(const std::string& text, std::shared_ptr<IDownloader> downloader = {})
        : BackgroundDownloadException("[First patch] " + text), Downloader(std::move(downloader)) {}

    std::shared_ptr<IDownloader> Downloader;
    // The string key of the message that offers another try.
    std::string MessageStringKey = "Error_Game_Disconnect_Try_Login";
};

class FirstPatchDownloadExceptionByCantUseNetwork : public FirstPatchDownloadException {
  public:
    FirstPatchDownloadExceptionByCantUseNetwork(std::shared_ptr<IDownloader> downloader, Network reachability);
};

class FirstPatchDownloadingException : public FirstPatchDownloadException {
  public:
    FirstPatchDownloadingException(std::shared_ptr<IDownloader> downloader, const std::string& tag, const std::string& fileName,
                                   std::exception_ptr error);
    std::exception_ptr Error;
};

class InvalidResourcesFoundException : public FirstPatchDownloadException {
  public:
    InvalidResourcesFoundException(std::shared_ptr<IDownloader> downloader, std::vector<std::string> invalidFiles);
    std::vector<std::string> InvalidFiles;
};

// The player has declined the download: a returning one, a new one, or one who may pre-download during maintenance.
class UserCancelFirstPatchException : public FirstPatchDownloadException {
  public:
    UserCancelFirstPatchException() : FirstPatchDownloadException("User canceled.") {}
};

class FirstUserCancelFirstPatchExceptoin : public FirstPatchDownloadException {
  public:
    FirstUserCancelFirstPatchExceptoin() : FirstPatchDownloadException("First user canceled.") {}
};

class PredownloadAndMaintenance : public FirstPatchDownloadException {
  public:
    PredownloadAndMaintenance() : FirstPatchDownloadException("PredownloadAndMaintenance First user canceled.") {}
};

} // namespace game
