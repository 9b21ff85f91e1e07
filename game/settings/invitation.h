// An invitation of a friend, as a text message with a link that tells the game who has invited.
#pragma once
#include "engine/core/async.h"
#include <optional>
#include <string>

namespace game {
using namespace engine;

struct Invitation {
    // Asks the player, and opens the device's messages with the invitation. While the link service fails, the question stays open.
    static Async<> Offer();
    // Requests a link, copies the invitation with it, and opens the device's messages. Returns false if the link service fails.
    static Async<bool> SmsCall();
    // Returns the invitation link, which is empty if the link service grants none, or no value if the service fails or is missing.
    static Async<std::optional<std::string>> GetDeepLinkUrl();
};

} // namespace game
