// Runs the steps that a scene's director has queued, one after another and at most one a frame.
#pragma once
#include "engine/core/stage.h"
#include "game/app/loading/transaction_excutor.h"
#include "game/app/loading/transaction_renderer.h"

namespace game {

class CTransactionService : public Host {
  public:
    // Adds a queue of steps to the next run. Returns null while a run is under way.
    Ref<CTransactionExcutor> CreateExcutor();

    // Creates the progress view of the next run, which is destroyed with that run. Returns false if there is one already.
    template <class T> bool RegisterRenderer() {
        if (isExcuted || transaction_renderer) return false;
        transaction_renderer = ServiceObject().Add<T>();
        return true;
    }

    // Runs all queued steps. It throws the failure of a step, or the view's refusal. However it ends, the service is idle afterwards.
    Async<> Excute();

    bool IsRunning() const { return isExcuted; }

    // Returns the progress from 0 to 1. The step under way counts as done.
    float GetProceedPercent() const;

  private:
    Object& ServiceObject();
    Async<> RunSteps(Ref<CTransactionExcutor> excutor);
    void Close();

    std::deque<std::unique_ptr<CTransactionExcutor>> transaction_excutors;
    Ref<Object> transaction_object;
    Ref<CTransactionRenderer> transaction_renderer;
    int total_step_count = 0, next_step = 0;
    bool isExcuted = false;
};

} // namespace game
