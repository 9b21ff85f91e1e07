// One step of what a scene loads before it may enter.
#pragma once
#include "engine/core/host.h"

namespace game {
using namespace engine;

class CTransaction : public Host {
  public:
    // Runs the step. A failure is thrown.
    virtual Async<> Excute_Transaction() = 0;
};

} // namespace game
