// Where the publisher has its own pages and services. The addresses are service settings.
#pragma once
#include <string>

namespace game {

struct PublisherSites {
    static std::string Help(); // terms, policies
    static std::string Tickets(); // links of invitations; none: this zone has no such service
};

} // namespace game
