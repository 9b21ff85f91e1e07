/*
 * Derives the published network values from the device in Refresh, which runs at each fixed step,
 * on a pause or resume, and when the player's consent changes.
 */
#include "game/patch/queue/network_state_change_listener.h"
#include "game/settings/option_parameter.h"

namespace game {

DESCRIBE(NetworkStateChangeListener, Component);

void NetworkStateChangeListener::OnWake() {
    SingletonMono::OnWake();
    COptionParameter::Instance().CanUseLte.Bind(this, &Self::Refresh);
}

void NetworkStateChangeListener::OnPause(bool paused) {
    // Set before Refresh, which reads it.
    isPaused = paused;
    Refresh();
}

Async<bool> NetworkStateChangeListener::CanUseNetworkInForeground() {
    co_await Until([this] { return !isPaused; });
    // OnPause refreshes right after clearing isPaused, so this is not the false forced by the
    // pause.
    co_return CanUseNetwork;
}

void NetworkStateChangeListener::Refresh() {
    Network network = Device::Instance().GetNetwork();
    State = network;
    IsConnected = network != Network::None;
    IsWifiConnected = network == Network::Local;
    bool isAllowed = network == Network::Local || (network == Network::Mobile && COptionParameter::Instance().CanUseLte);
    CanUseNetwork = isAllowed && !isPaused;
}

} // namespace game
