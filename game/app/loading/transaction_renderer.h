// Shows how far a scene's loading has come.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class CTransactionRenderer : public Component {
    COMPONENT(CTransactionRenderer)
  public:
    virtual void InitStepCount(int count) { step_count = count; }
    virtual void NextStep(int next) { next_step = next; }
    virtual void Failed() {}
    virtual void Finish() {}

  protected:
    int step_count = 0, next_step = 0;
};

} // namespace game
