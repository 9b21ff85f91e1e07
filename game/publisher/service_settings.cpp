/*
 * Reads the "Services" resource into a record while the singleton is built and gives callers a
 * reference to that one record, so a later call does not read the resource again.
 */
#include "game/publisher/service_settings.h"
#include "engine/core/stage.h"
#include "game/common/singleton.h"
#include "game/sdk/session/kits/kit_settings.h"

namespace game {

FIELDS(ServiceSettings, attributionKey, attributionSecret, leaderboardId, helpSite, devTicketService, realTicketService, appNumber,
       adNetworkAppId, adNetworkZoneId, adUsesLocation, alarmClass, fileProvider, crashPluginClass, crashConfigClass, crashExceptionClass,
       crashExceptionFactory, crashBackendSetter, crashVersionSetter);

namespace {

struct LoadedSettings : Singleton<LoadedSettings, Forgets::Nothing> {
    ServiceSettings Settings = CorvaneS::Internal::ReadSettings("Services").As<ServiceSettings>();
};

} // namespace

const ServiceSettings& ServiceSettings::Get() { return LoadedSettings::Instance().Settings; }

} // namespace game
