/*
 * Carries out the taps on the study popup's buttons and runs the countdown beside them. Init hands
 * over the popup and its department, and a state then decides which objects show. A tap on a
 * button starts a coroutine that waits for the plan manager and only afterwards tells the popup,
 * so the screen changes after the request and not at the tap. A start uses SelectedItem, which is
 * filled from outside, and does nothing while that is empty.
 */
#include "game/agency/study/popup_plan_part_study_button_set.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/agency/plan/plan_manager.h"
#include "game/agency/study/popup_plan_part_study.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/global_timer.h"
#include "game/common/types/reward_type.h"
#include "game/player/state/player.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_button_layout.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(PopupPlanPartStudyButtonSet, Component, FIELD(OkBtn, "OkBtn"), FIELD(OkOn, "OkBtn/On"), FIELD(OkDim, "OkBtn/Dim"),
         FIELD(CancelBtn, "CancelBtn"), FIELD(CancelDim, "CancelBtn/Dim"), FIELD(CompleteBtn, "CompleteBtn"), FIELD(MaxObject, "Max"),
         FIELD(TimerObject, "Timer"), FIELD(TimerText, "Timer/Text"));

void PopupPlanPartStudyButtonSet::Init(Ref<PopupPlanPartStudy> popup, Ref<PlanPart> part) {
    Parent = popup;
    Part = part;
    // A button is locked for a moment only, because its request may never be answered.
    OkBtn->Bind(this, [this] { RunWhileAlive(StartStudy()); }, ShortRest);
    CancelBtn->Bind(this, [this] { RunWhileAlive(CancelStudy()); }, ShortRest);
    CompleteBtn->Bind(this, [this] { RunWhileAlive(CompleteStudy()); }, ShortRest);
}

// Every object is set from its own comparison, so a change of state needs no clean-up of the one
// before. ONGOING, for example, turns on the cancel button and the timer, and turns off the other
// three.
void PopupPlanPartStudyButtonSet::ShowState(PlanPart::StudyState state) {
    using enum PlanPart::StudyState;
    OkBtn->SetActive(state == STANDBY);
    CancelBtn->SetActive(state == ONGOING);
    TimerObject->SetActive(state == ONGOING);
    CompleteBtn->SetActive(state == COMPLETE);
    MaxObject->SetActive(state == MAX);
}

void PopupPlanPartStudyButtonSet::OnGoingState() {
    ShowState(PlanPart::StudyState::ONGOING);
    StartTimeStream();
}

void PopupPlanPartStudyButtonSet::StartTimeStream() {
    // The name depends on the department's type alone, so the countdown is found by department and
    // not by the option being studied.
    OnTimeStream = GlobalTimer::GetTimeStream(StudyCountdownName(Part->GetPartType()));
    OnTimeStream->OnTimeStreamObservable.Bind(this, &Self::OnTick);
}

void PopupPlanPartStudyButtonSet::OnTick(TimeStreamData time) {
    // Once the stream has ended, 0 is shown whatever CurrentTime still holds.
    TimerText->SetText(TimeTexts::GetMMSSTime(time.IsEnd ? 0 : time.CurrentTime));
}

void PopupPlanPartStudyButtonSet::OkButtonEnable(bool isEnabled) {
    OkBtn->SetInteractable(isEnabled);
    OkOn->SetActive(isEnabled);
    OkDim->SetActive(!isEnabled);
}

void PopupPlanPartStudyButtonSet::CancelButtonEnable(bool isEnabled) {
    CancelBtn->SetInteractable(isEnabled);
    CancelDim->SetActive(!isEnabled);
}

std::string PopupPlanPartStudyButtonSet::GetMsg(REWARD_TYPE currency) {
    switch (currency) {
        case REWARD_TYPE::AP: return "Account_Feather_Recharge_Confirm_Desc";
        case REWARD_TYPE::GOLD: return "Error_Account_Gold_Not_Enough";
        case REWARD_TYPE::GEM: return "Error_Crystal_Not_Enough";
        default: return "";
    }
}

bool PopupPlanPartStudyButtonSet::CheckMyMoney(const PlanPartStudyItem& option) {
    auto currency = CURRENCY_TYPE(option.cost_tp);
    if (CPlayer::CheckMyMoney(currency, option.cost)) return true;
    // The offer runs on its own while this method already returns false. The start is therefore
    // dropped, and the player has to tap again after getting the currency. The offer receives the
    // full price: for a cost of 500 it gets 500, not the missing part.
    RunWhileAlive(OfferCurrency(currency, option.cost));
    return false;
}

Async<> PopupPlanPartStudyButtonSet::StartStudy() {
    if (!SelectedItem || !CheckMyMoney(*SelectedItem)) co_return;
    // A copy, because SelectedItem is public and may change during the request. The popup must
    // show the option that was sent.
    PlanPartStudyItem option = *SelectedItem;
    co_await CPlanManager::StartStudy(Part, option.kind_sub);
    Parent->StartStudy(option);
}

Async<> PopupPlanPartStudyButtonSet::CancelStudy() {
    Ref<BasePopup> question = CPopupManager::ShowTitleNotice("Agency_Support_Cancel", "Agency_Support_Cancel_Confirm",
                                                             ButtonLayOutType::TWO, "Common_Cancel", "Common_OK");
    if (!co_await question->Confirmed()) co_return;
    co_await CPlanManager::CancelStudy(Part);
    Parent->CancelStudy();
    // The countdown goes only after a confirmed and completed cancel. It can be empty if none was
    // started here, and clearing it keeps a later cancel from removing the same stream twice.
    if (OnTimeStream) OnTimeStream->Remove();
    OnTimeStream = {};
}

Async<> PopupPlanPartStudyButtonSet::CompleteStudy() {
    CPlanManager::StudyCheck check = co_await CPlanManager::StudyComplete(Part);
    // Unlike a start or a cancel, this draws the whole popup again, from the check record that the
    // request has returned.
    Parent->Init(Part, check);
}

} // namespace game
