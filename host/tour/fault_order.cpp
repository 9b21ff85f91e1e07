/*
 * Sends the order as JSON to the server's /tour/fail and returns whether the response was a
 * success.
 */
#include "host/tour/fault_order.h"
#include "engine/net/http.h"

namespace host {
using namespace engine;

Async<bool> OrderFault(std::string serverAddress, Json order) {
    HttpResponse response = co_await Http::Send(HttpRequest(serverAddress + "/tour/fail", order.Print()));
    co_return response.IsSuccess();
}

} // namespace host
