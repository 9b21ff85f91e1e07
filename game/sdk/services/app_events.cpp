/*
 * Hands the game's two delegates for natively raised events to the bridge. Each setter traces its
 * call and then asks with a handler that Respond builds around the delegate. For deep links
 * ReadUri sits between the message and the delegate, and it decides what the delegate receives.
 */
#include "game/sdk/services/app_events.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

static constexpr Feature feature{.Name = "AppEvents"};

namespace AppEventsCallback {

static std::optional<Address> ReadUri(const CallbackMessage& message) {
    std::string text = message.GetString("uri");
    if (text.empty()) return std::nullopt;
    Address uri = Address::Parse(text);
    if (uri.scheme.empty()) throw MalformedAnswer("the deep link is not an absolute address");
    return uri;
}

static OnResponse SetDeepLinkCallback(AppEvents::DeepLinkDelegate callback) {
    return Respond("[AppEventsCallback] DeepLinkCallback: ", callback, ReadUri);
}

static OnResponse SetRewardCallback(AppEvents::RewardDelegate callback) {
    return Respond("[AppEventsCallback] RewardCallback: ", callback);
}

} // namespace AppEventsCallback

void AppEvents::SetDeepLinkDelegate(DeepLinkDelegate callback) {
    feature.Trace("SetDeepLinkDelegate");
    feature.Ask("qtx_appEvents_setDeepLinkDelegate", {}, AppEventsCallback::SetDeepLinkCallback(callback));
}

void AppEvents::SetRewardDelegate(RewardDelegate callback) {
    feature.Trace("SetRewardDelegate");
    feature.Ask("qtx_appEvents_setRewardDelegate", {}, AppEventsCallback::SetRewardCallback(callback));
}

} // namespace CorvaneS
