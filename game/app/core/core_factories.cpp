/*
 * Looks the factory up in the Stage at each call.
 */
#include "game/app/core/core_factories.h"
#include "engine/core/stage.h"
#include "game/app/loading/ui_factory.h"

namespace game {

CUIFactory& CCoreFactories::GetUIFactory() { return Stage::Get<CUIFactory>(); }

} // namespace game
