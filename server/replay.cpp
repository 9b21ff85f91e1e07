#include "server/replay.h"
#include <algorithm>

namespace server {

// The client may send others before it repeats a request.
constexpr size_t KeptAnswers = 4;

// A request to the login server names no session, so that those of two sessions may be equal.
static bool CanBeRepeat(const Call& call, PacketId id) { return id >= PacketId::TOP && call.request.Has("n"); }

bool Replay(Call& call, PacketId id) {
    if (!CanBeRepeat(call, id)) return false;
    const std::list<Node>& answers = call.player["answers"].Items();
    std::string request = call.request.Print();
    auto kept = std::ranges::find_if(
        answers, [&](const Node& each) { return each["packet"].Int() == long(id) && each["request"].Text() == request; });
    if (kept == answers.end()) return false;
    Json answer = Json::Parse((*kept)["answer"].Text());
    call.data = answer["d"];
    call.common = answer["c"];
    // A member that exists is filled with the present state.
    call.common["uinfo"] = Json::Object();
    call.common["badge"] = Json::Object();
    return true;
}

void KeepAnswer(Call& call, PacketId id) {
    if (!CanBeRepeat(call, id)) return;
    Node& answers = call.player["answers"];
    std::string answer = Json::Object({{"d", call.data}, {"c", call.common}}).Print();
    answers.Append(Json::Object({{"packet", long(id)}, {"request", call.request.Print()}, {"answer", answer}}));
    if (answers.Items().size() > KeptAnswers) answers.Items().pop_front();
}

long CountRequest(Call& call) {
    Node& counter = call.player["requests"];
    counter = std::max(counter.Int(), call.request["n"].Int(0));
    return counter.Int();
}

} // namespace server
