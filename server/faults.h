// Faults that a tour has ordered, each for the next matching request only. An order is a JSON object, posted to "/tour/fail":
//     {"packet": 210, "code": 201}       refuses the packet with this error code
//     {"packet": 210, "drop": true}      carries the packet out and loses the answer
//     {"file": "cards.ab", "cut": 1000}  breaks the transfer of a file whose address holds this text after so many bytes
// An order that names neither a packet nor a file is for the next packet of any kind. But no such order refuses the repeat of a packet
// whose answer was lost: that has been carried out, and the game would not know of it.
#pragma once
#include "engine/data/json.h"
#include "server/http.h"

namespace server {

class Faults {
  public:
    static bool IsOrder(const Request& request) { return request.method == "POST" && request.path == "/tour/fail"; }

    Response Order(const Request& request);
    // Answers the request by `serve`, unless a fault gets in the way.
    Response Serve(const Request& request, const HttpServer::Handler& serve);

  private:
    bool IsFor(const engine::Json& order, const Request& request) const;
    engine::Json TakeOrderFor(const Request& request);

    std::vector<engine::Json> orders;
    std::string unansweredPacket; // The path and body of the last packet whose answer was lost.
};

} // namespace server
