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
  protected:
    void ShowProgress(int current, int target, const std::string& countText);
    void ShowRewards(const std::vector<QuestRewardData>& rewards);
    void ShowState(bool isAchieved, bool isReceived);
    // Plays the claim on one slot after another, and then waits this much longer than for the last slot.
    Async<> PlayClaim(double extraSeconds);

    // Returns whether the row's reward has been received.
    virtual bool IsReceived() const { return false; }

    // Claims the row's reward. It throws PacketException.
    virtual Async<> GetReward() { return {}; }

    Ref<Text> _title;
    std::vector<Ref<QuestRewardSlot>> slots;

  private:
    void OnWake() override;

    void OnEnable() override { CheckEffectState(); }

    void CheckEffectState();
    Async<> OnClaim();

    Ref<Object> _trsReward, _fillArea, _completeObj;
    Ref<Slider> _slider;
    Ref<Text> _statusNum;
    Ref<Button> _receiveBtn;
};

} // namespace game
