/*
 * Routes the parameterised Show to the plain one, so overriding that suffices.
 */
#include "game/phone/frame/mobile_ui.h"
#include "engine/core/describe.h"

namespace game {

DESCRIBE(MobileUI, Component);
DESCRIBE(MobileResetLoadingUI, MobileUI);

void MobileUI::Show(const MobileAnswer&) { Show(); }

} // namespace game
