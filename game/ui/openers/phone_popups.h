// The popups of the phone.
// Defined in phone/openers.cpp.
#pragma once
#include "engine/core/async.h"
#include "engine/core/ref.h"
#include "game/common/types/mobile_type.h"
#include <string>

namespace game {
using namespace engine;

class Callback;
class CMember;
class PopupMobileReset;
class PopupMobileResult;
class PopupMobileTutorial;
enum class CURRENCY_TYPE;
enum class MEMBER_TYPE;
struct MobileGroupDB;

struct PhonePopups {
    // Announces a phone event, above all popups: ends when the player has opened or closed it, or when it has rung out.
    // The seconds are those for which an earlier notification of the event has rung already.
    static Async<> ShowPopupMobile(MEMBER_TYPE memType, MOBILE_TYPE mobileType, const MobileGroupDB& db, int secondsRung);
    // Without a skip action, the overlay cannot be skipped.
    static Ref<PopupMobileTutorial> ShowPopupMobileTuto();
    static Ref<PopupMobileTutorial> ShowPopupMobileTuto(Callback skip);
    // These two serve other features too, and are defined in shared_ui/player/openers.cpp.
    static Ref<PopupMobileResult> ShowPopupMobileResult(MEMBER_TYPE memType, Ref<CMember> member, std::string strBtnKey, int rwAmount);
    static Ref<PopupMobileReset> ShowPopupMobileReset(CURRENCY_TYPE type, long cost);
};

} // namespace game
