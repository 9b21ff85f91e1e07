#include "game/ui/openers/agency_popups.h"
#include "game/ui/openers/later.h"

namespace game {
using enum POPUP_TYPE;

Ref<PopupAgencyScheduleSelect> AgencyPopups::ShowPopupAgencyScheduleSelect(const AgencyScheduleData&, const AgencyForceCheckData&) {
    return Later(AGENCY_SCHEDULE_SELECT);
}

Ref<PopupAgencyProperty> AgencyPopups::ShowPopupAgencyProperty() { return Later(AGENCY_PROPERTY); }

Ref<PopupAgencyPropertyUp> AgencyPopups::ShowPopupAgencyPropertyUpEffect(const AgencyForceCheckData&, bool, bool) {
    return Later(AGENCY_PROPERTY_GAUGE_UP);
}

Ref<PopupAgencyPropertyUp> AgencyPopups::ShowPopupAgencyPropertyUpEffect(const AgencyScheduleData&, int, bool) {
    return Later(AGENCY_PROPERTY_GAUGE_UP);
}

Ref<PopupAgencyMemberCondition> AgencyPopups::ShowPopupAgencyMemberCondition() { return Later(AGENCY_CONDITION); }

Ref<PopupAgencyEmergencyScheduleClosed> AgencyPopups::ShowPopupAgencyEmergencyScheduleClosed() {
    return Later(AGENCY_EMERGENCY_SCHEDULE_CLOSED);
}

Ref<PopupAgencyIntimacyUpEffect> AgencyPopups::ShowPopupAgencyIntimacyUpEffect(const AgencyScheduleData&, std::vector<Ref<CMember>>) {
    return Later(AGENCY_INTIMACY_UP);
}

Ref<PopupAgencyIntimacyUpEffect> AgencyPopups::ShowPopupAgencyIntimacyUpEffect(const AgencyForceCheckData&, std::vector<Ref<CMember>>) {
    return Later(AGENCY_INTIMACY_UP);
}

} // namespace game
