/*
 * Sends a reward record as JSON text to the server, in a request type of its own, and returns the
 * reward from the answer.
 */
#include "host/tour/give.h"
#include "game/net/packet/send.h"

namespace host {
using namespace game;

struct GoodsRequest : CS_BaseSendData2 {
    RECORD(GoodsRequest)
    static constexpr PACKET_ID Id = PACKET_ID(9999);
    using Answer = Json;
    std::string wanted;
};

REQUEST(GoodsRequest, wanted);

Async<RewardDB> AskForGoods(std::string wanted) {
    GoodsRequest request{.wanted = wanted};
    auto answer = co_await Send(request);
    co_return answer.Reward;
}

} // namespace host
