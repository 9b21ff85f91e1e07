// The list row that daily quests and achievements share: title, progress, rewards and the claim button.
#pragma once
#include "game/quests/screens/quest_reward_slot.h"

namespace engine {
class Button;
class Slider;
} // namespace engine

namespace game {

class QuestRow : public Component {
    COMPONENT(QuestRow)
  public:
    // Shows a reward in the slot of this index.
    virtual void SetRewardData(int idx, const QuestRewardData& rewardData);
    // Shows or hides one reward slot.
    void SetRewardChildActive(int idx, bool isActive);
    // Shows or hides the whole reward group.
    void RewardEffectInit(bool isActive);
    // Gives every shown slot the look of a waiting reward.
    void RewardReady();
    // Gives every shown slot the look of a received reward.
    void RewardReveived();
    // Gives the slots the look that the row's state asks for.
    void CheckEffectState();

  protected:
    void ShowProgress(int current, int target, const std::string& countText);
    void ShowRewards(const std::vector<QuestRewardData>& rewards);
    void ShowState(bool isAchieved, bool isReceived);

    // Returns whether the row's reward has been received.
    virtual bool IsReceived() const = 0;
    // Claims the row's reward, then reloads what the list shows. Returns false if the server has given nothing.
    // It throws PacketException if the claim is refused.
    virtual Async<bool> GetReward() = 0;
    // Returns how long the list stands still after the last slot's animation, in seconds.
    virtual double PauseAfterClaim() const = 0;
    // Lists the rows in their new order.
    virtual void UpdateList() = 0;

    Ref<Text> _title;
    std::vector<Ref<QuestRewardSlot>> _rewardTrf;

  private:
    void OnWake() override;

    void OnEnable() override { CheckEffectState(); }

    Async<> OnClaim();
    Async<> Claim();
    // Marks the row as claimed, and plays that on one slot after another before the list changes.
    Async<> EffectOn();

    // Counts how often the row has been filled, since the list may give it to another quest during a claim.
    int fillings = 0;
    Ref<Object> _trsReward, _fillArea, _completeObj;
    Ref<Slider> _slider;
    Ref<Text> _statusNum;
    Ref<Button> _receiveBtn;
};

} // namespace game
