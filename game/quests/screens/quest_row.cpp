#include "game/quests/screens/quest_row.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"

namespace game {

DESCRIBE(QuestRow, Component, FIELD(_title, "Title"), FIELD(_trsReward, "Reward"), FIELD(_fillArea, "Slider/FillArea"),
         FIELD(_completeObj, "BTN/Complete"), FIELD(_slider, "Slider"), FIELD(_statusNum, "Slider/Count"),
         FIELD(_receiveBtn, "BTN/Receive"));

void QuestRow::OnWake() {
    slots = _trsReward->AllInChildren<QuestRewardSlot>(true);
    _receiveBtn->Bind(this, &QuestRow::OnClaim);
}

void QuestRow::ShowProgress(int current, int target, const std::string& countText) {
    float progress = DivideOrZero(float(current), float(target));
    _slider->SetValue(progress);
    _fillArea->SetActive(progress != 0);
    _statusNum->SetText(countText);
}

void QuestRow::ShowRewards(const std::vector<QuestRewardData>& rewards) {
    _trsReward->SetActive(true);
    for (size_t i = 0; i < slots.size(); ++i) {
        if (i < rewards.size()) slots[i]->Show(rewards[i], CountTexts::GetThousandCommaText(rewards[i].Reward_Value));
        else slots[i]->SetActive(false);
    }
}

void QuestRow::ShowState(bool isAchieved, bool isReceived) {
    _slider->SetActive(!isAchieved);
    _receiveBtn->SetActive(isAchieved && !isReceived);
    _completeObj->SetActive(isAchieved && isReceived);
    CheckEffectState();
}

void QuestRow::CheckEffectState() {
    for (Ref<QuestRewardSlot> slot : slots) {
        if (!slot->GetObject().IsActive()) continue;
        if (IsReceived()) slot->PlayReceived();
        else slot->PlayReady();
    }
}

Async<> QuestRow::OnClaim() {
    CSoundManager::PlayEffect(SE_Get_Item);
    if (IsReceived()) co_return;
    co_await IsGranted(GetReward());
}

Async<> QuestRow::PlayClaim(double extraSeconds) {
    _trsReward->SetActive(false);
    co_await FixedStep();
    _trsReward->SetActive(true);
    const double delay = co_await QuestRewardSlot::PlayInTurn(slots);
    co_await Seconds(delay + extraSeconds);
}

} // namespace game
