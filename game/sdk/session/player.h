// A player as the authentication service reports it.
#pragma once
#include "engine/core/ordered_map.h"

namespace CorvaneS {

struct Player {
    RECORD(Player)
    std::string PlayerID, GameToken, Region, JoinedCountryCode;
    engine::OrderedMap<std::string, std::string> ConnectedChannelsByAuthServer; // channel ids by channel name
    std::string ToString() const;
};

} // namespace CorvaneS
