/*
 * Asks the device for the storage or camera permission while a popup shows the reason, and opens
 * the game's page in the system settings. Both checks answer at once if the permission is already
 * held. Otherwise they go through Ask, which keeps the popup open until the device answers. Only
 * the camera check touches the shared state: it raises the checking flag and records its result.
 */
#include "game/ui/common_popups/device_permission_check_manager.h"
#include "engine/device/device.h"
#include "engine/device/native_bridge.h"
#include "game/ui/common_popups/device_permission_popups.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

static constexpr const char *Storage = "android.permission.WRITE_EXTERNAL_STORAGE", *Camera = "android.permission.CAMERA";

// Opens the popup that says why a permission is needed. Returns null for a permission that the game never asks for.
static Ref<Popup_DevicePermission> ShowPermissionAskReasonGameObject(std::string_view permission) {
    if (permission == Camera) return CommonPopups::ShowPermissionPopup("Common_Launcher_Permission_Camera");
    if (permission == Storage) return CommonPopups::ShowPermissionPopup("Common_Launcher_Permission_File");
    return {};
}

namespace {
// The player cannot close the reason popup, so this guard closes it however the question ends.
struct ReasonShown {
    // The popup is null for a permission without a reason text, so the destructor tests it.
    [[nodiscard]] explicit ReasonShown(std::string_view permission) : popup(ShowPermissionAskReasonGameObject(permission)) {}

    // A copy would close the popup as soon as either of the two guards ended.
    ReasonShown(const ReasonShown&) = delete;

    ~ReasonShown() {
        if (popup) popup->Close();
    }

    Ref<Popup_DevicePermission> popup;
};
} // namespace

// Takes the name by value, because the coroutine may outlive the caller's argument.
static Async<bool> Ask(std::string permission) {
    // The guard lives in the coroutine's frame, so the popup stays up across the wait and closes
    // even if the coroutine is destroyed early.
    ReasonShown reason(permission);
    Permission answer = co_await Device::Instance().Ask(permission);
    co_return answer == Permission::Granted;
}

bool DevicePermissionCheckManager::HasStoragePermission() { return Device::Instance().Has(Storage); }

Async<bool> DevicePermissionCheckManager::CheckExternalStoragePermissionAndPass() {
    if (HasStoragePermission()) return true;
    return Ask(Storage);
}

Async<bool> DevicePermissionCheckManager::CheckCameraPermissionAndPass() {
    DevicePermissionCheckManager& self = Instance();
    if (!Device::Instance().Has(Camera)) {
        // Closes a reason popup that is still open from an earlier request, as Ask opens a new
        // one.
        CPopupManager::RemovePopupType(POPUP_TYPE::DEVICE_PERMISSION);
        // Set before the dialog opens, so that code which runs on the resulting pause already sees
        // it. It stays set after the answer.
        self._isChecking = true;
        co_return self.Has_Camera_Permission = co_await Ask(Camera);
    }
    co_return self.Has_Camera_Permission = true;
}

void DevicePermissionCheckManager::MoveToSetting() {
    constexpr const char *Activity = "android.app.Activity", *Intent = "android.content.Intent";
    constexpr int FlagNewTask = 0x10000000;
    int activity = NativeBridge::CurrentActivity();
    if (activity == 0) return Device::Instance().OpenSettings(); // This device is no phone.

    auto application = NativeBridge::Call<std::string>(Activity, "getPackageName", {activity});
    // Builds the address "package:" plus the game's package name; the null stands for no fragment.
    int address = NativeBridge::Call<int>("android.net.Uri", "fromParts", {"package", application, nullptr});
    std::string action = "android.settings.APPLICATION_DETAILS_SETTINGS";
    int intent = NativeBridge::Call<int>(Intent, NativeBridge::Constructor, {action, address});
    NativeBridge::Call(Intent, "addCategory", {intent, "android.intent.category.DEFAULT"});
    NativeBridge::Call(Intent, "setFlags", {intent, FlagNewTask});
    NativeBridge::Call(Activity, "startActivity", {activity, intent});
}

} // namespace game
