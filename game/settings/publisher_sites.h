// Where the publisher has its own pages and services. The addresses are service settings.
#pragma once
#include <string>

namespace game {

struct PublisherSites {
    // Returns the address of the site with the terms and policies.
    static std::string Help();
    // Returns the address of the service that makes invitation links, or an empty text if the zone has none.
    static std::string Tickets();
};

} // namespace game
