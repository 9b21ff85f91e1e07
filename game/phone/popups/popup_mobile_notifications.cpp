/*
 * Presents a phone event and turns the player's reaction into the way the popup closes. Init
 * stores the event first, because confirming, filling in the texts and the countdown all read it.
 * One class serves two layouts, and the presence of CosmeticBGParent decides between the ringing
 * call screen and the banner. OK closes with the first button; the cancel button and an expired
 * countdown both go through Reject, which closes with the second and may lead to the store review.
 */
#include "game/phone/popups/popup_mobile_notifications.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/app/system/defines.h"
#include "game/common/types/player_status.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_object.h"
#include "game/net/packet/is_granted.h"
#include "game/phone/call/dressed_member.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_sdk.h"
#include "game/publisher/marketing_manager.h"
#include "game/settings/alram_manager.h"
#include "game/settings/option_parameter.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

constexpr long StoreReviewCall = 12040110;
// The length of one round of KeepRinging: the tone and the vibration start anew every two seconds.
constexpr double RingSeconds = 2;
constexpr const char* ToastSheet = "UI/Popup/Image/toastpopup/toastpopup";

// The string keys of the messages and of the buttons.
constexpr const char* STR_SMS_TITLE = "Common_Notification_New_Message";
constexpr const char* STR_VOICE_CALL_TITLE = "Common_Notification_New_VoiceCall";
constexpr const char* STR_VIDEO_CALL_TITLE = "Common_Notification_New_VideoCall";
constexpr const char* STR_SNS_MEMBER_TITLE = "Common_Notification_New_SNS";
constexpr const char* STR_SNS_USER_TITLE = "Mobile_SNS_Alert_Upload_MyPost";
constexpr const char* STR_SNS_USER_NAME = "common_sns";
constexpr const char* STR_SMSSNS_OK = "Mobile_Alarm_UI_001";
constexpr const char* STR_SMSSNS_CANCEL = "Mobile_Alarm_UI_002";
constexpr const char* STR_CALL_OK = "Common_Call";
constexpr const char* STR_CALL_CANCEL = "Common_Reject";
constexpr const char* STR_SNS_OK = "Mobile_SNS_BTN_Now_Upload";

namespace {

// Falls silent when the call is answered.
struct RingTone {
    RingTone() = default;
    // A copy would stop the shared sound when it is destroyed, while the other is still ringing.
    RingTone(const RingTone&) = delete;

    ~RingTone() {
        if (sound) sound->SoundStop();
    }

    // The initializer starts the sound, so merely declaring a RingTone makes it ring.
    Ref<CSoundObject> sound = CSoundManager::PlayEffect(SE_another_ring);
};

} // namespace

// Parts marked Optional are missing from one of the layouts and can be null there. The others are
// used without a check, so both layouts must have them.
DESCRIBE(PopupMobileNotifications, Popup, FIELD(BtnOK, "Box/Buttons/BtnOK"), FIELD(BtnCancel, "Box/Buttons/BtnCancel"),
         FIELD(TxtCancel, "Box/Buttons/BtnCancel/Text"), FIELD(TxtdOK, "Box/Buttons/BtnOK/Text"), FIELD(TxtName, "Box/Info/Name"),
         FIELD(TxtMsg, "Box/Info/Message"), FIELD(TxtTimer, "Box/Timer", Optional), FIELD(ObjCancelAct, "Box/Buttons/BtnCancel/Active"),
         FIELD(ObjCancelDeact, "Box/Buttons/BtnCancel/Inactive"), FIELD(objProfile, "Box/Profile", Optional),
         FIELD(objAlertSpecificity, "Box/Detail", Optional), FIELD(objSNSUser, "Box/OwnPost", Optional),
         FIELD(SMSIcon, "Box/Detail/SMS", Optional), FIELD(SNSIcon, "Box/Detail/SNS", Optional),
         FIELD(ImgProfileBG, "Box/Profile/Background", Optional), FIELD(ImgProfile, "Box/Profile/Picture", Optional),
         FIELD(ImgDimBg, "Dim", Optional), FIELD(CosmeticBGParent, "Caller", Optional), FIELD(CosmeticBGObj, "MemberPage", Optional));

