/*
 * Draws one row of the bingo's line rewards and claims its reward. SetData copies a record into
 * the row and redraws it from that copy. A claim sends the line's number, passes the updated
 * record to the open board, which owns the list, and then plays an effect on the row. When the
 * effect ends, the board builds its list anew. The row can be given another record while a claim
 * waits, so the claim works on its own copy and compares the numbers afterwards.
 */
#include "game/events/bingo/bingo_reward_item.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/types/member_type.h"
#include "game/data/resources/strings.h"
#include "game/events/bingo/popup_bingo_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/send.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/shared_ui/widgets/reward_holder.h"

namespace game {

DESCRIBE(BingoRewardItem, Component, FIELD(_receiveBtn, "BTN/Receive"), FIELD(_completeObj, "BTN/Complete"), FIELD(rewardGroup, "Reward"),
         FIELD(_rewardTrf, "Reward"), FIELD(_title, "Title"), FIELD(m_obj_NextRewardEffect, "NextRewardGuide_Text"),
         FIELD(m_button_WebView, "Button"));

void BingoRewardItem::OnWake() {
    constexpr int DrawOddsLocation = 20;
    m_button_WebView->SetActive(false);
    m_button_WebView->Bind(this, [] { CCorvaneSDK::Instance()->RunWhileAlive(CCorvaneSDK::ShowPromotion(DrawOddsLocation)); });
    _receiveBtn->Bind(this, &Self::Claim);
}

void BingoRewardItem::SetData(const BingoRewardInfo& info, int member, bool isLast) {
    // An effect still running belongs to the earlier reward. Left alone, it would play on the new
    // one and rebuild the list once more. ShowRewards shows the group again if the effect was
    // stopped while it was hidden.
    effectCoroutine.Stop();
    _info = info;
    memberIndex = member;
    _title->SetText(GetStringFormat(isLast ? "ChallengeSuccess" : "challeng_clearLine_Text", info.index));
    _receiveBtn->SetActive(info.rewarded == BingoRewardInfo::Claimable);
    _completeObj->SetActive(info.IsReceived());
    ShowRewards();
    ShowLook();
}

// The button for the draw's odds follows the row's last reward.
void BingoRewardItem::ShowRewards() {
    std::vector<BingoRewardInfo::QuestRewardData> rewards = _info.Rewards();
    rewardGroup->SetActive(true);
    m_button_WebView->SetActive(!rewards.empty() && IsCouponReward(rewards.back().Reward_Type, rewards.back().Reward_ID));
    // The loop runs over the holders, not the rewards: with three holders and two rewards the
    // third is hidden, and rewards beyond the holders are not drawn.
    for (size_t i = 0; i < _rewardTrf.size(); ++i) {
        if (i < rewards.size()) _rewardTrf[i]->SetReward(rewards[i].Reward_Type, rewards[i].Reward_ID, rewards[i].Reward_Value);
        else _rewardTrf[i]->SetActive(false);
    }
}

void BingoRewardItem::ShowLook() {
    if (_info.IsReceived()) RewardReveived();
    else RewardReady();
}

void BingoRewardItem::RewardReady() {
    for (Ref<RewardHolder> holder : _rewardTrf) holder->ShowReady();
}

void BingoRewardItem::RewardReveived() {
    for (Ref<RewardHolder> holder : _rewardTrf) holder->PlayReceived();
}

Async<> BingoRewardItem::Claim() {
    CSoundManager::PlayEffect(SE_Get_Item);
    if (_info.rewarded != BingoRewardInfo::Claimable || isClaiming) co_return;
    // The flag falls on each way out, so a refused claim can be tried again. After a granted one,
    // the Received state in _info blocks further taps.
    ScopedValue claiming(isClaiming, true, false);
    BingoRewardInfo claimed = _info; // The row may show another reward by the time of the answer.
    CS_BINGO_REWARD request;
    request.number = claimed.index;
    try {
        auto answer = co_await Send(request);
        if (!answer) co_return;
        CorvaneLog::SendCorvaneLog_Challenge_BingoReward(MEMBER_TYPE(memberIndex), claimed.index, &answer.Reward);
        claimed.rewarded = BingoRewardInfo::Received;
        if (Ref<PopupBingoManager> board = PopupBingoManager::FindOpen()) board->OnLineRewardClaimed(claimed, answer.Reward);
    } catch (const PacketException&) {
        co_return;
    }
    // The board already has the new record here, so a row that has moved on to another reward
    // skips only the effect.
    if (_info.index != claimed.index) co_return;
    _info = claimed;
    effectCoroutine = PlayClaimEffect();
}

Async<> BingoRewardItem::PlayClaimEffect() {
    constexpr double StampSeconds = 1.2;
    rewardGroup->SetActive(false);
    co_await FixedStep();
    rewardGroup->SetActive(true);
    double delay = co_await RewardHolder::PlayInTurn(_rewardTrf);
    co_await Seconds(delay + StampSeconds);
    // This has to stay the last step: the new list can bring this row back to SetData, which stops
    // this very routine.
    if (Ref<PopupBingoManager> board = PopupBingoManager::FindOpen()) board->UpdateListView();
}

} // namespace game
