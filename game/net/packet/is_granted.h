// For a caller that has nothing to add to a refusal, of which the packet layer has told the player:
//     if (!co_await IsGranted(LoadList())) co_return;
#pragma once
#include "engine/core/host.h"
#include "game/net/packet/packet_exception.h"

namespace game {

// Awaits a request, and returns false if the server has refused it. The request's own result is dropped.
template <class Result> engine::Async<bool> IsGranted(engine::Async<Result> request) {
    try {
        co_await request;
    } catch (const PacketException&) {
        co_return false;
    }
    co_return true;
}

// Does the same for work whose caller awaits nothing. It ends with the host, so it can be a Routine or a button's handler:
//     loading = UnlessRefused(*this, LoadPage());
inline engine::Async<> UnlessRefused(const engine::Host&, engine::Async<> work) { co_await IsGranted(std::move(work)); }

} // namespace game
