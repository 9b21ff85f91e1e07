/*
 * Lists the fields of the CDN configuration's records and picks the rows that fit a player's
 * country or region. Both Of methods work alike: they first find and check the default row, then
 * look for the place's own row, and fall back to the default if that is missing or incomplete. A
 * broken default row therefore throws for everyone, even for a player whose own row is complete.
 */
#include "game/net/cdn/cdn_config.h"
#include "engine/text/utf.h"
#include "game/net/cdn/cdn_exceptions.h"
#include "game/net/packet/request.h"

namespace game {
using enum ERROR_CODE;

FIELDS(CountySettingData, countryCode, cdnAddress, timeout, retry);
FIELDS(CountySetting, data);
FIELDS(RegionSettingData, region, gameServerAddress, loginServerAddress);
FIELDS(RegionSetting, data);
FIELDS(MaintenanceMessageData, language_key, message);
FIELDS(MaintenanceMessage, language);
FIELDS(ServerTypeData, version, name, subtype);
// The list follows the members of ServerListData in cdn_config.h, so a member renamed there has to
// be renamed here too.
FIELDS(ServerListData, type, corvaneZone, gameServerAddress, loginServerAddress, countrySetting, regionSetting, cdnAddress, mustUpdate,
       mustUpdateBoolean, recommendUpdate, maintenance, maintenance_complete_time, maintenanceMessage, maintenanceSkipPID,
       belowMaintenanceVersion, belowMaintenanceMessage, specMaintenanceVersion1, specMaintenanceVersion2, specMaintenanceVersion3,
       specMaintenanceVersion4, specMaintenanceMessage1, specMaintenanceMessage2, specMaintenanceMessage3, specMaintenanceMessage4,
       promotion, coupon, useLog, timeout, retryCount, gameDataVersion, resourceVersion, drmVersion, applied_language, iosTest, preDownload,
       notAllowMarketingSDKWhoCOPPAChild, isShowChinaRNAuth, IsADLive, drmDelay, iosIDFA);
FIELDS(CDNConfig, market_url, termsofuse_url, privacy_url, server_type, server_list);
FIELDS(CDN_Config_DB::ServerType, type);
FIELDS(CDN_Config_DB::ServerInfo, type, corvaneZone, serverAddress, serverPort, patchURL, mustUpdate, recommendedUpdate, maintenance,
       maintenanceMessage, maintenanceSkipPID, notice, promotion, coupon, gameReview, useLog);
FIELDS(CDN_Config_DB, market_url, termsofuse_url, privacy_url, server_type, server_list, server_info);

// The row for a place, whose name may hold more than the row's code; and the one for all others. Both may be missing.
template <class Row> static const Row* RowOf(const std::vector<Row>& rows, std::string Row::* code, const std::string& place) {
    // The row's code is searched for within the place's name, not the other way round, and the
    // first hit wins. A longer code has to stand before a shorter one that it contains, or its row
    // is never reached. An empty place matches no row.
    for (const Row& row : rows)
        if (!place.empty() && ToKey(place).find(ToKey(row.*code)) != std::string::npos) return &row;
    return nullptr;
}

// Here the code is compared as written, without ToKey, so "Default" is not found, while
// "default_1" is. The pointer leads into the given vector and is valid only as long as that is
// unchanged.
template <class Row> static const Row* UsualRow(const std::vector<Row>& rows, std::string Row::* code) {
    for (const Row& row : rows)
        if ((row.*code).find("default") != std::string::npos) return &row;
    return nullptr;
}

const CountySettingData& CountySetting::Of(const std::string& country) const {
    const CountySettingData* usual = UsualRow(data, &CountySettingData::countryCode);
    if (!usual) throw CDNConfigException("Not found default country setting data", CDN_CONFIG_NOT_FOUND_DEFAULT_COUNTRY_SETTING_DATA);
    if (usual->cdnAddress.empty())
        throw CDNConfigException("Not found cdn address in default country setting data",
                                 CDN_CONFIG_NOT_FOUND_CDN_ADDRESS_IN_DEFAULT_COUNTRY_DATA);
    const CountySettingData* own = RowOf(data, &CountySettingData::countryCode, country);
    // The row is taken whole, never mixed: a country's row without an address loses its timeout
    // and retry to the default row's as well.
    return own && !own->cdnAddress.empty() ? *own : *usual;
}

const RegionSettingData& RegionSetting::Of(const std::string& region) const {
    const RegionSettingData* usual = UsualRow(data, &RegionSettingData::region);
    if (!usual) throw CDNConfigException("Not found default region data", CDN_CONFIG_NOT_FOUND_DEFAULT_REGION_DATA);
    if (usual->gameServerAddress.empty())
        throw CDNConfigException("Not found game server address in default region data",
                                 CDN_CONFIG_NOT_FOUND_GAME_SERVER_ADDRESS_IN_DEFAULT_REGION_DATA);
    if (usual->loginServerAddress.empty())
        throw CDNConfigException("Not found login server address in default region data",
                                 CDN_CONFIG_NOT_FOUND_LOGIN_SERVER_ADDRESS_IN_DEFAULT_REGION_DATA);
    const RegionSettingData* own = RowOf(data, &RegionSettingData::region, region);
    // Both addresses must come from one row. A region that names only its game server gets both
    // servers from the default row.
    return own && !own->gameServerAddress.empty() && !own->loginServerAddress.empty() ? *own : *usual;
}

std::string ServerListData::GetLoginServerByRegion(const std::string& region) const {
    // For the player's own region the answer is empty, and ServerOf in packet.cpp then uses the
    // usual login server.
    if (!regionSetting || region == Sender::Region()) return "";
    for (const RegionSettingData& row : regionSetting->data)
        if (row.region == region) return row.loginServerAddress;
    return "";
}

} // namespace game
