/*
 * Draws one member's condition and answers taps in one of two modes. SetMemberConditionData keeps
 * the handler that OnWake bound, so a tap opens the condition popup. The two schedule-select
 * fillers go through BecomeChoice, which binds the button to ToggleSelection and keeps the popup
 * that picks are reported to. Data is empty until a filler runs and again after Remove, and taps
 * do nothing while it is.
 */
#include "game/agency/screen/agency_member_slot.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/agency/agency_manager.h"
#include "game/agency/condition/popup_agency_member_condition.h"
#include "game/agency/schedule/popup_agency_schedule_select.h"
#include "game/agency/widget_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/ui/openers/agency_popups.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(AgencyMemberSlot, Component, FIELD(ConditionStateImage, "Image"), FIELD(ConditionGaguge, "Gauge/Fill"),
         FIELD(ConditionIconList, "Emotion"), FIELD(SelectIcon, "Select"), FIELD(Dim, "Dim"));

static void PlayRefusalSound() { CSoundManager::PlayEffect(SE_BTN_notSelection); }

void AgencyMemberSlot::OnWake() {
    ShowOnly(ConditionIconList, -1);
    SelectIcon->SetActive(false);
    SetDimmed(false);
    Btn = GetObject().Get<Button>();
    Btn->Bind(this, &Self::OnTap, ShortRest);
}

void AgencyMemberSlot::SetMemberConditionData(const AgencyMemberConditionData& data) {
    Data = data;
    SetCondition();
    // The button stays on even for a working member, who is only dimmed, since a tap here just
    // opens the condition popup.
    Btn->SetInteractable(true);
    SetDimmed(data.IsWorking());
}

void AgencyMemberSlot::BecomeChoice(Ref<PopupAgencyScheduleSelect> popup, const AgencyMemberConditionData& data,
                                    const AgencyForceCheckData& check) {
    ParentPop = popup;
    Data = data;
    Btn->Bind(this, &Self::ToggleSelection);
    isLineRunning = check.State == AgencyScheduleState::ONGOING;
    // A locked button hears no taps, so its cover answers them.
    Dim->GetOrAdd<Button>()->Bind(this, [] { PlayRefusalSound(); });
    SetCondition();
}

void AgencyMemberSlot::SetMemberDataForScheduleSelectStandby(Ref<PopupAgencyScheduleSelect> popup, const AgencyMemberConditionData& data,
                                                             const AgencyForceCheckData& check) {
    BecomeChoice(popup, data, check);
    if (data.CanBeSent()) DimOffAndAableForPopup();
    else DimOnAndDisableForPopup();
}

void AgencyMemberSlot::SetMemberDataForScheduleSelectOngoing(Ref<PopupAgencyScheduleSelect> popup, const AgencyMemberConditionData& data,
                                                             const AgencyForceCheckData& check) {
    BecomeChoice(popup, data, check);
    // Members at work on the line get the mark without IsSelected being set and without the popup
    // being told. Their taps are refused through isLineRunning.
    if (data.WorksOn(check.kind)) SelectIcon->SetActive(true);
    else DimOnAndDisableForPopup();
}

void AgencyMemberSlot::SetCondition() {
    // The state's number is the index into both the row's icon array and ConditionIconList, so
    // their order must follow the enum.
    int step = int(Data->State);
    auto row = CAgencyManager::GetMemberConditionTableData(Data->member);
    ConditionGaguge->SetColor(ConditionColor(Data->State));
    // A condition of 30 with a maximum of 120 fills 0.25. Without a table row the gauge is empty
    // and the state image keeps its sprite.
    ConditionGaguge->SetFill(row ? DivideOrZero(Data->condition, row->MaxCondition()) : 0);
    if (row) ResourceLookups::GetSprite(row->Step_Condition_Icon_Arr.at(step), ConditionStateImage, false);
    ShowOnly(ConditionIconList, step);
}

void AgencyMemberSlot::SetDimmed(bool isDimmed) {
    constexpr float DimmedAlpha = 0.55f;
    Dim->SetActive(isDimmed);
    ConditionStateImage->SetAlpha(isDimmed ? DimmedAlpha : 1);
}

void AgencyMemberSlot::DimOnAndDisableForPopup() {
    // A picked member stays unlocked, so that a second tap can take the pick back.
    if (IsSelected) return;
    SetDimmed(true);
    Btn->SetInteractable(false);
}

void AgencyMemberSlot::DimOffAndAableForPopup() {
    if (!Data || !Data->CanBeSent()) return;
    SetDimmed(false);
    Btn->SetInteractable(true);
}

// Needs BecomeChoice to have set ParentPop. It leaves IsSelected alone, which ToggleSelection
// flips.
void AgencyMemberSlot::SelectMember() {
    if (!Data) return;
    SelectIcon->SetActive(true);
    ParentPop->SelectMember(*Data);
}

void AgencyMemberSlot::UnSelectMember() {
    if (!Data) return;
    SelectIcon->SetActive(false);
    ParentPop->UnSelectMember(*Data);
}

void AgencyMemberSlot::Remove() {
    ParentPop = {};
    Data.reset();
}

void AgencyMemberSlot::OnTap() {
    if (!Data) return;
    AgencyPopups::ShowPopupAgencyMemberCondition()->SetData(Data->member, false);
    CSoundManager::PlayTouchSound();
}

void AgencyMemberSlot::ToggleSelection() {
    if (!Data) return;
    if (isLineRunning || !Data->CanBeSent()) return PlayRefusalSound();
    CSoundManager::PlayTouchSound();
    // Flipped before the popup is told, so that if the popup locks its slots in answer, this one
    // already counts as selected.
    IsSelected = !IsSelected;
    if (IsSelected) SelectMember();
    else UnSelectMember();
}

} // namespace game
