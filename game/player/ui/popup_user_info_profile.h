// The player's profile: name, level, introduction, picture, and how close the members are.
#pragma once
#include "engine/render/sprite.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {

class PopupUserInfoProfile : public Popup {
    POPUP(PopupUserInfoProfile, USERINFO_PROFILE)
  public:
    static constexpr int MAX_CHAR = 50, WORD_WARP = 25; // of an introduction, and of its first line, in UTF-16 units

    Async<> SaveIntroduceMent(std::string text);
    static Async<> SaveProfileImage(long id); // a member card or a resource
    Async<> SaveUserName(std::string name);
    void ShowProfileObject(bool shown); // while another popup takes its place
    void OnBackKeyPress() override;

  private:
    void OnWake() override;
    void ShowIntroduction(std::string text);
    void ShowPicture(long value);
    void ShowExperience();
    Async<> ResetPicture();
    Async<> CopyCode();
    void EditIntroduction();
    void EditName();

    Ref<Button> CloseButton, ProfileButton, UserNameButton, IntroduceMentButton, InviteBtn;
    Ref<Object> ProfileObject, Gauges;
    Ref<Image> ProfileImage, ExpRing;
    Ref<Text> UserName, Level, Exp, IntroduceMent, MycodeValue;
    Ref<Slider> ExpGauge;
};

} // namespace game
