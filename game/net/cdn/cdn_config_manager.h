// Turns the CDN configuration into the settings of this run.
#pragma once
#include "engine/core/value.h"
#include "game/net/cdn/cdn_config.h"

namespace game {

class CDNConfigManager : public Singleton<CDNConfigManager> {
  public:
    // The launcher's three steps. They throw what stands in cdn_exceptions.h, and CommonClientException if the file cannot be had.
    static Async<> CDNConfigDataSave() { return Instance().ChooseServer(); }
    static Async<> CheckCDNConfig() { return Instance().ApplyServer(); }        // NeedClientUpdateException, BelowMaintenanceException
    static Async<> CheckCDNConfig_Region() { return Instance().ApplyRegion(); } // after the sign-in

    // Throw BelowMaintenanceException when the player has to stay out, and has been told.
    static void MaintenanceCheck();
    static void BelowMaintenanceCheck();

    static std::string GetLanguage(int index); // its code, "EN" for one that is not offered
    static int GetLanguageIndex(const std::string& code);
    static std::string LoginServerOf(const std::string& region); // "": the usual one

    std::optional<ServerListData> curServerData; // the chosen entry
    std::string market_url, termsofuse_url, privacy_url;
    float drmDelay = 1.2f; // after a voice call, until taps count again
    Value<bool> isMaintenance = false, isUseCoupon = true, isFakeAdIOS = true, isUseChinaRNAuth = false;

  private:
    Async<> ChooseServer();
    Async<> ApplyServer();
    Async<> ApplyRegion();

    std::string applied_language = "KR,EN,JP,CN,TW,TH,ID,TR,FR,DE,IT,SP,BR-PT,RU";
};

} // namespace game
