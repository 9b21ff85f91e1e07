#include "engine/net/http.h"
#include "engine/core/slow_work.h"
#include "engine/data/words.h"
#include <charconv>

namespace engine {

NAMES(HttpState, Initial, Queued, Processing, Finished, Error, Aborted, ConnectionTimedOut, TimedOut)

constexpr int PartialContent = 206;

std::string HttpResponse::Header(std::string_view name) const {
    for (const HttpField& header : Headers)
        if (EqualsIgnoreCase(header.Name, name)) return header.Value;
    return "";
}

std::int64_t HttpResponse::From() const {
    if (Status != PartialContent) return 0;
    constexpr std::string_view Unit = "bytes ";
    const std::string range = Header("content-range"); // "bytes 300-999/1000"
    std::int64_t from = -1;
    const bool isInBytes = EqualsIgnoreCase(range.substr(0, Unit.size()), Unit);
    if (isInBytes) std::from_chars(range.data() + Unit.size(), range.data() + range.size(), from);
    return from;
}

Async<HttpResponse> Http::Send(HttpRequest request) {
    HttpTransfer transfer(std::move(request));
    std::string body = co_await transfer.Fragment();
    co_await transfer.Fragment(); // There is no further fragment, so this waits for the end.
    co_await RealSeconds(SlowWork::Instance().Seconds);
    HttpResponse response = transfer.Response();
    if (response.State == HttpState::Finished) response.Text = std::move(body);
    co_return response;
}

HttpTransfer::HttpTransfer(HttpRequest request, size_t fragmentSize)
    : http(&Http::Instance()), id(++http->lastId), isWhole(fragmentSize == Whole) {
    response.State = HttpState::Queued;
    response.Tag = request.Tag;
    const std::string& server = Stage::Settings().server; // The local server follows the clock of this run.
    if (!server.empty() && request.Url.starts_with(server)) request.Headers.push_back({"Game-Clock", std::to_string(Time::Utc())});
    http->Begin(id, std::move(request), fragmentSize, this);
}

HttpTransfer::~HttpTransfer() {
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
    if (!update.Text.empty()) fragments.push_back(std::exchange(update.Text, {}));
    update.Tag = response.Tag;
    response = std::move(update);
    delivered(response.State);
}

} // namespace engine
