// The plan step: the agency's four stats are counted up, ranked with stars, and flown into the score gauge. It runs whenever it is
// shown, sends nothing, and closes itself.
#pragma once
#include "engine/tween/tween.h"
#include "game/app/core/callback.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/widgets/mission_ui.h"

namespace engine {
class ClipPlayer;
class Slider;
class Text;
} // namespace engine

namespace game {

class MissionKeywordPanelControl;
class MissionPartPlanEffectControl;

class MissionPlanPartControl : public Component {
    COMPONENT(MissionPlanPartControl)
  public:
    void Close();

    // Returns the parts by their values, the smallest first; equal ones keep their order.
    static std::array<int, PartCount> RankParts();

    static float RealValueToGraphValue(float value) { return value; }

    Callback CloseAction;

  protected:
    void OnEnable() override { RunWhileShown(InitWhenPartsAreAwake()); }

    Async<> InitWhenPartsAreAwake();
    void Init();
    // Blocks touches, and starts the presentation.
    void ApplyPlanPartValue();
    void ResetPart(int part);
    Async<> ApplyParameterValues();
    void CountPartUp(int part);
    Async<> PlayRanking();
    virtual Async<> GaugeEffect(long from, long to);
    Tween MoveTotal(long from, long to);

    Ref<MissionKeywordPanelControl> KeywordPanel;
    Ref<Object> PreventTouch, SuccessFlagObject, MovingEffectObject;
    Ref<Text> ScoreText, SuccessScoreText;
    Ref<Slider> m_destSlider, m_moveSlider;
    Ref<ClipPlayer> property;
    std::vector<Ref<Object>> AddedScoreTextObjects;
    std::vector<Ref<MissionPartPlanEffectControl>> ScoreEffects;
    ScoreTicker ticker;
};

} // namespace game
