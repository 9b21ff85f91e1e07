/*
 * Fills a notice with a time and a reason, and opens customer support when it is closed by its
 * button. InIt sets the fixed labels and the button, then calls SetTime and SetStopReason, which
 * can also be called later on their own.
 */
#include "game/launcher/account/popup_use_stop.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_span.h"
#include "game/data/resources/strings.h"
#include "game/launcher/account/popup_user_block.h"
#include "game/publisher/corvane_sdk.h"

namespace game {

DESCRIBE(PopupUseStop, Popup, FIELD(m_TitleText, "Box/Title/Text"), FIELD(m_CloseButton, "Box/CloseBtn"), FIELD(m_MsgText1, "Box/Message"),
         FIELD(m_MsgStopTime, "Box/Facts/Time/Label"), FIELD(m_MsgStopTimeValue, "Box/Facts/Time/Value"),
         FIELD(m_MsgStopReason, "Box/Facts/Cause/Label"), FIELD(m_MsgStopReasonValue, "Box/Facts/Cause/Value"),
         FIELD(m_MsgText2, "Box/Hint"), FIELD(m_MsgCustomerService, "Box/Buttons/Support/Text"),
         FIELD(m_CustomerServiceButton, "Box/Buttons/Support"));

static constexpr const char* PlaceholderKey = "Common_Search";

void PopupUseStop::InIt(long seconds, int reasonCode) {
    for (Ref<Text> label : {m_TitleText, m_MsgText1, m_MsgStopTime, m_MsgStopReason, m_MsgText2, m_MsgCustomerService})
        label->SetText(GetString(PlaceholderKey));
    m_CloseButton->Bind(this, &Self::OpenSupportAndClose, ShortRest);
    SetTime(seconds);
    SetStopReason(reasonCode);
}

void PopupUseStop::OpenSupportAndClose() {
    // The SDK runs the support page because a routine tied to this popup would end with the Close
    // that follows.
    CCorvaneSDK::Instance()->RunWhileAlive(CCorvaneSDK::ShowCustomerSupport(CorvaneS::Contents::CustomerSupport::Home()));
    Close();
}

// From one full day on, minutes and seconds are dropped: 90000 seconds gives 1 day and 1 hour,
// while 3725 gives 1 hour, 2 minutes and 5 seconds.
void PopupUseStop::SetTime(long seconds) {
    TimeSpan span = TimeSpan::FromSeconds(double(seconds));
    m_MsgStopTimeValue->SetText(span.Days() >= 1 ? GetStringFormat("Service_block_04", span.Days(), span.Hours())
                                                 : GetStringFormat("Common_Day_Info", span.Hours(), span.Minutes(), span.Seconds()));
}

void PopupUseStop::SetStopReason(int reasonCode) {
    if (reasonCode >= int(BAN_CODE::BugAbuse) && reasonCode <= int(BAN_CODE::ETC)) m_MsgStopReasonValue->SetText(GetString(PlaceholderKey));
}

} // namespace game
