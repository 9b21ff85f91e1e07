// The answers to the card packets.
#pragma once
#include "engine/core/async.h"
#include "engine/data/json.h"
#include "game/common/records/reward_db.h"

namespace game {

struct PacketAnswer;

struct CardAnswer {
    // Returns the member "mcard", which an answer may lack.
    Json Card() const { return Data["mcard"]; }

    Json Data;
    RewardDB Reward;
    std::optional<CARDDB> Result, Evolved;
};

// Returns nothing when the server refuses; the player has been told by then.
Async<std::optional<CardAnswer>> AwaitCardAnswer(Async<PacketAnswer> sent);
// Does the same, and stores the answer's card records in the inventory, even if the screen that asked has gone.
Async<std::optional<CardAnswer>> AwaitCardChange(Async<PacketAnswer> sent);

} // namespace game
