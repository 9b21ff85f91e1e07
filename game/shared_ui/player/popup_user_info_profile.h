// The player's profile: name, level, introduction, picture, and how close the members are.
#pragma once
#include "game/shared_ui/player/member_intimacy_sprites.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {

class ProfileImageControl;

class PopupUserInfoProfile : public Popup {
    POPUP(PopupUserInfoProfile, USERINFO_PROFILE)
  public:
    static constexpr int MAX_CHAR = 50, WORD_WARP = 25; // of an introduction and of its first line, in UTF-16 units
    static std::string InTwoLines(std::string_view text); // as introductions are shown
    static std::string InOneLine(std::string_view text); // and as they are kept

    // These end when the server has answered. What it refuses, the player has been told.
    static Async<> SaveIntroduceMent(std::string text);
    static Async<> SaveProfileImage(long id); // a member card or a resource
    static Async<> SaveUserName(std::string name);

    void ShowProfileObject(bool shown) { ProfileObject->SetActive(shown); }

    void OnBackKeyPress() override;

  private:
    void OnWake() override;
    void SetIntimacy();
    void ShowName(std::string name);
    void ShowIntroduction(std::string text);
    void ShowPicture();
    void ShowExperience();
    static Async<> ResetPicture();
    Async<> CopyCode();
    void EditIntroduction();
    void EditName();

    MemberIntimacySpriteTables MemberSpriteSerializableDictionary;
    Ref<Object> ProfileObject, Gauges;
    Ref<Button> CloseButton, ProfileButton, UserNameButton, IntroduceMentButton, InviteBtn;
    Ref<ProfileImageControl> ProfileImage;
    Ref<Image> ExpRing; // around the picture
    Ref<Text> UserName, Level, Exp, IntroduceMent, MycodeValue;
    Ref<Slider> ExpGauge;
};

class ProfileHidden { // while another popup takes its place
  public:
    [[nodiscard]] explicit ProfileHidden(Ref<PopupUserInfoProfile> profile) : profile(profile) { profile->ShowProfileObject(false); }

    ProfileHidden(const ProfileHidden&) = delete;

    ~ProfileHidden() {
        if (profile) profile->ShowProfileObject(true);
    }

  private:
    Ref<PopupUserInfoProfile> profile;
};

} // namespace game
