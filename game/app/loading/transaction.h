// One step of what a scene loads before it may enter.
#pragma once
#include "engine/core/host.h"

namespace game {
using namespace engine;

class CTransaction : public Host {
  public:
    virtual Async<> Excute_Transaction() = 0; // throws what went wrong
};

} // namespace game
