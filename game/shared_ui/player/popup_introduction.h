// Edits the introduction in the player's profile.
#pragma once
#include "game/shared_ui/player/popup_user_info_profile.h"
#include <optional>

namespace engine {
class Button;
class InputField;
class Text;
} // namespace engine

namespace game {

class PopupIntroduction : public Popup {
    POPUP(PopupIntroduction)
  public:
    // Hides the profile while this popup is open.
    void Init(Ref<PopupUserInfoProfile> parent);

  private:
    void OnWake() override;
    void Read(std::string text);
    void Empty();
    Async<> Confirm();
    Ref<Text> CurrentCharCount, MaxCharCount;
    Ref<InputField> InputText;
    Ref<Button> TextClearBtn, OkBtn, CancelBtn;
    // The typed text without its line break.
    std::string SelectedInputText;
    std::optional<ProfileHidden> parentHidden;
};

} // namespace game
