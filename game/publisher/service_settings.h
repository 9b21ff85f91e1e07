// The keys and names of the device's services that this build uses. They are read from the built-in resource
// "CorvaneS/Services.json" and never logged. The attribution key and secret stay empty in the repository.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct ServiceSettings {
    RECORD(ServiceSettings)
    // Returns the settings, which are all empty if the resource is missing.
    static const ServiceSettings& Get();

    std::string attributionKey, attributionSecret;
    std::string leaderboardId;
    // The bridge classes and operations of the native crash reporter.
    std::string crashPluginClass, crashConfigClass, crashExceptionClass;
    std::string crashExceptionFactory, crashBackendSetter, crashVersionSetter;
};

} // namespace game
