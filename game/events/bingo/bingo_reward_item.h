// One row of the bingo's line rewards, which claims its own reward.
#pragma once
#include "engine/core/component.h"
#include "game/events/packets.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class RewardHolder;

class BingoRewardItem : public Component {
    COMPONENT(BingoRewardItem)
  public:
    void SetData(const BingoRewardInfo& info, int member, bool isLast);

    void SetNextRewardEffect(bool isShown) { m_obj_NextRewardEffect->SetActive(isShown); }

    void RewardReady();
    void RewardReveived();

  private:
    void OnWake() override;

    // A row that was hidden gets its ready or received look back from _info.
    void OnEnable() override { ShowLook(); }

    void ShowRewards();
    void ShowLook();
    Async<> Claim();
    Async<> PlayClaimEffect();

    Ref<Button> _receiveBtn, m_button_WebView;
    Ref<Object> _completeObj, rewardGroup, m_obj_NextRewardEffect;
    std::vector<Ref<RewardHolder>> _rewardTrf;
    Ref<Text> _title;
    // A copy of the board's record. A claim reaches the board's own list through
    // OnLineRewardClaimed.
    BingoRewardInfo _info;
    int memberIndex = 0;
    // True while a claim waits for its answer, so a second tap sends nothing.
    bool isClaiming = false;
    // Held so that SetData can stop it.
    Routine effectCoroutine;
};

} // namespace game
