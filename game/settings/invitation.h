// An invitation of a friend, as a text message with a link that tells the game who has invited.
#pragma once
#include "engine/core/async.h"
#include <optional>
#include <string>

namespace game {
using namespace engine;

struct Invitation {
    // Returns the invitation link, or an empty text.
    static Async<std::string> GetDeepLinkUrl();
    // This is GetDeepLinkUrl for callers that stop at a failure: it returns no value if the link service has not answered properly.
    static Async<std::optional<std::string>> RequestLink();
    // Copies the invitation with this link, and opens the device's messages with it.
    static void Compose(const std::string& link);
    // Requests the link and passes it to Compose.
    static Async<> SmsCall();
};

} // namespace game
