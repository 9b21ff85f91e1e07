// Where the publisher has its own pages and services. The server of this build has them all.
#pragma once
#include <string>

namespace game {

struct PublisherSites {
    static constexpr const char* AppNumber = "1"; // of the game, in the store
    static std::string Help(); // terms, policies
    static std::string Tickets(); // links of invitations; none: this zone has no such service
};

} // namespace game
