/*
 * Serves HTTP on the loopback address through libmicrohttpd, turning each exchange into one
 * Request for the handler and one Response from it. OnRequest gathers head and body in a Request
 * that hangs on the library's state pointer, calls the handler once the body is whole, and then
 * sends raw bytes, a file or a text. For files, ParseRange chooses the bytes and FileBody feeds
 * them to the library in blocks. OnRequestEnded frees the Request.
 */
#include "server/http.h"
#include "engine/data/files.h"
#include "engine/data/words.h"
#include <arpa/inet.h>
#include <charconv>
#include <cstring>
#include <microhttpd.h>
#include <sys/resource.h>
#include <unistd.h>

namespace server {

// 16 MiB, held against both the announced length and the bytes that really arrive.
constexpr size_t MaxBodySize = 1 << 24;
constexpr size_t FileBlock = 1 << 18;
constexpr unsigned MaxConnections = 4096;

// The whole text must be a number of 0 or more, so "", "12x", "-5" and a number too large for long
// all fail. After a failure `number` may have been overwritten, so it must not be used.
static bool ParseCount(std::string_view text, long& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && number >= 0;
}

namespace {

struct ByteRange {
    long first, last;

    // Both ends belong to the range: 5 to 9 is 5 bytes. An empty file gives 0 to -1, which is 0
    // bytes.
    long Length() const { return last - first + 1; }
};

} // namespace

// Reads "bytes=5-", "bytes=5-9" or "bytes=-5". Any other form asks for the whole file, and gives null.
static std::optional<ByteRange> ParseRange(std::string_view header, long size) {
    constexpr std::string_view Unit = "bytes=";
    size_t dash = header.find('-');
    if (!header.starts_with(Unit) || dash == header.npos) return std::nullopt;
    std::string_view firstText = header.substr(Unit.size(), dash - Unit.size()), lastText = header.substr(dash + 1);
    if (firstText.empty() && lastText.empty()) return std::nullopt;
    // For "bytes=5-" the end stays at the file's last byte.
    long first = 0, last = size - 1;
    // A list such as "bytes=0-5,10-20" fails here, as "5,10-20" is no number, and so the whole
    // file is sent.
    if (!lastText.empty() && !ParseCount(lastText, last)) return std::nullopt;
    // Without a first number, the second one is a length counted from the end. Of 100 bytes,
    // "bytes=-5" gives 95 to 99, and "bytes=-500" starts at 0.
    if (firstText.empty()) return ByteRange{std::max(0L, size - last), size - 1};
    if (!ParseCount(firstText, first)) return std::nullopt;
    // A start beyond the end is kept as it is: "bytes=200-" of 100 bytes gives 200 to 99. The
    // length is then negative, which SendFile answers with status 416.
    return ByteRange{first, std::min(last, size - 1)};
}

namespace {

// The part of a file that a response sends.
struct FileBody {
    engine::OpenFile file;
    long start = 0, length = 0;

    static ssize_t Read(void* self, std::uint64_t sent, char* buffer, size_t capacity) {
        auto& body = *static_cast<FileBody*>(self);
        std::string bytes(std::min(capacity, size_t(body.length) - sent), 0);
        // If `length` is shorter than the size promised to the client, no bytes are left at the
        // cut, and this error makes the library break the connection. A failed read ends the same
        // way.
        if (bytes.empty() || !body.file.Read(body.start + long(sent), bytes)) return MHD_CONTENT_READER_END_WITH_ERROR;
        std::memcpy(buffer, bytes.data(), bytes.size());
        return ssize_t(bytes.size());
    }

