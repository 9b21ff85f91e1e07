// Shows how far a scene's loading has come.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class CTransactionRenderer : public Component {
    COMPONENT(CTransactionRenderer)
  public:
    virtual void InitStepCount(int) {}

    virtual void NextStep(int) {} // how many are done

    virtual void Failed() {}

    virtual void Finish() {}
};

class CAssetTransactionRenderer : public CTransactionRenderer { // of all scenes so far: the loading screen says enough
    COMPONENT(CAssetTransactionRenderer)
};

} // namespace game
