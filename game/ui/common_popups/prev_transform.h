// Remembers an object's parent, position and scale. For a move that ends with a scope, the guard Lifted is simpler. The program does not
// use it.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"

namespace game {
using namespace engine;

class PrevTransform : public Component {
    COMPONENT(PrevTransform)
  public:
    // Records the current parent, local position and local scale.
    void SavePrevParent();
    // Records this parent instead of the current one.
    void SavePrevParent(Ref<Object> parent);
    // Restores what was recorded. It does nothing if no parent was recorded, or if that parent is gone.
    void ReturnToPrevParent();

  private:
    Ref<Object> prevTransform;
    Vec3 LocalPosition, Scale;
};

} // namespace game
