// What the player is told when the game cannot go on.
#pragma once
#include "engine/core/async.h"
#include <string>

namespace game {
using namespace engine;

struct ErrorPopups {
    static Async<> PacketRetryPopupByNetwrokError(); // ends when it is time to send again: one popup for all who wait
    static Async<> RestartGamePopupByNetworkError(); // never comes back
    static Async<> ShowClientErrorByCode(int code, std::string extra = ""); // never comes back
    static Async<> FirstPatchRetryPopup(std::string messageKey);
    static Async<> ShowClientUpdatePopup(std::string marketUrl, bool isForceUpdate); // throws UserCancelException: not now
};

} // namespace game
