// Where the player writes a few words about himself.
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
    POPUP(PopupIntroduction, USERINFO_PROFILE_INTRODUCTION)
  public:
    void Init(Ref<PopupUserInfoProfile> parent); // hidden meanwhile

  private:
    void OnWake() override;
    void Read(std::string text);
    void Empty();
    Async<> Confirm();
    Ref<Text> CurrentCharCount, MaxCharCount;
    Ref<InputField> InputText;
    Ref<Button> TextClearBtn, OkBtn, CancelBtn;
    std::string SelectedInputText; // without its line break
    std::optional<ProfileHidden> parentHidden;
};

} // namespace game
