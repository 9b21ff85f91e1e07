// Turns the CDN configuration into the settings of this run.
// Defined in wiring/cdn/.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"
#include "game/net/cdn/cdn_config.h"

namespace game {

class CDNConfigManager : public Singleton<CDNConfigManager> {
  public:
    // The launcher's three steps. They throw what stands in cdn_exceptions.h, and CommonClientException without a configuration.
    static Async<> CDNConfigDataSave() { return Instance().ChooseServer(); }

    static void CheckCDNConfig(); // also throws NeedClientUpdateException and BelowMaintenanceException
    static void CheckCDNConfig_Region(); // after the sign-in

    // Throw BelowMaintenanceException when the player has to stay out. A notice shows by then; its button starts the game anew.
    static void MaintenanceCheck();
    static void BelowMaintenanceCheck();

    static Async<std::string> GetConfigFromCdn(std::string address); // throws CommonClientException
    static std::string GetConfigFromResources(); // the one that this build has brought along; none: ""
    static std::vector<std::string> GetSamServerName(); // of this client's version, where there is a choice
    static std::string GetTimeFormat(double seconds); // with days from the second one on

    static std::string GetLanguage(int index); // its code; beyond the list: "EN"
    static int GetLanguageIndex(const std::string& code);
    static bool IsEnbleLogin(const std::string& version, const std::string& limit); // above the limit

    std::optional<ServerListData> curServerData; // the chosen entry
    std::string market_url, termsofuse_url, privacy_url;
    float drmDelay = 1.2f; // after a voice call, until taps count again
    Value<bool> isMaintenance = false, isUseCoupon = true, isFakeAdIOS = true, isUseChinaRNAuth = false;

  private:
    Async<> ChooseServer();
    void ApplyCountry();
    void CheckUpdate() const;
    void ShowMaintenancePopup(const MaintenanceMessage& texts);
    Async<> Notice(std::string title, std::string body, std::int64_t end);

    CDNConfig m_CdnConfigData;
};

} // namespace game
