#include "server/replay.h"

namespace server {

// Every answer raises the client's request counter "n", so only a repeat can equal the request before it.
void HandleOrReplay(Call& call, Handler handler) {
    Node& last = call.player["last_answer"];
    std::string request = call.request.Print();
    if (call.request.Has("n") && last["request"].Text() == request) {
        call.data = last["d"];
        call.common = last["c"];
        // Both went out with the lost answer. A member that exists is filled with the present state.
        call.common["uinfo"] = Json::Object();
        call.common["badge"] = Json::Object();
        return;
    }
    handler(call);
    last = Json::Object({{"request", request}, {"d", call.data}, {"c", call.common}});
}

} // namespace server
