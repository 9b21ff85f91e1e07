// The progress views of a scene's loading.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

// The transaction service calls the public functions, and a view overrides the hooks.
class CTransactionRenderer : public Component {
    COMPONENT(CTransactionRenderer)
  public:
    void InitStepCount(int count);

    // Takes the number of steps that have finished.
    void NextStep(int next) { next_step = next; }

    // Returns false if the view refuses the run.
    bool Excute();
    void Failed();
    void Finish();

  protected:
    virtual void Transaction_Awaked() {}

    virtual void Transaction_OnDestroy() {}

    // Called once a frame while the run is under way.
    virtual void Transaction_Updated() {}

    virtual bool Transaction_Excuted() { return true; }

    virtual void Transaction_Failed() {}

    virtual void Transaction_Finished() {}

    int step_count = 0;
    int next_step = 0;

  private:
    void OnWake() override { Transaction_Awaked(); }

    void OnDestroy() override { Transaction_OnDestroy(); }

    void OnFrame() override;

    bool isExcuted = false;
    bool isFailed = false;
    bool isFinished = false;
};

// The view that all scenes register. It shows nothing, because the loading screen is already up.
class CAssetTransactionRenderer : public CTransactionRenderer {
    COMPONENT(CAssetTransactionRenderer)
};

} // namespace game
