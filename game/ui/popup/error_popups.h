// What the player is told when the game cannot go on.
#pragma once
#include "engine/core/async.h"
#include <string>

namespace game {
using namespace engine;

struct ErrorPopups {
    // Waits until the player asks for a retry. All failed requests share one popup.
    static Async<> PacketRetryPopupByNetwrokError();
    // Restarts the game when the popup closes; the awaiting coroutine never resumes.
    static Async<> RestartGamePopupByNetworkError();
    // Shows the code and then restarts the game, like the popup above.
    static Async<> ShowClientErrorByCode(int code, std::string extra = "");
    static Async<> FirstPatchRetryPopup(std::string messageKey);
    // Opens the store and restarts the game, or throws UserCancelException if the player declines.
    static Async<> ShowClientUpdatePopup(std::string marketUrl, bool isForceUpdate);
};

} // namespace game
