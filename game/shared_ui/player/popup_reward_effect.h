// What was granted, over whatever the player is doing. It waits for nobody and goes by itself.
#pragma once
#include "game/common/types/intimacy_reward.h"
#include "game/ui/popup/popup.h"

namespace game {

class RewardEffectSlot;

class PopupRewardEffect : public Popup {
    POPUP(PopupRewardEffect, FX_REWARD_EFFECT)
  public:
    void OpenUI(std::vector<CIntimacyReward> rewards, float fDeleyTime);
    void Release(REWARD_TYPE rwType); // takes the icons of one currency away; NONE: the whole popup
    std::vector<REWARD_TYPE> GetRewardList() const; // what each of its icons brings

    void OnBackKeyPress() override {}

  private:
    Async<> Show(float fDeleyTime);
    std::vector<Ref<RewardEffectSlot>> Slots() const;
    Ref<Object> _goClon, Icons;
    std::vector<CIntimacyReward> rewards;
};

} // namespace game
