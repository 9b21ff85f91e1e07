// Asks the player for what the device grants only with permission, and says before why.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class DevicePermissionCheckManager : public Singleton<DevicePermissionCheckManager> {
  public:
    static Async<bool> CheckExternalStoragePermissionAndPass(); // false: refused
    static Async<bool> CheckCameraPermissionAndPass();
    static bool HasStoragePermission();
    static void MoveToSetting(); // the device's own page about this program

    static bool IsChecking() { return Instance()._isChecking; } // the device is asking, which pauses the game

    static void SetChecking(bool checking) { Instance()._isChecking = checking; }

    bool Has_Camera_Permission = false; // as of the last check

  private:
    bool _isChecking = false; // from the question about the camera until a caller is done with it
};

} // namespace game
