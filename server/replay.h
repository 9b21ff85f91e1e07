// The client repeats a request whose answer was lost. The repeat gets that answer, and nothing is paid or given twice.
#pragma once
#include "server/call.h"

namespace server {

// If the sender's request has been carried out before, fills in that answer and returns true.
bool Replay(Call& call, PacketId id);
void KeepAnswer(Call& call, PacketId id);

// Returns the answer's "n", from which the client numbers its next requests. It never falls, even if a repeat comes late. So two requests
// are equal only if the second is a repeat, or was sent before the first was answered.
long CountRequest(Call& call);

} // namespace server
