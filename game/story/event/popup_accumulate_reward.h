// Shows one step of the event's ladder, and claims its rewards.
#pragma once
#include "game/common/records/event_records.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class RewardHolder;

class PopupAccumulateReward : public Popup {
    POPUP(PopupAccumulateReward)
  public:
    void Init(const MissionEventStage::Achieve& step, int index);

  private:
    void ShowRewards(const MissionEventStage::Achieve& step);
    void SetButtonState(const MissionEventStage::Achieve& step);
    Async<> Claim(long stepId, int index);
    Async<> Send_EventStageAchieveReward(long stepId, int index);
    // Hands the answer to the front page. Returns false if it holds neither the step nor the ladder.
    static bool UpdateLadder(const Json& answer, int index);
    Async<> EffectOn();

    Ref<Text> m_Text_Title, m_Text_Desc, m_Text_Desc2, m_Text_Ok, m_Text_No, m_Text_Gatch;
    Ref<Button> m_Button_OK, m_Button_Close;
    Ref<Object> m_obj_NO;
    std::vector<Ref<RewardHolder>> m_RewardTrf;
    Routine effectCoroutine;
};

} // namespace game
