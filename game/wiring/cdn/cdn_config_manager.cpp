/*
 * Downloads the server configuration, picks the server entry for this app version and spreads its
 * values over networking, patching, languages and the publisher's SDK. ChooseServer has to finish
 * first, since it fills curServerData, which CheckCDNConfig and CheckCDNConfig_Region then refine
 * by country and by region. Both throw if it is still empty. Exceptions report failures here, and
 * also regular outcomes such as a maintenance stop or an update the player should make.
 */
#include "game/net/cdn/cdn_config_manager.h"
#include "engine/data/json.h"
#include "engine/data/packages.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/app/helpers/sarvi_version_def.h"
#include "game/common/base_path.h"
#include "game/common/errors/common_client_exception.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/resources/asset_path_finder.h"
#include "game/data/resources/languages.h"
#include "game/data/tables/internal_data_manager.h"
#include "game/launcher/launcher_exceptions.h"
#include "game/net/cdn/cdn_exceptions.h"
#include "game/net/packet/packet_define.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/transfer/file_downloader.h"
#include "game/publisher/corvane_sdk.h"
#include "game/sdk/session/configuration.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/ui/openers/common_popups.h"
#include <algorithm>
#include <array>

namespace game {
using enum ERROR_CODE;

// CheckCDNConfig raises a smaller configured delay to this value.
constexpr float LeastDrmDelay = 1.2f;

static CDNConfig Decode(const std::string& text) {
    std::string error;
    Json config = Json::Parse(text, &error);
    if (!error.empty()) throw CDNConfigParsingExepction(error);
    if (!config) throw CDNConfigException("config parse data is null.", CDN_CONFIG_DATA_IS_NULL);
    return config.As<CDNConfig>();
}

static std::array<long, 3> Numbers(const std::string& version) {
    std::array<long, 3> numbers{};
    std::vector<std::string> parts = Split(version, ".");
    for (unsigned i = 0; i < numbers.size(); ++i) {
        std::optional<long> number = i < parts.size() ? ToInteger(parts[i]) : std::nullopt;
        if (!number) throw CDNConfigException("no version: \"" + version + "\"");
        numbers[i] = *number;
    }
    return numbers;
}

// Versions are compared as text here, not as numbers, so "1.2.0" and "1.2.00" do not match. The
// configuration's order is kept.
static std::vector<ServerTypeData> GetSameVersionTypes(const CDNConfig& config, const std::string& version) {
    std::vector<ServerTypeData> types;
    for (const ServerTypeData& type : config.server_type)
        if (type.version == version) types.push_back(type);
    return types;
}

namespace {

struct ServerChoice {
    ServerTypeData type;
    ServerListData entry;
};

} // namespace

// A version without a server entry plays on the servers of an older one. Here, types and entries are paired by position.
static std::optional<ServerChoice> ConnetLowVersion(const CDNConfig& config) {
    // The yardstick is the first type in the list, and the first type strictly below it wins. With
    // versions 1.5.0, 1.5.0 and 1.4.0 that is index 2, together with the third server entry. The
    // shorter list sets the bound, so no index runs past either.
    for (unsigned i = 0; i < std::min(config.server_type.size(), config.server_list.size()); ++i)
        if (CDNConfigManager::IsEnbleLogin(config.server_type[0].version, config.server_type[i].version))
            return ServerChoice{config.server_type[i], config.server_list[i]};
    return std::nullopt;
}

// Looks for an entry by the type's name and takes the first match. Only without one does it fall
// back to an older version, and then the result carries that other type, not the one passed in.
static std::optional<ServerChoice> ServerFor(const CDNConfig& config, const ServerTypeData& type) {
    for (const ServerListData& entry : config.server_list)
        if (entry.type == type.name) return ServerChoice{type, entry};
    return ConnetLowVersion(config);
}

Async<std::string> CDNConfigManager::GetConfigFromCdn(std::string address) {
    return FileDownloader::GetTextWithRetries(address, CDN_CONFIG_REQUEST_ERROR, CDN_CONFIG_HTTP_STATUS_ERROR);
}

// An asset that cannot be read gives an empty text, not an exception.
std::string CDNConfigManager::GetConfigFromResources() {
    return ReadAsset(AssetKind::Text, CAssetPathFinder::Get_Game_Data_Table() + "config").value_or("");
}

Async<> CDNConfigManager::ChooseServer() {
    std::string address = BasePath::CdnConfigURL();
    // The timestamp and the random id make each address unique, so that no cache on the way
    // answers with an older configuration.
    std::string text = co_await GetConfigFromCdn(Format("{0}?ts={1}&rnd={2}", address, Utility::GetTimestamp(), Utility::GetGuid()));
    // This refers to the member, not to a local copy, and is used again after the popup below.
    // Replacing m_CdnConfigData while the popup is open would change what the rest of this method
    // reads.
    const CDNConfig& config = m_CdnConfigData = Decode(text);
    market_url = config.market_url;
    termsofuse_url = config.termsofuse_url;
    privacy_url = config.privacy_url;

    std::string version = SarviVersionDEF::GetAppVersion();
    std::vector<ServerTypeData> types = GetSameVersionTypes(config, version);
    if (types.empty()) throw NotFoundServerCDNConfigException(version);
    ServerTypeData type = types[0];
    if (types.size() > 1) {
        std::vector<std::string> names;
        for (const ServerTypeData& offered : types) names.push_back(offered.name);
        // The popup's answer is used directly as an index into types, so names must keep the same
        // order and length.
        type = types[co_await CommonPopups::ShowPopupCDN(names)];
    }
    std::optional<ServerChoice> server = ServerFor(config, type);
    if (!server) throw NotFoundServerInLowerVersions(version);
    // This is a copy. The country and region values written into it later leave the downloaded
    // configuration as it was.
    curServerData = server->entry;
    // After a fallback this belongs to the type whose server is used, so it may differ from the
    // app's own version.
    m_ServerTypeVersion = server->type.version;

    CorvaneS::Configuration::SetGameCode(CCorvaneSDK::GetGameCode());
    CorvaneS::Configuration::SetZone(curServerData->corvaneZone);
    CorvaneS::Configuration::SetUseLog(curServerData->useLog);
}

void CDNConfigManager::CheckCDNConfig() {
    CDNConfigManager& config = Instance();
    if (!config.curServerData) throw CDNConfigException("curServerData is null", CDN_CONFIG_DATA_IS_NULL);
    // Comes first, so that the base address, timeouts and retry count of the player's country are
    // set before the updater is initialized.
    config.ApplyCountry();

    const ServerListData& server = *config.curServerData;
    UpdaterFactory::InitializeUpdater(server.gameDataVersion, server.resourceVersion);
    config.drmDelay = std::max(server.drmDelay, LeastDrmDelay);
    config.isFakeAdIOS = server.iosTest;
    config.isUseCoupon = server.coupon;
    // An empty list leaves the languages as they are.
    if (!server.applied_language.empty()) Languages::SetCodes(server.applied_language);

    if (!server.preDownload) MaintenanceCheck(); // Otherwise the launcher does it after the pre-download.
    // Both maintenance checks throw once their notice has been shown, so the preload and the
    // update check are reached only by players who may go on.
    BelowMaintenanceCheck();
    CInternalDataManager::RxPreload();
    config.CheckUpdate();
}

void CDNConfigManager::ApplyCountry() {
    ServerListData& server = *curServerData;
    if (!server.countrySetting) throw CDNConfigException("curServerData.countrySetting is null", CDN_CONFIG_HAS_NOT_COUNTRY_SETTINGS);
    const CountySettingData& country = server.countrySetting->Of(CCorvaneSDK::GetCountryCode());
    server.cdnAddress = country.cdnAddress;
    server.timeout = country.timeout;
    server.retryCount = country.retry;
    BasePath::Instance().baseURL = country.cdnAddress;
    PacketDefine& times = PacketDefine::Instance();
    // A timeout of zero or less means that none is configured, and the usual one applies to both
    // limits. The server entry above keeps the configured number.
    times.HTTP_CONNECT_TIMEOUT = times.HTTP_TIMEOUT = country.timeout > 0 ? country.timeout : PacketDefine::UsualTimeOut;
    times.RETRY_COUNT_FOR_ERROR_POPUP = country.retry;
}

void CDNConfigManager::CheckUpdate() const {
    if (!curServerData->mustUpdateBoolean) return;
    if (IsEnbleLogin(SarviVersionDEF::GetAppVersion(), curServerData->mustUpdate)) throw RecommendedUpdateException("");
    throw ForceUpdateException("");
}

// Fills in the game and login addresses for the player's region, both in the chosen entry and in
// the packet settings. A missing region table is reported with the same error as a missing server.
void CDNConfigManager::CheckCDNConfig_Region() {
    std::optional<ServerListData>& server = Instance().curServerData;
    if (!server || !server->regionSetting)
        throw CDNConfigException("CheckCDNConfig_Region() curServerData == null", CDN_CONFIG_DATA_IS_NULL);
    const RegionSettingData& region = server->regionSetting->Of(CCorvaneSDK::GetRegion());
    server->gameServerAddress = region.gameServerAddress;
    server->loginServerAddress = region.loginServerAddress;
    PacketDefine::Instance().SetServers(region.gameServerAddress, region.loginServerAddress);
}

// Returns the distinct server names for this app version, or nothing if there are fewer than two
// and so no choice to offer. As duplicates are dropped, a position here need not match one in the
// list ChooseServer shows.
std::vector<std::string> CDNConfigManager::GetSamServerName() {
    std::vector<std::string> names;
    for (const ServerTypeData& type : GetSameVersionTypes(Instance().m_CdnConfigData, SarviVersionDEF::GetAppVersion()))
        if (std::find(names.begin(), names.end(), type.name) == names.end()) names.push_back(type.name);
    return names.size() > 1 ? names : std::vector<std::string>();
}

// 172,799 seconds still use the form in hours, and 172,800 the one with days.
std::string CDNConfigManager::GetTimeFormat(double seconds) {
    constexpr double TwoDays = 2 * 24 * 60 * 60;
    return seconds < TwoDays ? Utility::GetHHMMSSTime(seconds) : Utility::GetDDHHMMSSTime(seconds);
}

// Compares number by number from the left, so 1.10.0 is above 1.9.9. The limit itself does not
// pass: equal versions give false, and callers count on that to stop the limit version too.
bool CDNConfigManager::IsEnbleLogin(const std::string& version, const std::string& limit) { return Numbers(version) > Numbers(limit); }

std::string CDNConfigManager::GetLanguage(int index) { return Languages::CodeAt(index); }

int CDNConfigManager::GetLanguageIndex(const std::string& code) { return Languages::IndexOfCode(code); }

} // namespace game
