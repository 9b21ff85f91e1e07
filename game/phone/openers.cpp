#include "game/phone/popups/popup_mobile_reset.h"
#include "game/phone/popups/popup_mobile_result.h"
#include "game/ui/openers/later.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
using enum POPUP_TYPE;

Async<> PhonePopups::ShowPopupMobile(MEMBER_TYPE, MOBILE_TYPE, const MobileGroupDB&) { return Later(MOBILE_CALL); }

Ref<PopupMobileTutorial> PhonePopups::ShowPopupMobileTuto() { return Later(MOBILE_TUTORIAL_POPUP); }

Ref<PopupMobileResult> PhonePopups::ShowPopupMobileResult(MEMBER_TYPE memType, Ref<CMember> member, std::string strBtnKey, int rwAmount) {
    return CPopupManager::SetPopupUI<PopupMobileResult>(
        [&](PopupMobileResult& popup) { popup.Init(memType, member, strBtnKey, rwAmount); });
}

Ref<PopupMobileReset> PhonePopups::ShowPopupMobileReset(CURRENCY_TYPE type, long cost) {
    return CPopupManager::SetPopupUI<PopupMobileReset>([&](PopupMobileReset& popup) { popup.SetData(type, cost); });
}

} // namespace game
