/*
 * Shows a ban's cause and a countdown in whole seconds. Init rounds the time, starts the routine
 * that redraws it once a second, and picks the cause text; the countdown stops at zero and leaves
 * the popup open.
 */
#include "game/launcher/account/popup_user_block.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/common/time_units.h"
#include "game/data/resources/strings.h"
#include "game/publisher/corvane_sdk.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>
#include <cmath>
#include <limits>

namespace game {

const POPUP_TYPE PopupUserBlock::Kind = POPUP_TYPE::USER_BLOCK;
DESCRIBE(PopupUserBlock, Popup, FIELD(m_Text_BlockTimeValue, "Box/Facts/Time/Value"),
         FIELD(m_Text_BlockCauseValue, "Box/Facts/Cause/Value"), FIELD(m_Button, "Box/Buttons/Support"));

void PopupUserBlock::Init(double blockSeconds, int blockCause) {
    // Rounding up keeps a started second, so 0.2 shows as 1. The limit is applied before the cast,
    // since a double beyond the range of int has no defined conversion; zero, negative and NaN
    // input gives 0.
    leftTime = blockSeconds > 0 ? int(std::min<double>(std::ceil(blockSeconds), std::numeric_limits<int>::max())) : 0;
    countdown = CountDown();
    m_Text_BlockCauseValue->SetText(GetString(GetBlockCauseString(BAN_CODE(blockCause))));
    m_Button->Bind(this, [] { return CCorvaneSDK::ShowCustomerSupport(CorvaneS::Contents::CustomerSupport::Home()); });
}

Async<> PopupUserBlock::CountDown() {
    DisplayLeftTime();
    // Each tick is due a whole second after the last was due, so that late frames do not add up.
    for (double due = Time::Real() + 1; leftTime > 0; ++due) {
        // A tick that was due at 11 but resumes at 11.2 is followed by a wait of 0.8.
        co_await RealSeconds(due - Time::Real());
        --leftTime;
        DisplayLeftTime();
    }
}

void PopupUserBlock::DisplayLeftTime() {
    m_Text_BlockTimeValue->SetText(leftTime < SecondsPerDay ? TimeTexts::GetHHMMSSTime(leftTime) : TimeTexts::GetTimeFormat2(leftTime));
}

const char* PopupUserBlock::GetBlockCauseString(BAN_CODE code) {
    switch (code) {
        case BAN_CODE::BugAbuse: return "Alert_Account_Ban_Bug";
        case BAN_CODE::Abusing: return "Alert_Account_Ban_Abuse";
        case BAN_CODE::Hack: return "Alert_Account_Ban_Cheat";
        case BAN_CODE::GameCaptureShare: return "Alert_Account_Ban_Capture";
        case BAN_CODE::GmImpersonation: return "Alert_Account_Ban_Admin";
        case BAN_CODE::Steal: return "Alert_Account_Ban_Steal";
        // Also covers ETC and numbers outside the enum, which Init casts to a code as they come.
        default: return "Common_Info_ETC";
    }
}

} // namespace game
