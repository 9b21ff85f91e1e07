// Turns the CDN configuration into the settings of this run.
// Defined in wiring/cdn/.
#pragma once
#include "engine/core/value.h"
#include "game/common/singleton.h"
#include "game/net/cdn/cdn_config.h"

namespace game {

class CDNConfigManager : public Singleton<CDNConfigManager, Forgets::Nothing> {
  public:
    // The launcher's three steps. They throw what stands in cdn_exceptions.h, and CommonClientException without a configuration.
    static Async<> CDNConfigDataSave() { return Instance().ChooseServer(); }

    // This also throws NeedClientUpdateException and BelowMaintenanceException.
    static void CheckCDNConfig();
    // Call this after the sign-in, which decides the region.
    static void CheckCDNConfig_Region();

    // Throw BelowMaintenanceException when the player has to stay out. A notice shows by then; its button starts the game anew.
    static void MaintenanceCheck();
    static void BelowMaintenanceCheck();

    // Throws CommonClientException when all attempts have failed.
    static Async<std::string> GetConfigFromCdn(std::string address);
    // Returns the built-in configuration, or an empty text.
    static std::string GetConfigFromResources();
    // Returns the names of the server types for this app version if there are several, or else an empty list.
    static std::vector<std::string> GetSamServerName();
    // Formats a duration as hours, minutes and seconds, with days from two days on.
    static std::string GetTimeFormat(double seconds);

    // Returns the language code at this index, or "EN" beyond the list.
    static std::string GetLanguage(int index);
    static int GetLanguageIndex(const std::string& code);
    // Returns whether the version is strictly above the limit.
    static bool IsEnbleLogin(const std::string& version, const std::string& limit);

    // The chosen server entry.
    std::optional<ServerListData> curServerData;
    // The version of the server type whose entry was chosen.
    std::string m_ServerTypeVersion;
    std::string market_url, termsofuse_url, privacy_url;
    // The voice call screen ignores taps for this many seconds.
    float drmDelay = 1.2f;
    Value<bool> isMaintenance = false, isUseCoupon = true, isFakeAdIOS = true, isUseChinaRNAuth = false;

  private:
    Async<> ChooseServer();
    void ApplyCountry();
    void CheckUpdate() const;
    void ShowMaintenancePopup(const MaintenanceMessage& texts);
    Async<> MaintenanceTimeChange(std::string title, std::string body, std::int64_t end);

    CDNConfig m_CdnConfigData;
};

} // namespace game
