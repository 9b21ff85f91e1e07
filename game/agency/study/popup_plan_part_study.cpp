/*
 * Runs the study popup for one department, led by the part's study state. Init prepares the
 * widgets and binds to that state, and each new state rebuilds the options before the buttons,
 * gauge, tag and locks are set to match. A tapped option arrives through SelectItem, which
 * previews its gain and enables the OK button. The kind_sub in CheckData tells which option is in
 * use, and StartStudy and CancelStudy keep it up to date between states.
 */
#include "game/agency/study/popup_plan_part_study.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "game/agency/packets.h"
#include "game/agency/study/exp_guage.h"
#include "game/agency/study/plan_part_tag.h"
#include "game/agency/study/plan_popup_item_slot_container.h"
#include "game/agency/study/popup_plan_part_study_button_set.h"
#include "game/ui/popup/popup_msg_layout.h"

namespace game {
using enum PlanPart::StudyState;

DESCRIBE(PopupPlanPartStudy, Popup, FIELD(Title, "Box/Title"), FIELD(Msg2, "Box/Msg2"), FIELD(Msg2Dim, "Box/Msg2/Dim"),
         FIELD(LvExpSlider, "Box/Exp"), FIELD(PartTag, "Box/Tag"), FIELD(ItemContainer, "Box/Options"), FIELD(CloseButton, "Box/CloseBtn"),
         FIELD(ButtonSet, "Box/Buttons"));

void PopupPlanPartStudy::Init(Ref<PlanPart> part, std::shared_ptr<SC_PLAN_ENT> check) {
    // On a repeated Init the former part must be let go, or its changes would still drive this
    // popup.
    if (Part) {
        Part->GetStudyState().Unbind(this);
        Part->GetLv().Unbind(this);
    }
    Part = part;
    PartType = part->GetPartType();
    CheckData = std::move(check);
    // Everything is hidden first, and each piece is shown again by the step that fills it.
    AllVisible(false);
    ButtonSet->Init(this, part);
    SetTitle();
    SetMsg2("Agency_Upgrade_Item_Select");
    SetPartTag();
    // The handler reads PartType and CheckData and uses the button set, so the binding comes after
    // they are prepared.
    part->GetStudyState().Bind(this, &Self::SetStudyState);
    part->GetLv().BindChanges(this, [this] { LvExpSlider->ShowLevelUpEffect(); });
}

void PopupPlanPartStudy::AllVisible(bool isShown) {
    Title->SetActive(isShown);
    LvExpSlider->SetActive(isShown);
    Msg2->SetActive(isShown);
    ItemContainer->SetActive(isShown);
}

void PopupPlanPartStudy::AllItemInteractive(bool isInteractive) { ItemContainer->AllItemInteractive(isInteractive); }

void PopupPlanPartStudy::OkButtonEnable(bool isEnabled) { ButtonSet->OkButtonEnable(isEnabled); }

void PopupPlanPartStudy::SetMsg2(const std::string& key) {
    Msg2->SetActive(true);
    Msg2->SetMsg(key);
}

void PopupPlanPartStudy::SetMsg2Dim(bool isDimmed) { Msg2Dim->SetActive(isDimmed); }

std::string PopupPlanPartStudy::GetTitleStringIdx() const {
    constexpr const char* Keys[] = {"Agency_Depart_Upgrade_1", "Agency_Depart_Upgrade_2", "Agency_Depart_Upgrade_3",
                                    "Agency_Depart_Upgrade_4"};
    // The check keeps the index within the four keys. Any other type gets an empty key.
    return IsDepartment(PartType) ? Keys[PositionOf(PartType)] : "";
}

void PopupPlanPartStudy::SetTitle() {
    Title->SetActive(true);
    Title->SetMsg(GetTitleStringIdx());
    Title->SetIcon(int(PartType));
}

void PopupPlanPartStudy::SetPartTag() {
    PartTag->Init();
    PartTag->SetPartTag(PartType);
}

void PopupPlanPartStudy::SetItem() {
    ItemContainer->SetActive(true);
    ItemContainer->Init(this);
    // Without check data the slots stay as Init left them, with empty labels and no marks.
    if (!CheckData) return;
    ItemContainer->SetData(PartType, CheckData->items);
    if (CheckData->kind_sub > 0) ItemContainer->UsingItemSelect(CheckData->kind_sub);
}

void PopupPlanPartStudy::SetStudyState(PlanPart::StudyState state) {
    // The options are rebuilt before the state's own step, because filling a slot sets its lock
    // anew and would undo LockOptions.
    SetItem();
    if (state == STANDBY) StandbyState();
    else if (state == ONGOING) OnGoingState();
    else if (state == COMPLETE) CompleteState();
    else if (state == MAX) MaxState();
}

void PopupPlanPartStudy::StandbyState() {
    // Nothing is chosen yet at this point. SelectItem enables the button once an option is tapped.
    OkButtonEnable(false);
    SetPartTag();
    ButtonSet->StandbyState();
    SetCurrentAndMaxExp();
    AllItemInteractive(true);
    ItemContainer->AllDeselect();
    SetMsg2Dim(false);
}

void PopupPlanPartStudy::OnGoingState() {
    ButtonSet->OnGoingState();
    ShowOptionInUse(ONGOING);
    LockOptions();
}

void PopupPlanPartStudy::CompleteState() {
    ButtonSet->CompleteState();
    ShowOptionInUse(COMPLETE);
    LockOptions();
}

void PopupPlanPartStudy::MaxState() {
    ButtonSet->MaxState();
    // There is no gain to preview, so the gauge gets the plain look, as in standby.
    SetCurrentAndMaxExp();
    LockOptions();
}

void PopupPlanPartStudy::LockOptions() {
    AllItemInteractive(false);
    SetMsg2Dim(true);
}

void PopupPlanPartStudy::ShowOptionInUse(PlanPart::StudyState state) {
    const PlanPartStudyItem* option = OptionInUse();
    // Without an option in use, the gauge and the tag are left as they are.
    if (!option) return;
    LvExpSlider->SetActive(true);
    if (state == ONGOING) LvExpSlider->StudyOnGoing(PartType, *option);
    else LvExpSlider->StudyOnComplete(PartType, *option);
    PartTag->SetNextValue(PartType, *option);
}

void PopupPlanPartStudy::SetCurrentAndMaxExp() {
    LvExpSlider->SetActive(true);
    LvExpSlider->SetCurrentAndMaxExp(PartType);
}

const PlanPartStudyItem* PopupPlanPartStudy::OptionInUse() const {
    // Numbers start at 1: with four options, 3 gives items[2], while 0 and 5 give null. The
    // pointer leads into CheckData, so it must not be kept after the data or its list is replaced.
    if (!CheckData || CheckData->kind_sub <= 0 || CheckData->kind_sub > std::ssize(CheckData->items)) return nullptr;
    return &CheckData->items[CheckData->kind_sub - 1];
}

void PopupPlanPartStudy::SelectItem(const PlanPartStudyItem& option) {
    OkButtonEnable(true);
    ButtonSet->SelectedItem = option;
    LvExpSlider->SetExpectionUpgradeExp(PartType, option);
    PartTag->SetNextValue(PartType, option);
}

void PopupPlanPartStudy::StartStudy(const PlanPartStudyItem& option) {
    // The number has to be stored first, because OptionInUse reads it. Without check data nothing
    // is found and the method ends there.
    if (CheckData) CheckData->kind_sub = option.kind_sub;
    const PlanPartStudyItem* started = OptionInUse();
    if (!started) return;
    ItemContainer->UsingItemSelect(option.kind_sub);
    LvExpSlider->SetActive(true);
    LvExpSlider->StudyOnGoing(PartType, *started);
}

void PopupPlanPartStudy::CancelStudy() {
    ItemContainer->CancelStudyItem();
    // Zero means no option is in use, so the next SetItem marks none.
    if (CheckData) CheckData->kind_sub = 0;
}

void PopupPlanPartStudy::SetCloseButton(Callback action) {
    closeAction = action;
    CloseButton->SetActive(true);
    // The tap runs whatever closeAction holds at that moment, so a later SetCloseButton replaces
    // the action.
    CloseButton->Bind(this, [this] { closeAction(); }, ShortRest);
}

} // namespace game
