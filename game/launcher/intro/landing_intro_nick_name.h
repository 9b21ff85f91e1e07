// The intro's last step: the player chooses a nickname, which creates the game account.
#pragma once
#include "game/launcher/intro/landing_intro_base.h"

namespace engine {
class Button;
class InputField;
} // namespace engine

namespace game {

class BasePopup;

class LandingIntroNickName : public LandingIntroBase {
    COMPONENT(LandingIntroNickName)
  public:
    // Returns whether the text, as it was typed, has the length of a nickname.
    static bool HasValidLength(std::string_view typed);

    void Show() override;

  private:
    void SetUI() override;
    void OnDisable() override;
    void AskForDownloadOrName();
    Async<> OnSign();
    Async<> RefuseLength();
    Async<> AskToConfirm();
    Async<> SignIn(std::string nickname, Ref<BasePopup> question);
    Async<> CheckGameSign(std::string uid, std::string secret, std::string nickname);
    Ref<Object> ReplaceEffect(const std::string& layout);
    Async<> EnableSpaceFade();

    Ref<Object> background, effects, nick_name_area_obj;
    Ref<InputField> nick_input_field;
    Ref<Button> btn_sign;
    // The layouts of the effects behind the step and after the sign-up.
    std::string fx_SpaceBG1, fx_SpafeFade01;
};

} // namespace game
