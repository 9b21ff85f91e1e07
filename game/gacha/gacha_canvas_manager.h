// The screens of the draws and of the gacha boards.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class GachaCanvasManager : public Component {
    COMPONENT(GachaCanvasManager)
  public:
    Async<> SetData(); // asks for the products again and shows them
};

class EventGachaCanvasManager : public Component {
    COMPONENT(EventGachaCanvasManager)
  public:
    void InBackground(); // the automatic search stops
};

} // namespace game
