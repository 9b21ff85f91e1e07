#include "game/net/cdn/cdn_config.h"
#include "game/publisher/corvane_sdk.h"

namespace game {

FIELDS(CountySettingData, countryCode, cdnAddress, timeout, retry);
FIELDS(CountySetting, data);
FIELDS(RegionSettingData, region, gameServerAddress, loginServerAddress);
FIELDS(RegionSetting, data);
FIELDS(MaintenanceMessageData, language_key, message);
FIELDS(MaintenanceMessage, language);
FIELDS(ServerTypeData, version, name, subtype);
FIELDS(ServerListData, type, corvaneZone, gameServerAddress, loginServerAddress, countrySetting, regionSetting, cdnAddress, mustUpdate,
       mustUpdateBoolean, recommendUpdate, maintenance, maintenance_complete_time, maintenanceMessage, maintenanceSkipPID,
       belowMaintenanceVersion, belowMaintenanceMessage, specMaintenanceVersion1, specMaintenanceVersion2, specMaintenanceVersion3,
       specMaintenanceVersion4, specMaintenanceMessage1, specMaintenanceMessage2, specMaintenanceMessage3, specMaintenanceMessage4,
       promotion, coupon, useLog, timeout, retryCount, gameDataVersion, resourceVersion, drmVersion, applied_language, iosTest, preDownload,
       notAllowMarketingSDKWhoCOPPAChild, isShowChinaRNAuth, IsADLive, drmDelay, iosIDFA);
FIELDS(CDNConfig, market_url, termsofuse_url, privacy_url, server_type, server_list);

std::string ServerListData::GetLoginServerByRegion(const std::string& region) const {
    if (!regionSetting || region == CCorvaneSDK::GetRegion()) return "";
    for (const RegionSettingData& row : regionSetting->data)
        if (row.region == region) return row.loginServerAddress;
    return "";
}

} // namespace game
