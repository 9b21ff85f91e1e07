// Steps that wait for their turn.
#pragma once
#include "game/app/loading/transaction.h"
#include <deque>
#include <memory>

namespace game {

class CTransactionExcutor : public Host {
  public:
    template <class T, class... A> void AddTransaction(A... what) { transactions.push_back(std::make_unique<T>(std::move(what)...)); }

    int GetTransactionCount() const { return int(transactions.size()); }

  private:
    friend class CTransactionService;
    std::deque<std::unique_ptr<CTransaction>> transactions;
};

} // namespace game
