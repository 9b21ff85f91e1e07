/*
 * Keeps the state of a run in three flags, each set before its hook is called, so a hook already
 * sees the new state.
 */
#include "game/app/loading/transaction_renderer.h"
#include "engine/core/describe.h"

namespace game {

DESCRIBE(CTransactionRenderer, Component);
DESCRIBE(CAssetTransactionRenderer, CTransactionRenderer);

void CTransactionRenderer::InitStepCount(int count) {
    // Clearing all three stops the frame updates until Excute is called again.
    isExcuted = isFailed = isFinished = false;
    step_count = count;
}

bool CTransactionRenderer::Excute() {
    isExcuted = true;
    return Transaction_Excuted();
}

void CTransactionRenderer::Failed() {
    isFailed = true;
    Transaction_Failed();
}

void CTransactionRenderer::Finish() {
    isFinished = true;
    Transaction_Finished();
}

void CTransactionRenderer::OnFrame() {
    if (isExcuted && !isFailed && !isFinished) Transaction_Updated();
}

} // namespace game
