// A friend's profile, with how close that friend is to each member.
#pragma once
#include "game/shared_ui/player/member_intimacy_sprites.h"
#include "game/social/friends/friend_records.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Slider;
class Text;
} // namespace engine

namespace game {

class MemberIntimacyGauge;
class ProfileImageControl;

class PopupFriendInformation : public Popup {
    POPUP(PopupFriendInformation)
  public:
    void Init(const FriendIntimacyDB& profile);

  private:
    void SetData(const FriendIntimacyDB& profile);
    void SetIntimacy(const std::vector<PlayerDB::intimacyDB>& intimacy);

    MemberIntimacySpriteTables m_MemberSpriteDic;
    Ref<Button> m_CloseButton;
    Ref<ProfileImageControl> picture;
    Ref<Text> m_Text_UserName, m_Level, m_Exp, m_Text_Exp, m_Text_IntroduceMent, m_UserCodeValue;
    Ref<Slider> m_ExpGauge;
    // These are in the order in which lists show the members.
    std::vector<Ref<MemberIntimacyGauge>> gauges;
};

} // namespace game
