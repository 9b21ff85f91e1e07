/*
 * Fetches single items as coroutines and turns failed responses into exceptions. Texts and
 * pictures are held in memory, DownloadCore passes the body on in chunks, and saved files go
 * through SaveWithin. That one clears the path, asks for the length, checks the free space and
 * then repeats TransferRest on the same partial file until it succeeds or the attempts run out.
 * For a listed file, SaveUnlessPresent puts a claim on the destination around this and validates
 * the result.
 */
#include "game/patch/transfer/file_downloader.h"
#include "engine/core/time.h"
#include "engine/net/http.h"
#include "engine/render/sprite.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/file_helpers.h"
#include "game/common/errors/common_client_exception.h"
#include "game/common/errors/download_exceptions.h"
#include "game/net/packet/packet_define.h"
#include "game/patch/lists/validate_data_file.h"
#include "game/patch/transfer/destination_claim.h"
#include "game/patch/transfer/download_handle_impl.h"
#include "game/patch/transfer/receive_file.h"
#include <filesystem>

namespace game {

constexpr size_t FragmentSize = 1 << 20;
// A file may grow to this length if the server states none.
constexpr long MaxUnstatedLength = HttpTransfer::MaxWholeBytes;
// This counts the first try too: with 3, the loops wait after failures 1 and 2 and throw at
// failure 3.
constexpr int Attempts = PacketDefine::RETRY_COUNT_FOR_NETWORK_ERROR;

static HttpRequest CreateRequest(const std::string& address) {
    HttpRequest request(address);
    request.connectTimeOut = PacketDefine::Instance().HTTP_CONNECT_TIMEOUT;
    return request;
}

// An answer with a bad status gets an exception type of its own, which GetTextWithRetries needs to
// choose its error code. The comparison relies on the failed states coming after Finished in the
// enum.
static void ThrowIfFailed(const std::string& address, const HttpResponse& response) {
    if (response.state == HttpState::Aborted) throw FileDownloadCancelException();
    if (response.state > HttpState::Finished)
        throw FileDownloadException(Format("[ {0} ] request state {1}, execption: {2}, res status code: {3}", address,
                                           NameOf(NamesOf(response.state), long(response.state)),
                                           response.failure.empty() ? "None" : response.failure,
                                           response.status ? std::to_string(response.status) : ""));
    if (!response.IsSuccess()) throw FileDownloadHTTPStatusExcpetion(address, response.status);
}

// An abort is not told apart here, so callers test for it first.
static void ThrowIfNetworkOrHttpError(const std::string& address, const HttpResponse& response) {
    if (response.state > HttpState::Finished) throw FileDownloadException(Format("[ {0} ] network error, {1}", address, response.failure));
    if (!response.IsSuccess()) throw FileDownloadException(Format("[ {0} ] {1}, {2}", address, response.status, response.failure));
}

static long ContentLength(const HttpResponse& response) { return Extensions::ToLong(response.Header("content-length")); }

static bool IsLocalAddress(const std::string& address) { return address.starts_with("file:"); }

static long LocalFileLength(const std::string& address) {
    constexpr std::string_view Prefix = "file://";
    long length = FileLength(address.starts_with(Prefix) ? address.substr(Prefix.size()) : address);
    if (length < 0) throw FileMissing(address);
    return length;
}

static Async<HttpResponse> SendHead(std::string address) {
    HttpRequest head = CreateRequest(address);
    head.method = "HEAD";
    return Http::Send(head);
}

// Reports the bytes of each write. A file that starts over takes back what it has reported.
static Async<> TransferRest(std::string address, std::string path, long maxLength, Reporter<long> written) {
    // Counting starts at the bytes on disk, because an earlier attempt has already reported them.
    // If 40 are there and a write brings the file to 65, 25 are reported; if the file starts over
    // instead, -40 are.
    long reported = std::max(FileLength(path), 0L);
    // Capturing by reference works because this coroutine's frame stays alive while it awaits
    // ReceiveFile.
    HttpResponse response = co_await ReceiveFile(HttpRequest(address), path, maxLength, [&](ReceivedBytes received) {
        long added = received.FileLength - std::exchange(reported, received.FileLength);
        if (written && added != 0) written(added);
    });
    ThrowIfFailed(address, response);
}

namespace {

// Deletes a file unless it has been kept.
class PartialFile {
  public:
    explicit PartialFile(std::string path) : path(std::move(path)) {}

    // A copy would delete the file when it goes, even if the other object has kept it.
    PartialFile(const PartialFile&) = delete;

    // This also runs when the coroutine is abandoned, since destroying its frame destroys its
    // locals. The error code overload keeps a failed removal from throwing out of the destructor.
    ~PartialFile() {
        std::error_code ignored;
        if (!isKept) std::filesystem::remove(path, ignored);
    }

    void Keep() { isKept = true; }

