// The player's account: the profile card, the channels that it is linked to, and the publisher's pages about it.
#pragma once
#include "engine/core/object.h"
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
    void ReplaceChannerlConnectRewardLink(); // the channels, as they are linked now
    void ReplaceGameCenterStatus();

  private:
    static void OnChannelLinked(int channelCode); // Defined in wiring/ui.cpp.
    void OnWake() override;
    void SetCard();
    void SetSocial();
    void SetEtcButton();
    void ZoomInMembershipCard();
    Async<> Invite();
    void SetChannelConnectingButtonState(int channelCode, bool isLinked); // not every channel has buttons here
    Async<> PressChannel(int channelCode, bool connect);
    Async<> ConnectChannel(int channelCode, bool connect);
    Async<> SettingEmail();

    Ref<Button> _membershipCard, _zoomBtn, _inviteBtn;
    Ref<Text> _nickName, _idCode, _dateTxt, _versionTxt;
    std::vector<Ref<Button>> _socialBtn; // of each channel two: shown while it is linked, and while it is not
    Ref<Button> _emailSetting, service, coupon, reward, guide;
    Ref<Object> _cardZoomBG; // of the popup: all over the screen
    std::optional<Lifted> zoomed;
};

} // namespace game
