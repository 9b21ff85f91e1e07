/*
 * Fills the timer texts with the time for 0 seconds once, on waking, and lets the OK button close
 * the popup with FirstButton as its result.
 */
#include "game/agency/schedule/popup_agency_emergency_schedule_closed.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupAgencyEmergencyScheduleClosed::Kind = POPUP_TYPE::AGENCY_EMERGENCY_SCHEDULE_CLOSED;
DESCRIBE(PopupAgencyEmergencyScheduleClosed, Popup, FIELD(TimerList, "Box/EmergencySchedule"), FIELD(OkBtn, "Box/Btn/Button"));

void PopupAgencyEmergencyScheduleClosed::OnWake() {
    // No countdown is bound here, because the limit has already run out.
    for (Ref<Object> timer : TimerList) timer->Find("Text")->Get<Text>()->SetText(TimeTexts::GetAgencyMMSSTime(0));
    OkBtn->Bind(this, [this] { Close(FirstButton); });
}

} // namespace game
