/*
 * Turns the deliveries of an Http implementation into values that coroutines can await. Deliver
 * queues each non-empty text, stores the rest as the response and raises an event that wakes
 * Fragment. Fragment empties the queue in order before it heeds the end, so text that arrived
 * earlier is not lost. Send builds on a transfer in one piece.
 */
#include "engine/net/http.h"
#include "engine/core/slow_work.h"
#include "engine/data/words.h"
#include <charconv>

namespace engine {

NAMES(HttpState, Initial, Queued, Processing, Finished, Error, Aborted, ConnectionTimedOut, TimedOut)

constexpr int PartialContent = 206;

std::string HttpResponse::Header(std::string_view name) const {
    for (const HttpField& header : headers)
        if (EqualsIgnoreCase(header.name, name)) return header.value;
    return "";
}

std::int64_t HttpResponse::From() const {
    if (status != PartialContent) return 0;
    constexpr std::string_view Unit = "bytes ";
    std::string range = Header("content-range"); // "bytes 300-999/1000"
    std::int64_t from = -1;
    bool isInBytes = EqualsIgnoreCase(range.substr(0, Unit.size()), Unit);
    if (isInBytes) std::from_chars(range.data() + Unit.size(), range.data() + range.size(), from);
    return from;
}

Async<HttpResponse> Http::Send(HttpRequest request) {
    HttpTransfer transfer(std::move(request));
    std::string body = co_await transfer.Fragment();
    co_await transfer.Fragment(); // There is no further fragment, so this waits for the end.
    co_await RealSeconds(SlowWork::Instance().seconds);
    HttpResponse response = transfer.Response();
    if (response.state == HttpState::Finished) response.text = std::move(body);
    co_return response;
}

HttpTransfer::HttpTransfer(HttpRequest request, size_t fragmentSize)
    : http(&Http::Instance()), id(++http->lastId), isWhole(fragmentSize == Whole) {
    response.state = HttpState::Queued;
    response.tag = request.tag;
    const std::string& server = Stage::Settings().server; // The local server follows the clock of this run.
    if (!server.empty() && request.url.starts_with(server)) request.headers.push_back({"Game-Clock", std::to_string(Time::Utc())});
    http->Begin(id, std::move(request), fragmentSize, this);
}

HttpTransfer::~HttpTransfer() {
    // A whole transfer is left running, so cancelling Send does not call its request back.
    if (!isWhole) Abort();
}

void HttpTransfer::Abort() {
    if (http && !HasEnded()) http->Abort(id);
}

Async<std::string> HttpTransfer::Fragment() {
    while (fragments.empty() && !HasEnded()) co_await delivered;
    if (fragments.empty()) co_return "";
    std::string next = std::move(fragments.front());
    fragments.erase(fragments.begin());
    if (http) http->OnFragmentTaken(id);
    co_return next;
}

void HttpTransfer::Deliver(HttpResponse update) {
    if (!update.text.empty()) fragments.push_back(std::exchange(update.text, {}));
    update.tag = response.tag;
    // The new state must be in place before the event, because Fragment checks it on waking.
    response = std::move(update);
    delivered(response.state);
}

} // namespace engine
