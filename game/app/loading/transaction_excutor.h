// A queue of load steps, which the transaction service runs in order.
#pragma once
#include "game/app/loading/transaction.h"
#include <deque>
#include <memory>

namespace game {

class CTransactionExcutor : public Host {
  public:
    // Constructs a step at the end of the queue and returns it. Once the queue has started, it returns null instead.
    template <class T, class... A> Ref<T> AddTransaction(A... arguments) {
        if (isExcuted) return {};
        transactions.push_back(std::make_unique<T>(std::move(arguments)...));
        return static_cast<T*>(transactions.back().get());
    }

    int GetTransactionCount() const { return int(transactions.size()); }

  private:
    friend class CTransactionService;
    std::deque<std::unique_ptr<CTransaction>> transactions;
    bool isExcuted = false;
};

} // namespace game
