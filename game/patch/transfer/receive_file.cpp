#include "game/patch/transfer/receive_file.h"
#include "engine/data/files.h"
#include "engine/text/format.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/file_helpers.h"
#include "game/common/errors/download_exceptions.h"
#include "game/net/packet/packet_define.h"
#include "game/patch/transfer/fragment_writer.h"

namespace game {
namespace {

constexpr size_t FragmentSize = 512 * 1024;

// A server need not honour a Range header, so an answer is classified before its body is appended to a partial file.
enum class RangeAnswer {
    AsAsked, // the body continues the file, or the request has failed
    WholeFile, // the body replaces the file
    Unusable, // the file must be asked for again, from its first byte
};

} // namespace

static RangeAnswer ClassifyRangeAnswer(const HttpResponse& response, long offset) {
    constexpr int RangeNotSatisfiable = 416;
    if (offset > 0 && response.status == RangeNotSatisfiable) return RangeAnswer::Unusable;
    if (!response.IsSuccess() || response.From() == offset) return RangeAnswer::AsAsked;
    return response.From() == 0 ? RangeAnswer::WholeFile : RangeAnswer::Unusable;
}

Async<HttpResponse> ReceiveFile(HttpRequest request, std::string path, long maxLength, Reporter<ReceivedBytes> received) {
    request.connectTimeOut = PacketDefine::Instance().HTTP_CONNECT_TIMEOUT;
    request.timeOut = PacketDefine::Instance().HTTP_TIMEOUT;
    request.from = std::max(FileLength(path), 0L);
    std::optional<HttpTransfer> transfer(std::in_place, request, FragmentSize);
    std::string fragment = co_await transfer->Fragment();

    RangeAnswer answer = ClassifyRangeAnswer(transfer->Response(), request.from);
    if (answer != RangeAnswer::AsAsked) {
        DeleteAll(path);
        received({});
    }
    if (answer == RangeAnswer::Unusable) {
        request.from = 0;
        transfer.emplace(request, FragmentSize);
        fragment = co_await transfer->Fragment();
    }
    if (!transfer->Response().IsSuccess()) co_return transfer->Response();

    long contentLength = Extensions::ToLong(transfer->Response().Header("content-length"));
    FragmentWriter file(path); // This also creates a file that has no bytes.
    long length = FileLength(path);
    while (!fragment.empty()) {
        if (length + long(fragment.size()) > maxLength) {
            DeleteAll(path);
            received({});
            throw FileDownloadException(Format("[ {0} ] is longer than its {1} bytes", request.url, maxLength));
        }
        length = co_await file.Append(std::move(fragment));
        received({length, contentLength});
        fragment = co_await transfer->Fragment();
    }
    bool isComplete = transfer->Response().state == HttpState::Finished;
    if (isComplete) {
        co_await file.Sync();
        FileHelpers::IOSSetNoBackupFlag(path);
    }
    co_return transfer->Response();
}

} // namespace game
