// Steps that wait for their turn.
#pragma once
#include "game/app/loading/transaction.h"
#include <deque>
#include <memory>

namespace game {

class CTransactionExcutor : public Host {
  public:
    void AddTransaction(std::unique_ptr<CTransaction> transaction) { transactions.push_back(std::move(transaction)); }
    int GetTransactionCount() const { return int(transactions.size()); }

  private:
    friend class CTransactionService;
    std::deque<std::unique_ptr<CTransaction>> transactions;
};

} // namespace game
