// Banners at the top of the screen, one after another.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"

namespace game {
using namespace engine;

class Notifications : public Component {
    COMPONENT(Notifications)
  public:
    static void Show(std::string text);
    static void ClearAll();
    static bool IsShow();
};

} // namespace game