void PopupMobileNotifications::Init(MEMBER_TYPE member, MOBILE_TYPE eventKind, const MobileGroupDB& announced, bool inTutorial,
                                    int secondsRung) {
    // Ends what an earlier Init started; an old countdown could otherwise reject the new event.
    StopRoutines();
    event = announced;
    kind = eventKind;
    isTutorial = inTutorial;
    RunWhileAlive(Confirm());
    BtnCancel->Bind(this, &Self::OnCancel);
    BtnOK->Bind(this, &Self::OnOk);
    IgnoreTapsAtFirst(BtnOK->GetObject().Parent()); // An answer by mistake loses what is unsaved below.
    SetData(member);
    SetButtons(member);
    // Only the look of the cancel button changes in the tutorial. It still takes taps, and Reject
    // ignores them.
    ObjCancelAct->SetActive(!isTutorial);
    ObjCancelDeact->SetActive(isTutorial);
    if (TxtTimer) TxtTimer->SetActive(!isTutorial);
    if (!isTutorial) RunWhileShown(UpdateTimer(secondsRung));
}

Ref<Object> PopupMobileNotifications::GetObjBtnOkTarget() const { return BtnOK->GetObject().Find("Icon"); }

Async<> PopupMobileNotifications::Confirm() {
    // The notification stands either way.
    co_await IsGranted(CAlramManager::ConfirmMobileNotification(event.GroupID));
}

void PopupMobileNotifications::SetData(MEMBER_TYPE member) {
    // The layout decides here, not the kind. Announce chose the popup type from the same kind, so
    // the two agree.
    if (CosmeticBGParent) ShowCaller(member);
    else ShowBanner(member);
}

void PopupMobileNotifications::ShowCaller(MEMBER_TYPE member) {
    ImgDimBg->SetActive(true);
    TxtName->SetText(MobileMemberName(member));
    TxtMsg->SetText(GetString(kind == MOBILE_TYPE::VIDEO_CALL ? STR_VIDEO_CALL_TITLE : STR_VOICE_CALL_TITLE));
    // The ringing depends on the result of PlaceDressedMember: when that is false, the screen
    // stays silent.
    if (PlaceDressedMember(member, CosmeticBGObj, CosmeticBGParent)) RunWhileShown(KeepRinging());
}

Async<> PopupMobileNotifications::KeepRinging() {
    for (;;) {
        // Local to one round, so the old tone is stopped before the next one starts. The loop has
        // no end of its own; when the routine is destroyed during the wait, the destructor stops
        // the tone as well.
        RingTone tone;
        if (COptionParameter::UseVib()) Utility::Vibrate();
        co_await Seconds(RingSeconds);
    }
}

void PopupMobileNotifications::ShowBanner(MEMBER_TYPE member) {
    CSoundManager::PlayEffect(UI_message_on);
    bool isPost = kind == MOBILE_TYPE::SNS, isOwn = member == MEMBER_TYPE::USER;
    SMSIcon->SetActive(kind == MOBILE_TYPE::SMS);
    SNSIcon->SetActive(isPost);
    // For another kind both icons are now off, and the rest of the banner stays as it was.
    if (!isPost && kind != MOBILE_TYPE::SMS) return;
    // The user's own post swaps the profile and the detail for objSNSUser. A member's post or
    // message does the reverse.
    objProfile->SetActive(!(isPost && isOwn));
    objAlertSpecificity->SetActive(!(isPost && isOwn));
    objSNSUser->SetActive(isPost && isOwn);
    ImgProfileBG->SetActive(false);
    ImgProfile->SetActive(!isOwn);
    if (isOwn) {
        TxtName->SetText(isPost ? GetString(STR_SNS_USER_NAME) : "");
        TxtMsg->SetText(isPost ? GetString(STR_SNS_USER_TITLE) : "");
        // An own message has no text to show, so it gets neither the animation nor the vibration.
        // ShowPopupMobile does not let such an event through.
        if (!isPost) return;
    } else {
        // The number is padded to two digits: member 3 gives "toastpopup_Member03" and member 12
        // gives "toastpopup_Member12".
        std::string face = Format("toastpopup_Member{0:00}", int(member));
        ImgProfile->SetSprite(SheetSprite(ToastSheet, face));
        TxtName->SetText(MobileMemberName(member));
        TxtMsg->SetText(GetString(isPost ? STR_SNS_MEMBER_TITLE : STR_SMS_TITLE));
    }
    Find<ClipPlayer>("Box")->Play();
    if (COptionParameter::UseVib()) Utility::Vibrate();
}

