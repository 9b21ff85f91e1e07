/*
 * Builds the message texts of the download, updater and first-patch failures, and reads the text
 * back out of a stored one. The constructors format their arguments for the base class, then keep
 * the values that a handler may need, such as the status, the downloader or the inner error.
 */
#include "game/common/errors/download_exceptions.h"
#include "engine/device/device.h"
#include "engine/net/address.h"
#include "engine/text/format.h"

namespace game {

// A stored exception can only be inspected by rethrowing it; a null one skips the throw and
// reaches the empty text.
std::string MessageOf(std::exception_ptr failure) {
    try {
        if (failure) std::rethrow_exception(failure);
    } catch (const std::exception& error) {
        return error.what();
    }
    return "";
}

static const char* ReachabilityName(Network reachability) {
    if (reachability == Network::None) return "NotReachable";
    // Whatever is neither None nor Mobile counts as a local network.
    return reachability == Network::Mobile ? "CarrierDataNetwork" : "LocalAreaNetwork";
}

FileDownloadHTTPRequestUnknownException::FileDownloadHTTPRequestUnknownException(const std::string& url)
    : FileDownloadException("[Unknown error] " + Address::Parse(url).path) {}

// The base is built before the members, so Format still sees url before it is moved into Url.
FileDownloadHTTPStatusExcpetion::FileDownloadHTTPStatusExcpetion(std::string url, int status)
    : FileDownloadException(Format("[{0}] response status code: {1}", url, status)), Url(std::move(url)), Status(status) {}

// With typeName "A" and text "b" the message starts with "A(b)"; an empty text drops the
// parentheses too.
NotFoundUpdateFileException::NotFoundUpdateFileException(const std::string& typeName, const std::string& text)
    : FileUpdaterException(Format("{0}{1} not found updated file.", typeName, text.empty() ? "" : "(" + text + ")")) {}

NotEnoughFreeSpaceException::NotEnoughFreeSpaceException(double neededMegabytes, double freeMegabytes)
    : FileUpdaterException(Format("Not enough free space. (need: {0}MB, free: {1}MB)", neededMegabytes, freeMegabytes)) {}

FirstPatchDownloadExceptionByCantUseNetwork::FirstPatchDownloadExceptionByCantUseNetwork(std::shared_ptr<IDownloader> downloader,
                                                                                         Network reachability)
    : FirstPatchDownloadException(ReachabilityName(reachability), std::move(downloader)) {}

FirstPatchDownloadingException::FirstPatchDownloadingException(std::shared_ptr<IDownloader> downloader, const std::string& tag,
                                                               const std::string& fileName, std::exception_ptr error)
    : FirstPatchDownloadException(Format("[ {0} ] {1} download error: {2}", tag, fileName, MessageOf(error)), std::move(downloader)),
      Error(error) {
    // A full device gets its own message instead of the default key. The test looks at error
    // itself, not at a failure wrapped inside it.
    if (IsFailure<NotEnoughFreeSpaceException>(error)) MessageStringKey = "Download_UI_010";
}

InvalidResourcesFoundException::InvalidResourcesFoundException(std::shared_ptr<IDownloader> downloader,
                                                               std::vector<std::string> invalidFiles)
    : FirstPatchDownloadException(Format("Invalid {0} resources found.", invalidFiles.size()), std::move(downloader)),
      InvalidFiles(std::move(invalidFiles)) {}

} // namespace game
