/*
 * Copies the two network settings out of the manager, so SetAdNetworkConfigure has to run first;
 * defaultUnitId stays as it was.
 */
#include "game/shared_ui/ads/ad_network_config.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"

namespace game {

void AdNetworkConfig::OnSdkConfiguration(AdSdkConfiguration& configuration) {
    const CInappAdsManager& ads = CInappAdsManager::Instance();
    configuration.networkAppId = ads.AdNetworkAppId;
    configuration.networkZoneIds = ads.AdNetworkZoneId;
}

} // namespace game
