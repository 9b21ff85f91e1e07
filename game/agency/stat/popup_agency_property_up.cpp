/*
 * Finishes a schedule through the manager and shows what its stat gained. SetData draws the stat
 * as it stands before the request and starts FinishSchedule, which animates to the stat the
 * manager holds after it. If the request is not granted, only the close button appears. Otherwise
 * the gain plays, the OK button appears, and HandOver goes on to the intimacy popup or the
 * callback.
 */
#include "game/agency/stat/popup_agency_property_up.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/agency/agency_manager.h"
#include "game/agency/stat/agency_stat_gauge.h"
#include "game/agency/stat/popup_agency_intimacy_up_effect.h"
#include "game/agency/widget_helpers.h"
#include "game/app/helpers/count_texts.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/is_granted.h"
#include "game/player/state/member_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/agency_popups.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

const POPUP_TYPE PopupAgencyPropertyUp::Kind = POPUP_TYPE::AGENCY_PROPERTY_GAUGE_UP;
DESCRIBE(PopupAgencyPropertyUp, Popup, FIELD(StatIconList, "Box/Title/Property"), FIELD(StatName, "Box/Title/Text"),
         FIELD(GaugeList, "Box/Gauge"), FIELD(OkBtn, "Box/BtnArea/OkBtn"), FIELD(closeButton, "Box/BtnArea/CloseBtn"),
         FIELD(gainText, "Box/Gain"), FIELD(confetti, "Confetti"));

void PopupAgencyPropertyUp::OnWake() {
    BGList = ChildrenWithPrefix(GetObject().Find("Box/Title"), "bg");
    OkBtn->Bind(this, &Self::Remove);
    OkBtn->SetActive(false);
    closeButton->Bind(this, &Self::Remove);
}

void PopupAgencyPropertyUp::SetData(const AgencyForceCheckData& data, bool cash_flag, bool isTutorial) {
    if (isTutorial) OkBtn->SetInteractable(false);
    // The cast is needed to choose the other overload. Without it the call would be ambiguous, as
    // one overload fits the record better and the other fits the int.
    SetData(static_cast<const AgencyScheduleData&>(data), data.checkData.RewardIntimacy, cash_flag);
}

void PopupAgencyPropertyUp::SetData(const AgencyScheduleData& data, int rewardIntimacy, bool cash_flag) {
    // Copied, because FinishSchedule and HandOver still use it after the caller's reference may be
    // gone.
    schedule = data;
    givesIntimacy = rewardIntimacy != 0;
    int position = CAgencyManager::GetStatEntryNumber(data.kind);
    ShowOnly(BGList, position);
    ShowOnly(StatIconList, position);
    CurrentGauge = GaugeList.at(position);
    for (Ref<AgencyStatGauge> gauge : GaugeList) gauge->SetActive(gauge == CurrentGauge);
    StatName->SetText(GetString(data.Title));
    // Must come before the request, so that the gauge starts from the old values.
    CurrentGauge->SetStatData(CAgencyManager::GetStat(position));
    RunWhileAlive(FinishSchedule(cash_flag));
}

// Returns the experience between two states of a stat. It is unknown, and 0, if a whole level lies between them.
static long ExpGained(const AgencyStatData& before, const AgencyStatData& after) {
    if (after.lv == before.lv) return after.exp - before.exp;
    // From 80 of 100 to 10 in the next level the gain is 20 + 10 = 30. Two levels up, the size of
    // the level between is not known here.
    return after.lv == before.lv + 1 ? before.exp_max - before.exp + after.exp : 0;
}

Async<> PopupAgencyPropertyUp::FinishSchedule(bool cash_flag) {
    constexpr double PauseSeconds = 0.5;
    int position = CAgencyManager::GetStatEntryNumber(schedule.kind);
    // Kept from before the request, since the manager's stat is read again afterwards to find the
    // gain.
    AgencyStatData before = CAgencyManager::GetStat(position);
    if (!co_await IsGranted(CAgencyManager::LoadAgencyScheduleFinish(schedule.kind, cash_flag))) {
        closeButton->SetActive(true);
        co_return;
    }
    confetti->SetActive(true);
    ShowGain(ExpGained(before, CAgencyManager::GetStat(position)));
    co_await Seconds(PauseSeconds);
    // If Remove stops the gauge during this wait, the wait is cancelled, and neither the OK button
    // nor HandOver follows.
    co_await CurrentGauge->SetAfterStatData(CAgencyManager::GetStat(position));
    OkBtn->SetActive(true);
    HandOver();
}

void PopupAgencyPropertyUp::ShowGain(long exp) {
    // A gain of 0 also stands for an unknown one, so the text is hidden then.
    gainText->SetActive(exp > 0);
    gainText->SetText(GetString(CAgencyManager::GetStatExpText(schedule.kind)) + " + " + CountTexts::GetThousandCommaText(exp));
}

void PopupAgencyPropertyUp::HandOver() {
    if (givesIntimacy) {
        Close();
        // The callback is passed on and runs when the player closes the intimacy popup.
        AgencyPopups::ShowPopupAgencyIntimacyUpEffect(schedule, CMemberManager::GetMemberDataList())->SetCallback(callback);
    } else if (callback) {
        // Runs at once, while this popup stays open until the player closes it.
        callback();
    }
}

void PopupAgencyPropertyUp::Remove() {
    // There is no current gauge until SetData has chosen one.
    if (CurrentGauge) CurrentGauge->Remove();
    Close();
}

// Whatever the close button can do, the back key can too, even in the tutorial.
void PopupAgencyPropertyUp::OnBackKeyPress() {
    const TutorialManager& tutorial = TutorialManager::Instance();
    bool isTutorial =
        tutorial.IsTutorial && tutorial.CurrentStep >= TutorialSteps::Gacha && tutorial.CurrentStep <= TutorialSteps::AgencySchedule;
    if (!isTutorial || closeButton->GetObject().IsActiveSelf()) Remove();
}

} // namespace game
