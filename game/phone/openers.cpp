/*
 * Shows the popup for a phone event and, once the player confirms it, leads into the phone.
 * ShowPopupMobile filters the event and hands it to Announce, which picks the popup, waits for the
 * answer and calls OpenPhoneAt. Before the tutorial step PhoneTalk, a guide overlay is opened
 * first and points at the OK button.
 */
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
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/scoped_popup.h"

namespace game {

static void OpenPhoneAt(MOBILE_TYPE kind, const MobileGroupDB& event) {
    // Stored before the change of content, so that the event is already set when the phone opens.
    CMobileManager::Instance().DirectParam = MobileParam{.mobiletype = kind, .db = event};
    CPopupManager::RemoveAllPopup();
    NavigationManager::GotoContent(CUIId::MOBILE);
}

// The event comes by value, so the coroutine keeps its own copy across the wait, after the
// caller's reference may have ended.
static Async<> Announce(MEMBER_TYPE member, MOBILE_TYPE kind, std::optional<MobileGroupDB> event, int secondsRung) {
    bool isTutorial = TutorialManager::Instance().CurrentStep < TutorialSteps::PhoneTalk;
    ScopedPopup guide(isTutorial ? PhonePopups::ShowPopupMobileTuto() : nullptr);
    bool isCall = kind == MOBILE_TYPE::VOICE_CALL || kind == MOBILE_TYPE::VIDEO_CALL;
    auto popup =
        CPopupManager::SetMobileNotificationsUI<PopupMobileNotifications>(isCall ? POPUP_TYPE::MOBILE_CALL : POPUP_TYPE::MOBILE_SMS_SNS);
    if (!popup) co_return;
    if (guide) {
        // Init of the guide switches the dim layer off, so it is switched on here.
        guide->UseDimm(true);
        guide->SetTargetEffect(popup->GetObjBtnOkTarget());
    }
    popup->Init(member, kind, *event, isTutorial, secondsRung);
    if (co_await popup->Confirmed()) OpenPhoneAt(kind, *event);
}

Async<> PhonePopups::ShowPopupMobile(MEMBER_TYPE memType, MOBILE_TYPE mobileType, const MobileGroupDB& db, int secondsRung) {
    // For the user's own account only a post is announced; a message or call ends here without a
    // popup.
    if (memType == MEMBER_TYPE::USER && mobileType != MOBILE_TYPE::SNS) return {};
    return Announce(memType, mobileType, db, secondsRung);
}

Ref<PopupMobileTutorial> PhonePopups::ShowPopupMobileTuto(Callback skip) {
    return CPopupManager::SetPopupUI<PopupMobileTutorial>([&](PopupMobileTutorial& popup) { popup.Init(skip); });
}

Ref<PopupMobileTutorial> PhonePopups::ShowPopupMobileTuto() { return ShowPopupMobileTuto({}); }

} // namespace game
