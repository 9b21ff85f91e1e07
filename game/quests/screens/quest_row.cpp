/*
 * Fills a quest or achievement row and takes it through a claim. A subclass's SetData calls
 * ShowProgress, ShowRewards and ShowState, in that order. A click runs OnClaim and Claim, which
 * await the subclass's GetReward. Then EffectOn plays the claim and rebuilds the list, or the list
 * is rebuilt at once if the row has moved on.
 */
#include "game/quests/screens/quest_row.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/quests/quest_manager.h"
#include "game/quests/screens/popup_daily_quest.h"

namespace game {

DESCRIBE(QuestRow, Component, FIELD(_title, "Title"), FIELD(_trsReward, "Reward"), FIELD(_fillArea, "Slider/FillArea"),
         FIELD(_completeObj, "BTN/Complete"), FIELD(_slider, "Slider"), FIELD(_statusNum, "Slider/Count"),
         FIELD(_receiveBtn, "BTN/Receive"));

void QuestRow::OnWake() {
    // The position of a slot in this vector is the idx that the reward methods take.
    _rewardTrf = _trsReward->AllInChildren<QuestRewardSlot>(true);
    _receiveBtn->Bind(this, &Self::OnClaim);
}

void QuestRow::ShowProgress(int current, int target, const std::string& countText) {
    float progress = DivideOrZero(float(current), float(target));
    _slider->SetValue(progress);
    _fillArea->SetActive(progress != 0);
    _statusNum->SetText(countText);
}

void QuestRow::ShowRewards(const std::vector<QuestRewardData>& rewards) {
    // EffectOn switches the group off for one step, so a row that is filled in between has to show
    // it again.
    RewardEffectInit(true);
    // The loop runs over the slots: with three slots and two rewards the third slot is hidden, and
    // rewards beyond the slots are not shown.
    for (int i = 0; i < int(_rewardTrf.size()); ++i) {
        if (i < int(rewards.size())) SetRewardData(i, rewards[i]);
        else SetRewardChildActive(i, false);
    }
}

void QuestRow::SetRewardData(int idx, const QuestRewardData& rewardData) {
    _rewardTrf.at(idx)->Show(rewardData, CountTexts::GetThousandCommaText(rewardData.Reward_Value));
}

void QuestRow::SetRewardChildActive(int idx, bool isActive) { _rewardTrf.at(idx)->SetActive(isActive); }

void QuestRow::RewardEffectInit(bool isActive) { _trsReward->SetActive(isActive); }

void QuestRow::ShowState(bool isAchieved, bool isReceived) {
    // A claim that is still waiting sees by this that the row has been filled again.
    ++fillings;
    _slider->SetActive(!isAchieved);
    _receiveBtn->SetActive(isAchieved && !isReceived);
    _completeObj->SetActive(isAchieved && isReceived);
    CheckEffectState();
}

void QuestRow::CheckEffectState() {
    if (IsReceived()) RewardReveived();
    else RewardReady();
}

void QuestRow::RewardReady() {
    for (Ref<QuestRewardSlot> slot : _rewardTrf)
        if (slot->GetObject().IsActive()) slot->PlayReady();
}

void QuestRow::RewardReveived() {
    for (Ref<QuestRewardSlot> slot : _rewardTrf)
        if (slot->GetObject().IsActive()) slot->PlayReceived();
}

Async<> QuestRow::OnClaim() {
    CSoundManager::PlayEffect(SE_Get_Item);
    if (!IsReceived()) co_await IsGranted(Claim());
}

Async<> QuestRow::Claim() {
    int filling = fillings;
    if (!co_await GetReward()) co_return;
    if (Ref<PopupDailyQuest> popup = CQuestManager::GetPopupDailyQuest()) popup->UpdateNewIcons();
    // If the claim began at filling 4 and the row is now at 5, the effect would play on another
    // entry, so only the list is rebuilt. The same goes for a row that is no longer active.
    if (filling == fillings && GetObject().IsActive()) RunWhileShown(EffectOn());
    else UpdateList();
}

Async<> QuestRow::EffectOn() {
    _receiveBtn->SetActive(false);
    _completeObj->SetActive(true);
    RewardEffectInit(false);
    co_await FixedStep();
    RewardEffectInit(true);
    double delay = co_await QuestRewardSlot::PlayInTurn(_rewardTrf);
    // The pause is added to the delay that the slots report: 0.8 and a pause of 1.5 hold the list
    // for 2.3 seconds.
    co_await Seconds(delay + PauseAfterClaim());
    UpdateList();
}

} // namespace game
