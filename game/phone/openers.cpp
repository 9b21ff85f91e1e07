#include "game/ui/openers/later.h"
#include "game/ui/openers/phone_popups.h"

namespace game {
using enum POPUP_TYPE;

Async<> PhonePopups::ShowPopupMobile(MEMBER_TYPE, MOBILE_TYPE, const MobileGroupDB&) { return Later(MOBILE_CALL); }

Ref<PopupMobileTutorial> PhonePopups::ShowPopupMobileTuto() { return Later(MOBILE_TUTORIAL_POPUP); }

Ref<PopupMobileResult> PhonePopups::ShowPopupMobileResult(MEMBER_TYPE, Ref<CMember>, std::string, int) { return Later(MOBILE_RESULT); }

Ref<PopupMobileReset> PhonePopups::ShowPopupMobileReset(CURRENCY_TYPE, long) { return Later(MOBILE_RESET); }

} // namespace game
