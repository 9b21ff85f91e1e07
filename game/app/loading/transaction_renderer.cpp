#include "game/app/loading/transaction_renderer.h"
#include "engine/core/describe.h"

namespace game {

DESCRIBE(CTransactionRenderer, Component);
DESCRIBE(CAssetTransactionRenderer, CTransactionRenderer);

} // namespace game
