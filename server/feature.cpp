/*
 * Gathers the features that register themselves and turns their packet lists into one table of
 * handlers.
 */
#include "server/feature.h"

namespace server {

// A static local is built on first use, so registrations from other files work in any order of
// initialisation.
static std::vector<Feature>& Registry() {
    static std::vector<Feature> features;
    return features;
}

RegisteredFeature::RegisteredFeature(Feature feature) { Registry().push_back(std::move(feature)); }

const std::vector<Feature>& AllFeatures() { return Registry(); }

std::map<PacketId, Handler> CollectHandlers(const std::vector<Feature>& features) {
    std::map<PacketId, Handler> handlers;
    for (const Feature& feature : features)
        for (const auto& [id, handler] : feature.packets)
            if (!handlers.emplace(id, handler).second) throw std::runtime_error("packet " + std::to_string(int(id)) + " has two handlers");
    return handlers;
}

} // namespace server
