#pragma once
#include "engine/core/describe.h"
#include "engine/core/object.h"

namespace game {
using namespace engine;

// A popup is destroyed the moment it closes. What the player sees shrink and fade is a copy of its graphics, which takes no taps.
class PopupAfterimage : public Component {
    COMPONENT(PopupAfterimage)
  public:
    // Plays the closing motion of the popup on this layer. Call it before the popup is destroyed.
    static void Show(const Object& popup, Ref<Object> layer);

  private:
    void OnFrame() override;
};

} // namespace game
