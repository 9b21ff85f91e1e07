/*
 * Opens the agency's popups through the popup manager. Where a popup needs data, a lambda hands it
 * over as part of opening; the others open bare, and the caller works on with the returned
 * reference. The overloads with the same name differ in the record they start from, a force check
 * or a schedule.
 */
#include "game/agency/condition/popup_agency_member_condition.h"
#include "game/agency/schedule/popup_agency_emergency_schedule_closed.h"
#include "game/agency/schedule/popup_agency_schedule_select.h"
#include "game/agency/stat/popup_agency_intimacy_up_effect.h"
#include "game/agency/stat/popup_agency_property.h"
#include "game/agency/stat/popup_agency_property_up.h"
#include "game/agency/tutorial/tutorial_agency.h"
#include "game/ui/openers/agency_popups.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<PopupAgencyScheduleSelect> AgencyPopups::ShowPopupAgencyScheduleSelect(const AgencyScheduleData&, const AgencyForceCheckData& check) {
    // The lambda holds `check` by reference, so it has to run before this call returns. The same
    // goes for the other lambdas here.
    return CPopupManager::SetPopupUI<PopupAgencyScheduleSelect>([&](auto& popup) { popup.SetData(check); });
}

Ref<PopupAgencyProperty> AgencyPopups::ShowPopupAgencyProperty() { return CPopupManager::SetPopupUI<PopupAgencyProperty>(); }

Ref<PopupAgencyPropertyUp> AgencyPopups::ShowPopupAgencyPropertyUpEffect(const AgencyForceCheckData& data, bool cash_flag,
                                                                         bool isTutorial) {
    return CPopupManager::SetPopupUI<PopupAgencyPropertyUp>([&](auto& popup) { popup.SetData(data, cash_flag, isTutorial); });
}

Ref<PopupAgencyPropertyUp> AgencyPopups::ShowPopupAgencyPropertyUpEffect(const AgencyScheduleData& data, int intimacy, bool cash_flag) {
    return CPopupManager::SetPopupUI<PopupAgencyPropertyUp>([&](auto& popup) { popup.SetData(data, intimacy, cash_flag); });
}

Ref<PopupAgencyMemberCondition> AgencyPopups::ShowPopupAgencyMemberCondition() {
    // The popup opens with no member set, so the caller has to call SetData on it with one.
    return CPopupManager::SetPopupUI<PopupAgencyMemberCondition>();
}

Ref<PopupAgencyEmergencyScheduleClosed> AgencyPopups::ShowPopupAgencyEmergencyScheduleClosed() {
    return CPopupManager::SetPopupUI<PopupAgencyEmergencyScheduleClosed>();
}

Ref<PopupAgencyIntimacyUpEffect> AgencyPopups::ShowPopupAgencyIntimacyUpEffect(const AgencyScheduleData& data, std::vector<Ref<CMember>>) {
    return CPopupManager::SetPopupUI<PopupAgencyIntimacyUpEffect>([&](auto& popup) {
        // Init comes before SetData, so the popup is set up by the time the schedule's data
        // reaches it.
        popup.Init();
        popup.SetData(data);
    });
}

Ref<PopupAgencyIntimacyUpEffect> AgencyPopups::ShowPopupAgencyIntimacyUpEffect(const AgencyForceCheckData& data,
                                                                               std::vector<Ref<CMember>> members) {
    // The cast picks the overload above. Without it, the argument would match this function best,
    // and it would call itself without end.
    return ShowPopupAgencyIntimacyUpEffect(static_cast<const AgencyScheduleData&>(data), std::move(members));
}

Ref<TutorialAgency> TutorialPopups::ShowTutorialAgency() { return CPopupManager::SetPopupUI<TutorialAgency>(); }

} // namespace game
