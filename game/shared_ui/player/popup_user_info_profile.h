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
    POPUP(PopupUserInfoProfile)
  public:
    // The most UTF-16 units of an introduction, and of its first line.
    static constexpr int MAX_CHAR = 50, WORD_WARP = 25;
    // Returns an introduction as it is shown.
    static std::string InTwoLines(std::string_view text);
    // Returns an introduction as it is stored.
    static std::string InOneLine(std::string_view text);

    // These end when the server has answered. The player has been told of a refusal by then.
    static Async<> SaveIntroduceMent(std::string text);
    // The picture is a member card or a resource.
    static Async<> SaveProfileImage(long id);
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
    // The ring around the picture that shows the experience.
    Ref<Image> ExpRing;
    Ref<Text> UserName, Level, Exp, IntroduceMent, MycodeValue;
    Ref<Slider> ExpGauge;
};

// Hides the profile while another popup takes its place.
class ProfileHidden {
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
