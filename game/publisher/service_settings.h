// The keys and names of the device's services that this build uses. They are read from the built-in resource
// "CorvaneS/Services.json" and never logged. The attribution key and secret stay empty in the repository.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct ServiceSettings {
    RECORD(ServiceSettings)
    // Returns the settings, with the defaults below for what the resource does not name.
    static const ServiceSettings& Get();

    std::string attributionKey, attributionSecret;
    std::string leaderboardId;
    // The publisher's sites. "{server}" stands for the address of the local server.
    std::string helpSite = "{server}/help";
    std::string devTicketService = "{server}/tickets/dev";
    std::string realTicketService = "{server}/tickets/real";
    // The game's number in the store.
    std::string appNumber = "1";
    // The advert network's application and zones, and whether it may use the device's location.
    std::string adNetworkAppId, adNetworkZoneId;
    bool adUsesLocation = false;
    // The bridge class that sets local notifications.
    std::string alarmClass = "LocalAlarms";
    // The authority of the file provider, through which other applications may read a shared picture.
    std::string fileProvider;
    // The bridge classes and operations of the native crash reporter.
    std::string crashPluginClass, crashConfigClass, crashExceptionClass;
    std::string crashExceptionFactory, crashBackendSetter, crashVersionSetter;
};

} // namespace game
