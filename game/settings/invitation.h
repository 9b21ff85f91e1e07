// An invitation of a friend, as a text message with a link that tells the game who has invited.
#pragma once
#include "engine/core/async.h"
#include <optional>
#include <string>

namespace game {
using namespace engine;

struct Invitation {
    static Async<std::string> GetDeepLinkUrl(); // none: ""
    // This is GetDeepLinkUrl for callers that stop at a failure: it returns no value if the link service has not answered properly.
    static Async<std::optional<std::string>> RequestLink();
    // Copies the invitation with this link, and opens the device's messages with it.
    static void Compose(const std::string& link);
    static Async<> SmsCall(); // onto the clipboard, and into the device's own messages
};

} // namespace game
