// Finds loops that pay: purchases, draws and missions that can be repeated without limit and end with more of what they began with.
#pragma once
#include "server/tables.h"

namespace economy {

// Prints each currency's best loop. Returns whether none of them pays.
bool PrintLoops(server::Tables& tables);

} // namespace economy
