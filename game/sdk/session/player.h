// A player as the authentication service reports it.
#pragma once
#include "engine/core/ordered_map.h"

namespace CorvaneS {

struct Player {
    RECORD(Player)
    std::string PlayerID, GameToken, Region, JoinedCountryCode;
    // The player's ids in the linked channels, by the channel's name.
    engine::OrderedMap<std::string, std::string> ConnectedChannelsByAuthServer;
    std::string ToString() const;
};

} // namespace CorvaneS
