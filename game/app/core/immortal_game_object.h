// Lets its object survive scene changes.
#pragma once
#include "engine/core/object.h"

namespace game {
using namespace engine;

class CImmortalGameObject : public Component {
    COMPONENT(CImmortalGameObject)
  private:
    void OnWake() override { GetObject().KeepAlive(); }
};

} // namespace game
