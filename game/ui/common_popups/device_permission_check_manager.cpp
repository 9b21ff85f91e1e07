#include "game/ui/common_popups/device_permission_check_manager.h"
#include "engine/device/device.h"
#include "game/ui/common_popups/device_permission_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

static constexpr const char *Storage = "android.permission.WRITE_EXTERNAL_STORAGE", *Camera = "android.permission.CAMERA";

namespace {
struct Explained { // the player cannot close it, so it must not outlive the question

    [[nodiscard]] explicit Explained(const std::string& reason) : popup(CPopupManager::ShowPermissionPopup(reason)) {}

    Explained(const Explained&) = delete;

    ~Explained() {
        if (popup) popup->Close();
    }

    Ref<Popup_DevicePermission> popup;
};
} // namespace

static Async<bool> Ask(std::string permission, std::string reason) {
    Explained why(reason);
    Permission answer = co_await Device::Instance().Ask(permission);
    co_return answer == Permission::Granted;
}

bool DevicePermissionCheckManager::HasStoragePermission() { return Device::Instance().Has(Storage); }

Async<bool> DevicePermissionCheckManager::CheckExternalStoragePermissionAndPass() {
    if (HasStoragePermission()) return true;
    return Ask(Storage, "Common_Launcher_Permission_File");
}

Async<bool> DevicePermissionCheckManager::CheckCameraPermissionAndPass() {
    DevicePermissionCheckManager& self = Instance();
    if (!Device::Instance().Has(Camera)) {
        CPopupManager::RemovePopupType(POPUP_TYPE::DEVICE_PERMISSION);
        self._isChecking = true;
        co_return self.Has_Camera_Permission = co_await Ask(Camera, "Common_Launcher_Permission_Camera");
    }
    co_return self.Has_Camera_Permission = true;
}

void DevicePermissionCheckManager::MoveToSetting() { Device::Instance().OpenSettings(); }

} // namespace game
