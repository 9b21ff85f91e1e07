// The client repeats a request whose answer was lost. Replayed<Handler> answers such a repeat as before, without acting twice:
//     {PacketId::QUEST_REWARD, Replayed<ClaimQuest>}
#pragma once
#include "server/feature.h"

namespace server {

void HandleOrReplay(Call& call, Handler handler);

template <Handler handler> void Replayed(Call& call) { HandleOrReplay(call, handler); }

} // namespace server
