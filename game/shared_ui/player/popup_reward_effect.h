// Shows granted rewards above whatever the player is doing. It takes no input, and closes by itself.
#pragma once
#include "game/common/types/intimacy_reward.h"
#include "game/ui/popup/popup.h"

namespace game {

class RewardEffectSlot;

class PopupRewardEffect : public Popup {
    POPUP(PopupRewardEffect)
  public:
    void OpenUI(std::vector<CIntimacyReward> rewards, float fDeleyTime);
    // Removes the icons of one currency, or for NONE all of them. The popup closes with its last icon.
    void Release(REWARD_TYPE rwType);
    // Returns the currency of each shown icon, or NONE for an icon that the header does not count.
    std::vector<REWARD_TYPE> GetRewardList() const;

    void OnBackKeyPress() override {}

  private:
    Async<> Show(float fDeleyTime);
    std::vector<Ref<RewardEffectSlot>> Slots() const;
    Ref<Object> _goClon, Icons;
    std::vector<CIntimacyReward> rewards;
};

} // namespace game
