#include "game/sdk/services/app_events.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

static constexpr Feature feature{.Name = "AppEvents"};

static std::optional<Address> ReadUri(const CallbackMessage& message) {
    std::string text = message.GetString("uri");
    if (text.empty()) return std::nullopt;
    Address uri = Address::Parse(text);
    if (uri.Scheme.empty()) throw MalformedAnswer("the deep link is not an absolute address");
    return uri;
}

void AppEvents::SetDeepLinkDelegate(DeepLinkDelegate callback) {
    feature.Trace("SetDeepLinkDelegate");
    feature.Ask("qtx_appEvents_setDeepLinkDelegate", {}, Respond("[AppEventsCallback] DeepLinkCallback: ", callback, ReadUri));
}

void AppEvents::SetRewardDelegate(RewardDelegate callback) {
    feature.Trace("SetRewardDelegate");
    feature.Ask("qtx_appEvents_setRewardDelegate", {}, Respond("[AppEventsCallback] RewardCallback: ", callback));
}

} // namespace CorvaneS