    static void Free(void* self) { delete static_cast<FileBody*>(self); }
};

} // namespace

static MHD_Result Queue(MHD_Connection* connection, int status, MHD_Response* body, const Headers& headers) {
    for (const auto& [name, value] : headers) MHD_add_response_header(body, name.c_str(), value.c_str());
    MHD_Result result = MHD_queue_response(connection, status, body);
    // This gives up only our own reference. The library holds another until the queued response
    // has been sent.
    MHD_destroy_response(body);
    return result;
}

static MHD_Result SendText(MHD_Connection* connection, int status, std::string text, const Headers& headers = {}) {
    if (text.empty() && status >= MHD_HTTP_BAD_REQUEST) text = MHD_get_reason_phrase_for(status);
    // The text is gone when this function returns, before the library sends it, so the library
    // must make a copy.
    return Queue(connection, status, MHD_create_response_from_buffer(text.size(), text.data(), MHD_RESPMEM_MUST_COPY), headers);
}

static MHD_Result SendFile(MHD_Connection* connection, const Response& response, std::string_view rangeHeader) {
    std::unique_ptr<FileBody> body(new FileBody{engine::OpenFile(response.file)});
    if (!body->file) return SendText(connection, MHD_HTTP_NOT_FOUND, "");
    long size = body->file.Length();
    std::optional<ByteRange> requested = ParseRange(rangeHeader, size);
    if (requested && requested->Length() <= 0)
        return SendText(connection, MHD_HTTP_RANGE_NOT_SATISFIABLE, "", {{"Content-Range", "bytes */" + std::to_string(size)}});

    ByteRange range = requested.value_or(ByteRange{0, size - 1});
    // A range that covers the whole file is answered with 200, like a request without one.
    bool isPartial = range.Length() < size;
    Headers headers{{"Content-Type", response.type}, {"Accept-Ranges", "bytes"}};
    std::string span = std::to_string(range.first) + "-" + std::to_string(range.last) + "/" + std::to_string(size);
    if (isPartial) headers.emplace_back("Content-Range", "bytes " + span);
    body->start = range.first;
    // The cut counts the bytes of this response, not positions in the file. The size announced
    // below stays that of the full range: with 1000 bytes and a cut after 300, the client is
    // promised 1000 and loses the connection after 300.
    body->length = response.cutAfter < 0 ? range.Length() : std::min(range.Length(), response.cutAfter);
    // From here on the library owns the body and deletes it through FileBody::Free.
    MHD_Response* stream = MHD_create_response_from_callback(range.Length(), FileBlock, FileBody::Read, body.release(), FileBody::Free);
    return Queue(connection, isPartial ? MHD_HTTP_PARTIAL_CONTENT : MHD_HTTP_OK, stream, headers);
}

static MHD_Result SendRawAndClose(MHD_Connection* connection, const std::string& bytes) {
    // Writes to the socket past the library, which would otherwise add a status line and headers
    // of its own. MSG_NOSIGNAL keeps a client that has already gone from ending the program with
    // SIGPIPE.
    send(MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    return MHD_NO;
}

static MHD_Result AddHeader(void* request, MHD_ValueKind, const char* name, const char* value) {
    static_cast<Request*>(request)->headers.emplace_back(name, value);
    return MHD_YES;
}

// The library calls this once for the head, once for each piece of the body, and once more when the request is whole.
static MHD_Result OnRequest(void* handler, MHD_Connection* connection, const char* path, const char* method, const char*, const char* piece,
                            size_t* pieceSize, void** state) {
    // The state is null only on the first call, when just the head has arrived. The Request stored
    // now is found again by the later calls.
    if (!*state) {
        auto* request = new Request{.method = method, .path = path};
        *state = request;
        MHD_get_connection_values(connection, MHD_HEADER_KIND, AddHeader, request);
        long length = 0;
        // A length that is missing or unreadable passes here, and the check on the gathered body
        // takes over.
        bool isTooLong = ParseCount(request->Header("Content-Length"), length) && size_t(length) > MaxBodySize;
        return isTooLong ? SendText(connection, MHD_HTTP_CONTENT_TOO_LARGE, "") : MHD_YES;
    }
    auto& request = *static_cast<Request*>(*state);
    if (*pieceSize > 0) {
        // Setting the size to 0 tells the library that the whole piece has been used. Otherwise it
        // would offer the rest again.
        request.body.append(piece, std::exchange(*pieceSize, 0));
        return request.body.size() > MaxBodySize ? MHD_NO : MHD_YES;
    }
    // The handler sees the request only here, with its body complete.
    Response response = (*static_cast<HttpServer::Handler*>(handler))(request);
    if (response.raw) return SendRawAndClose(connection, *response.raw);
    if (!response.file.empty()) return SendFile(connection, response, request.Header("Range"));
    return SendText(connection, response.status, response.body, {{"Content-Type", response.type}});
}

static void OnRequestEnded(void*, MHD_Connection*, void** state, MHD_RequestTerminationCode) { delete static_cast<Request*>(*state); }

// A connection and its file take two descriptors.
static void RaiseDescriptorLimit() {
    rlimit files;
    getrlimit(RLIMIT_NOFILE, &files);
    // Lifts the soft limit to the hard one, which a process may do without special rights. The
    // 4096 connections, each with a file, would need 8192 descriptors.
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
}

std::string_view Request::Header(std::string_view name) const {
    for (const auto& [header, value] : headers)
        if (engine::EqualsIgnoreCase(header, name)) return value;
    // The first header that matches wins if a name occurs twice.
    return "";
}

HttpServer::HttpServer(int port, Handler handler) : handler(std::move(handler)) {
    RaiseDescriptorLimit();
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    daemon =
        MHD_start_daemon(MHD_USE_POLL_INTERNAL_THREAD, port, nullptr, nullptr, OnRequest, &this->handler, MHD_OPTION_SOCK_ADDR, &address,
                         MHD_OPTION_CONNECTION_LIMIT, MaxConnections, MHD_OPTION_NOTIFY_COMPLETED, OnRequestEnded, nullptr, MHD_OPTION_END);
    if (!daemon) throw std::runtime_error("cannot listen on port " + std::to_string(port));
}

// Stopping the daemon first ends its thread before the member `handler` is destroyed.
HttpServer::~HttpServer() { MHD_stop_daemon(daemon); }

// Asks the daemon and not the constructor's argument, which may have been 0.
int HttpServer::Port() const { return MHD_get_daemon_info(daemon, MHD_DAEMON_INFO_BIND_PORT)->port; }

void HttpServer::Run() {
    // pause returns after a signal that was handled, hence the loop.
    for (;;) pause();
}

} // namespace server
