// The player's account: the profile card, the channels that it is linked to, and the publisher's pages about it.
#pragma once
#include "game/settings/channel_buttons.h"
#include <map>
#include <optional>

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class OptionAccountUI : public Component {
    COMPONENT(OptionAccountUI)
  public:
    bool IsZoom() const { return zoomed.has_value(); }

    void ZoomOutMembershipCard();
    // Refreshes the buttons of every channel.
    void ReplaceChannerlConnectRewardLink();
    // Returns whether the account is linked to the platform's game center, and its player is signed in there.
    static bool returnGameCenterState();
    void ReplaceGameCenterStatus();

  private:
    static void OnChannelLinked(int channelCode); // Defined in wiring/ui.cpp.
    void OnWake() override;
    void SetCard();
    void SetSocial();
    void SetEtcButton();
    void ZoomInMembershipCard();
    void SetDirecting();
    void ShowZoomBackground(bool isZoomed);
    // Shows the channel's "linked" or "not linked" button. Not every channel has a pair.
    void ResultChannelButtonStatus(int channelCode, bool isLinked);
    void PressEmailSetting();
    Async<> SettingEmail();

    Ref<Button> _membershipCard, _zoomBtn, _inviteBtn;
    Ref<Text> _nickName, _idCode, _dateTxt, _versionTxt;
    // Each channel has two buttons: one shown while it is linked, and one while it is not.
    std::vector<Ref<Button>> _socialBtn;
    std::map<int, ChannelButtons> channels; // by channel code
    Ref<Button> _emailSetting, service, coupon, reward, guide;
    // This full-screen background belongs to the popup.
    Ref<Object> _cardZoomBG;
    std::optional<Lifted> zoomed;
};

} // namespace game