void PopupMobileNotifications::SetButtons(MEMBER_TYPE member) {
    if (!IsCall() && kind != MOBILE_TYPE::SMS && kind != MOBILE_TYPE::SNS) return;
    bool isOwnPost = kind == MOBILE_TYPE::SNS && member == MEMBER_TYPE::USER;
    // Matters only for a post or a message, since a call takes STR_CALL_OK below. Only the OK text
    // differs for an own post; its cancel text is that of other banners.
    const char* okKey = isOwnPost ? STR_SNS_OK : STR_SMSSNS_OK;
    TxtCancel->SetText(GetString(IsCall() ? STR_CALL_CANCEL : STR_SMSSNS_CANCEL));
    TxtdOK->SetText(GetString(IsCall() ? STR_CALL_OK : okKey));
}

Async<> PopupMobileNotifications::UpdateTimer(int secondsRung) {
    using enum CONFIGURE_TYPE;
    CONFIGURE_TYPE bannerTime = kind == MOBILE_TYPE::SMS ? MOBILE_SMS_DIALTIME : MOBILE_SNS_DIALTIME;
    // The seconds that have already passed are taken off. With a configured time of 30 and 12
    // seconds rung, the count starts at 18 and Reject follows after 18 waits of one second.
    long left = CDefines::GetConfigureValue(IsCall() ? MOBILE_CALL_DIALTIME : bannerTime) - secondsRung;
    // The test comes after the wait, so the popup stays for at least one second even if no time is
    // left.
    do {
        if (TxtTimer) TxtTimer->SetText(std::to_string(left));
        co_await Seconds(1);
    } while (--left > 0);
    if (TxtTimer) TxtTimer->SetText("0");
    Reject();
}

void PopupMobileNotifications::OnOk() {
    CSoundManager::PlayEffect(SE_BTN_Call_End);
    // An accepted post sends no marketing event.
    if (kind == MOBILE_TYPE::SMS || IsCall())
        CCorvaneMarketingManager::SendEvents(IsCall() ? MARKETING_KEY::ACTIVATE_CALL : MARKETING_KEY::ACTIVATE_SMS);
    Close(FirstButton);
}

void PopupMobileNotifications::OnCancel() {
    CSoundManager::PlayEffect(SE_BTN_Call_End);
    Reject();
}

void PopupMobileNotifications::Reject() {
    if (isTutorial) return;
    // Copied before Close, so that the last call does not depend on a member of a popup that is
    // going away.
    long gdid = event.GroupID;
    Close(SecondButton);
    AskForStoreReviewAfter(gdid);
}

void PopupMobileNotifications::OnBackKeyPress() {
    // Reads the current step rather than isTutorial. Closing this way bypasses Reject, so it does
    // not lead to the store review.
    if (TutorialManager::Instance().CurrentStep >= TutorialSteps::PhoneTalk) Close();
    else Utility::ShowExitPopup();
}

void AskForStoreReviewAfter(long gdid) {
    CMobileManager& phone = CMobileManager::Instance();
    // The routine runs on the phone manager because the popup that asked for it has just been
    // closed and could not carry it.
    if (gdid == StoreReviewCall && !phone.mListCall && CPlayer::GetCoppaState() == COPPA_STATUS::ADULT)
        phone.RunWhileAlive(CCorvaneSDK::ShowUIView());
}

} // namespace game
