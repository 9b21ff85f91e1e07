/*
 * The first popup explains a permission and leaves its closing to the code that opened it. The
 * second offers the system settings or quitting, and checks on each resume whether the storage
 * permission has been granted meanwhile.
 */
#include "game/ui/common_popups/device_permission_popups.h"
#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/ui/common_popups/device_permission_check_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE Popup_DevicePermission::Kind = POPUP_TYPE::DEVICE_PERMISSION;
DESCRIBE(Popup_DevicePermission, Popup, FIELD(text, "Box/Text"));

void Popup_DevicePermission::SetText(std::string code) {
    text->SetText(GetString(code));
    // The action runs within this call, so SetAction has to come before SetText.
    AfterTextAction();
}

void Popup_DevicePermission::SetTouchACtion(Callback onTouch) {
    TouchAction = onTouch;
    // The handler reads the member at the time of the tap, so it runs the latest action and not
    // the one present at binding.
    if (onTouch) GetObject().GetOrAdd<TapWatcher>()->tapped.Bind(this, [this] { TouchAction(); });
}

const POPUP_TYPE Popup_DevicePermissionAskAgain::Kind = POPUP_TYPE::DEVICE_PERMISSION2;
DESCRIBE(Popup_DevicePermissionAskAgain, Popup, FIELD(text, "Box/Text"), FIELD(MoveToSettingButton, "Box/Buttons/Button_Option"),
         FIELD(ExitButton, "Box/Buttons/Button_Cancle"));

void Popup_DevicePermissionAskAgain::SetText(std::string code) { text->SetText(GetString(code)); }

void Popup_DevicePermissionAskAgain::OnWake() {
    MoveToSettingButton->Bind(this, [] { DevicePermissionCheckManager::MoveToSetting(); });
    ExitButton->Bind(this, [] { Stage::Quit(); });
}

void Popup_DevicePermissionAskAgain::OnBackKeyPress() { Stage::Quit(); }

void Popup_DevicePermissionAskAgain::OnPause(bool paused) {
    // Coming back without the permission leaves the popup open.
    if (!paused && DevicePermissionCheckManager::HasStoragePermission()) Close();
}

} // namespace game
