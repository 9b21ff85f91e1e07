// Asks for device permissions, with a popup that explains why the game needs each.
#pragma once
#include "game/common/singleton.h"

namespace game {
using namespace engine;

class DevicePermissionCheckManager : public Singleton<DevicePermissionCheckManager, Forgets::Nothing> {
  public:
    // Both checks return false if the player refuses.
    static Async<bool> CheckExternalStoragePermissionAndPass();
    static Async<bool> CheckCameraPermissionAndPass();
    static bool HasStoragePermission();
    // Opens the game's page in the system settings.
    static void MoveToSetting();

    // Returns whether a system permission dialog is up. Such a dialog pauses the game.
    static bool IsChecking() { return Instance()._isChecking; }

    static void SetChecking(bool checking) { Instance()._isChecking = checking; }

    // The result of the last camera check.
    bool Has_Camera_Permission = false;

  private:
    // Set when the camera dialog opens; the caller clears it.
    bool _isChecking = false;
};

} // namespace game
