/*
 * Answers web requests with what the server holds itself: a ticket request gets JSON with a link,
 * and a page gets the fixed text below. IsSiteRequest has to be asked first, because ServeSite
 * looks at no page's path and gives the text for whatever is not a ticket request. The link from
 * MakeTicket leads to /invitation, which is one of those pages.
 */
#include "server/sites.h"
#include "engine/data/json.h"
#include "engine/text/utf.h"

namespace server {
using engine::Json;

// The terms, the privacy policy and the help all come down to this.
constexpr const char* AboutThisEdition = R"(<!DOCTYPE html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>quelt</title>
<style>
  body { margin: 0; padding: 10vh 6vw; background: #4b2a86; font: 1.1rem/1.6 sans-serif; color: #3d2463 }
  p { max-width: 34rem; margin: 0 auto 1rem; padding: 1.2rem 1.6rem; background: #fff8f0; border-radius: 1.2rem }
</style>
<p lang="ko">이 게임은 이 컴퓨터에서만 실행돼요. 닉네임과 플레이 기록도 여기에만 저장되고, 밖으로 보내지 않아요. 무료로 즐길 수 있어요.
<p lang="en">This game runs on your own computer. Your nickname and your record of play stay here and are sent to nobody. Playing is free.
<p lang="ja">このゲームはこのパソコンの中だけで動きます。名前とプレイ記録もここに保存され、外には送られません。無料で遊べます。
)";

static bool IsTicketRequest(const Request& request) {
    return request.method == "POST" && request.path.starts_with("/tickets/") && request.path.ends_with("/ver1/ticket/url");
}

// The link names who has invited.
static Response MakeTicket(const Request& request) {
    // This stays the answer if the body has no hostPid.
    Json answer = Json::Object({{"result", false}});
    for (const std::string& field : engine::Split(request.body, "&")) {
        if (!field.starts_with("hostPid=")) continue;
        // The field goes into the link whole, name included: the body a=1&hostPid=7 gives
        // /invitation?hostPid=7 on the host that the request was addressed to.
        answer = Json::Object({{"result", true}, {"url", "http://" + std::string(request.Header("Host")) + "/invitation?" + field}});
    }
    return {.type = "application/json", .body = answer.Print()};
}

bool IsSiteRequest(const Request& request) {
    const std::string& path = request.path;
    bool isPage = path.starts_with("/help/") || path == "/terms" || path == "/privacy" || path == "/store" || path == "/invitation";
    return IsTicketRequest(request) || (request.method == "GET" && isPage);
}

Response ServeSite(const Request& request) {
    if (IsTicketRequest(request)) return MakeTicket(request);
    return {.type = "text/html", .body = AboutThisEdition};
}

} // namespace server
