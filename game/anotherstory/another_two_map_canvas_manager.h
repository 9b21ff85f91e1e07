// The map of the second another-story.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class AnotherTwoMainStreamMapCanvasManager : public Component {
    COMPONENT(AnotherTwoMainStreamMapCanvasManager)
  public:
    static bool CheckMapBottomUI(bool close); // whether its bottom panel is open; closes it, if asked to
};

} // namespace game
