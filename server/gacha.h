// What other features need of the gacha.
#pragma once
#include "server/call.h"

namespace server {

// Gives what so many draw tickets yield from the box that their "Item_Value" names. A ticket that lets the player pick gives the
// card of `chosenId`, and refuses the packet if its box has no such card. Goods that are no cards are also listed under "mail"/"rw".
void OpenTicket(Call& call, long itemId, long count, long chosenId);

} // namespace server
