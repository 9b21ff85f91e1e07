// The cells of the friends screen, three to a row. Each shows one player with the buttons of the current tab.
#pragma once
#include "engine/core/component.h"
#include "game/social/friends/friend_records.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class ProfileImageControl;

// What both kinds of cells show: picture, level, names, last access, and the gift and profile buttons.
class FriendCell : public Component {
    COMPONENT(FriendCell)
  public:
    // Returns how long ago a player was seen, in days, hours or minutes.
    static std::string LastAccessText(long seconds);

    // Lets the next filling hide the gift's effect.
    void SetEffectOff() { m_isEffectInit = false; }

    // Hides the gift's effect, unless it has been started since SetEffectOff.
    void EffectEnable();

  protected:
    void ShowPlayer(const CFriendItemInfo& entry);
    void PlayGiftEffect();

    Ref<Button> m_GiveApButton, m_IntimacyButton;
    CFriendItemInfo player;

  private:
    void SetLastTime(long seconds);

    Ref<ProfileImageControl> picture;
    Ref<Text> m_TextLastTime, m_TextLevel, m_TextNicName, m_TextAgency;
    Ref<Object> m_ApFX, m_ImageClickFx;
    bool m_isEffectInit = false;
};

class CFriendItem : public FriendCell {
    COMPONENT(CFriendItem)
  public:
    void Setdata(const CFriendItemInfo& entry, FRIEND_TAB_TYPE tabType);
    // Shows whether action points can be sent to this friend.
    void SetApState(bool canSend);

  private:
    void OnWake() override;
    void OnClickDeleteFriend();
    void OnclickApGive();
    void OnClickRequestFriend();
    void OnClickYesAccept();
    void OnClickNoAccept();
    void OnClickIntimacy();

    Ref<Object> m_FriendListObj, m_FriendRequesttObj, m_FriendAcceptObj, m_ApButtonOff;
    Ref<Button> m_DeleteFriendButton, m_RequestButton, m_YesAcceptButton, m_NoAcceptNoButton;
};

// The cell of a friend from the social network. No list uses it at present, and its gift sends nothing.
class FriendFacebookItem : public FriendCell {
    COMPONENT(FriendFacebookItem)
  public:
    void Setdata(const FBFriendItemInfo& entry, FRIEND_TAB_TYPE tabType);

  private:
    void OnWake() override;
    void OnclickApGive();
    void OnClickIntimacy();

    Ref<Text> m_FacebookName;
    std::string m_FBUserID;
};

// One row of the list.
class FriendItemList : public Component {
    COMPONENT(FriendItemList)
  public:
    std::vector<Ref<CFriendItem>> mItemList;
};

} // namespace game
