// What the players own and gain, in the records that answers carry.
#pragma once
#include "server/players.h"

namespace server {

Json Belongings(const Player& player, const char* kind); // a list: "items", "mcards" or "costumes"
void GiveFirstThings(Player& player); // what a new account begins with

// These give the thing's record as it is then. Taking more than there is takes nothing and gives none.
Json GiveItem(Player& player, long gdid, int count); // below 0: takes
Json GiveCard(Player& player, long gdid, int count);
Json GiveCostume(Player& player, long gdid);

// Everything at once: {"gold": 300, "exp": 50, "items": [{"gdid": 101600001, "cnt": 2}], "intimacy": [{"btid": 4, "amount": 20}]}.
// Gives the answer's "rw".
Json Reward(Player& player, const Json& wanted);

} // namespace server
