/*
 * Fills the account screen when it wakes and then answers its buttons. The profile card can be
 * lifted onto a background of the enclosing popup, where it grows and turns, and later be put
 * back; the optional "zoomed" marks that state. The channel buttons are paired up in SetSocial,
 * and the two Replace methods later switch a pair by what the SDK reports. They need OnWake to
 * have run, since a channel without a pair is skipped.
 */
#include "game/settings/screens/option_account_ui.h"
#include "engine/text/utf.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/sarvi_version_def.h"
#include "game/data/resources/strings.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_sdk.h"
#include "game/sdk/session/channels.h"
#include "game/sdk/session/session.h"
#include "game/settings/invitation.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/popup/popup.h"

namespace game {

// The social buttons are listed as On, then Off, for each channel, in the order of
// list_channel_code. SetSocial relies on both orders.
DESCRIBE(OptionAccountUI, Component, FIELD(_membershipCard, "Profile/Card"), FIELD(_zoomBtn, "Profile/Buttons/Zoom"),
         FIELD(_inviteBtn, "Profile/Buttons/Invite"), FIELD(_nickName, "Profile/Card/NickName"), FIELD(_idCode, "Profile/Card/Code"),
         FIELD(_dateTxt, "Profile/Card/Date"), FIELD(_versionTxt, "Version"),
         FIELD(_socialBtn,
               "Social/Btn/First/GoogleOn|Social/Btn/First/GoogleOff|Social/Btn/First/EmailOn|Social/Btn/First/EmailOff|"
               "Social/Btn/Second/FaceBookOn|Social/Btn/Second/FaceBookOff|Social/Btn/Second/TwitterOn|Social/Btn/Second/TwitterOff"),
         FIELD(_emailSetting, "Social/EmailSetting"), FIELD(service, "BtnLayout/First/Service"), FIELD(coupon, "BtnLayout/First/Coupon"),
         FIELD(reward, "BtnLayout/Second/Reward"), FIELD(guide, "BtnLayout/Second/Guide"));

void OptionAccountUI::OnWake() {
    SetCard();
    SetDirecting();
    SetSocial();
    SetEtcButton();
    _versionTxt->SetText(GetStringFormat("Setting_Version_Info", SarviVersionDEF::GetBuildVersion(-1)));
}

// The profile card.

// Turns a time such as "2019-06-26 12:30:00" into "26/06/19". Any other text gives an empty one.
static std::string ShortDate(const std::string& time) {
    // Without a space, find returns npos and substr keeps the whole text, so "2019-06-26" works
    // too.
    std::vector<std::string> date = Split(time.substr(0, time.find(' ')), "-");
    // The length check also keeps substr(2) within the year: "2019" gives "19".
    bool isDate = date.size() == 3 && date[0].size() == 4;
    return isDate ? date[2] + "/" + date[1] + "/" + date[0].substr(2) : "";
}

void OptionAccountUI::SetCard() {
    _nickName->SetPlayerText(CPlayer::GetStatusLoginValue(PLAYER_STATUS::NICK));
    _idCode->SetPlayerText(CPlayer::GetStatusLoginValue(PLAYER_STATUS::SOVEL));
    _dateTxt->SetText(ShortDate(CPlayer::GetStatusLoginValue(PLAYER_STATUS::JOIN_TIME)));
    _inviteBtn->Bind(this, [] { return Invitation::Offer(); });
}

void OptionAccountUI::SetDirecting() {
    // The background lies outside this component, so the screen has to sit inside a Popup that has
    // a "CardZoom" child.
    _cardZoomBG = GetObject().InParents<Popup>()->GetObject().Find("CardZoom");
    _zoomBtn->Bind(this, &Self::ZoomInMembershipCard);
    // The card itself is a button for zooming out. While it is not zoomed, a press ends at the
    // IsZoom check.
    _membershipCard->Bind(this, &Self::ZoomOutMembershipCard);
    _cardZoomBG->Find("Dimm")->Get<Button>()->Bind(this, &Self::ZoomOutMembershipCard);
}

constexpr float ZoomSeconds = 1, ZoomScale = 3.5f, ZoomAngle = 90;

// Hiding the zoom button while the card is large keeps it from starting a second zoom.
void OptionAccountUI::ShowZoomBackground(bool isZoomed) {
    _cardZoomBG->SetActive(isZoomed);
    _zoomBtn->SetActive(!isZoomed);
    _inviteBtn->SetActive(!isZoomed);
}

void OptionAccountUI::ZoomInMembershipCard() {
    Object& card = _membershipCard->GetObject();
    // Lives as long as the card is zoomed. IsZoom reads it, and resetting it puts the card back.
    zoomed.emplace(&card, _cardZoomBG);
    ShowZoomBackground(true);
    MoveToWorld(card, _cardZoomBG->GetWorldPosition(), ZoomSeconds);
    TurnTo(card, {0, 0, ZoomAngle}, ZoomSeconds);
    ScaleTo(card, {ZoomScale, ZoomScale, 1}, ZoomSeconds);
}

void OptionAccountUI::ZoomOutMembershipCard() {
    if (!IsZoom()) return;
    Object& card = _membershipCard->GetObject();
    // The card may still be growing. Stopping its tweens first keeps them from working against the
    // ones that shrink it.
    Tween::StopAll(&card);
    // Must be read before the reset, so that the shrinking starts from the size and angle the card
    // had reached, up to 3.5 times and 90 degrees.
    Placement large = card.GetPlacement();
    zoomed.reset(); // The card returns to its place at once, and shrinks there.
    ShowZoomBackground(false);
    card.SetScale(large.scale);
    card.SetAngles(large.angles);
    TurnTo(card, {}, ZoomSeconds);
    ScaleTo(card, {1, 1, 1}, ZoomSeconds);
}

// Channels.

static constexpr int list_channel_code[] = {CorvaneS::Google::CHANNEL_CODE, CorvaneS::EmailAuth::CHANNEL_CODE,
                                            CorvaneS::Facebook::CHANNEL_CODE, CorvaneS::Twitter::CHANNEL_CODE};

void OptionAccountUI::SetSocial() {
    for (int i = 0; i < int(std::size(list_channel_code)); ++i) {
        // The "not linked" button is passed before the "linked" one. For Facebook, i is 2, so
        // these are entries 5 and 4.
        channels.try_emplace(list_channel_code[i], list_channel_code[i], _socialBtn[2 * i + 1], _socialBtn[2 * i],
                             [](int code, bool isLinked) {
                                 // Only a new link is passed on; the end of a link is not.
                                 if (isLinked) OnChannelLinked(code);
                             });
    }
    _emailSetting->Bind(this, &Self::PressEmailSetting, LongRest);
}

void OptionAccountUI::ReplaceChannerlConnectRewardLink() {
    // Asks the SDK about each channel again, so the buttons show its present state and not an
    // earlier one.
    for (int code : list_channel_code) ResultChannelButtonStatus(code, CCorvaneSDK::IsExistChannelID(code));
}

bool OptionAccountUI::returnGameCenterState() {
    using CorvaneS::GameCenter;
    // A linked channel ID is not enough: the player must also be signed in at the game center, and
    // the session must have at least one connected channel.
    return CCorvaneSDK::IsExistChannelID(GameCenter::CHANNEL_CODE) && GameCenter::IsAuthenticated() &&
           !CorvaneS::Session::GetConnectedChannelsByAuthServer().empty();
}

void OptionAccountUI::ReplaceGameCenterStatus() { ResultChannelButtonStatus(CorvaneS::GameCenter::CHANNEL_CODE, returnGameCenterState()); }

void OptionAccountUI::ResultChannelButtonStatus(int channelCode, bool isLinked) {
    if (auto buttons = channels.find(channelCode); buttons != channels.end()) buttons->second.Show(isLinked);
}

void OptionAccountUI::PressEmailSetting() { RunWhileAlive(SettingEmail()); }

Async<> OptionAccountUI::SettingEmail() {
    // Belongs to the coroutine, so it lasts until the awaited email setting has ended, however
    // that ends.
    NetworkLoading loading;
    co_await CCorvaneSDK::SettingEmailAccount();
}

// The publisher's pages.

void OptionAccountUI::SetEtcButton() {
    service->Bind(this, [] { return CCorvaneSDK::ShowCustomerSupport(); });
    coupon->Bind(this, [] { return CCorvaneSDK::ShowCoupon(); });
    reward->Bind(this, [] { return CCorvaneSDK::ShowChannerlConnectRewardLink(); });
    guide->Bind(this, [] { return CCorvaneSDK::ShowGameGuide(); });
}

} // namespace game
