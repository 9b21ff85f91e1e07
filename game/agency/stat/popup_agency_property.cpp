/*
 * Binds the close button and gives each gauge the stat at the same position in the manager's list.
 */
#include "game/agency/stat/popup_agency_property.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/agency/agency_manager.h"
#include "game/agency/stat/agency_stat_gauge.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupAgencyProperty::Kind = POPUP_TYPE::AGENCY_PROPERTY;
DESCRIBE(PopupAgencyProperty, Popup, FIELD(CloseBtn, "Box/CloseBtn"), FIELD(StatSlotList, "Box/Gauge"));

void PopupAgencyProperty::OnStart() {
    CloseBtn->Bind(this, &Self::OnBackKeyPress);
    const std::vector<AgencyStatData>& stats = CAgencyManager::Instance().MyStatData.Items();
    // Ends with the shorter list: with three stats and four gauges, the fourth gauge is not
    // filled.
    for (size_t i = 0; i < std::min(stats.size(), StatSlotList.size()); ++i) StatSlotList[i]->SetStatData(stats[i]);
}

} // namespace game
