// Why the game needs a permission, before the device asks for it, and what to do once it has been refused.
#pragma once
#include "game/app/core/callback.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class Popup_DevicePermission : public Popup {
    POPUP(Popup_DevicePermission)
  public:
    // Shows the text of a string key, then runs the action given to SetAction.
    void SetText(std::string code);

    void SetAction(Callback afterText) { AfterTextAction = afterText; }

    // Sets what a tap anywhere on the popup does.
    void SetTouchACtion(Callback onTouch);

    void OnBackKeyPress() override {}

  private:
    Ref<Text> text;
    Callback AfterTextAction, TouchAction;
};

// Leads to the system settings, and closes when the player returns with the permission granted.
class Popup_DevicePermissionAskAgain : public Popup {
    POPUP(Popup_DevicePermissionAskAgain)
  public:
    void SetText(std::string code);
    void OnBackKeyPress() override;

  private:
    void OnWake() override;
    void OnPause(bool paused) override;
    Ref<Text> text;
    Ref<Button> MoveToSettingButton, ExitButton;
};

} // namespace game
