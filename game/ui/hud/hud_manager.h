#pragma once
#include "engine/core/stage.h"
namespace game {
using namespace engine;
struct HUDManager : Component {
  COMPONENT(HUDManager) public : static Ref<HUDManager> Instance() { return {}; }
    void ForceSetCurrency() {} static void Destroy() {}
};
} // namespace game
