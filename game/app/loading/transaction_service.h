// Runs the steps that a scene's director has queued, one after another and at most one a frame.
#pragma once
#include "engine/core/stage.h"
#include "game/app/loading/transaction_excutor.h"
#include "game/app/loading/transaction_renderer.h"

namespace game {

class CTransactionService : public Host {
  public:
    Ref<CTransactionExcutor> CreateExcutor(); // none while a run is under way

    template <class T> bool RegisterRenderer() { // shows the next run, and goes with it; false: there is one
        if (isExcuted || transaction_renderer) return false;
        transaction_renderer = ServiceObject().Add<T>();
        return true;
    }

    Async<> Excute(); // throws the failure of a step, and drops the steps after it; ends with whoever waits for it
    float GetProceedPercent() const; // the step under way counts as done

  private:
    Object& ServiceObject();
    void Close();

    std::deque<std::unique_ptr<CTransactionExcutor>> transaction_excutors;
    Ref<Object> transaction_object;
    Ref<CTransactionRenderer> transaction_renderer;
    int total_step_count = 0, next_step = 0;
    bool isExcuted = false;
};

} // namespace game
