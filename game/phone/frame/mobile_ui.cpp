#include "game/phone/frame/mobile_ui.h"
#include "engine/core/describe.h"
#include "game/net/packet/packet_exception.h"

namespace game {

DESCRIBE(MobileUI, Component);
DESCRIBE(MobileResetLoadingUI, MobileUI);

void MobileUI::Show(const MobileAnswer&) { SetActive(true); }

Async<> MobileUI::UnlessRefused(Async<> work) {
    try {
        co_await work;
    } catch (const PacketException&) {}
}

} // namespace game
