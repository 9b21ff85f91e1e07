#include "game/publisher/service_settings.h"
#include "engine/core/stage.h"
#include "engine/data/json.h"
#include "engine/data/packages.h"

namespace game {

FIELDS(ServiceSettings, attributionKey, attributionSecret, leaderboardId, crashPluginClass, crashConfigClass, crashExceptionClass,
       crashExceptionFactory, crashBackendSetter, crashVersionSetter);

namespace {

struct LoadedSettings : Singleton<LoadedSettings> {
    ServiceSettings Settings = Json::Parse(ReadAsset(AssetKind::Text, "CorvaneS/Services").value_or("")).As<ServiceSettings>();
};

} // namespace

const ServiceSettings& ServiceSettings::Get() { return LoadedSettings::Instance().Settings; }

} // namespace game
