#include "game/settings/publisher_sites.h"
#include "engine/core/stage.h"
#include "game/sdk/session/configuration.h"

namespace game {

std::string PublisherSites::Help() { return engine::Stage::Settings().server + "/help"; }

std::string PublisherSites::Tickets() {
    std::string zone = CorvaneS::Configuration::GetZone();
    return zone == "dev" || zone == "real" ? engine::Stage::Settings().server + "/tickets/" + zone : "";
}

} // namespace game
