/*
 * Gives a few actions that concern the whole app one place to be called from.
 */
#include "game/shared_ui/helpers/utility.h"
#include "engine/core/frame_clock.h"
#include "engine/device/device.h"
#include "game/app/core/restart.h"
#include "game/ui/openers/common_popups.h"

namespace game {

// Without "game::" the method would call itself endlessly.
void Utility::RestartGame() { game::RestartGame(); }

Ref<Popup_Exit> Utility::ShowExitPopup() { return CommonPopups::ShowExitPopup(); }

void Utility::Vibrate() { Device::Instance().Vibrate(); }

void Utility::QualityControl(bool isHigh) {
    constexpr int HighFrameRate = 60;
    // Only the frame rate depends on isHigh. The device is kept awake either way.
    FrameClock::Instance().targetFrameRate = isHigh ? HighFrameRate : Time::FramesPerSecond;
    Device::Instance().KeepAwake(true);
}

} // namespace game
