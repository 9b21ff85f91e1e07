/*
 * Builds the publisher's addresses from the service settings by filling in the configured server,
 * and picks the ticket service by the current zone.
 */
#include "game/settings/publisher_sites.h"
#include "engine/core/stage.h"
#include "engine/text/utf.h"
#include "game/publisher/service_settings.h"
#include "game/sdk/session/configuration.h"

namespace game {

// An address without the placeholder comes back unchanged.
static std::string Resolve(const std::string& address) { return Replaced(address, "{server}", Stage::Settings().server); }

std::string PublisherSites::Help() { return Resolve(ServiceSettings::Get().helpSite); }

std::string PublisherSites::Tickets() {
    std::string zone = CorvaneS::Configuration::GetZone();
    if (zone == "dev") return Resolve(ServiceSettings::Get().devTicketService);
    if (zone == "real") return Resolve(ServiceSettings::Get().realTicketService);
    return "";
}

} // namespace game
