// An invitation of a friend, as a text message with a link that tells the game who has invited.
#pragma once
#include "engine/core/async.h"
#include <string>

namespace game {
using namespace engine;

struct Invitation {
    static Async<std::string> GetDeepLinkUrl(); // none: ""
    static Async<> SmsCall(); // onto the clipboard, and into the device's own messages
};

} // namespace game
