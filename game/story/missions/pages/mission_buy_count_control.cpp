/*
 * Shows how many plays a mission has left today and sells a reset of that count. OnBuy picks the
 * price and the purchase by the kind of play, Offer asks the player and then awaits the purchase,
 * and the purchase updates the local play count before RefreshFunc redraws the page. A refused
 * purchase leaves the count as it was and ends in an alert.
 */
#include "game/story/missions/pages/mission_buy_count_control.h"
#include "engine/core/async.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/types/reward_type.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/publisher/corvane_log.h"
#include "game/story/current_play.h"
#include "game/story/event/event_look.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/packets.h"
#include "game/story/map/popups/popup_mission_reset.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/packets.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(MissionBuyCountControl, Component, FIELD(BuyButton, "BuyButton", Optional), FIELD(LabelText, "Label"), FIELD(CountText, "Count"));

static Async<> SendPurchase(int mode, long chapter, long mission) {
    CS_MISSIONPLAYCOUNT_BUY request;
    request.mode = mode;
    request.chapter = chapter;
    request.mission = mission;
    co_await Send(request);
    // A refusal throws out of Send, so only a purchase that went through is logged.
    CorvaneLog::SendCorvaneLog_Mission_CountReset();
}

void MissionBuyCountControl::OnWake() {
    // The button is optional, so VisibleButton tests for it as well.
    if (!BuyButton) return;
    BuyButton->Bind(this, &Self::OnBuy);
    if (!IsEventStage()) return;
    if (std::optional<Color> color = EventColor(EVENT_STAGE_DATA_KEY::Event_Stage_List_Font_Color_2)) LabelText->SetColor(*color);
}

void MissionBuyCountControl::SetRemainCount(int playsToday, int limit) {
    // Plays beyond the limit count as none left: with a limit of 3, one play shows 2/3 and five
    // plays show 0/3.
    CountText->SetText(Format("{0}/{1}", limit - std::min(limit, playsToday), limit));
}

void MissionBuyCountControl::VisibleButton(bool visible) {
    if (BuyButton) BuyButton->SetActive(visible);
    if (!visible) CPopupManager::RemovePopupType(POPUP_TYPE::SCENARIOMISSION_RESET); // The day's new plays have come meanwhile.
}

Async<> MissionBuyCountControl::OnBuy() {
    if (IsEventStage()) {
        SC_EVENT_STAGE_CHAPTER_PLAYDATA stage = EventStageMissionManager::GetEventStageCurrentData();
        return Offer(CURRENCY_TYPE(stage.limit_reset_type), stage.limit_reset_value, stage.play_limit, EventStageBuySend());
    }
    if (IsSecondSeason()) {
        auto mission = AnotherTwoMissionManager::Instance().Current.Data;
        if (!mission) return {};
        return Offer(mission->Scenario_Reset, mission->Scenario_Reset_Vol, mission->Mission_Limit, BuySendAnotherTwo());
    }
    auto mission = MissionManager::Instance().Current.Data;
    // Of these missions only a member's story sells plays; for the others no popup opens.
    if (!mission || !mission->IsMemberScenario()) return {};
    return Offer(mission->Scenario_Reset, mission->Scenario_Reset_Vol, mission->Mission_Limit, BuySend());
}

// The purchase comes in as a task, which is awaited only after the player has accepted the price.
Async<> MissionBuyCountControl::Offer(CURRENCY_TYPE currency, long price, int plays, Async<> purchase) {
    bool accepts = co_await StoryPopups::ShowScenarioMissionResetPopup(currency, price, plays)->Confirmed();
    if (!accepts) co_return;
    if (!co_await IsGranted(std::move(purchase))) CPopupManager::Alert("reset count error");
}

// Needs a current mission, which OnBuy has checked.
Async<> MissionBuyCountControl::BuySend() {
    auto mission = MissionManager::Instance().Current.Data;
    co_await SendPurchase(mission->GetMainStreamOrScenarioMode(), mission->Mission_ChapterNo, mission->Index);
    // The answer is not read for a new count, so the local log is cleared here. It must happen
    // before RefreshFunc, or the page would show the used-up plays again.
    MissionManager::GetPlayLog(mission->Index).cnt = 0;
    RefreshFunc();
}

Async<> MissionBuyCountControl::BuySendAnotherTwo() {
    constexpr int SecondSeasonMode = 2;
    auto mission = AnotherTwoMissionManager::Instance().Current.Data;
    co_await SendPurchase(SecondSeasonMode, mission->Mission_ChapterNo, mission->Index);
    AnotherTwoMissionManager::GetPlayLog(mission->Index).cnt = 0;
    RefreshFunc();
}

Async<> MissionBuyCountControl::EventStageBuySend() {
    CS_EVENT_STAGE_MISSIONPLAYCOUNT_BUY request;
    request.chapter = EventStageMissionManager::Instance().MissionEventStageData.value().chapter;
    request.mission = EventStageMissionManager::GetEventStageCurrentData().gdid;
    auto answer = co_await Send(request);
    CorvaneLog::SendCorvaneLog_Mission_CountReset();
    // Without an answer there is no new stage data, so the old count stays and nothing is redrawn.
    if (!answer) co_return;
    auto& stages = EventStageMissionManager::Instance().ChapterDataList;
    auto stage = std::ranges::find(stages, answer->cur.seq, &SC_EVENT_STAGE_CHAPTER_PLAYDATA::seq);
    // The stage is kept in the chapter's list and as the current one. Both take the server's data,
    // so that they agree when the page is redrawn.
    if (stage != stages.end()) *stage = answer->cur;
    EventStageMissionManager::SetEventStageCurretData(answer->cur);
    RefreshFunc();
}

} // namespace game
