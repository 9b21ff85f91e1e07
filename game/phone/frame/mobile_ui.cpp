#include "game/phone/frame/mobile_ui.h"
#include "engine/core/describe.h"
#include "game/net/packet/is_granted.h"

namespace game {

DESCRIBE(MobileUI, Component);
DESCRIBE(MobileResetLoadingUI, MobileUI);

void MobileUI::Show(const MobileAnswer&) { Show(); }

Async<> MobileUI::UnlessRefused(Async<> work) { co_await IsGranted(std::move(work)); }

} // namespace game
