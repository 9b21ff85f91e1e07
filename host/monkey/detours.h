// What random taps would seldom reach, and the game therefore does for the random player where it could happen.
#pragma once
#include "engine/core/stage.h"

namespace host::Detours {

// Goes from the idle lobby to any content, as a banner's link does, or stays there.
engine::Async<> VisitContent();
// Opens one of the common popups over the lobby.
engine::Async<> OpenPopup();
// Closes popups over the lobby, as features do with each other's.
engine::Async<> ClosePopup();
engine::Async<> Restart();
engine::Async<> ChangeLanguage();

} // namespace host::Detours
