// Brings the launcher's screens up and down.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class CLauncherDirector : public Component {
    COMPONENT(CLauncherDirector)
  public:
    static Ref<CLauncherDirector> Instance(); // made when there is none
    void Start_Enter();
    bool CompletedTransaction() const { return finished; }
    void Leave();

  private:
    bool finished = false;
};

} // namespace game