  private:
    std::string path;
    bool isKept = false;
};

} // namespace

static bool IsAlreadyDownloadedFile(DownloadData entry) { return entry.IsAlreadyDownloadedFile(); }

// Saves a file of this size at most, and returns its path. Without a listed size, the one that the server states counts.
static Async<std::string> SaveWithin(std::optional<long> listedSize, std::string address, std::string path, Reporter<long> written) {
    // Whatever was at the path is deleted, so the first attempt starts at byte 0 and later ones
    // continue only what this call has written.
    FileDownloader::CreatePath(path);
    PartialFile file(path);
    long statedLength = co_await FileDownloader::GetLength(address); // This fails for a missing file, before any transfer.
    long length = listedSize.value_or(statedLength);
    // A listed size is the limit even if it is 0. Without one, a stated length of 500 allows 500
    // bytes, and a stated length of 0 allows MaxUnstatedLength.
    long maxLength = listedSize || length > 0 ? length : MaxUnstatedLength;
    co_await FileHelpers::HasEnoughFreeSpaceAsObservable(ToStorageMegabytes(length));
    for (int attempt = 1;; ++attempt) {
        try {
            co_await TransferRest(address, path, maxLength, written);
            break;
        } catch (const std::exception&) {
            if (attempt == Attempts) throw;
        }
        // The wait stands behind the handler because C++ does not allow co_await inside a catch
        // block.
        co_await RealSeconds(PacketDefine::RETRY_DELAY_FOR_NETWORK_ERROR);
    }
    file.Keep();
    co_return path;
}

static Async<std::string> SaveUnlessPresent(std::shared_ptr<const DownloadData> entry, Reporter<long> written) {
    while (DestinationClaim::IsTaken(entry->Destination)) co_await NextFrame();
    // Nothing is awaited between the last test and this claim, so no other coroutine on this
    // thread can take the destination in between. The claim lasts through the validation.
    DestinationClaim claim(entry->Destination);
    if (co_await OnWorker(IsAlreadyDownloadedFile, *entry)) {
        // A file that is already there counts in one step, so a caller that adds up the reports
        // still arrives at the full size.
        if (written) written(entry->Size);
        co_return entry->Destination;
    }
    co_await SaveWithin(entry->Size, entry->Source, entry->Destination, written);
    // The transfer limits only how long the file may grow, so a file that is too short or has
    // other content is found here.
    if (co_await ValidateDataFile::Validation(entry) == ValidateDataFile::State::VALID) co_return entry->Destination;
    // SaveWithin has already kept the file, so its guard no longer removes it.
    DeleteAll(entry->Destination);
    throw FileDownloadException("[ " + entry->Source + " ] is not the file that the list describes");
}

Async<long> FileDownloader::GetLength(std::string address) {
    if (IsLocalAddress(address)) co_return LocalFileLength(address);
    HttpResponse response = co_await SendHead(address);
    ThrowIfFailed(address, response);
    co_return ContentLength(response);
}

Async<std::string> FileDownloader::GetText(std::string address) {
    co_await GetLength(address); // This fails for a missing file, before any transfer.
    // A transfer in one fragment has a largest size, and one time limit for all of it.
    HttpTransfer transfer(CreateRequest(address));
    std::string text = co_await transfer.Fragment();
    co_await transfer.Fragment(); // There is no second fragment, so this waits for the transfer's end.
    ThrowIfFailed(address, transfer.Response());
    if (text.empty()) throw FileDownloadException("[ " + address + " ] is empty");
    co_return text;
}

// The last failure alone decides the code. After two timeouts and a 404, statusError is thrown
// with the text "404"; after a 404 and two timeouts, requestError is.
Async<std::string> FileDownloader::GetTextWithRetries(std::string address, ERROR_CODE requestError, ERROR_CODE statusError) {
    for (int attempt = 1;; ++attempt) {
        try {
            co_return co_await GetText(address);
        } catch (const FileDownloadHTTPStatusExcpetion& failure) {
            if (attempt == Attempts) throw CommonClientException(statusError, std::to_string(failure.Status));
        } catch (const FileDownloadException&) {
            if (attempt == Attempts) throw CommonClientException(requestError);
        }
        co_await RealSeconds(PacketDefine::RETRY_DELAY_FOR_NETWORK_ERROR);
    }
}

Async<Sprite> FileDownloader::GetTexture(std::string address) {
    std::string bytes = co_await GetText(address);
    // The picture is decoded on a worker, and the sprite is made from the result once the await
    // has returned.
    co_return Sprite::Of(co_await OnWorker(ReadPicture, std::move(bytes)));
}

void FileDownloader::CreatePath(const std::string& path) {
    FileHelpers::CreatePathIfNotExist(std::filesystem::path(path).parent_path());
    DeleteAll(path);
}

Async<std::string> FileDownloader::Save(std::string address, std::string path, Reporter<long> written) {
    return SaveWithin({}, std::move(address), std::move(path), std::move(written));
}

// The entry is copied before the coroutine starts, because the caller's reference may end while
// the coroutine is suspended.
Async<std::string> FileDownloader::Save(const DownloadData& entry, Reporter<long> written) {
    return SaveUnlessPresent(std::make_shared<DownloadData>(entry), std::move(written));
}

Async<long> FileDownloader::GetFileLength(std::string address) {
    if (IsLocalAddress(address)) co_return LocalFileLength(address);
    HttpResponse response = co_await SendHead(address);
    if (response.state == HttpState::Aborted) throw FileDownloadException("User cancel");
    ThrowIfNetworkOrHttpError(address, response);
    co_return ContentLength(response);
}

Async<> FileDownloader::DownloadCore(std::string address, Reporter<std::string> onChunk, Reporter<float> progress) {
    DownloadHandleImpl handler([&onChunk](std::string chunk, long, long) { onChunk(std::move(chunk)); });
    HttpTransfer transfer(CreateRequest(address), FragmentSize);
    while (true) {
        std::string chunk = co_await transfer.Fragment();
        // The body of an error response is not passed on, so the text of a 404 page does not reach
        // onChunk.
        if (chunk.empty() || !transfer.Response().IsSuccess()) break;
        handler.ReceiveContentLength(ContentLength(transfer.Response()));
        handler.ReceiveData(chunk);
        if (progress) progress(handler.GetProgress());
    }
    // The loop ends in the same way for a finished and a broken transfer, so the outcome is judged
    // here. By then onChunk may have received part of the body.
    if (transfer.Response().state == HttpState::Aborted) throw FileDownloadCancelException();
    ThrowIfNetworkOrHttpError(address, transfer.Response());
}

} // namespace game
