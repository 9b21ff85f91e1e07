/*
 * Answers questions about the device, asking the native half for the time zone and device key and
 * giving fixed answers for the advertising ones.
 */
#include "game/sdk/services/util.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

static constexpr Feature feature{.Name = "Util"};

// Asks the native half only once the callback game object exists. Before that the text is empty,
// so an early caller may need to ask again.
static std::string GetText(std::string_view operation) {
    return CallbackManager::CorvaneGameObject() ? feature.Get<std::string>(operation) : "";
}

static void TraceNotSupported(std::string_view operation) {
    Log::Debug(Format("[{0}] {1} is not supported API", feature.IsNative() ? "UtilAndroid" : "UtilPlatform", operation));
}

std::string Util::GetTimeZone() { return GetText("qtx_util_getTimeZone"); }

std::string Util::GetZQDeviceKey() { return GetText("qtx_util_getZQDeviceKey"); }

// Logs only when the game object exists, unlike the two permission calls below, which log in
// either case.
std::string Util::GetPlatformADID() {
    if (CallbackManager::CorvaneGameObject()) feature.TraceNotSupported();
    return "";
}

IDFAPermissionState Util::GetIDFAPermissionState() {
    TraceNotSupported("GetIDFAPermissionState");
    return IDFAPermissionState::NotSupported;
}

void Util::RequestIDFAPermission(IDFAPermissionCallback callback) {
    TraceNotSupported("RequestIDFAPermission");
    if (callback) callback(IDFAPermissionState::NotSupported);
}

} // namespace CorvaneS
