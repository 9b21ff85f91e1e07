// Watches the device's network, and says when downloads may use it.
#pragma once
#include "engine/device/device.h"
#include "game/app/core/singleton_mono.h"

namespace game {

class NetworkStateChangeListener : public SingletonMono<NetworkStateChangeListener, Forgets::Nothing> {
    COMPONENT(NetworkStateChangeListener)
  public:
    Value<Network> State;
    Value<bool> IsConnected, IsWifiConnected;
    // True on a local network, and on mobile data with the player's consent; never while the application is paused.
    Value<bool> CanUseNetwork;

    // Waits until the application is in the foreground, and returns whether downloads may use the network then.
    Async<bool> CanUseNetworkInForeground();

  private:
    void OnWake() override;

    void OnFixed() override { Refresh(); }

    void OnPause(bool paused) override;
    void Refresh();

    bool isPaused = false;
};

} // namespace game
