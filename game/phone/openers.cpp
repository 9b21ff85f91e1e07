#include "engine/core/time.h"
#include "game/app/core/callback.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/records/mobile_records.h"
#include "game/common/types/ids.h"
#include "game/common/types/member_type.h"
#include "game/common/types/tutorial_step.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/mobile_param.h"
#include "game/phone/popups/popup_mobile_notifications.h"
#include "game/phone/popups/popup_mobile_tutorial.h"
#include "game/settings/alram_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

static void OpenPhoneAt(const PopupMobileNotifications& notification) {
    CMobileManager::Instance().DirectParam = MobileParam{.mobiletype = notification.Kind(), .db = notification.GroupDB()};
    CPopupManager::RemoveAllPopup();
    NavigationManager::GotoContent(CUIId::MOBILE);
}

// A change of content takes the notification away, but not its dim layer. The tutorial goes on only through that message.
static Async<> RingAgainIfLost(Ref<Popup> notification, Ref<Popup> overlay, std::optional<MobileGroupDB> event) {
    co_await Until([notification] { return !notification; });
    if (!overlay) co_return;
    CPopupManager::RemovePopup(overlay);
    if (CPopupManager::HasMobileNoti()) co_return;
    MobileAlarm alarm;
    alarm.sms.push_back(*event);
    CAlramManager::SetMobileAlarm(alarm);
}

// Accepting stops the alarm hub's sequence, which awaits this coroutine. The answers therefore belong to the popup.
static Async<> Announce(MEMBER_TYPE member, MOBILE_TYPE kind, std::optional<MobileGroupDB> event) {
    const bool isTutorial = TutorialManager::Instance().CurrentStep < TutorialSteps::PhoneTalk;
    Ref<PopupMobileTutorial> overlay = isTutorial ? PhonePopups::ShowPopupMobileTuto() : nullptr;
    const bool isCall = kind == MOBILE_TYPE::VOICE_CALL || kind == MOBILE_TYPE::VIDEO_CALL;
    auto popup =
        CPopupManager::SetMobileNotificationsUI<PopupMobileNotifications>(isCall ? POPUP_TYPE::MOBILE_CALL : POPUP_TYPE::MOBILE_SMS_SNS);
    if (!popup) co_return;
    if (overlay) {
        overlay->UseDimm(true);
        overlay->SetTargetEffect(popup->GetObjBtnOkTarget());
        CAlramManager::Instance().RunWhileAlive(RingAgainIfLost(popup, overlay, event));
    }
    auto accept = [popup] {
        OpenPhoneAt(*popup);
        CPopupManager::RemoveMobileNoti();
    };
    popup->Init(member, kind, *event, {popup.Get(), [] { CPopupManager::RemoveMobileNoti(); }}, {popup.Get(), accept}, isTutorial);
    co_await Until([popup] { return !popup; });
}

Async<> PhonePopups::ShowPopupMobile(MEMBER_TYPE memType, MOBILE_TYPE mobileType, const MobileGroupDB& db) {
    if (memType == MEMBER_TYPE::USER && mobileType != MOBILE_TYPE::SNS) return {};
    return Announce(memType, mobileType, db);
}

Ref<PopupMobileTutorial> PhonePopups::ShowPopupMobileTuto(Callback skip) {
    return CPopupManager::SetPopupUI<PopupMobileTutorial>([&](PopupMobileTutorial& popup) { popup.Init(skip); });
}

Ref<PopupMobileTutorial> PhonePopups::ShowPopupMobileTuto() { return ShowPopupMobileTuto({}); }

} // namespace game
