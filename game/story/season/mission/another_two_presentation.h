// The second season's card result and plan step. Both count their scores into the page's gauge.
#pragma once
#include "game/player/items/member_card_item.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/present/mission_member_card_result_control.h"
#include "game/story/missions/present/mission_plan_part_control.h"

namespace engine {
class Text;
} // namespace engine

namespace game {

class AnotherTwoMissionGauge;

// Its rows go by rank: the heaviest weight stands beside the card's highest weighted ability, whichever parts those belong to.
class AnotherTwoMissionMemberCardResultControl : public MissionMemberCardResultControl {
    COMPONENT(AnotherTwoMissionMemberCardResultControl)
  public:
    void Init() override;

  private:
    PartWeights LineWeights() const override;
    std::array<long, PartCount> LineValues(const CMemberCardItem& card) const override;
    Async<> PresentCard(Ref<CMemberCardItem> card) override;
    void UpdateSlider() override;
    void SetTextParaColor();

    Ref<AnotherTwoMissionGauge> MissionGauge;
    Ref<Text> Text_Load_desc;
};

class AnotherTwoMissionPlanPartControl : public MissionPlanPartControl {
    COMPONENT(AnotherTwoMissionPlanPartControl)
  private:
    Async<> GaugeEffect(long from, long to) override;

    Ref<AnotherTwoMissionGauge> m_AnotherTwoGauge;
};

} // namespace game
