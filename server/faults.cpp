/*
 * Keeps ordered faults in a queue and lets the oldest one that fits a request refuse it, cut its
 * transfer short or lose its answer.
 */
#include "server/faults.h"
#include "server/game.h"
#include <algorithm>

namespace server {

Response Faults::Order(const Request& request) {
    orders.push_back(Json::Parse(request.body));
    return {};
}

bool Faults::IsFor(const Json& order, const Request& request) const {
    if (!Game::IsPacket(request)) return order["file"] && request.path.find(order["file"].Text()) != std::string::npos;
    if (order["packet"]) return order["packet"].Int() == Game::PacketIdOf(request);
    // A repeat is known by having the same path and body as the packet whose answer was lost. An
    // order held back here stays queued for a later packet.
    bool wasCarriedOut = request.path + request.body == unansweredPacket;
    return !order["file"] && !(order["code"] && wasCarriedOut);
}

Json Faults::TakeOrderFor(const Request& request) {
    auto found = std::ranges::find_if(orders, [&](const Json& order) { return IsFor(order, request); });
    if (found == orders.end()) return {};
    // Copied first, since erase destroys the element.
    Json order = *found;
    orders.erase(found);
    return order;
}

Response Faults::Serve(const Request& request, const HttpServer::Handler& serve) {
    Json order = TakeOrderFor(request);
    if (order["code"])
        return {.type = "application/json", .body = Json::Object({{"e", order["code"]}, {"a", long(Game::PacketIdOf(request))}}).Print()};

    Response response = serve(request);
    response.cutAfter = order["cut"].Int(-1);
    if (!order["drop"]) return response;
    unansweredPacket = request.path + request.body;
    return {.raw = ""};
}

} // namespace server
