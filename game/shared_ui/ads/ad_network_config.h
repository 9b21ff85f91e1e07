// Adds the advert network's settings to the configuration with which the advert service is started.
#pragma once
#include <string>

namespace game {

struct AdSdkConfiguration {
    std::string defaultUnitId, networkAppId, networkZoneIds;
};

struct AdNetworkConfig {
    // Writes the application id and the zone ids that CInappAdsManager holds.
    static void OnSdkConfiguration(AdSdkConfiguration& configuration);
};

} // namespace game
