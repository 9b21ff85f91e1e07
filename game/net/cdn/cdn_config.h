// The file that tells a client where its servers are, what is new there and whether they are open.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct CountySettingData {
    RECORD(CountySettingData)
    std::string countryCode; // one with "default" in it is for all others, as below
    std::string cdnAddress; // ends in "/"
    int timeout = 0; // in seconds; 0: the usual one
    int retry = 0;
};

struct CountySetting {
    RECORD(CountySetting)
    std::vector<CountySettingData> data;
    const CountySettingData& Of(const std::string& country) const; // throws CDNConfigException, here and below
};

struct RegionSettingData {
    RECORD(RegionSettingData)
    std::string region, gameServerAddress, loginServerAddress;
};

struct RegionSetting {
    RECORD(RegionSetting)
    std::vector<RegionSettingData> data;
    const RegionSettingData& Of(const std::string& region) const;
};

struct MaintenanceMessageData {
    RECORD(MaintenanceMessageData)
    std::string language_key; // "EN"
    std::string message; // "title||body"; the body's {0} is the time left
};

struct MaintenanceMessage {
    RECORD(MaintenanceMessage)
    std::vector<MaintenanceMessageData> language;
};

// Versions are "1.9.5".
struct ServerTypeData {
    RECORD(ServerTypeData)
    std::string version; // the clients that it serves
    std::string name, subtype;
};

struct ServerListData {
    RECORD(ServerListData)
    std::string type; // a server type's name
    std::string corvaneZone;
    std::string gameServerAddress, loginServerAddress; // these, cdnAddress, timeout and retryCount follow the settings below
    std::optional<CountySetting> countrySetting;
    std::optional<RegionSetting> regionSetting;
    std::string cdnAddress;
    std::string mustUpdate;
    bool mustUpdateBoolean = false;
    std::string recommendUpdate;
    bool maintenance = false;
    std::string maintenance_complete_time; // "yyyy/MM/dd HH:mm", UTC+9
    MaintenanceMessage maintenanceMessage;
    std::string maintenanceSkipPID; // players who may come in all the same, with "," between them
    std::string belowMaintenanceVersion; // up to this one, a client is too old
    MaintenanceMessage belowMaintenanceMessage;
    std::string specMaintenanceVersion1, specMaintenanceVersion2, specMaintenanceVersion3, specMaintenanceVersion4;
    MaintenanceMessage specMaintenanceMessage1, specMaintenanceMessage2, specMaintenanceMessage3, specMaintenanceMessage4;
    bool promotion = true, coupon = true, useLog = false;
    int timeout = 60, retryCount = 3;
    std::string gameDataVersion = "0", resourceVersion = "0", drmVersion = "0";
    std::string applied_language; // "KR,EN,JP", in the order of the client's languages
    bool iosTest = false; // no publisher's popups in the lobby
    bool preDownload = false;
    bool notAllowMarketingSDKWhoCOPPAChild = true;
    bool isShowChinaRNAuth = false;
    bool IsADLive = false; // false: adverts are test ones
    float drmDelay = 0;
    bool iosIDFA = false;

    std::string GetLoginServerByRegion(const std::string& region) const; // "": the usual one is right
};

struct CDNConfig {
    RECORD(CDNConfig)
    std::string market_url, termsofuse_url, privacy_url;
    std::vector<ServerTypeData> server_type;
    std::vector<ServerListData> server_list;
};

struct CDN_Config_DB { // its earlier form, for a single server. No server sends it any more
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
