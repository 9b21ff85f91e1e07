// Where the player writes a few words about himself.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class InputField;
class Text;
} // namespace engine

namespace game {

class PopupUserInfoProfile;

class PopupIntroduction : public Popup {
    POPUP(PopupIntroduction, USERINFO_PROFILE_INTRODUCTION)
  public:
    void Init(Ref<PopupUserInfoProfile> parent); // which is hidden meanwhile

  private:
    void OnWake() override;
    void OnDestroy() override;
    void Read(std::string text);
    void Empty();
    Async<> Confirm();
    Ref<Text> CurrentCharCount, MaxCharCount;
    Ref<InputField> InputText;
    Ref<Button> TextClearBtn, OkBtn, CancelBtn;
    std::string SelectedInputText; // without its line break
    Ref<PopupUserInfoProfile> ParentPop;
};

} // namespace game
