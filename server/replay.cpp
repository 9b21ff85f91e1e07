#include "server/replay.h"

namespace server {

// Every answer raises the client's request counter "n", so only a repeat can equal the request before it.
void HandleOrReplay(Call& call, Handler handler) {
    Node& last = call.Player["last_answer"];
    const std::string request = call.Request.Print();
    if (call.Request.Has("n") && last["request"].Text() == request) {
        call.Data = last["d"];
        call.Common = last["c"];
        // Both went out with the lost answer. A member that exists is filled with the present state.
        call.Common["uinfo"] = Json::Object();
        call.Common["badge"] = Json::Object();
        return;
    }
    handler(call);
    last = Json::Object({{"request", request}, {"d", call.Data}, {"c", call.Common}});
}

} // namespace server
