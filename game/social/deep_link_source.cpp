/*
 * Chooses the native link store on every platform but Platform::Other, which gets null, and
 * fetches a host's link by calling a native class by name.
 */
#include "game/social/deep_link_source.h"
#include "engine/device/native_bridge.h"
#include "game/sdk/session/bridge/class_loader.h"

namespace game {

std::unique_ptr<IDeepLinkManager> IDeepLinkManager::Create() {
    using namespace CorvaneS::Internal;
    if (ClassLoader::GetPlatform() == Platform::Other) return nullptr;
    return std::make_unique<DeepLinkManagerAndroid>();
}

std::string DeepLinkManagerAndroid::GetDeepLink(const std::string& host) {
    return engine::NativeBridge::Call<std::string>("com.corvane.sarvi.DeepLink", "getDeepLink", {host});
}

} // namespace game
