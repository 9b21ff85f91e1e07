/*
 * Fetches a file as one text, piece by piece. GetText asks for the headers first and then
 * transfers the content, and Check turns a failure of either step into an exception, so the caller
 * gets a text that is not empty or none at all.
 */
#include "game/patch/file_downloader.h"
#include "engine/net/http.h"
#include "engine/text/format.h"
#include "game/common/errors/download_exceptions.h"

namespace game {
namespace {

constexpr size_t FragmentSize = 1 << 20;

void Check(const std::string& address, const HttpResponse& response) {
    // This test comes first, because an aborted request is not Finished either and would be
    // reported as a failed download.
    if (response.State == HttpState::Aborted) throw FileDownloadCancelException();
    if (response.State != HttpState::Finished)
        throw FileDownloadException(Format("[ {0} ] request state {1}, execption: {2}, res status code: {3}", address,
                                           NameOf(NamesOf(response.State), long(response.State)),
                                           response.Failure.empty() ? "None" : response.Failure,
                                           response.Status ? std::to_string(response.Status) : ""));
    // A finished request may still carry an error status such as 404.
    if (!response.IsSuccess()) throw FileDownloadHTTPStatusExcpetion(address, response.Status);
}

} // namespace

Async<std::string> FileDownloader::GetText(std::string address) {
    HttpRequest head(address);
    head.Method = "HEAD"; // a file that is not there costs no transfer
    Check(address, co_await Http::Send(head));

    HttpTransfer transfer(HttpRequest(address), FragmentSize);
    std::string text;
    while (true) {
        std::string fragment = co_await transfer.Fragment();
        // An empty fragment ends the loop, but only the check below tells whether the transfer
        // succeeded.
        if (fragment.empty()) break;
        text += fragment;
    }
    Check(address, transfer.Response());
    if (text.empty()) throw FileDownloadException("[ " + address + " ] is empty");
    co_return text;
}

} // namespace game
