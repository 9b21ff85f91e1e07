// One member with the condition: on the agency's screen, or as a choice in the schedule popup.
#pragma once
#include "engine/core/component.h"
#include "game/agency/records.h"

namespace engine {
class Button;
class Image;
} // namespace engine

namespace game {

class PopupAgencyScheduleSelect;

class AgencyMemberSlot : public Component {
    COMPONENT(AgencyMemberSlot)
  public:
    // Fills a slot of the agency's screen, where a tap opens the member's condition.
    void SetMemberConditionData(const AgencyMemberConditionData& data);
    // These two fill a slot of the schedule popup: for a free line, and for a running one.
    void SetMemberDataForScheduleSelectStandby(Ref<PopupAgencyScheduleSelect> popup, const AgencyMemberConditionData& data,
                                               const AgencyForceCheckData& check);
    void SetMemberDataForScheduleSelectOngoing(Ref<PopupAgencyScheduleSelect> popup, const AgencyMemberConditionData& data,
                                               const AgencyForceCheckData& check);
    // Locks the slot, unless it is selected.
    void DimOnAndDisableForPopup();
    // Unlocks the slot, if its member can be sent.
    void DimOffAndAableForPopup();
    void SelectMember();
    void UnSelectMember();
    // Forgets the popup and the record.
    void Remove();

  private:
    void OnWake() override;
    void BecomeChoice(Ref<PopupAgencyScheduleSelect> popup, const AgencyMemberConditionData& data, const AgencyForceCheckData& check);
    void SetCondition();
    void SetDimmed(bool isDimmed);
    void OnTap();
    void ToggleSelection();

    Ref<PopupAgencyScheduleSelect> ParentPop;
    std::optional<AgencyMemberConditionData> Data;
    bool isLineRunning = false, IsSelected = false;
    Ref<Button> Btn;
    Ref<Image> ConditionStateImage, ConditionGaguge;
    std::vector<Ref<Object>> ConditionIconList;
    Ref<Object> SelectIcon, Dim;
};

} // namespace game
