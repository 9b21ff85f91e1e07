/*
 * Drives one loading run at a time and reports it to an optional progress view. Excute counts the
 * steps of all queues, starts the view, and lets RunSteps empty the queues from the front. Close
 * then resets the counters, the queues and the view, so queues and a view must be set up anew for
 * each run.
 */
#include "game/app/loading/transaction_service.h"
#include "game/app/core/immortal_game_object.h"

namespace game {

constexpr const char* TRANSACTION_SERVICE_OBJECT_NAME = "TransactionService";

Ref<CTransactionExcutor> CTransactionService::CreateExcutor() {
    if (isExcuted) return {};
    return transaction_excutors.emplace_back(std::make_unique<CTransactionExcutor>()).get();
}

Async<> CTransactionService::Excute() {
    if (isExcuted) throw std::logic_error("a scene is loading already");

    // The guard is made after the check above, so a refused second call does not close the run
    // under way.
    struct CloseGuard {
        CTransactionService& service;

        ~CloseGuard() { service.Close(); }
    } guard{*this};

    isExcuted = true;
    for (auto& excutor : transaction_excutors) total_step_count += excutor->GetTransactionCount();
    // With no steps the view is never started, but it still gets Finish below.
    if (transaction_renderer && total_step_count > 0) {
        transaction_renderer->InitStepCount(total_step_count);
        transaction_renderer->NextStep(next_step);
        // This is thrown outside the try block, so a view that refuses is not told Failed.
        if (!transaction_renderer->Excute()) throw std::runtime_error("the progress view refuses the run");
    }
    try {
        for (; !transaction_excutors.empty(); transaction_excutors.pop_front()) co_await RunSteps(transaction_excutors.front().get());
    } catch (const std::exception&) {
        if (transaction_renderer) transaction_renderer->Failed();
        throw;
    }
    if (transaction_renderer) transaction_renderer->Finish();
}

Async<> CTransactionService::RunSteps(Ref<CTransactionExcutor> excutor) {
    // From here on this queue takes no more steps, while a later one does until its own turn.
    excutor->isExcuted = true;
    while (!excutor->transactions.empty()) {
        co_await NextFrame();
        co_await excutor->transactions.front()->Excute_Transaction();
        excutor->transactions.pop_front();
        ++next_step;
        if (transaction_renderer) transaction_renderer->NextStep(next_step);
    }
}

void CTransactionService::Close() {
    transaction_excutors.clear();
    total_step_count = next_step = 0;
    if (transaction_object) transaction_object->Destroy();
    transaction_object = {}; // It lives until the end of the frame, but the next run must not reuse it.
    transaction_renderer = {};
    isExcuted = false;
}

float CTransactionService::GetProceedPercent() const {
    // With 4 steps, next_step 0 gives 0.25 and 3 gives 1. After the last step, 5 / 4 is capped to
    // 1.
    return total_step_count ? std::min(float(next_step + 1) / float(total_step_count), 1.f) : 0;
}

Object& CTransactionService::ServiceObject() {
    if (!transaction_object) {
        transaction_object = Object::Create(TRANSACTION_SERVICE_OBJECT_NAME);
        transaction_object->Add<CImmortalGameObject>();
    }
    return *transaction_object;
}

} // namespace game
