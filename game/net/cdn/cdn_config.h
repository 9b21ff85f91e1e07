// The file that tells a client where its servers are, what is new there and whether they are open.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct CountySettingData {
    RECORD(CountySettingData)
    // A code that contains "default" marks the row for all countries without one of their own.
    std::string countryCode;
    // The address ends with "/".
    std::string cdnAddress;
    // The time-out of every request, in seconds. With 0, the usual one stays in force.
    int timeout = 0;
    int retry = 0;
};

struct CountySetting {
    RECORD(CountySetting)
    std::vector<CountySettingData> data;
    // Returns the country's row, or the default one. Throws CDNConfigException if the default row is missing or has no address.
    const CountySettingData& Of(const std::string& country) const;
};

struct RegionSettingData {
    RECORD(RegionSettingData)
    std::string region, gameServerAddress, loginServerAddress;
};

struct RegionSetting {
    RECORD(RegionSetting)
    std::vector<RegionSettingData> data;
    // Returns the region's row, or the default one. Throws CDNConfigException if the default row is missing or lacks an address.
    const RegionSettingData& Of(const std::string& region) const;
};

struct MaintenanceMessageData {
    RECORD(MaintenanceMessageData)
    // A language code, such as "EN".
    std::string language_key;
    // The notice as "title||body". The time left takes the place of "{0}" in the body.
    std::string message;
};

struct MaintenanceMessage {
    RECORD(MaintenanceMessage)
    std::vector<MaintenanceMessageData> language;
};

// A version is written like "1.9.5", here and below.
struct ServerTypeData {
    RECORD(ServerTypeData)
    // The version of the clients that this type serves.
    std::string version;
    std::string name, subtype;
};

struct ServerListData {
    RECORD(ServerListData)
    // The name of the server type to which this entry belongs.
    std::string type;
    std::string corvaneZone;
    // The player's country and region decide these two, cdnAddress, timeout and retryCount.
    std::string gameServerAddress, loginServerAddress;
    std::optional<CountySetting> countrySetting;
    std::optional<RegionSetting> regionSetting;
    std::string cdnAddress;
    std::string mustUpdate;
    bool mustUpdateBoolean = false;
    std::string recommendUpdate;
    bool maintenance = false;
    // The end of the maintenance as "yyyy/MM/dd HH:mm", in UTC+9.
    std::string maintenance_complete_time;
    MaintenanceMessage maintenanceMessage;
    // The ids of the players who may play all the same, separated by commas.
    std::string maintenanceSkipPID;
    // Clients up to this version are too old to play.
    std::string belowMaintenanceVersion;
    MaintenanceMessage belowMaintenanceMessage;
    std::string specMaintenanceVersion1, specMaintenanceVersion2, specMaintenanceVersion3, specMaintenanceVersion4;
    MaintenanceMessage specMaintenanceMessage1, specMaintenanceMessage2, specMaintenanceMessage3, specMaintenanceMessage4;
    bool promotion = true, coupon = true, useLog = false;
    int timeout = 60, retryCount = 3;
    std::string gameDataVersion = "0", resourceVersion = "0", drmVersion = "0";
    // The codes of the languages, such as "KR,EN,JP", in the order of the client's own list.
    std::string applied_language;
    // The lobby shows none of the publisher's popups.
    bool iosTest = false;
    bool preDownload = false;
    bool notAllowMarketingSDKWhoCOPPAChild = true;
    bool isShowChinaRNAuth = false;
    // Adverts are real ones instead of tests.
    bool IsADLive = false;
    float drmDelay = 0;
    bool iosIDFA = false;

    // Returns the login server of another region, or an empty text if the usual one serves it.
    std::string GetLoginServerByRegion(const std::string& region) const;
};

struct CDNConfig {
    RECORD(CDNConfig)
    std::string market_url, termsofuse_url, privacy_url;
    std::vector<ServerTypeData> server_type;
    std::vector<ServerListData> server_list;
};

// The earlier form of the file, for a single server. No server sends it any more.
struct CDN_Config_DB {
    RECORD(CDN_Config_DB)

    struct ServerType {
        RECORD(ServerType)
        std::string type;
    };

    struct ServerInfo {
        RECORD(ServerInfo)
        std::string type, corvaneZone, serverAddress, serverPort, patchURL, mustUpdate, recommendedUpdate;
        std::string maintenance, maintenanceMessage, maintenanceSkipPID;
        bool notice = false, promotion = false, coupon = false, gameReview = false, useLog = false;
    };

    std::string market_url, termsofuse_url, privacy_url;
    ServerType server_type;
    OrderedMap<std::string, std::string> server_list;
    ServerInfo server_info;
};

} // namespace game
