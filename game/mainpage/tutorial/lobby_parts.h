// The parts of the lobby into which tutorials point. The first three need the lobby's scene.
#pragma once
#include "engine/core/ref.h"

namespace game {
using namespace engine;

class MainPageMenuBottom;
class MainPageMenuMidBrandNew;
class MainPageMenuTop;

Ref<MainPageMenuTop> LobbyTopMenu();
Ref<MainPageMenuMidBrandNew> LobbyCarousel();
Ref<MainPageMenuBottom> LobbyBottomMenu();
// Goes to the lobby, which then counts whatever the tutorial has opened as announced.
void GoToLobbyAfresh();

} // namespace game
