#include "game/app/loading/transaction_service.h"

namespace game {

Ref<CTransactionExcutor> CTransactionService::CreateExcutor() {
    if (isExcuted) return {};
    return transaction_excutors.emplace_back(std::make_unique<CTransactionExcutor>()).get();
}

Async<> CTransactionService::Excute() {
    if (isExcuted) throw std::logic_error("a scene is loading already");

    struct Closing { // however the run ends
        CTransactionService& service;

        ~Closing() { service.Close(); }
    } closing{*this};

    isExcuted = true;
    for (auto& excutor : transaction_excutors) total_step_count += excutor->GetTransactionCount();
    if (transaction_renderer) transaction_renderer->InitStepCount(total_step_count);

    for (; !transaction_excutors.empty(); transaction_excutors.pop_front())
        for (auto& steps = transaction_excutors.front()->transactions; !steps.empty(); steps.pop_front()) {
            co_await NextFrame();
            try {
                co_await steps.front()->Excute_Transaction();
            } catch (const std::exception&) {
                if (transaction_renderer) transaction_renderer->Failed();
                throw;
            }
            ++next_step;
            if (transaction_renderer) transaction_renderer->NextStep(next_step);
        }
    if (transaction_renderer) transaction_renderer->Finish();
}

void CTransactionService::Close() {
    transaction_excutors.clear();
    total_step_count = next_step = 0;
    if (transaction_object) transaction_object->Destroy();
    transaction_object = {}; // it stands until the end of the frame, and its view with it
    transaction_renderer = {};
    isExcuted = false;
}

float CTransactionService::GetProceedPercent() const {
    return total_step_count ? std::min(float(next_step + 1) / float(total_step_count), 1.f) : 0;
}

Object& CTransactionService::ServiceObject() {
    if (!transaction_object) {
        transaction_object = Object::Create("TransactionService");
        transaction_object->KeepAlive();
    }
    return *transaction_object;
}

} // namespace game
