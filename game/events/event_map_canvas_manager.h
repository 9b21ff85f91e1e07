// The event stage's map.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class ESMainStreamMapCanvasManager : public Component {
    COMPONENT(ESMainStreamMapCanvasManager)
  public:
    static bool CheckMapBottomUI(bool close); // whether its bottom panel is open; closes it, if asked to
};

} // namespace game
