#include "server/sites.h"
#include "engine/data/json.h"
#include "engine/text/utf.h"

namespace server {
using engine::Json;

namespace {

bool IsTicketRequest(const Request& request) {
    return request.method == "POST" && request.path.starts_with("/tickets/") && request.path.ends_with("/ver1/ticket/url");
}

// The link names who has invited.
Response MakeTicket(const Request& request) {
    Json answer = Json::Object({{"result", false}});
    for (const std::string& field : engine::Split(request.body, "&")) {
        if (!field.starts_with("hostPid=")) continue;
        answer = Json::Object({{"result", true}, {"url", "http://" + std::string(request.Header("Host")) + "/invitation?" + field}});
    }
    return {.type = "application/json", .body = answer.Print()};
}

} // namespace

bool IsSiteRequest(const Request& request) {
    const std::string& path = request.path;
    bool isPage = path.starts_with("/help/") || path == "/terms" || path == "/privacy" || path == "/store" || path == "/invitation";
    return IsTicketRequest(request) || (request.method == "GET" && isPage);
}

Response ServeSite(const Request& request) {
    if (IsTicketRequest(request)) return MakeTicket(request);
    return {.body = "This demo runs on your own machine and sends nothing elsewhere.\nThe publisher's page " + request.path +
                    " would be here.\n"};
}

} // namespace server
