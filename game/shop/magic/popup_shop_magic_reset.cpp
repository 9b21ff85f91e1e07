/*
 * Shows the price of a new stock and counts down to the free one. SetUI turns its two times into
 * an end time, and CountDown refreshes the text once a second until that time has passed.
 */
#include "game/shop/magic/popup_shop_magic_reset.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_span.h"
#include "game/app/system/defines.h"
#include "game/common/server_time_mgr.h"
#include "game/data/resources/strings.h"
#include "game/ui/popup/popup_msg_layout.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupShopMagicReset::Kind = POPUP_TYPE::SHOP_MAGIC_RESET_POPUP;
DESCRIBE(PopupShopMagicReset, Popup, FIELD(txtRemain, "Box/RemainTimeBuyable"), FIELD(OkButton, "Box/ButtonLayout/OkBtn"));

void PopupShopMagicReset::Init() {
    Find<Button>("Box/Title/CancelBtn")->Bind(this, &Self::OnBackKeyPress);
    Find<Text>("Box/ButtonLayout/OkBtn/Btn/Key/Price")
        ->SetNumber(CDefines::GetConfigureValue(CONFIGURE_TYPE::MAGICSHOP_REFRESH_PRICE_VALUE));
}

void PopupShopMagicReset::SetUI(long serverTime, long secondsLeft) {
    // A server time of 1000 with 90 seconds left gives 1,090,000 milliseconds.
    EndTime = TimeSpan::FromSeconds(double(serverTime + secondsLeft)).Milliseconds;
    countdown = CountDown();
}

Async<> PopupShopMagicReset::CountDown() {
    while (SetTimer()) co_await RealSeconds(1);
}

// Works from the clock and not from a counter, so a late wake-up adds no error. Exactly 0 is still
// shown; below it the last text stays and the loop ends.
bool PopupShopMagicReset::SetTimer() {
    TimeSpan remaining{EndTime - ServerTimeMgr::GetInterpolationTime()};
    if (remaining.Milliseconds < 0) return false;
    txtRemain->SetMsg(GetStringFormat("Magic_Shop_Refresh_Time", remaining.Hours(), remaining.Minutes(), remaining.Seconds()));
    return true;
}

} // namespace game
