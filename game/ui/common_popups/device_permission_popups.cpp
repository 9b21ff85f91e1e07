#include "game/ui/common_popups/device_permission_popups.h"
#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/ui/common_popups/device_permission_check_manager.h"

namespace game {

DESCRIBE(Popup_DevicePermission, Popup, FIELD(text, "Box/Text"));

void Popup_DevicePermission::SetText(std::string code) {
    text->SetText(GetString(code));
    AfterTextAction();
}

void Popup_DevicePermission::SetTouchACtion(Callback onTouch) {
    TouchAction = onTouch;
    if (onTouch) GetObject().GetOrAdd<TapWatcher>()->tapped.Bind(this, [this] { TouchAction(); });
}

DESCRIBE(Popup_DevicePermissionAskAgain, Popup, FIELD(text, "Box/Text"), FIELD(MoveToSettingButton, "Box/Buttons/Button_Option"),
         FIELD(ExitButton, "Box/Buttons/Button_Cancle"));

void Popup_DevicePermissionAskAgain::SetText(std::string code) { text->SetText(GetString(code)); }

void Popup_DevicePermissionAskAgain::OnWake() {
    MoveToSettingButton->Bind(this, [] { DevicePermissionCheckManager::MoveToSetting(); });
    ExitButton->Bind(this, [] { Stage::Quit(); });
}

void Popup_DevicePermissionAskAgain::OnBackKeyPress() { Stage::Quit(); }

void Popup_DevicePermissionAskAgain::OnPause(bool paused) {
    if (!paused && DevicePermissionCheckManager::HasStoragePermission()) Close();
}

} // namespace game
